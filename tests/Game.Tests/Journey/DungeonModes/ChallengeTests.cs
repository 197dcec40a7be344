/*
 * Plays challenge runs with a DungeonBot and checks when their rules count, when they lose the run
 * and what a revival or a restart does to them. Most tests enter a dungeon at a tier whose rules
 * they need, change the hunter or let time pass, and then read the rule's progress and the state
 * of the run. The static shortcuts look up the current run, hunter and rule at each use, so they
 * stay valid after a restart, whereas a rule or an enemy held in a local variable belongs to the
 * run it was taken from.
 */
using Engine.Interface;
using Game.Core.Data.Localization;
using Game.Core.Data.Wallet;
using Game.Core.Registry;
using Game.Fight.Combat.Fighters;
using Game.Fight.Enemies;
using Game.Fight.Hunters;
using Game.Journey.Battlefield.Maps;
using Game.Journey.Dungeon;
using Game.Journey.Dungeon.Cards;
using Game.Journey.Dungeon.Rules;
using Game.Journey.Dungeon.Run;
using Game.Journey.Dungeon.Screens;
using Game.Journey.DungeonModes;
using Game.Journey.DungeonModes.Challenges;
using Game.Shell.Overlays;
using Game.Shell.Popups;
using Game.Tests.Journey.Dungeon;

namespace Game.Tests.Journey.DungeonModes;

public sealed class ChallengeTests
{
    /// <summary>
    /// Tiers count from 0, so the third one is passed as 2.
    /// </summary>
    const int Tier1 = 0, Tier2 = 1, Tier3 = 2;

    static BattleDungeonController Run => DungeonBot.Run;
    static PlayerController Player => PlayerController.Instance!;
    /// <summary>
    /// Gives null if the run has no rule of this type and throws if it has two, so a test that uses
    /// the result with ! fails at once when the dungeon or tier does not fit.
    /// </summary>
    static T? Rule<T>() where T : DungeonChallengeDataSO => Run.rules.All.OfType<T>().SingleOrDefault();

    /// <summary>
    /// Goes straight to the fight. Tests that look at the time before it call Enter and then
    /// PlayUntil with isReady instead.
    /// </summary>
    static DungeonBot Fight(PlayedGame game, int dungeon, int tier)
    {
        var bot = new DungeonBot(game);
        bot.EnterFight(dungeon, tier);
        return bot;
    }

    [Fact]
    public void Too_many_hits_in_a_stage_lose_the_run_and_a_revival_resets_the_count()
    {
        using var game = new PlayedGame();
        var bot = new DungeonBot(game);
        bot.Enter(2, Tier3);
        var rule = Rule<HitChallengeDataSO>()!;
        Player.Hurt(1, Player, isFirstHit: true);
        Assert.Equal(0, rule.progress);   // only fights count, not side quests or platforms
        bot.PlayUntil(static () => Run.isReady, "the fight");
        Player.Hurt(1, Player, isFirstHit: true);
        Assert.Equal(1, rule.progress);
        bot.PlayUntil(static () => Run is { stage: 1, isReady: true }, "the second stage");
        Assert.Equal(0, rule.progress);

        // Only hurts with isFirstHit count. With a strength of 3, the run goes on after two of
        // them and is lost with the third; if the others counted too, it would already be lost
        // before the third round.
        for (var hit = 1; hit <= rule.Strength; hit++)
        {
            Assert.False(Run.isLost);
            Player.Hurt(1, Player, isFirstHit: false);
            Player.Hurt(1, Player, isFirstHit: true);
        }
        // The hunter is still alive, so it is the rule that has ended the run and not a lack of
        // health.
        Assert.True(Run.isLost && !Player.isDead);

        game.WaitFor(static () => DungeonLosePanel.Instance is { IsOpen: true });
        Assert.EndsWith(DungeonChallengeDataSO.Describe(rule.id, rule.Strength), DungeonLosePanel.Instance!.adviceText.Get<Label>()!.Text);
        Revive(game);
        Assert.Equal(0, rule.progress);
    }

