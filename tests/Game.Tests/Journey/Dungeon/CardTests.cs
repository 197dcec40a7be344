/*
 * Measures what cards do in a fight and compares it with the rates in the game's table. The usual
 * path is to make the arena's enemy a Dummy, hand out cards with GiveCards, and read Hit, where
 * 100 stands for a blow without cards. Effects that need time, such as bombs, burning or swaps,
 * are driven by real dashes, skills and keys while the arena runs. Other tests call a card's hook
 * directly, and the last ones check the card texts.
 */
using System.Numerics;
using System.Text.RegularExpressions;
using Engine.Input;
using Engine.Templates;
using Engine.Time;
using Game.Core.Data.Localization;
using Game.Core.Registry;
using Game.Fight.Combat.Damage;
using Game.Fight.Combat.Effects;
using Game.Fight.Combat.Fighters;
using Game.Fight.Enemies;
using Game.Fight.Hunters;
using Game.Journey.Dungeon;
using Game.Journey.Dungeon.Cards;
using Game.Journey.Dungeon.Screens;
using Game.Shell.Kit;
using Game.Tests.Fight;

namespace Game.Tests.Journey.Dungeon;

/// <summary>The effects of cards in a fight, with the numbers of the game's own table.</summary>
public sealed class CardTests
{
    /// <summary>
    /// The index depends on the card. For cards with levels it is the level; others keep separate
    /// effects side by side, as 105 does with [0] for ordinary hits and [1] for final ones.
    /// </summary>
    static int[] Rates(int card) => BuffPool.GetByID(card)!.rates;

    /// <summary>
    /// Replaces the whole hand, so a call without cards takes them all away. It also restarts what
    /// a card has counted, which the test of rage relies on.
    /// </summary>
    static void GiveCards(Arena arena, params (int Card, int Level)[] hand) =>
        arena.Player.GetBuffHandler().SetUp([.. hand.Select(static one => new BuffData(BuffPool.GetByID(one.Card)!, one.Level))]);

    /// <summary>An enemy that stands still, cannot be staggered and does not die.</summary>
    static EnemyController Dummy(Arena arena)
    {
        var enemy = arena.Enemy;
        // Defence 0 keeps damage equal to attack, and ten million health outlasts the hits of a
        // test.
        enemy.SetFreeze(true);
        (enemy.cInfo.def, enemy.cInfo.hp, enemy.currentHp, enemy.cInfo.knockBackHp) = (0, 10_000_000, 10_000_000, 0);
        enemy.canNotGetCC = true;
        arena.Player.isVulnerable = false;   // a hit lets the enemy move again
        return enemy;
    }

    static int Bombs => Arena.All<HandBomb>().Count;

    /// <summary>Hits once and returns the damage in percent of a hit without cards.</summary>
    static int Hit(Arena arena, EnemyController enemy, bool isFinal = false, int skill = 0)
    {
        // With 10,000 attack, no critical hits and no defence, a plain hit costs 10,000 health.
        // Divided by 100 that gives 100, so a loss of 13,000 reads as 130.
        var hunters = arena.Player;
        (hunters.cInfo.attack, hunters.cInfo.critRate) = (10_000, 0);
        var before = enemy.currentHp;
        // Goes straight to the attack handler: no time passes, and neither distance nor an
        // animation plays a part in the test.
        hunters.GetAttackHandler().Attack(enemy, isFinal, isUpdate: false, hit: null, skillType: skill);
        return (int)Math.Round((before - enemy.currentHp) / 100.0);
    }

