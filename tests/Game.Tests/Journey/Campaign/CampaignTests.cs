/*
 * Plays the campaign as a user would: taps lead from the village over the map and level panels
 * into a fight, and keys steer the hunters there. The helpers at the end build on each other:
 * StartFirstLevel taps Start, OpenFirstLevel also waits until loading is over, and OpenFight
 * prepares strong hunters in a level or a dungeon. The tests then check what must survive the way,
 * such as energy, progress, the pause and moves under way. They share no fields, but the game's
 * singletons hold the state, so a PlayedGame has to exist before anything is read.
 */
using Engine;
using Engine.Input;
using Engine.Interface;
using Engine.Time;
using Game.Core.Data;
using Game.Core.Data.Localization;
using Game.Core.Data.Wallet;
using Game.Core.Registry;
using Game.Fight.Enemies;
using Game.Fight.Hunters;
using Game.Journey.Battlefield.Arenas;
using Game.Journey.Campaign;
using Game.Journey.Campaign.Screens;
using Game.Journey.Campaign.Stage;
using Game.Journey.Dungeon;
using Game.Journey.Dungeon.Run;
using Game.Journey.Dungeon.Screens;
using Game.Journey.DungeonModes;
using Game.Shell.Kit;
using Game.Shell.Overlays;
using Game.Shell.Panels;
using Game.Shell.Popups;
using Game.Tests.Journey.Dungeon;
using Game.Village.Home;
using Game.Village.Shop.Market;

namespace Game.Tests.Journey.Campaign;

/// <summary>From the village through a level and back, with taps on the screens and keys in the fight.</summary>
public sealed class CampaignTests
{
    /// <summary>
    /// Looked up on every use, because a stored reference could belong to the game of an earlier
    /// test.
    /// </summary>
    static CampaignSaveData Progress => DataManager.Instance.campaignSaveData;
    static Currency Wallet => CurrencyManager.Instance.currency;

    [Fact]
    public void Level_can_be_played_from_the_village_to_the_saved_reward()
    {
        using var game = new PlayedGame();
        var (coins, energy) = (Wallet.coin, Wallet.energy);

        OpenFirstLevel(game);
        // The price is taken at the start of the level. Without this check, the equal energy after
        // the win could also mean that nothing was ever paid.
        Assert.Equal(energy - SheetDataManager.Instance.gameInfo.energyCampaignRequire, Wallet.energy);
        var level = CampaignGameController.Instance!.levelInfo;

        RunToTheGate(game);
        game.WaitFor(static () => CampaignWinPanel.Instance is { Object.Shown: true });
        // The kills must add up to the enemies planned for the level's arenas, so none may be
        // missed or counted twice.
        Assert.Equal(level.arenas.Sum(static arena => arena.totalEnemy), CampaignGameController.Instance!.totalKilledEnemy);

        var record = Progress.GetLevelData(1, 1, 1, 0)!;
        Assert.True(record is { isFinished: true, isRewardClaimed: true } && record.GetTotalStar() > 0);
        Assert.Equal((1, 1, 2), (Progress.chapter, Progress.episode, Progress.level));
        Assert.True(Wallet.coin > coins, "no coins were won");
        Assert.Equal(energy, Wallet.energy);   // a first win gives it back

        game.Run(3);
        game.Tap(CampaignWinPanel.Instance!, "Sheet/Next");
        // Next opens the following level's panel above the win panel. Escape has to uncover the
        // win panel again, or its Home button could not be tapped.
        game.WaitFor(static () => LevelInfoPanel.Instance is { Object.Shown: true });
        game.Run(1);
        game.Tap(Key.Escape);
        game.Run(1);
        game.Tap(CampaignWinPanel.Instance!, "Sheet/Home");
        WaitForVillage(game);
        // Reads the saved progress instead of the one in memory, so a win that was never written
        // would fail here.
        Assert.Equal(2, game.ReadSave().campaignSaveData.level);
    }

