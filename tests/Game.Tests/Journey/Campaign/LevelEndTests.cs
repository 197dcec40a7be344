/*
 * Checks what a finished level does to the save, the panels, the coins and the energy. Most tests
 * start a level with StartCampaign in a PlayedGame, wait until the level's interface is shown, end
 * it with Finish or Lose, and let the game run until the panels have appeared. The stage, the
 * hunters and the panels are reached through static instances, so they are read after the wait and
 * again after a restart. Tests about stars for few hits and about better weapons use an Arena with
 * one enemy instead, and the one about the energy budget only calculates with the level tables.
 */
using Engine.Input;
using Engine.Storage;
using Game.Core;
using Game.Core.Data;
using Game.Core.Data.Items;
using Game.Core.Data.Saves;
using Game.Core.Registry;
using Game.Fight.Combat.CameraWork;
using Game.Fight.Combat.Fighters;
using Game.Fight.Enemies;
using Game.Fight.Enemies.Mutants;
using Game.Fight.Hunters;
using Game.Journey.Battlefield.Arenas;
using Game.Journey.Battlefield.Props;
using Game.Journey.Campaign;
using Game.Journey.Campaign.Screens;
using Game.Journey.Campaign.Stage;
using Game.Journey.Objectives;
using Game.Shell.Overlays;
using Game.Shell.Popups;
using Game.Shell.Rewards;
using Game.Shell.Services;
using Game.Tests.Fight;
using Game.Tests.Shell;

namespace Game.Tests.Journey.Campaign;

/// <summary>The end of a level: victory or defeat, stars, advice and what comes next.</summary>
public sealed class LevelEndTests
{
    /// <summary>
    /// The columns are the level played, whether it is left through the gate to its sub-level, the
    /// furthest level afterwards, the number of open sub-levels of the main level, and the name
    /// offered next, which is null after the last level.
    /// </summary>
    [Theory]
    [InlineData("1-1-3", true, "1-1-3", 1, "Stage 3.1")]
    [InlineData("1-1-3.1", false, "1-1-4", 1, "Stage 4")]
    [InlineData("1-1-3.1", true, "1-1-4", 1, "Stage 4")]   // there is no second sub-level
    [InlineData("1-1-5", false, "1-2-1", 0, "Stage 1")]
    [InlineData("1-2-5", false, "2-1-1", 0, "Stage 1")]
    [InlineData("3-2-5", false, "3-2-5", 0, null)]
    public void Victory_opens_the_next_level(string key, bool bySubLevelGate, string opened, int openSubLevels, string? next)
    {
        using var game = new PlayedGame();
        var level = SheetDataManager.Instance.chapterData.Find(key)!;
        var progress = DataManager.Instance.campaignSaveData;
        (progress.chapter, progress.episode, progress.level) = (level.episodeInfo.chapterInfo.chapter, level.episodeInfo.episode, level.level);
        var main = progress.GetLevelData(progress.chapter, progress.episode, progress.level, 0)!;
        // A player can only be in a sub-level after opening it, so the save is brought to that
        // state: for 1-1-3.1 the record of 1-1-3 gets 1.
        if (level.IsSubLevel()) main.finishedSubLevel = level.subLevel;

        CampaignGameController.StartCampaign(level);
        game.WaitFor(static () => CampaignGameUI.Instance is { Object.Shown: true });
        var stage = CampaignGameController.Instance!;
        if (bySubLevelGate) stage.MoveToSubLevel();
        stage.Finish();
        stage.Lose();   // a defeat after the victory is ignored
        Assert.False(PlayerController.Instance!.CanBeHurt);   // a burn could still kill the hunters

        Assert.Equal(opened, $"{progress.chapter}-{progress.episode}-{progress.level}");
        // Zero tries show that the defeat called after the victory was not counted.
        Assert.Equal((openSubLevels, 0), (main.finishedSubLevel, stage.saveLevelData!.totalRetry));
        // After the last level nothing new is offered, but the level to play must still be a valid
        // one, so 3-2-5 is expected again under its name Stage 5.
        Assert.Equal(next ?? "Stage 5", LevelInfoPanel.Name(progress.LevelToPlay!));

        game.Run(2);
        Assert.False(CampaignLosePanel.Instance!.Object.Shown);
        for (var look = 0; look < 2; look++)   // offered again after turning back
        {
            CampaignWinPanel.OnContinue();
            game.Run(1);
            // After the last level no level panel opens, so its text is null here, and the panel
            // for the finished campaign must be shown instead.
            Assert.Equal(next, LevelInfoPanel.Instance?.levelText.Text);
            Assert.Equal(next is null, FinishCampaignPanel.Instance!.Object.Shown);
            LevelInfoPanel.Instance?.Close();
            game.Run(1);
        }
    }