    [Fact]
    public void Cards_change_the_damage_of_the_hits_they_name()
    {
        using var arena = new Arena();
        var dummy = Dummy(arena);
        // Each case holds one card alone. Many cards come with a counterpart that must stay at
        // 100, such as card 24, which raises a final hit but not an ordinary one.
        const int Zeduz = PlayerController.Zeduz, Rovo = PlayerController.Rovo;

        (int Card, int Level, int Hunter, bool IsFinal, int Skill, Func<int, int> Expected)[] cases =
        [
            (1, 2, Zeduz, false, 0, card => 100 + Rates(card)[2]),
            (1, 2, Rovo, false, 0, card => 100 + Rates(card)[2]),
            (7, 0, Zeduz, false, 0, card => 100 + Rates(card)[0]),
            (7, 0, Rovo, false, 0, _ => 100),
            (24, 1, Zeduz, true, 0, card => 100 + Rates(card)[1]),
            (24, 1, Zeduz, false, 0, _ => 100),
            (24, 1, Zeduz, true, 2, _ => 100),   // a skill ends no combo
            (20, 0, Rovo, false, 0, card => 100 + Rates(card)[0]),
            (103, 0, Zeduz, false, 0, card => 100 + Rates(card)[1]),
            (105, 0, Zeduz, true, 0, card => 100 + Rates(card)[1]),
            (105, 0, Zeduz, false, 0, card => 100 + Rates(card)[0]),
            (105, 0, Zeduz, false, 1, _ => 100),
            (106, 0, Zeduz, false, 1, card => 100 + Rates(card)[1]),
            (106, 0, Zeduz, false, 0, card => 100 + Rates(card)[0]),
            (106, 0, Rovo, false, 0, _ => 100),
            (109, 0, Rovo, false, 0, _ => 70),
            (111, 0, Rovo, false, 0, card => 100 - Rates(card)[0]),
        ];
        foreach (var (card, level, hunter, isFinal, skill, expected) in cases)
        {
            // A swap is refused while it recharges, so it is tried again for up to 20 seconds.
            if (arena.Player.currentCharacter != hunter) Assert.True(arena.RunUntil(arena.Player.ChangeCharacter, 20), "no swap");
            GiveCards(arena, (card, level));
            dummy.Position = arena.Player.Position + new Vector2(2, 0);

            // Four points of deviation are allowed: an expected 130 accepts 126 to 134.
            Assert.True(Math.Abs(Hit(arena, dummy, isFinal, skill) - expected(card)) <= 4, $"{card} with {hunter}, final {isFinal}, skill {skill}");
        }
    }

    /// <summary>Only the kill counts for the weapon; see the skills' tests.</summary>
    [Theory]
    [InlineData(PlayerController.Zeduz, Key.U)]   // the thrown blade
    [InlineData(PlayerController.Rovo, Key.O)]    // the ultimate's arrow
    public void Hit_that_lands_after_a_swap_has_the_attack_and_cards_of_the_hunter_in_front(int thrower, Key skill)
    {
        using var arena = new Arena();
        arena.Enemy.Clear();
        var (player, goblin) = (arena.Player, arena.Target(9));
        if (thrower == PlayerController.Rovo) arena.Tap(Key.L);
        arena.Run(12);   // until the partner may come back
        GiveCards(arena, (12, 0));   // Rovo's hits burn
        // This empties the attack of the hunter who throws. Damage after the swap can therefore
        // come only from the attack of the partner.
        player.cInfo.attack = 0;

        arena.Tap(skill);
        // The swap happens once the skill has released its hits but before they land, which the
        // untouched health on the next line confirms.
        Assert.True(arena.RunUntil(() => player.Moves!.HasDoneAllHits, 2) && player.ChangeCharacter());
        Assert.Equal(Arena.Sturdy, goblin.currentHp);
        Assert.True(arena.RunUntil(() => goblin.currentHp < Arena.Sturdy, 2), "no damage");
        // Rovo is in front when Zeduz has thrown, so the card for Rovo's hits sets the goblin on
        // fire. The other way round it does not.
        Assert.Equal(thrower == PlayerController.Zeduz, goblin.GetEffectHandler().IsBurning);
    }

    [Fact]
    public void Bombs_damage_an_enemy_once_and_grow_with_other_bomb_cards()
    {
        using var arena = new Arena();
        var dummy = Dummy(arena);
        arena.Player.cInfo.attack = 10_000;
        // Deals one dash with the given hand and returns the damage in percent of attack. The
        // enemy is put back within reach each time, and two seconds leave the bombs time to
        // explode.
        int Dash(params (int, int)[] hand)
        {
            GiveCards(arena, hand);
            var before = dummy.currentHp;
            dummy.Position = arena.Player.Position + new Vector2(0.5f, 0);
            Assert.True(arena.RunUntil(arena.Player.Dash, 4));
            arena.Run(2);
            return (before - dummy.currentHp) / 100;
        }

        var alone = Dash((8, 0));

        // The exact rate also shows that the bomb has damaged the enemy once; a second time would
        // double it.
        Assert.Equal(Rates(8)[0], alone);
        Assert.Equal(alone + SheetDataManager.Instance.buffCardCollectionData.bombStackDamageBonus, Dash((8, 0), (25, 0)));
        Assert.Equal(2 * alone, Dash((8, 0), (26, 2)));   // each bomb has one twin
        // Fire adds damage over time, so this compares only that it is more.
        Assert.True(Dash((8, 0), (27, 0)) > alone);   // and fire
    }