    [Fact]
    public void Broken_rule_is_still_named_when_a_lost_run_is_continued_after_a_restart()
    {
        using var game = new PlayedGame();
        var bot = Fight(game, 2, Tier3);
        // Counting down to 0 gives one hit more than the strength, such as four for 3, which is
        // enough to break the rule.
        for (var hit = Rule<HitChallengeDataSO>()!.Strength; hit >= 0; hit--) Player.Hurt(1, Player, isFirstHit: true);
        Assert.True(Run.isLost);

        game.Restart();
        // Enter and not EnterFight, because the continued run is already lost and shows its panel
        // instead of a fight.
        bot.Enter(2, Tier3);
        game.WaitFor(static () => DungeonLosePanel.Instance is { IsOpen: true });
        var rule = Rule<HitChallengeDataSO>()!;
        Assert.EndsWith(DungeonChallengeDataSO.Describe(rule.id, rule.Strength), DungeonLosePanel.Instance!.adviceText.Get<Label>()!.Text);
        Revive(game);
        // The broken rule is part of the saved run, which is how its name outlives the restart. A
        // revival has to clear it.
        Assert.Null(Run.currentSave.brokenRule);
    }

    /// <summary>
    /// Needs a run that is already lost, or the wait for the panel fails. The two seconds let the
    /// panel settle before the tap, and the last wait makes sure that callers see the revived run.
    /// </summary>
    static void Revive(PlayedGame game)
    {
        game.WaitFor(static () => DungeonLosePanel.Instance is { IsOpen: true });
        game.Run(2);
        game.Tap(DungeonLosePanel.Instance!, "Choices/Gift");
        game.WaitFor(static () => !Run.isLost);
    }

    /// <summary>Neither choosing cards nor the way to a fight counts.</summary>
    [Fact]
    public void Limits_of_time_and_health_apply_in_fights()
    {
        using var game = new PlayedGame();
        var bot = new DungeonBot(game);
        bot.Enter(0, Tier3);
        game.Run(5);
        Assert.Equal(0, Rule<DungeonTimeChallengeSO>()!.progress);
        bot.PlayUntil(static () => Run.isReady, "the fight");
        // Without this, enemies could kill the hunter first, and the run would be lost for another
        // reason than time.
        Player.isVulnerable = false;
        // The run must survive its full limit and be lost within the next two seconds.
        game.Run(Rule<DungeonTimeChallengeSO>()!.Strength);
        Assert.False(Run.isLost);
        game.Run(2);
        Assert.True(Run.isLost);

        game.WaitFor(static () => DungeonLosePanel.Instance is { IsOpen: true });
        Assert.Equal("DungeonLosePanel/Late", DungeonLosePanel.Instance!.titleText.textID);
        Revive(game);
        game.Run(Rule<DungeonTimeChallengeSO>()!.Strength - 5, static () => Player.isVulnerable = false);
        // About 5 seconds remain, yet Left must be at most 0.2, so it is a share of the limit and
        // not a number of seconds: 5 of 50 would be 0.1. It also shows that the revival has set
        // the clock back to its start.
        Assert.InRange(Rule<DungeonTimeChallengeSO>()!.Left, 0.01f, 0.2f);   // the clock runs again

        game.Restart();
        Fight(game, 1, Tier3);
        // The strength is a percentage of the full health. With a strength of 30 and 1000 health,
        // 310 keeps the run and 290 loses it.
        var floor = Rule<BloodChallengeDataSO>()!.Strength;
        Player.currentHp = Player.GetMaxHealth() * (floor + 1) / 100;
        // The health is set directly and not through a hit, so the update that follows a change is
        // called by hand before the run is checked.
        Player.UpdateStateUI();
        Assert.False(Run.isLost);
        Player.currentHp = Player.GetMaxHealth() * (floor - 1) / 100;
        Player.UpdateStateUI();
        Assert.True(Run.isLost);
    }