    [Theory]
    [InlineData("1-1-5", "1-2-1")]
    [InlineData("1-1-3.1", "1-1-3")]   // left through the hidden gate
    [InlineData("3-2-5", "3-2-5")]
    public void Level_that_a_new_version_adds_after_the_last_won_one_is_open(string won, string furthest)
    {
        using var game = new PlayedGame();
        var progress = DataManager.Instance.campaignSaveData;
        progress.OpenUpTo(won);
        // Only the record of the main level is marked as won, and the progress is not moved on.
        // For 1-1-3.1 this means that the sub-level itself is not won, so 1-1-3 stays the furthest
        // level.
        progress.GetLevelData(progress.chapter, progress.episode, progress.level, 0)!.isFinished = true;
        game.Restart();
        // The restart loads the save again, so the object from before it must not be read any
        // more.
        progress = DataManager.Instance.campaignSaveData;
        Assert.Equal(furthest, $"{progress.chapter}-{progress.episode}-{progress.level}");
    }

    [Theory]
    [InlineData(VillageLesson.Over, "CampaignWinPanel/Continue")]
    [InlineData(VillageLesson.Equip, "DungeonWinPanel/Continue")]
    public void Victory_offers_the_next_level_unless_a_lesson_waits_in_the_village(VillageLesson lesson, string words)
    {
        using var game = new PlayedGame();
        CampaignGameController.StartCampaign(SheetDataManager.Instance.chapterData.Find("1-1-1")!);
        game.WaitFor(static () => CampaignGameUI.Instance is { Object.Shown: true });
        // The lesson is set once the level runs and before it is won, so the win panel finds it
        // when it chooses its text.
        DataManager.Instance.userSaveData.Lesson = lesson;
        CampaignGameController.Instance!.Finish();
        game.WaitFor(static () => CampaignWinPanel.Instance!.Object.Shown);
        Assert.Equal(words, CampaignWinPanel.Instance!.continueText.textID);
    }

    [Fact]
    public void Goal_lights_up_even_if_it_is_exceeded_and_stays_after_a_pause()
    {
        using var game = new PlayedGame();
        CampaignGameController.StartCampaign(DataManager.Instance.campaignSaveData.OpenUpTo("3-2-5"));
        game.WaitFor(static () => CampaignGameUI.Instance is { Object.Shown: true });
        var stars = CampaignGameUI.Instance!.goals!.stars;
        // A grey value of 1 means that the star is unlit, 0 that it is lit.
        Assert.Equal(1, stars[0].grey);

        var goal = CampaignTaskManager.currentTasks[0];
        // One point above the target fails a goal that compares for equality only.
        goal.progress = goal.GetTargetPoint() + 1;
        goal.Check();
        game.Run(0.1);
        Assert.Equal(0, stars[0].grey);
        // Setting up the interface again must keep the star visible and lit, rather than return it
        // to its first state.
        CampaignGameUI.Instance.SetUp();
        Assert.Equal((true, 0), (stars[0].Object.IsActive, stars[0].grey));
    }