    /// <summary>One works on a dash, one on a hit.</summary>
    [Theory]
    [InlineData(8)]
    [InlineData(7)]
    public void Card_that_takes_effect_is_highlighted(int card)
    {
        using var arena = new Arena();
        var dummy = Dummy(arena);
        GiveCards(arena, (card, 0));
        var worked = new List<int>();
        void Record(BuffCardSO one) => worked.Add(one.id);
        // Both a dash and a hit are made for either card. A single entry then proves that the card
        // answers to its own trigger and is reported once.
        CardSpotlight.onWorked += Record;
        arena.Player.Dash();
        Hit(arena, dummy);
        CardSpotlight.onWorked -= Record;
        Assert.Equal([card], worked);
    }

    [Fact]
    public void Kills_drop_a_bomb_about_half_of_the_time()
    {
        using var arena = new Arena();
        var (card, fallen) = (BuffPool.GetByID(21)!, 40);
        // The hook returns whether a bomb has dropped. No time passes between the calls, so the
        // bombs are still there to be counted below.
        var bombs = Enumerable.Range(0, fallen).Count(_ => card.OnKill(arena.Player, arena.Enemy, 0));
        // For 40 kills this accepts 12 to 28 bombs, wide enough for chance.
        Assert.InRange(bombs, fallen * 0.3, fallen * 0.7);
        Assert.Equal(bombs, Bombs);
    }

    [Fact]
    public void Dash_sets_an_enemy_in_its_way_on_fire_once()
    {
        using var arena = new Arena();
        var dummy = Dummy(arena);
        // Card 11 lights the fire and card 13 raises damage against burning enemies, so Hit tells
        // whether the fire still burns.
        GiveCards(arena, (11, 0), (13, 0));
        dummy.Position = arena.Player.Position + new Vector2(2.5f, 0);

        arena.Player.Dash();
        arena.Run(0.8);

        Assert.Equal(1, dummy.GetEffectHandler().burnCount);
        Assert.Equal(100 + Rates(13)[0], Hit(arena, dummy), 4.0);
        arena.Run(5);
        Assert.Equal(0, dummy.GetEffectHandler().burnCount);
        Assert.Equal(100, Hit(arena, dummy), 4.0);
    }

    [Fact]
    public void Broken_armour_increases_damage_for_a_while()
    {
        using var arena = new Arena();
        var dummy = Dummy(arena);
        // The expected values treat 1200 defence as a divisor of 2, reduced by the broken share.
        // If the rate were 40, the divisor would be 1.6 and the first hit would give 62.5.
        dummy.cInfo.def = 1200;
        GiveCards(arena, (15, 2));

        var open = Rates(15)[2];
        Assert.Equal(100 / (1 + (100 - open) / 100.0), Hit(arena, dummy), 4.0);   // this one breaks it
        // The enemy's armour is already broken now, which adds half the rate on top: with 40, 120
        // / 1.6 = 75. The half is a whole-number division.
        Assert.Equal((100 + open / 2) / (1 + (100 - open) / 100.0), Hit(arena, dummy), 4.0);
        Assert.Equal(open, dummy.GetEffectHandler().BrokenArmour);
        arena.Run(10);
        Assert.Equal(0, dummy.GetEffectHandler().BrokenArmour);

        // Checks the length by itself: a break of 3 seconds holds at 2.95 and is gone at 3.05.
        dummy.GetEffectHandler().BreakArmour(open, 3, BattleEffectType.ArmorBreak);
        arena.Run(2.95);
        Assert.Equal(open, dummy.GetEffectHandler().BrokenArmour);
        arena.Run(0.1);
        Assert.Equal(0, dummy.GetEffectHandler().BrokenArmour);
    }