    /// <summary>Side quests and traps between two fights may have taken more than the rule allows.</summary>
    [Fact]
    public void Health_lost_before_a_fight_does_not_lose_it_when_the_hunters_swap()
    {
        const int StrongHeart = 3;

        using var game = new PlayedGame();
        var bot = new DungeonBot(game) { Health = 0.1f };
        bot.Enter(1, Tier3);
        // Both hunters start with a tenth of their health, so the one who comes in by the swap is
        // below the limit too.
        Player.SetHealth(Player.GetMaxHealth() / 10, Player.GetOtherMaxHealth() / 10);
        Assert.Equal("modes/rule-near", Tag());
        Run.AddBuff(new BuffData(BuffPool.GetByID(StrongHeart)!, 0));   // a fifth of the health is now no whole number
        bot.PlayUntil(static () => Run.isReady, "the fight");
        // Nothing can hurt the hunter in this second, so a loss could only come from the health
        // missing before the fight.
        Player.isVulnerable = false;
        game.Run(1);
        Assert.Equal((false, "modes/rule-near"), (Run.isLost, Tag()));
        Assert.True(Player.ChangeCharacter());
        Assert.Equal((false, "modes/rule-near"), (Run.isLost, Tag()));

        Player.isVulnerable = true;
        // Health lost during the fight does count, and the tag changes together with the run.
        Player.Hurt(Player.GetMaxHealth() / 10, Player);
        Assert.Equal((true, "modes/rule-lost"), (Run.isLost, Tag()));

        // Throws unless exactly one tag has its paper, so a missing or doubled tag fails the test
        // as well.
        static string Tag() => PlayedGame.All<ChallengeTag>().Single(static tag => tag.paper != null).paper!.Sprite!.Name;
    }

    /// <summary>All enemies are back as well.</summary>
    [Fact]
    public void Interrupted_fight_starts_again_with_its_full_time()
    {
        using var game = new PlayedGame();
        Fight(game, 0, Tier3);
        Player.isVulnerable = false;
        game.Run(Rule<DungeonTimeChallengeSO>()!.Strength - 5);
        game.Restart();
        Fight(game, 0, Tier3);
        // If the time before the restart were kept, progress would be about 5 seconds short of the
        // limit.
        Assert.InRange(Rule<DungeonTimeChallengeSO>()!.progress, 0, 1);
    }

