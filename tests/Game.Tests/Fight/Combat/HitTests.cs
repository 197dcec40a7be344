/*
 * Checks single hits and their consequences: damage, kill credit, status effects, vibration and
 * sound. Most tests write the stats of both fighters directly, strike through the attack handler
 * without any keys, and compare the health before and after with bounds worked out by hand.
 * ComboHit carries the percentage of the attack stat and the status effects of a hit. The sound
 * tests add a SoundRecorder, which has to exist before the arena so that it hears the fight from
 * the start.
 */
using System.Numerics;
using Engine.Input;
using Engine.Objects;
using Engine.Storage;
using Game.Core.Registry;
using Game.Fight.Combat.Attacks;
using Game.Fight.Combat.Damage;
using Game.Fight.Combat.Effects;
using Game.Fight.Combat.Fighters;
using Game.Fight.Combat.Flow;
using Game.Fight.Enemies.Goblins;
using Game.Journey.Battlefield.Props;
using Game.Journey.Objectives;
using Game.Tests.Shell;

namespace Game.Tests.Fight.Combat;

/// <summary>Damage of single hits, with numbers that can be checked by hand.</summary>
public sealed class HitTests
{
    /// <param name="attack">The attack stat of the hunter. The hit deals <paramref name="percent"/> % of it.</param>
    /// <param name="front">Percentage points that the target blocks in front, and takes in addition from behind.</param>
    [Theory]
    [InlineData(100, 150, 0, 0, 0, 0, 0, false, 148, 151)]        // spread of one percent
    [InlineData(100, 150, 100, 0, 0, 0, 0, false, 222, 227)]      // critical hit: half as much again
    [InlineData(1000, 100, 0, 600, 0, 0, 0, false, 660, 673)]     // 600 points of defence let two thirds through
    [InlineData(1000, 100, 0, 1200, 0, 0, 0, false, 495, 505)]    // 1200 points of defence halve it
    [InlineData(100, 150, 0, 0, 30, 20, 0, false, 118, 121)]      // against the shield
    [InlineData(100, 150, 0, 0, 30, 20, 0, true, 168, 171)]       // from behind
    [InlineData(100, 150, 0, 0, 0, 20, 0, true, 148, 151)]        // no extra damage from behind without a shield
    [InlineData(7, 150, 0, 0, 0, 0, 10, false, 10, 11)]           // bonus and hit are rounded down separately
    public void Damage_follows_attack_defence_critical_hits_and_direction(int attack, int percent, int critical, int defence, int front, int back, int bonus,
        bool fromBehind, int least, int most)
    {
        // The bounds are the plain result plus or minus one percent, rounded down. 100 attack at
        // 150 % gives 150, so 148 to 151, and a critical hit gives 225, so 222 to 227. Both
        // defence rows fit 1200 / (1200 + defence): 600 lets through 2/3 of 1000, and 1200 lets
        // through half. Direction changes the percentage itself: 150 - 30 = 120 in front, 150 + 20
        // = 170 from behind.
        using var arena = new Arena();
        var (hunter, goblin) = (arena.Player, arena.Enemy);
        (hunter.cInfo.attack, hunter.cInfo.critRate, hunter.cInfo.critDmg) = (attack, critical, 150);
        hunter.statBonusHandler.bonusAtkDamage = bonus;
        (goblin.cInfo.def, goblin.cInfo.reduceDmgFront, goblin.cInfo.increaseDmgBehind) = (defence, front, back);
        // Twenty of the strongest hits in the table take 20 * 673 = 13,460 health, so the goblin
        // survives the whole loop.
        goblin.cInfo.hp = goblin.currentHp = 100_000;
        goblin.getDmgBox.IsOn = true;
        goblin.Object.Facing = fromBehind ? 1 : -1;   // it stands to the hunter's right

        // Damage varies at random within its spread, so one hit proves little. Each of the twenty
        // has to stay within the bounds.
        for (var i = 0; i < 20; i++)
        {
            var before = goblin.currentHp;
            hunter.GetAttackHandler().Attack(goblin, isFinalAttack: false, isUpdate: false, new ComboHit(percent, [], 0));
            Assert.InRange(before - goblin.currentHp, least, most);
        }
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void Kill_counts_for_the_weapon_that_hit_even_after_a_swap(bool byRovo)
    {
        using var arena = new Arena();
        // Without a cooldown, the swap after the kill succeeds even if the test has already
        // swapped to Rovo at its start.
        SheetDataManager.Instance.gameInfo.timeCoolDownChangeCharacter = 0;
        if (byRovo) arena.Player.ChangeCharacter();
        var goblin = arena.Target(2);
        goblin.currentHp = 1;
        // Both tasks are set up before the attack, so that they can witness the kill. Only one of
        // them may count it.
        var (katana, bow) = (new MonsterSlayMeleeTask().SetUp([1]).Init(), new MonsterSlayRangeTask().SetUp([1]).Init());

        arena.Tap(Key.J);
        Assert.True(arena.RunUntil(() => goblin.currentHp == 0, 1));
        // Swaps as soon as the health reaches 0, then lets a second pass. The kill is thus still
        // credited to the weapon that struck, though the other hunter is active by now.
        Assert.True(arena.Player.ChangeCharacter());
        arena.Run(1);
        katana.Clear();
        bow.Clear();
        Assert.Equal(byRovo ? (0, 1) : (1, 0), (katana.progress, bow.progress));
    }

    [Fact]
    public void Attack_reduction_of_early_dungeons_applies_only_to_enemies()
    {
        using var arena = new Arena();
        var (hunter, goblin) = (arena.Player, arena.Enemy);
        foreach (var one in new Character[] { hunter, goblin })
        {
            (one.cInfo.attack, one.cInfo.critRate, one.cInfo.def) = (1000, 0, 0);
            one.cInfo.hp = one.currentHp = Arena.Sturdy;
        }
        goblin.getDmgBox.IsOn = true;
        // Takes 50 % off the enemy's attack, so the goblin deals about 500. The hunter still deals
        // about 1000, which shows that the setting does not touch the player.
        GameController.Current!.enemyNeftAttack = 50;
        Assert.InRange(DamageOfHit(goblin, hunter), 495, 505);
        Assert.InRange(DamageOfHit(hunter, goblin), 990, 1010);
    }

    static int DamageOfHit(Character from, Character to)
    {
        // The result is the health that the target loses in one ordinary hit of 100 %. Callers
        // give the target plenty of health first, so that the hit does not kill it.
        var before = to.currentHp;
        from.GetAttackHandler().Attack(to, isFinalAttack: false, isUpdate: false, new ComboHit(100, [], 0));
        return before - to.currentHp;
    }

    /// <summary>
    /// A bonus that changes nothing but the damage its owner takes. The other members return
    /// neutral values, so the measured difference comes from DamageTaken alone.
    /// </summary>
    sealed class ExtraDamage : Component, IHitBonus
    {
        public int DamageTaken { get; init; }
        public int OnAttack(Character target, bool isFinal, int skill) => 0;
        public BattleEffectType ShowHit(Character target, bool isFinal, int skill, bool isCrit) => BattleEffectType.None;
    }

    [Theory]
    [InlineData(100, 1980, 2020)]
    [InlineData(50, 1485, 1515)]
    [InlineData(-50, 495, 505)]
    public void Change_of_damage_taken_applies_in_full(int further, int least, int most)
    {
        using var arena = new Arena();
        var (hunter, goblin) = (arena.Player, arena.Enemy);
        (hunter.cInfo.attack, hunter.cInfo.critRate, goblin.cInfo.def) = (1000, 0, 0);
        goblin.cInfo.hp = goblin.currentHp = Arena.Sturdy;
        goblin.getDmgBox.IsOn = true;
        // The component sits on the goblin, the one that is hit. The change is in percentage
        // points on a hit of 1000: +100 gives 2000, +50 gives 1500 and -50 gives 500, each within
        // one percent.
        goblin.Object.Add(new ExtraDamage { DamageTaken = further });
        Assert.InRange(DamageOfHit(hunter, goblin), least, most);
    }

    [Fact]
    public void Pad_vibrates_only_for_strong_hits_and_if_enabled()
    {
        using var arena = new Arena();
        var (hunter, goblin) = (arena.Player, arena.Enemy);
        goblin.cInfo.hp = goblin.currentHp = 100_000;
        goblin.getDmgBox.IsOn = true;
        DeviceFeed.Press(PadButton.RightThumb);   // the pad is in use

        bool Vibrates(Action hit)
        {
            // A second of rest lets the previous vibration die away. The strength is read right
            // after the hit, before time moves on.
            arena.Run(1);
            hit();
            return Rumble.Strength > 0;
        }
        void Hit(bool isFinal) => hunter.GetAttackHandler().Attack(goblin, isFinal, isUpdate: false, new ComboHit(100, [], 0));
        // Multiplies before dividing, because percent / 100 alone would be 0 in whole numbers.
        void TakeDamage(int percent) => hunter.HurtThroughDefByObject(hunter.GetMaxHealth() * percent / 100, goblin.Object);

        // The order is ordinary hit, final hit, loss of 3 % health, loss of 20 % health. Only the
        // second and the fourth are strong enough.
        Assert.Equal([false, true, false, true],
            [Vibrates(() => Hit(false)), Vibrates(() => Hit(true)), Vibrates(() => TakeDamage(3)), Vibrates(() => TakeDamage(20))]);
        Preferences.Set("Vibration", 0);
        Assert.False(Vibrates(() => Hit(true)));
        // The setting and the pad button are static state, not part of the arena, so the test puts
        // both back itself.
        Preferences.Set("Vibration", 1);
        DeviceFeed.Release(PadButton.RightThumb);
    }

    [Fact]
    public void Burn_deals_damage_at_once_and_then_every_second()
    {
        using var arena = new Arena();
        var (hunter, goblin) = (arena.Player, arena.Enemy);
        // The burn has a value of 50, so each tick deals 50 % of 300 = 150.
        hunter.cInfo.attack = 300;
        (goblin.cInfo.def, goblin.cInfo.hp, goblin.currentHp) = (0, 100_000, 100_000);
        var ticks = new List<int>();
        // Compares the reported health with what the ticks so far explain. After one tick that is
        // 99,850: a report of 99,700 adds another 150, while a report of unchanged health adds
        // nothing.
        void Count(int health, int most, int poise, int mostPoise) { if (health < 100_000 - ticks.Sum()) ticks.Add(100_000 - ticks.Sum() - health); }
        goblin.onHurt += Count;

        var burn = new GameStatusEffect(BattleEffectType.Burn, duration: 4, value: 50, tick: 1);
        // The hit itself has 0 %, so all damage comes from the burn.
        hunter.GetAttackHandler().Attack(goblin, isFinalAttack: false, isUpdate: false, new ComboHit(0, [burn], 0));
        arena.Run(6);
        goblin.onHurt -= Count;
        // Ticks at 0, 1, 2 and 3 seconds make four. A fifth may still fall on the end at 4
        // seconds, so both counts are accepted.
        Assert.InRange(ticks.Count, 4, 5);
        Assert.All(ticks, static tick => Assert.Equal(150, tick));
    }

    [Fact]
    public void Fighter_has_at_most_three_burns_at_the_same_time()
    {
        using var arena = new Arena();
        var victim = arena.Enemy.GetEffectHandler();
        // The fourth burn is applied while the first three are still running, since no time passes
        // in the loop. It must not raise the count.
        for (var i = 0; i < 4; i++) victim.ApplyBurnDamage(arena.Player, burnTime: 4, timeBetweenBurn: 1, burnDamage: 1);
        Assert.Equal(3, victim.burnCount);
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void Thrown_enemy_stays_down_when_a_hit_would_stagger_it(bool isThrownUp)
    {
        using var arena = new Arena();
        var goblin = arena.Target(2);
        var effects = goblin.GetEffectHandler();
        if (isThrownUp) effects.ApplyKnockup(arena.Player, 14);
        else effects.ApplyKnockback(arena.Player, 9);
        // The goblin is still in its throw after 0.2 seconds when the stagger arrives.
        arena.Run(0.2);
        effects.ApplyGetHit();
        Assert.True(arena.RunUntil(() => !goblin.isCC, 5));
        // Loss of control must not end before the throw does. If the shorter stagger replaced it,
        // isCC would turn false with isKnockback still set.
        Assert.False(effects.isKnockback, "it can act before it stands");
    }

    [Fact]
    public void Only_small_enemies_can_be_thrown()
    {
        using var arena = new Arena();
        bool IsThrown(string template)
        {
            var effects = arena.Duel(template, 2).GetEffectHandler();
            effects.ApplyKnockback(arena.Player, 9);
            // Read right after the call, with no time in between, so it tells whether the throw
            // was accepted at all.
            return effects.isKnockback;
        }

        Assert.Equal((true, false), (IsThrown("GoblinSoldier"), IsThrown("GiantSoldier")));
    }

    [Theory]
    [InlineData("GoblinSoldier")]
    [InlineData("GoblinSamurai")]
    [InlineData("FemaleSamurai")]
    [InlineData("GoblinOgreGuardian")]
    [InlineData("GoblinArcher")]
    public void Every_hit_has_a_sound_that_differs_from_the_previous_one(string template)
    {
        // Disposal runs in reverse order, so the arena ends before the recorder does.
        using var recorder = new SoundRecorder();
        using var arena = new Arena();
        var (hunter, enemy) = (arena.Player, arena.WaitForEntrance(arena.Spawn(template, 3)));
        (enemy.cInfo.hp, hunter.cInfo.hp) = (enemy.currentHp, hunter.currentHp) = (Arena.Sturdy, Arena.Sturdy);
        // Evaluated anew at each call, so its length grows as more hit sounds are played.
        string[] Hits() => [.. recorder.Played.Where(static clip => clip.Contains("/hit_") || clip.Contains("battle/blast"))];

        arena.Set(Key.J, true);
        var (hits, heard) = (0, 0);
        // 900 frames of 1/60 second are 15 seconds of fighting.
        for (var frame = 0; frame < 900; frame++)
        {
            var (before, own) = (enemy.currentHp, hunter.currentHp);
            // Puts the hunter back one unit from the enemy, on the side from which he faces it:
            // facing 1 means one unit to its left. Otherwise knockback would soon carry the two
            // apart.
            hunter.Position = enemy.Position - new Vector2(hunter.GetFacing(), 0);
            arena.Run(1 / 60.0);
            // Health lost on either side counts as a hit, and if both lose some in the same frame,
            // that is one hit. Each has to bring at least one new sound.
            if (enemy.currentHp == before && hunter.currentHp == own) continue;
            hits++;
            Assert.True(Hits().Length > heard, $"hit {hits} is silent after {string.Join(", ", recorder.Played.TakeLast(3))}");
            heard = Hits().Length;
        }
        // Guards against a pass without a fight, since the checks in the loop only run when a hit
        // lands.
        Assert.True(hits > 20);
        // Pairs each sound with its successor: a, b, c becomes (a, b) and (b, c). No pair may hold
        // the same clip twice.
        Assert.DoesNotContain(Hits().Zip(Hits().Skip(1)), static pair => pair.First == pair.Second);
    }

    [Fact]
    public void Mage_killed_while_breathing_fire_stops_the_fire_sound_and_cries()
    {
        using var recorder = new SoundRecorder();
        using var arena = new Arena();
        var mage = arena.WaitForEntrance(arena.Spawn("GoblinMage", 4));
        Arena.Begin<GoblinMageAttack2>(mage);
        // The mage must be heard breathing fire before it dies, or the missing sound afterwards
        // would prove nothing.
        Assert.True(arena.RunUntil(() => recorder.Heard.Contains("loop_flame"), 5), "no fire");
        mage.Hurt(int.MaxValue / 2, arena.Player);
        arena.Run(0.6);
        // Heard drops sounds that have ended, unlike Played, which keeps them. The looped fire
        // sound would stay in it if the death did not stop it.
        Assert.DoesNotContain("loop_flame", recorder.Heard);
        Assert.Contains(mage.soundData.dieSFXs, cry => recorder.Heard.Contains(cry));
    }

    [Fact]
    public void Trap_plays_a_sound_when_it_hits()
    {
        using var recorder = new SoundRecorder();
        using var arena = new Arena();
        // Calls the trigger directly with the player's damage box, so no movement or collision is
        // needed.
        new GameObject("Saw").Add(new TouchDamage()).TriggerEnter(arena.Player.getDmgBox);
        Assert.Contains(recorder.Played, static clip => clip.Contains("/hit_"));
    }

    [Fact]
    public void Every_battle_effect_exists()
    {
        using var arena = new Arena();
        // Goes through all values of both enums, so a name without a matching effect is noticed
        // here and not in a fight. A fetched effect must not be in use yet.
        Assert.All(Enum.GetValues<EffectName>(), static name => Assert.False(EffectManager.Instance!.Get(name).IsUsing()));
        Assert.All(Enum.GetValues<EffectEnemyName>(), static name => Assert.False(EffectManager.Instance!.GetEnemyEffects(name).IsUsing()));
    }
}