    [Fact]
    public void Stars_and_chests_are_paid_once_when_they_are_earned()
    {
        using var game = new PlayedGame();
        var level = SheetDataManager.Instance.chapterData.Find("1-1-1")!;
        // Amounts in coins: all chests of this level together, one victory, and the reward for the
        // first star.
        const int Chest = 100, Victory = 150, Star = 1000;
        // The third star now needs a win within 20 seconds, so the rest of 21 seconds below misses
        // it and a quick win earns it.
        level.taskIds[2] = level.taskIds[2] with { configs = [20] };   // the star for speed
        level.starRewardPackages[0] = new RewardPackage(SheetDataManager.Instance.itemDictionaryData.GetById("100"), Star);

        CampaignGameController.StartCampaign(level);
        // The four rounds build on each other. A defeat pays nothing, even for opened chests. The
        // first win pays 150 + 100 and is too slow for the star, the second pays 150 + 1000 for
        // the star but no chests, and the third only 150.
        Assert.Equal((0, 0), Play(isWon: false));
        game.Tap(CampaignLosePanel.Instance!, "Sheet/Retry");
        Assert.Equal((0, Victory + Chest), Play(isWon: true, rest: 21));
        game.Tap(CampaignWinPanel.Instance!, "Sheet/Retry");
        Assert.Equal((1, Victory + Star), Play(isWon: true));
        game.Tap(CampaignWinPanel.Instance!, "Sheet/Retry");
        Assert.Equal((1, Victory), Play(isWon: true));

        (int Stars, int Coins) Play(bool isWon, int rest = 0)
        {
            // After a retry the interface can be there while the loading screen still covers it,
            // so both are checked.
            game.WaitFor(static () => CampaignGameUI.Instance is { Object.Shown: true } && !LevelLoading.Instance.IsShown);
            // The stage is looked up in each round because a retry creates a new one. The coins
            // are counted before the chests are opened, so that their gold is part of the result.
            var (stage, coins) = (CampaignGameController.Instance!, DataManager.Instance.currency.coin);
            foreach (var chest in PlayedGame.All<GoldChest>())
                while (!chest.isDestroy)
                {
                    chest.OnHit();
                    game.Run(0.5);
                }
            game.Run(rest);
            if (isWon) stage.Finish();
            else stage.Lose();
            // The result and its rewards need time to arrive before they are read.
            game.Run(4);
            return (stage.saveLevelData!.GetTotalStar(), DataManager.Instance.currency.coin - coins);
        }
    }

    /// <summary>While a lesson waits in the village, the back key leads there.</summary>
    [Fact]
    public void Paid_restart_begins_despite_a_back_key_behind_the_loading_screen()
    {
        using var game = new PlayedGame();
        CampaignGameController.StartCampaign(SheetDataManager.Instance.chapterData.Find("1-1-1")!);
        game.WaitFor(static () => CampaignGameUI.Instance is { Object.Shown: true });
        var first = CampaignGameController.Instance!;
        first.Finish();
        game.Run(4);
        // The lesson is set only after the victory, so that the retry button and the back key now
        // lead to different places.
        DataManager.Instance.userSaveData.Lesson = VillageLesson.FindWishes;
        game.Tap(CampaignWinPanel.Instance!, "Sheet/Retry");
        // After 0.3 seconds the restart is under way but not complete, which is when the key must
        // have no effect.
        game.Run(0.3);
        game.Tap(Key.Escape);
        game.Run(8);
        // A new stage that still exists proves that the level began again. The first one alone, or
        // a destroyed one, would mean that the restart was lost.
        Assert.True(CampaignGameController.Instance is { IsDestroyed: false } second && second != first);
    }

    [Fact]
    public void Double_click_on_restart_costs_energy_once()
    {
        using var game = new PlayedGame();
        CampaignGameController.StartCampaign(SheetDataManager.Instance.chapterData.Find("1-1-1")!);
        game.WaitFor(static () => CampaignGameUI.Instance is { Object.Shown: true });
        var energy = DataManager.Instance.currency.energy;
        CampaignPausePanel.Instance!.SetUp();
        // Both calls come without a frame between them, as the panel has no time to close after
        // the first.
        for (var click = 0; click < 2; click++) CampaignPausePanel.Instance.Retry();
        game.Run(1);
        // Each question that opens is accepted. If the second click had opened one too, it would
        // be paid here and the energy would be too low.
        while (ConfirmPanel.Instance is { IsOpen: true } question)
        {
            question.Accept();
            game.Run(0.5);
        }
        Assert.Equal(energy - SheetDataManager.Instance.gameInfo.energyCampaignRequire, DataManager.Instance.currency.energy);
    }