    [Fact]
    public void Cards_for_a_skill_take_effect_only_with_that_skill()
    {
        using var arena = new Arena();
        var dummy = Dummy(arena);
        arena.Tap(Key.L);
        GiveCards(arena, (14, 1), (19, 0));
        // No skill is running, so this hit must not break armour. The same hit after Skill(0)
        // must.
        Hit(arena, dummy);
        Assert.Equal(0, dummy.GetEffectHandler().BrokenArmour);

        Assert.True(arena.Player.Skill(0));
        Hit(arena, dummy);
        Assert.Equal(Rates(14)[1], dummy.GetEffectHandler().BrokenArmour);

        // Card 19 belongs to the second skill, index 1. These three seconds show that the first
        // skill drops nothing, and they pass before the second is used.
        Assert.False(arena.RunUntil(static () => Bombs > 0, 3), "a bomb falls too early");
        Assert.True(arena.Player.Skill(1));
        Assert.True(arena.RunUntil(static () => Bombs > 0, 3), "no bomb falls");
    }

    [Fact]
    public void Tossed_bomb_stays_below_a_platform_with_the_enemies()
    {
        using var arena = new Arena();
        var dummy = Dummy(arena);
        arena.Tap(Key.L);
        GiveCards(arena, (19, 0));
        dummy.Position = arena.Player.Position + new Vector2(3, 0);
        // A bomb thrown in a high arc could land on this platform, 4 above the enemy, instead of
        // reaching it.
        Arena.Ground(dummy.Position + new Vector2(0, 4), new Vector2(8, 0.2f), isOneWay: true);
        arena.Run(0.1);

        var before = dummy.currentHp;
        Assert.True(BuffPool.GetByID(19)!.OnSkillFinished(arena.Player, skill: 1, level: 0));
        Assert.True(arena.RunUntil(() => dummy.currentHp < before, 1.5), "the bomb misses");
    }

    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void Sign_of_broken_armour_disappears_when_its_enemy_dies_or_is_hidden(bool dies)
    {
        using var arena = new Arena();
        arena.Enemy.GetEffectHandler().BreakArmour(50, 3, BattleEffectType.ArmorBreak);
        arena.Run(0.1);
        // Makes sure that there is a sign at all, as the check at the end would otherwise prove
        // nothing. That check follows at once, so the sign has to go together with the enemy.
        Assert.Single(EffectManager.Instance!.Object.AllBelow<StatusSign>());
        if (dies) arena.Enemy.Dead();
        else arena.Enemy.Object.Hide();
        Assert.Empty(EffectManager.Instance.Object.AllBelow<StatusSign>());
    }

    [Fact]
    public void Armour_of_an_enemy_that_the_same_hit_has_killed_is_not_broken()
    {
        using var arena = new Arena();
        arena.Enemy.Dead();
        // The effects of a hit are applied after its damage, so the enemy may already be dead by
        // then. The call reports false for it.
        Assert.False(arena.Enemy.GetEffectHandler().BreakArmour(50, 3, BattleEffectType.ArmorBreak));
    }

    [Fact]
    public void Damage_bonus_after_a_swap_lasts_its_full_time_even_after_a_dash()
    {
        using var arena = new Arena();
        var dummy = Dummy(arena);
        // Card 17 boosts a hit after a dash and card 18 hits after a swap. With both active, the
        // dash must not shorten the bonus of the swap.
        GiveCards(arena, (17, 0), (18, 0));
        arena.Player.Dash();
        arena.Run(0.3);
        Assert.True(arena.Player.ChangeCharacter());
        Hit(arena, dummy);   // the dash's own

        arena.Run(2);
        // The dash bonus is used up, so the rate of card 18 stands alone here, two seconds after
        // the swap.
        Assert.Equal(100 + Rates(18)[0], Hit(arena, dummy), 4.0);
    }

    [Fact]
    public void Weapon_that_glows_for_a_boosted_hit_is_that_of_the_hunter_in_front()
    {
        using var arena = new Arena();
        GiveCards(arena, (17, 0));
        arena.Player.Dash();
        arena.Run(0.8);
        Assert.True(arena.Player.ChangeCharacter());
        arena.Run(0.5);

        // The dash was made with the first hunter, yet the one glow left must be the bow's and lie
        // within 0.2 of the weapon now in front.
        var glow = Assert.Single(EffectManager.Instance!.Object.AllBelow<Effecter>(), static effect => effect.par.clip == "charge-bow");
        Assert.InRange(Vector2.Distance(glow.Position, arena.Player.WeaponPoint.Position), 0, 0.2f);
    }