    [Fact]
    public void Rules_make_enemies_stronger_and_hunters_weaker()
    {
        using var game = new PlayedGame();
        var bot = Fight(game, 2, Tier3);
        var first = Enemy();
        // The expected levels come from the same sheets as the enemy's: dungeon 2, first stage,
        // plus what the tier adds.
        var (stage, tiers) = (SheetDataManager.Instance.dungeonMapData.dungeonStageData[2].stages[0], SheetDataManager.Instance.challengeDungeonDataSO);
        // The level that sets the enemy's strength and the level shown to players have separate
        // increases, so both are compared.
        Assert.Equal(
            (stage.enemyLevel + tiers.GetMonsterIncreaseLevel(2, Tier3), stage.shownLevel + tiers.GetShownIncrease(2, Tier3)),
            (first.enemyLevel, first.level));
        Assert.Equal(
            (Rule<MonsterHPIncreaseChallengeSO>()!.Strength, Rule<MonsterSpeedIncreaseChallengeSO>()!.Strength),
            (first.statBonusHandler.bonusMaxHealth, first.statBonusHandler.bonusMoveSpeed));
        // The enemy must also start with the added health filled up. A higher maximum alone would
        // leave it wounded from the beginning.
        Assert.True(first.currentHp == first.GetMaxHealth() && first.currentHp > first.cInfo.hp);

        game.Restart();
        new DungeonBot(game).Enter(0, Tier1);   // cards may raise the chance again
        // The rule holds its strength as a positive number and applies it as a negative bonus.
        Assert.Equal(-Rule<LowCritRateChallengeSO>()!.Strength, Player.statBonusHandler.bonusCritRate);

        game.Restart();
        Fight(game, 3, Tier2);
        first = Enemy();
        var raised = DamageOfHits(first);
        // Taking the bonus away gives the damage without the rule. If the hits add up to 130 with
        // it and 100 without, the result is 130 * 100 / 100 - 100 = 30 percent, and 2 points of
        // difference are allowed.
        first.statBonusHandler.bonusAtkDamage = 0;
        Assert.Equal(Rule<MonsterDamageIncreaseChallengeSO>()!.Strength, 100 * raised / DamageOfHits(first) - 100, 2.0);
        StageSet.Change(Run.mainMap!, null);   // no trap shall hurt it
        first.currentHp = first.GetMaxHealth() / 2;
        Player.isVulnerable = false;
        game.Run(5);
        // Another rule of this tier heals enemies, so one at half health must have gained some
        // after five seconds.
        Assert.True(first.currentHp > first.GetMaxHealth() / 2);

        // Adds up the damage of 100 hits. No critical hits keeps chance out of it, the high attack
        // makes rounding small, and the huge health keeps the hunter alive, so the health lost is
        // the sum. The changed values stay in place afterwards.
        static double DamageOfHits(EnemyController enemy)
        {
            (enemy.cInfo.attack, enemy.cInfo.critRate, Player.currentHp) = (10_000, 0, int.MaxValue);
            for (var hit = 0; hit < 100; hit++) enemy.GetAttackHandler().Attack(Player, isFinalAttack: false, isUpdate: false, hit: null);
            return int.MaxValue - Player.currentHp;
        }

        // Waits until an enemy is alive and hands it out through the captured variable, as WaitFor
        // itself takes only a condition. It has to be called again after a restart.
        EnemyController Enemy()
        {
            EnemyController? found = null;
            game.WaitFor(() => (found = PlayedGame.All<EnemyController>().Find(static enemy => !enemy.isDead)) != null);
            return found!;
        }
    }

    [Fact]
    public void Tier_can_be_chosen_and_costs_no_energy()
    {
        using var game = new PlayedGame();
        DungeonModesFeature.Challenges.Open();
        game.WaitFor(static () => ChallengeSelectPanel.Instance is { IsOpen: true });
        game.Run(0.5);
        var wall = ChallengeSelectPanel.Instance!;
        Assert.Equal((0, 0), (wall.selectedDungeon, wall.selectedTier));
        // The buttons count from 1 and the tiers from 0, so this selects tier 2.
        game.Tap(wall, "Stage/3");
        game.Tap(wall, "Stage/Sheet/Start");
        game.Run(1);
        Assert.True(wall is { selectedTier: 2, IsOpen: true });   // it is locked, and says why
        Assert.Equal(LocalizationHandler.GetText("Challenge/TierBefore"), QuickMessagePopup.Instance!.messageText.Text);

        var energy = CurrencyManager.Instance.currency.energy;
        game.Tap(wall, "Stage/1");
        // The second tap falls into the start of the run and must neither disturb it nor cost
        // anything.
        game.Tap(wall, "Stage/Sheet/Start");
        game.Tap(wall, "Stage/Sheet/Start");
        game.WaitFor(static () => BattleDungeonController.Instance is { isProcessing: true } && !LevelLoading.Instance.IsShown);
        Assert.Equal((0, energy), (Run.challengeTier, CurrencyManager.Instance.currency.energy));
    }

    [Fact]
    public void Challenges_are_not_announced_to_players_who_have_already_lost_one()
    {
        using var game = new PlayedGame();
        DataManager.Instance.userSaveData.level = 15;
        Assert.Equal("Tower/TowerUnlock", ModeNews.Next()?.Title);   // comes first
        new DungeonBot(game).Enter(0, tier: 0);
        // With the saved run gone, only a lasting record of the attempt can keep the news from
        // appearing.
        Run.ClearSave();
        Assert.Null(ModeNews.Next());
    }
}