    [Fact]
    public void Profile_beside_a_level_fades_in_only_once()
    {
        using var village = new PlayedGame();
        LevelInfoPanel.Create(static panel => panel.SetUp(Progress.LevelToPlay!));
        village.WaitFor(static () => LevelInfoPanel.Instance is { IsOpen: true });
        var profile = LevelInfoPanel.Instance!.avatarPanel.Object;
        var visible = 0f;
        village.Run(1, () =>
        {
            // The visible strength is the product of the fades on the object: two at 0.5 show
            // 0.25. A second fade that starts over lowers the product even if the first is
            // complete, and the assertion below catches any such drop.
            var now = profile.Components.OfType<FadeGroup>().Aggregate(1f, static (alpha, fade) => alpha * fade.alpha);
            Assert.True(now >= visible, $"it fades from {visible} to {now}");
            visible = now;
        });
        Assert.Equal(1, visible);
    }

    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void Level_that_fails_to_load_returns_the_player_and_the_energy(bool isMapFaulty)
    {
        using var game = new PlayedGame();
        var energy = Wallet.energy;
        if (isMapFaulty) SheetDataManager.Instance.chapterData.chapterInfos[0].GetEpisode(0).GetLevel(0).arenas.Clear();   // fewer than the map has
        else DataManager.Instance.cis.listCharacter[PlayerController.Zeduz].pointInSkills = [];   // a damaged save: the hunter cannot fight

        StartFirstLevel(game);
        // Shows that the energy was really taken before the failure, so the equal amount at the
        // end proves a refund.
        Assert.True(Wallet.energy < energy);
        game.WaitFor(static () => MessagePanel.Instance is { Object.Shown: true });
        WaitForVillage(game);

        Assert.Equal(energy, Wallet.energy);
        Assert.Equal((1, 1, 1), (Progress.chapter, Progress.episode, Progress.level));
        // The failure has to be reported too, not just survived.
        Assert.NotEmpty(game.TakeErrors());
    }

    [Fact]
    public void Steady_presses_of_Enter_lead_from_the_map_into_a_level()
    {
        using var game = new PlayedGame();
        var energy = Wallet.energy;
        OverworldMapPanel.Create(static map => map.SetUp());
        game.Run(0.5);
        // A drop in energy is the sign that a level has started, and it ends the loop. Twelve
        // presses are the limit, so a panel that ignores Enter makes the last assertion fail
        // instead of looping forever.
        for (var press = 0; press < 12 && Wallet.energy == energy; press++)
        {
            game.Tap(Key.Enter);
            game.Run(0.4);
        }
        Assert.Equal(energy - SheetDataManager.Instance.gameInfo.energyCampaignRequire, Wallet.energy);
    }

    [Fact]
    public void Level_cannot_be_started_or_restarted_without_energy()
    {
        using var game = new PlayedGame();
        // Adding the difference sets the energy to exactly 1: with 30 in the wallet, this adds
        // -29.
        CurrencyKind.Energy.Add(1 - Wallet.energy, Place.Adventure);

        StartFirstLevel(game);
        game.WaitFor(static () => PurchaseSuggesPanel.Instance is { Object.Shown: true });
        game.Run(2);
        Assert.Equal(1, Wallet.energy);
        Assert.True(LevelInfoPanel.Instance is { Object.Shown: true } && !LevelLoading.Instance.IsShown);

        Assert.Equal(Palette.TooDear, LevelInfoPanel.Instance.costText.color);
        CurrencyKind.Energy.Add(10, Place.Adventure);
        // Closes the offer to buy energy. The level's panel beneath stayed open while the energy
        // rose to 11, so its price must change colour without being opened anew.
        game.Tap(Key.Escape);
        game.Run(1);
        Assert.Equal(Palette.Light, LevelInfoPanel.Instance.costText.color);
        game.Tap(LevelInfoPanel.Instance, "Sheet/Start");
        game.WaitFor(static () => CampaignGameUI.Instance is { Object.Shown: true });

        CurrencyKind.Energy.Add(1 - Wallet.energy, Place.Adventure);   // too little for a restart
        var stage = CampaignGameController.Instance;
        game.Run(1);
        game.Tap(Key.Escape);
        game.Run(0.5);
        game.Tap(CampaignPausePanel.Instance!, "Sheet/Retry");
        game.WaitFor(static () => ConfirmPanel.Instance is { Object.Shown: true });
        game.Run(0.5);
        game.Tap(ConfirmPanel.Instance!, "Sheet/Yes");
        game.WaitFor(static () => MessagePanel.Instance is { Object.Shown: true });
        // A restart would bring another controller. The same instance and an untouched energy of 1
        // show that the running level was kept and nothing was paid.
        Assert.Equal((stage, 1), (CampaignGameController.Instance, Wallet.energy));
    }