    /// <summary>So the first win gives its energy back. A level that is still loading is refunded instead.</summary>
    [Theory]
    [InlineData(false, 1)]
    [InlineData(true, 0)]
    public void Closing_the_game_during_a_level_counts_as_a_lost_try(bool isLoading, int tries)
    {
        using var game = new PlayedGame();
        var (level, energy) = (SheetDataManager.Instance.chapterData.Find("1-1-1")!, DataManager.Instance.currency.energy);
        // StartCampaign is called directly, so the price is paid by hand first. Without it there
        // would be nothing to refund.
        Assert.True(LevelPrice.TryPay(level));
        CampaignGameController.StartCampaign(level);
        // The loading case stops as soon as the hunters exist, which is before the interface
        // appears. The other case waits until the level can be played.
        game.WaitFor(() => isLoading ? PlayerController.Instance != null : CampaignGameUI.Instance is { Object.Shown: true });
        game.Restart();
        // With one try the price stays paid and the try is recorded. With none, both values are as
        // they were before the level.
        Assert.Equal((tries, energy - tries * LevelPrice.Of(level)),
            (DataManager.Instance.campaignSaveData.GetLevelData(level)!.totalRetry, DataManager.Instance.currency.energy));
    }

    [Fact]
    public void Defeat_ends_the_battle_theme()
    {
        using var recorder = new SoundRecorder();
        using var game = new PlayedGame();
        CampaignGameController.StartCampaign(SheetDataManager.Instance.chapterData.Find("1-1-1")!);
        game.WaitFor(static () => CampaignGameUI.Instance is { Object.Shown: true });
        // Activating the first arena starts the battle theme without walking there. The check
        // before the defeat makes sure that there is a theme to end.
        PlayedGame.All<BattleArenaZone>()[0].OnActive();
        game.Run(1);
        Assert.Contains("music/battle_", recorder.Heard);

        CampaignGameController.Instance!.Lose();
        game.Run(1);
        Assert.DoesNotContain("music/battle_", recorder.Heard);
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void Defeated_hunter_is_shown_at_the_same_height_after_a_hit_and_after_a_fall(bool hasFallen)
    {
        using var game = new PlayedGame();
        CampaignGameController.StartCampaign(DataManager.Instance.campaignSaveData.OpenUpTo("1-2-1"));
        game.WaitFor(static () => PlayerController.Instance is { Object.IsActive: true });
        var pit = PlayedGame.All<DamagedTeleTrigger>()[0];
        // The level is lost only when both hunters are down. The current one is looked up in each
        // round, since the other takes over after the first defeat.
        for (var hunters = 0; hunters < 2; hunters++)
        {
            var hunter = PlayerController.Instance!;
            // With one health point left, either the hit for 1 or the fall is enough.
            hunter.currentHp = 1;
            if (hasFallen) hunter.Object.Position = pit.Object.Position;
            else hunter.HurtThroughDefByObject(1, pit.Object, isUpdate: true);
            game.Run(4);
        }
        game.Run(6);

        var camera = CameraController.Instance!;
        // The hunter's distance below the middle of the picture as a share of half its height: 0
        // is the middle and 1 the lower edge. With a half height of 10, the expected 0.7 would be
        // 7 units below the middle.
        var below = (camera.GetPos().Y - PlayerController.Instance!.Object.Position.Y) / camera.Get<Engine.Drawing.Camera>()!.HalfHeight;
        Assert.True(CampaignLosePanel.Instance!.Object.Shown);
        Assert.Equal(0.7f, below, 0.02f);
    }

    [Fact]
    public void Scene_that_closes_while_waves_are_placed_logs_no_error()
    {
        using var game = new PlayedGame();
        CampaignGameController.StartCampaign(SheetDataManager.Instance.chapterData.Find("1-1-1")!);
        game.WaitFor(static () => PlayerController.Instance is { Object.IsActive: true });
        var zone = PlayedGame.All<BattleArenaZone>()[0];
        // One spawn for each value of SpawnerType, all in a single wave, so that every way of
        // placing an enemy is interrupted.
        var places = Enum.GetValues<SpawnerType>().Select(static type => new CampaignLevel.ArenaSpawnPoint { spawnPoint = 1, spawnType = (int)type });
        zone.SetUp(new CampaignLevel.LevelArena { waves = [new CampaignLevel.ArenaWave { spawns = [.. places] }] });
        zone.OnActive();
        // The zone goes before the game runs another frame, so whatever it has started must cope
        // with its absence.
        zone.Object.Destroy();
        game.Run(0.5);
        Assert.Empty(game.TakeErrors());
    }

    /// <summary>On gamepads, the same button chooses and lets the hunters jump.</summary>
    [Theory]
    [InlineData(0.45)]
    [InlineData(0.65)]
    public void Jumps_during_a_defeat_do_not_pay_for_another_try_before_the_player_has_seen_it(double pause)
    {
        using var game = new PlayedGame();
        CampaignGameController.StartCampaign(SheetDataManager.Instance.chapterData.Find("1-1-1")!);
        game.WaitFor(static () => CampaignGameUI.Instance is { Object.Shown: true } && !LevelLoading.Instance.IsShown);
        var energy = DataManager.Instance.currency.energy;
        game.Run(1);
        CampaignGameController.Instance!.Lose();
        // Counts only the time in which the defeat panel is visible, a sixtieth of a second per
        // frame. Jumps before the panel appears do not add to it.
        var secondsShown = 0.0;
        // A drop in energy is the sign that a press has paid for another try.
        while (DataManager.Instance.currency.energy == energy && secondsShown < 5)
        {
            game.Tap(PadButton.FaceDown);
            game.Run(pause, () => secondsShown += CampaignLosePanel.Instance is { Object.Shown: true } ? 1 / 60.0 : 0);
        }
        // The lower limit gives the player time to see the panel. The upper one makes sure that
        // the button does work after that.
        Assert.InRange(secondsShown, 1.4, 3);
    }

    [Theory]
    [InlineData("", "DefeatAdvice/Dash")]
    [InlineData("KKK", "DefeatAdvice/Skill")]
    [InlineData("KKKU", "CampaignLosePanel/Text")]   // all were used: only a joke is left
    public void Defeat_suggests_a_control_that_was_not_used(string keys, string advice)
    {
        using var game = new PlayedGame();
        CampaignGameController.StartCampaign(SheetDataManager.Instance.chapterData.Find("1-1-1")!);
        game.WaitFor(static () => CampaignGameUI.Instance is { Object.Shown: true });
        // The keys are pressed one at a time with 2.5 seconds between them, so that one move does
        // not swallow the next. Without keys the dash is advised, after three K the skill, and
        // after U as well no control is left to advise.
        foreach (var key in keys)
        {
            game.Tap(Enum.Parse<Key>($"{key}"));
            game.Run(2.5);
        }
        CampaignGameController.Instance!.Lose();
        game.Run(2);

        Assert.Equal(advice, CampaignLosePanel.Instance!.adviceText.textID);
    }

    [Theory]
    [InlineData(1, 0, "DefeatAdvice/Stages")]
    [InlineData(1, 3, "DefeatAdvice/Smith")]
    [InlineData(2, 3, "CampaignLosePanel/Text")]
    public void Repeated_defeats_alternate_between_a_joke_and_advice_for_the_village(int defeats, int stones, string advice)
    {
        using var game = new PlayedGame();
        CampaignGameController.StartCampaign(DataManager.Instance.campaignSaveData.OpenUpTo("1-1-4"));
        game.WaitFor(static () => CampaignGameUI.Instance is { Object.Shown: true });
        // These keys use up the advice about controls, as in the test above, so that the advice
        // about the village gets its turn.
        foreach (var key in (Key[])[Key.K, Key.K, Key.K, Key.U])
        {
            game.Tap(key);
            game.Run(2.5);
        }
        var bag = DataManager.Instance.playerInventory.supportItems;
        // The bag is emptied so that the given number of stones alone decides between the smith
        // and the stages.
        bag.Clear();
        if (stones > 0) bag.Add(new EnhanceItem { itemType = EnhanceItemType.EnhanceStone, amount = stones });
        // Earlier defeats are added to the record before the last one. One of them leads to
        // advice, two to a joke.
        CampaignGameController.Instance!.saveLevelData!.totalRetry += defeats;
        CampaignGameController.Instance.Lose();
        game.Run(2);

        Assert.Equal(advice, CampaignLosePanel.Instance!.adviceText.textID);
    }

    [Theory]
    [InlineData(WeaponName.katana, EquipRank.Legendary, true)]
    [InlineData(WeaponName.katana, EquipRank.Rare, false)]   // weaker than Zeduz's own, and useless for Rovo
    [InlineData(WeaponName.bow, EquipRank.Rare, true)]
    public void Defeat_suggests_a_better_weapon_that_the_player_owns(WeaponName kind, EquipRank rank, bool isNamed)
    {
        using var arena = new Arena();
        // Zeduz wears an epic katana, which sets the mark: a legendary one is better and a rare
        // one is not. The rare bow is no use to him, but it improves on what Rovo carries.
        DataManager.Instance.cis.listCharacter[PlayerController.Zeduz].Equip(Own(WeaponName.katana, EquipRank.Epic).uniqueId!, 0);
        Own(kind, rank);
        Assert.Equal(isNamed, new DefeatAdvice(arena.Player).Key == "DefeatAdvice/Piece");

        static Equipment Own(WeaponName kind, EquipRank rank)
        {
            var weapon = new Equipment(EquipName.weapon, kind, SetEffect.none, rank);
            // The stats are worked out before the weapon enters the inventory, since the advice
            // has to compare them.
            weapon.UpdateStat();
            DataManager.Instance.playerInventory.weaps.AddEquipment(weapon);
            return weapon;
        }
    }

    [Theory]
    [InlineData(0, true)]
    [InlineData(2, true)]
    [InlineData(3, false)]
    public void Star_for_few_hits_is_decided_at_the_end(int hits, bool isEarned)
    {
        using var arena = new Arena();
        // The star allows two hits, so 2 still earns it and 3 does not.
        var star = CampaignTaskCollectionSO.GetTask(33).SetUp([2]).Init();
        for (var i = 0; i < hits; i++)
            if (i == 0) arena.Player.HurtThroughDefByObject(1, arena.Enemy.Object);   // traps count as well
            else arena.Player.Hurt(1, arena.Enemy, isFirstHit: true);
        // A hit that the player deals must not count. With two hits taken, it would otherwise cost
        // the star.
        arena.Enemy.Hurt(1, arena.Player);

        // Even without any hit the star is not finished yet, because a later one could still spoil
        // it. Only Check at the end decides.
        Assert.False(star.isFinished);
        Assert.Equal(isEarned, star.Check());
        star.Clear();
    }

    [Fact]
    public void Standing_in_a_flame_counts_as_one_hit_for_a_star()
    {
        using var arena = new Arena();
        // The hidden enemy serves only as the source of the flame and cannot add hits of its own.
        arena.Enemy.Object.Hide();
        var star = CampaignTaskCollectionSO.GetTask(33).SetUp([5]).Init();
        // Eight burns, 0.2 seconds apart, are one stay in the flame of 1.6 seconds. Counted one by
        // one they would give 8 instead of 1.
        for (var burn = 0; burn < 8; burn++)
        {
            arena.Player.HurtThroughDefByObject(1, arena.Enemy.Object);
            arena.Run(0.2);
        }
        Assert.Equal(1, star.GetProgress());
        star.Clear();
    }

    [Fact]
    public void Burning_after_a_hit_costs_no_further_hits_for_a_star()
    {
        using var arena = new Arena();
        var gatekeeper = arena.Duel("MutantGuardian", 6);
        var star = CampaignTaskCollectionSO.GetTask(33).SetUp([5]).Init();
        var fireball = ((MutantGuardiantHolder)gatekeeper.attackHolder!).TriggeredMove<MutantGuardiantBlockCounter>()!.listHits[0];
        // The fireball's own hit is the one that counts. The check below confirms that it also
        // sets the player on fire, without which the test would prove nothing.
        gatekeeper.GetAttackHandler().AttackRange(arena.Player, gatekeeper.Object, isFinalAttack: false, isUpdate: false, fireball);
        Assert.True(arena.Player.GetEffectHandler().IsBurning);
        // Six seconds give the fire time to hurt the player again and again.
        arena.Run(6);
        Assert.Equal(1, star.GetProgress());
        star.Clear();
    }

    [Fact]
    public void Level_up_is_celebrated_before_the_victory_which_ignores_early_keys()
    {
        using var game = new PlayedGame();
        LevelUpPanel.Celebrates = true;
        var user = DataManager.Instance.userSaveData;
        // One point short of level 2, so the experience from this victory is enough to rise.
        user.exp = UserData.GetRequireExp(1) - 1;
        CampaignGameController.StartCampaign(SheetDataManager.Instance.chapterData.Find("1-1-1")!);
        game.WaitFor(static () => CampaignGameUI.Instance is { Object.Shown: true });
        CampaignGameController.Instance!.Finish();

        game.Run(1);
        // After one second the level has already risen in the save and its celebration is visible,
        // while the win panel still waits.
        Assert.Equal((2, true, false), (user.level, LevelUpPanel.IsVisible, CampaignWinPanel.Instance!.Object.Shown));
        game.WaitFor(static () => CampaignWinPanel.Instance!.Object.Shown);
        for (var hit = 0; hit < 12; hit++)   // the player still presses jump
        {
            game.Tap(Key.Space);
            game.Run(0.1);
        }
        game.Tap(Key.Escape);
        // Neither the twelve jumps nor the back key may close the win panel or open the next
        // level.
        Assert.True(CampaignWinPanel.Instance.IsOpen && LevelInfoPanel.Instance is null);

        game.Run(2);
        game.Tap(Key.Space);
        game.Run(1);
        // The same key works after two quiet seconds, so the panel ignores early input but does
        // not stay locked.
        Assert.True(LevelInfoPanel.Instance is { IsOpen: true });
    }

    /// <summary>The player wins every new level at the third try, in three minutes each, without a break.</summary>
    [Fact]
    public void Energy_suffices_for_playing_new_levels()
    {
        using var game = new PlayedGame();
        var tables = SheetDataManager.Instance;
        // Energy changes only by prices and refunds here. What comes back with time is not
        // counted, so the real player has at least as much.
        var (energy, least, minutes) = (tables.gameInfo.energyMax, tables.gameInfo.energyMax, 0);
        foreach (var level in tables.chapterData.chapterInfos.SelectMany(static chapter => chapter.episodes).SelectMany(static episode => episode.levels))
        {
            var record = new CampaignLevelData();
            // Every try is paid with the number of earlier tries in the record: 0, 1 and 2.
            for (; record.totalRetry < 3; record.totalRetry++)
            {
                energy -= LevelPrice.Of(level);
                least = Math.Min(least, energy);
                minutes += 3;
            }
            record.totalRetry = 2;   // the third one was won
            energy += LevelPrice.RefundFor(level, record);
            record.isFinished = true;
            // Once a level is won, winning it again must give nothing back.
            Assert.Equal(0, LevelPrice.RefundFor(level, record));
        }
        // Each level takes 9 minutes, so more than 240 minutes needs at least 27 levels. This
        // keeps the test from passing on a nearly empty table.
        Assert.True(minutes > 240 && least >= tables.gameInfo.energyMax / 2, $"{least} left in {minutes} minutes");
    }

    [Fact]
    public void Review_is_requested_after_the_fifth_level_and_not_again_for_twelve_hours()
    {
        using var game = new PlayedGame();
        var asked = 0;
        // Counts the requests. The count is never below 0, so the service answers false each time.
        ReviewHandler.Service = () => Task.FromResult(++asked < 0);
        CampaignGameController.StartCampaign(SheetDataManager.Instance.chapterData.Find("1-1-5")!);
        DataManager.Instance.campaignSaveData.level = 5;
        game.WaitFor(static () => CampaignGameUI.Instance is { Object.Shown: true });
        CampaignGameController.Instance!.Finish();

        Continue();
        Assert.Equal(1, asked);
        Continue();
        Assert.Equal(1, asked);
        // Moves the stored time of the last request back by twelve hours, after which another one
        // is allowed.
        Preferences.Set("LastRateTime", TimeManager.GetCurrentTime().AddHours(-12).ToString("o"));
        Continue();
        Assert.Equal(2, asked);
        // A stored time that cannot be read must not block the request or stop the game from going
        // on.
        Preferences.Set("LastRateTime", "yesterday");
        Continue();
        Assert.Equal(3, asked);

        void Continue()
        {
            CampaignWinPanel.Instance!.Continue();
            game.Run(0.2);
            // Whether or not a review is requested, the next level must be offered: after 1-1-5 it
            // is the first one of the next episode.
            Assert.Equal("Stage 1", LevelInfoPanel.Instance!.levelText.Text);
        }
    }
}