    [Fact]
    public void Style_of_the_twins_swaps_the_hunters_by_time_only()
    {
        using var arena = new Arena();
        arena.Enemy.Hide();
        // Without this wait the key could fail because the swap recharges, and the test would not
        // show that the card blocks it.
        arena.Run(12);   // the swap is ready
        GiveCards(arena, (101, 0));

        arena.Tap(Key.L);
        Assert.Equal(PlayerController.Zeduz, arena.Player.currentCharacter);
        // The first rate is the time between swaps in seconds; one more second is margin.
        arena.Run(Rates(101)[0] + 1);
        Assert.Equal(PlayerController.Rovo, arena.Player.currentCharacter);

        // An empty hand gives the key its effect back.
        GiveCards(arena);
        arena.Run(12);
        arena.Tap(Key.L);
        Assert.Equal(PlayerController.Zeduz, arena.Player.currentCharacter);
    }

    /// <summary>The speed of a hunter that stands on a slope is not exactly 0.</summary>
    [Theory]
    [InlineData(1e-8f, true)]
    [InlineData(1, false)]
    public void Standing_still_heals_also_on_a_slope(float speed, bool heals)
    {
        using var arena = new Arena();
        (arena.Player.isAction, arena.Player.currentHp, arena.Player.rb.Velocity) = (true, 1, new Vector2(speed, 0));
        // The hook returns whether it has healed. Health of 1 leaves room for that, and a speed of
        // 0.00000001 has to count as standing.
        Assert.Equal(heals, BuffPool.GetByID(104)!.OnSecond(arena.Player, level: 0));
    }

    [Fact]
    public void Rage_grows_with_each_kill_and_starts_anew_in_each_stage()
    {
        using var arena = new Arena();
        GiveCards(arena, (102, 0));
        // A blow of half the int range kills for certain, and the player is named as the attacker
        // so that the kill counts.
        arena.Enemy.Hurt(int.MaxValue / 2, arena.Player);
        arena.Run(2);
        arena.Spawn("GoblinSoldier", 2);
        // The first enemy is dead, so Dummy, which takes that one, cannot be used; the newest
        // enemy is prepared by hand.
        var dummy = arena.Enemies[^1];
        (dummy.cInfo.def, dummy.cInfo.hp, dummy.currentHp) = (0, 10_000_000, 10_000_000);

        Assert.Equal(100 + Rates(102)[2], Hit(arena, dummy), 4.0);
        // Setting up the same hand again is what a new stage does to the count: the bonus of the
        // one kill is gone.
        GiveCards(arena, (102, 0));
        Assert.Equal(100, Hit(arena, dummy), 4.0);
    }

    [Fact]
    public void Card_shortens_the_cooldown_of_skills()
    {
        using var arena = new Arena();
        Dummy(arena);
        var alone = Cooldown();
        GiveCards(arena, (9, 1));
        // A rate of 20 would leave 80 percent of the time. The tolerance of 0.2 seconds covers the
        // steps in which the skill is tried.
        Assert.Equal(alone * (100 - Rates(9)[1]) / 100, Cooldown(), 0.2);

        // The first wait uses the skill as soon as it is ready, even if an earlier measurement has
        // just spent it. The time until it works again is the cooldown.
        double Cooldown()
        {
            Assert.True(arena.RunUntil(() => arena.Player.Skill(0), 60), "no skill");
            var began = Clock.Now;
            Assert.True(arena.RunUntil(() => arena.Player.Skill(0), 60), "no second one");
            return Clock.Now - began;
        }
    }

    [Fact]
    public void Card_for_maximum_health_heals_both_hunters_by_the_gain()
    {
        using var arena = new Arena();
        Dummy(arena);
        var (player, share) = (arena.Player, Rates(3)[1]);
        // The hunter in front gets 100 and the partner 200, so the result shows that each gains a
        // share of their own maximum and that the two are not mixed up.
        player.SetHealth(100, 200);
        BuffPool.GetByID(3)!.ApplyWhenPick(player, 1);
        // The result is read after two seconds, which leaves time for healing that does not arrive
        // at once.
        arena.Run(2);
        Assert.Equal((100 + player.GetMaxHealth() * share / 100, 200 + player.GetOtherMaxHealth() * share / 100), (player.currentHp, player.storeCurrentHp));
    }