    [Fact]
    public void Fight_stands_still_while_the_pause_is_open()
    {
        using var game = new PlayedGame();
        OpenFirstLevel(game);

        game.Tap(Key.Escape);
        Assert.True(CampaignPausePanel.Instance is { Object.Shown: true });
        Assert.Equal(0, Clock.Scale);

        // The same label is read in both languages while the pause stays open, so its text must
        // follow the change by itself. English comes last so that the rest of the test runs in it.
        var goal = CampaignPausePanel.Instance.taskViewManager.taskTitleTexts[0];
        LocalizationHandler.ChangeLanguage(LanguageKey.Spanish);   // in the settings, which open over it
        var spanish = goal.Text;
        LocalizationHandler.ChangeLanguage(LanguageKey.English);
        Assert.NotEqual(goal.Text, spanish);

        game.Run(1);
        game.Tap(Key.Escape);
        game.Run(1);
        Assert.Equal(1, Clock.Scale);
        Assert.True(CampaignGameUI.Instance is { Object.Shown: true });

        // The second pause begins through the window instead of a key, and must offer the same
        // panel.
        World.Current.Paused(true);
        game.Run(0.5);
        Assert.Equal(0, Clock.Scale);
        game.Tap(CampaignPausePanel.Instance!, "Sheet/Home");
        game.WaitFor(static () => ConfirmPanel.Instance is { Object.Shown: true });
        game.Run(0.5);
        game.Tap(Key.Escape);   // one step back
        game.Run(1);
        // Escape may close the question only. If it closed the pause as well, the fight would run
        // on unseen behind the player's decision.
        Assert.Equal(0, Clock.Scale);

        game.Tap(CampaignPausePanel.Instance!, "Sheet/Home");
        game.WaitFor(static () => ConfirmPanel.Instance is { Object.Shown: true });
        game.Run(0.5);
        game.Tap(ConfirmPanel.Instance!, "Sheet/Yes");
        WaitForVillage(game);
        // Leaving from within a pause must start the clock again, or the village would stand
        // still.
        Assert.Equal(1, Clock.Scale);
    }

    /// <summary>None of these moments can be paused itself.</summary>
    [Theory]
    [InlineData("a level opens")]
    [InlineData("a boss arrives")]
    [InlineData("a tower's floor opens")]
    [InlineData("a pause closes")]
    public void Fight_pauses_if_the_window_loses_focus_while(string what)
    {
        using var game = new PlayedGame();
        if (what == "a level opens")
        {
            StartFirstLevel(game);
            // Sent straight after the tap on Start, with no game time between, so the pause has to
            // be remembered until the level can show it.
            game.World.Paused(true);
        }
        else if (what == "a boss arrives")
        {
            using var hunters = new LevelBot(game, DataManager.Instance.campaignSaveData.OpenUpTo("1-2-5"));
            PlayedGame.All<SamuraiCutSceneTimelineController>(includeHidden: true)[0].SetUp(static () => { });
            game.World.Paused(true);
        }
        else if (what == "a tower's floor opens")
        {
            DataManager.Instance.towerSaveData.PrepareTower();
            BattleDungeonController.StartDungeon(TowerSaveData.FirstTower);
            game.World.Paused(true);
        }
        else
        {
            OpenFirstLevel(game);
            game.Tap(Key.Escape);
            game.Run(1);
            // Begins to close the pause. The focus is lost in the next line, before the closing
            // has had time to finish.
            game.Tap(Key.Escape);
            game.World.Paused(true);
            // The clock may still stand at 0 from the pause that is closing. Without this second,
            // the wait below could accept that old value.
            game.Run(1);
        }
        game.WaitFor(static () => Clock.Scale == 0);
        Assert.True(PanelManager.Instance!.Top is CampaignPausePanel or SettingsPanel);
    }