    [Fact]
    public void Card_heals_with_every_tenth_kill()
    {
        using var arena = new Arena();
        var (card, player, enemy) = (BuffPool.GetByID(22)!, arena.Player, Dummy(arena));
        player.currentHp = 1;
        // The hook counts calls, so the same living enemy can serve for each kill. Nine must
        // change nothing, and the tenth heals.
        for (var kill = 1; kill < 10; kill++) card.OnKill(player, enemy, 0);
        arena.Run(2);
        Assert.Equal(1, player.currentHp);
        card.OnKill(player, enemy, 0);
        arena.Run(2);
        Assert.Equal(1 + player.GetMaxHealth() * Rates(22)[0] / 100, player.currentHp);
    }

    [Fact]
    public void Removed_cards_leave_no_effects()
    {
        using var arena = new Arena();
        var player = arena.Player;
        var (health, dummy) = (player.GetMaxHealth(), Dummy(arena));

        // Hands out the whole collection at its first level, styles included, so that anything a
        // card leaves behind can show.
        GiveCards(arena, [.. SheetDataManager.Instance.buffCardCollectionData.collection.Select(static card => (card.id, 0))]);
        // Proves that the hand has taken effect; otherwise the equal health at the end would mean
        // nothing.
        Assert.NotEqual(health, player.GetMaxHealth());
        player.Dash();
        arena.Run(3);
        GiveCards(arena);
        // Gives timed effects, such as burning or bonuses after the dash, time to run out before
        // the hit is measured.
        arena.Run(9);

        Assert.Equal(health, player.GetMaxHealth());
        Assert.Equal(100, Hit(arena, dummy), 4.0);
        Assert.All(Enum.GetValues<StyleBuffType>(), flag => Assert.False(player.GetEffectHandler().IsEffectApplied(flag)));
    }

    [Fact]
    public void Every_card_states_its_numbers_in_every_language()
    {
        using var arena = new Arena();
        foreach (var language in Enum.GetValues<LanguageKey>())
        {
            LocalizationHandler.ChangeLanguage(language);
            foreach (var card in SheetDataManager.Instance.buffCardCollectionData.collection)
            {
                Assert.NotEqual("", card.title);
                // Cards with levels have three texts, for levels 0 to 2. They must differ, or the
                // player could not see what a higher level brings.
                var texts = Enumerable.Range(0, card.HasLevels ? 3 : 1).Select(card.GetDescription).ToList();
                // The plain style is exempt from the digit. The message names language and card,
                // since one loop covers them all.
                Assert.All(texts, text => Assert.True(card.id == BuffPool.PlainStyle || text.Any(char.IsDigit), $"{language} {card.id}: {text}"));
                Assert.Equal(texts.Count, texts.Distinct().Count());
            }
        }
    }

    [Fact]
    public void Cards_show_numbers_in_red_that_are_bad_for_the_hunters()
    {
        const int Fury = 102, AllIn = 103, StillWater = 104, Thirst = 110, SoftIron = 14;   // Soft Iron lowers the enemies' defence

        using var arena = new Arena();
        var view = Assets.Copy("RunCard").Get<BuffCard>()!;
        // Cards whose numbers are all good for the hunters give an empty string, as does lowering
        // the enemies' defence.
        Assert.Equal(["-30%", "+100%", "", "50%", ""], new[] { Fury, AllIn, StillWater, Thirst, SoftIron }.Select(RedNumbers));

        string RedNumbers(int card)
        {
            view.SetUp(null, new BuffData(BuffPool.GetByID(card)!, 0));
            // The lazy match ends at the nearest closing tag, so two red numbers in one text are
            // not taken as one with the words between them.
            var red = Regex.Matches(view.description.Text, $"<color={Palette.Missing.ToHex()}>(.*?)</color>");
            return string.Concat(red.Select(static number => number.Groups[1].Value));
        }
    }
}