    /// <summary>The pause begins by key or because the window loses focus.</summary>
    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void Hunters_can_run_and_attack_after_a_pause_during_any_move(bool isDungeon)
    {
        using var game = new PlayedGame();
        var player = OpenFight(game, isDungeon);
        var place = player.Position;
        // Failures are collected instead of asserted at once, so one run names every bad
        // combination among 2 hunters, 9 moves and 2 kinds of pause, 36 in all.
        var stuck = new List<string>();
        foreach (var hunter in new[] { 0, 1 })
            foreach (var move in new[] { "J", "Space J", "K", "Space K", "U", "I", "O", "L", "J J J J J" })
                foreach (var losesFocus in new[] { false, true })
                {
                    player.SetPosition(place, 1);
                    // Each round must start on the ground with no attack under way, or the
                    // previous move would spoil the result of this one.
                    game.RunUntil(() => !player.isAirborne && player.CanAttack(), 5);
                    if (player.currentCharacter != hunter) player.ChangeCharacter();
                    game.Run(0.6);
                    // "Space J" becomes Space and J: the keys before the last are tapped, and the
                    // last is held down into the pause.
                    var keys = move.Split(' ').Select(Enum.Parse<Key>).ToArray();
                    foreach (var key in keys[..^1]) game.Tap(key);
                    DeviceFeed.Press(keys[^1]);
                    game.Run(losesFocus ? 0.1 : 1 / 60.0);

                    if (losesFocus) World.Current.Paused(true);
                    else game.Tap(Key.Escape);
                    game.Run(1);
                    // The key is let go while the fight stands still. A game that misses this
                    // would go on as if it were held, which the run and the attack below would
                    // reveal.
                    DeviceFeed.Release(keys[^1]);
                    game.Tap(Key.Escape);
                    game.Run(1.2);
                    game.RunUntil(() => player.CanAttack(), 5);   // a skill continues

                    var x = player.Position.X;
                    DeviceFeed.Press(Key.A);
                    game.Run(0.3);
                    DeviceFeed.Release(Key.A);
                    // Measured after the run to the left only, since the run to the right leads
                    // back towards x and would hide the distance.
                    var runs = Math.Abs(player.Position.X - x) > 0.5f;
                    DeviceFeed.Press(Key.D);
                    game.Run(0.3);
                    DeviceFeed.Release(Key.D);
                    game.Run(0.3);
                    game.Tap(Key.J);
                    // An attack that has just begun makes CanAttack false. If it is still true
                    // after J, the key had no effect and the hunter counts as stuck.
                    if (!runs || player.CanAttack()) stuck.Add($"{move} by {hunter}, loses focus: {losesFocus}, runs: {runs}");
                }
        Assert.Empty(stuck);
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void Skills_and_jumps_continue_after_a_pause(bool isDungeon)
    {
        using var game = new PlayedGame();
        var player = OpenFight(game, isDungeon);
        // Asserts that the clock really stopped, since a pause that never opened would let the
        // tests of skills and jumps pass for nothing.
        void Pause()
        {
            game.Tap(Key.Escape);
            game.Run(1);
            Assert.Equal(0, Clock.Scale);
            game.Tap(Key.Escape);
            game.WaitFor(static () => Clock.Scale > 0);
        }

        foreach (var hunter in new[] { 0, 1 })
        {
            if (player.currentCharacter != hunter) player.ChangeCharacter();
            game.Run(1);
            foreach (var (key, skill) in new[] { (Key.U, 0), (Key.I, 1), (Key.O, 2) })
            {
                game.Tap(key);
                game.Run(0.1);
                // Makes sure that the pause falls in the middle of the skill: already begun, but
                // with hits still to come.
                Assert.True(player.Moves!.listSkills[skill] is { isActivating: true, HasDoneAllHits: false });
                Pause();
                Assert.True(game.RunUntil(() => player.Moves!.listSkills[skill].HasDoneAllHits, 3), $"{key} by {hunter} is lost");
                game.WaitFor(() => player.CanAttack());
            }
        }

        DeviceFeed.Press(Key.D);
        game.Run(0.2);
        game.Tap(Key.Space);
        game.Run(0.1);
        // Taken 0.1 seconds into the jump, with D held. D is released only after the pause, so
        // landing more than 2 units further on shows that the jump kept its speed.
        var x = player.Position.X;
        Pause();
        DeviceFeed.Release(Key.D);
        game.WaitFor(() => !player.isAirborne);
        Assert.True(player.Position.X > x + 2, "the jump falls short");
    }

    // The way there

    /// <summary>Opens a fight in which the hunters have all skills and are invulnerable.</summary>
    static PlayerController OpenFight(PlayedGame game, bool isDungeon)
    {
        // Set before the fight opens, while the level and the invulnerability follow afterwards:
        // the hunters' controller is used only once the fight is there.
        foreach (var hunter in DataManager.Instance.cis.listCharacter) hunter.pointInSkills = [1, 1, 1];
        if (isDungeon)
        {
            DataManager.Instance.dungeonSave.dungeonSaveData[0] = new DungeonSaveData(0, isUnlocked: true) { battleId = "1", step = StageStep.Ready };
            new DungeonBot(game).Enter(0);
        }
        else OpenFirstLevel(game);
        DataManager.Instance.userSaveData.level = 20;   // at which all skills can be used
        PlayerController.Instance!.isVulnerable = false;
        return PlayerController.Instance;
    }

    /// <summary>
    /// Leaves right after the tap on Start, while the level may still load or be refused. Tests of
    /// failures and early pauses need this moment; others should call OpenFirstLevel.
    /// </summary>
    static void StartFirstLevel(PlayedGame game)
    {
        HomeController.Instance!.OnClickPlayGame();
        game.WaitFor(static () =>
        {
            // Asserted inside the condition so that it is checked throughout the wait: a moment
            // with neither the village nor a screen fails, even if the map appears later.
            Assert.True(HomeController.Instance!.Object.IsActive || PanelManager.Instance!.Screen != null, "the screen is empty");
            return OverworldMapPanel.Instance is { Object.Shown: true } && !HomeController.Instance.isLoadingGame;
        });
        game.Run(1);
        game.Tap(OverworldMapPanel.Instance!, "Stage/0");
        game.WaitFor(static () => CampaignModePanel.Instance is { Object.Shown: true });
        game.Run(1);
        game.Tap(CampaignModePanel.Instance!, "Stage/Chapters/Pages/Page/Enter");
        game.WaitFor(static () => CampaignMapSelectPanel.Instance is { Object.Shown: true });
        game.Run(1.5);
        game.Tap(CampaignMapSelectPanel.Instance!, "Stage/Icons/LevelIcon(Clone)");
        game.WaitFor(static () => LevelInfoPanel.Instance is { Object.Shown: true });
        game.Run(1);
        game.Tap(LevelInfoPanel.Instance!, "Sheet/Start");
    }

    static void OpenFirstLevel(PlayedGame game)
    {
        StartFirstLevel(game);
        // The fight's display alone is not enough, because the loading screen may still cover it.
        game.WaitFor(static () => CampaignGameUI.Instance is { Object.Shown: true } && !LevelLoading.Instance.IsShown);
    }

    static void WaitForVillage(PlayedGame game)
    {
        game.WaitFor(static () => HomeController.Instance is { Object.IsActive: true } && !LevelLoading.Instance.IsShown);
        game.Run(1);
    }

    // The fight

    /// <summary>Runs to the gate and jumps over obstacles. Constantly heals the hunters and kills enemies.</summary>
    static void RunToTheGate(PlayedGame game)
    {
        var stage = CampaignGameController.Instance!;
        var hunters = PlayerController.Instance!;
        // At most 600 steps of 0.2 seconds, or two minutes of game time. If the gate is not
        // reached by then, the loop just ends and the caller's wait for the win panel has to fail.
        for (var i = 0; i < 600 && stage.isProcessing; i++)
        {
            // Chosen anew in each step, so hunters who overshoot the gate turn back.
            var direction = hunters.Position.X < stage.gate!.Object.Position.X ? Key.D : Key.A;
            DeviceFeed.Press(direction);
            // One jump in four steps, or every 0.8 seconds, leaves time to land in between.
            if (i % 4 == 0) DeviceFeed.Press(Key.Space);
            game.Run(0.2);
            DeviceFeed.Release(Key.Space);
            DeviceFeed.Release(direction);

            hunters.currentHp = hunters.cInfo.hp;
            // Enemies die through Hurt, with the hunters as the source, so that the fight itself
            // counts them; the caller compares that count. The dead are left out so as not to be
            // hit again.
            foreach (var enemy in PlayedGame.All<EnemyController>())
                if (enemy is { isDead: false, currentHp: > 0 }) enemy.Hurt(1_000_000, hunters);
        }
    }
}
