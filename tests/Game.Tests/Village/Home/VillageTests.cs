/*
 * Plays the village hub from the outside: the tests press, tap, run game time and then check
 * panels, labels, saves or sounds. They usually start by constructing a PlayedGame, which gives
 * them an open village and is disposed at the end of the test. Panels are reached through static
 * Instance properties, and several tests expect these to be null after closing, so game time is
 * run between an action and its check. Saves, preferences, the clock and switches such as
 * HomeController.Greets are shared static state. A test that changes them after the village has
 * opened calls HomeController.SetUp again, so that the village takes them up.
 */
using System.Runtime.CompilerServices;
using Engine.Drawing;
using Engine.Input;
using Engine.Interface;
using Engine.Objects;
using Engine.Storage;
using Engine.Templates;
using Engine.Time;
using Game.Core;
using Game.Core.Data;
using Game.Core.Data.Localization;
using Game.Core.Data.Remote;
using Game.Core.Data.Saves;
using Game.Core.Data.Wallet;
using Game.Core.Registry;
using Game.Fight.Combat.CameraWork;
using Game.Journey.Campaign;
using Game.Journey.Campaign.Screens;
using Game.Journey.Dungeon;
using Game.Journey.Dungeon.Run;
using Game.Journey.DungeonModes.Challenges;
using Game.Journey.DungeonModes.Leaderboards;
using Game.Journey.DungeonModes.Select;
using Game.Journey.DungeonModes.Tower;
using Game.Shell.Features;
using Game.Shell.Overlays;
using Game.Shell.Popups;
using Game.Shell.Rewards;
using Game.Shell.Settings;
using Game.Shell.Sound;
using Game.Shell.Start;
using Game.Shell.Wallet;
using Game.Tests.Shell;
using Game.Village.Blacksmith;
using Game.Village.DressingRoom.Hunters;
using Game.Village.Home;
using Game.Village.Progression.Days;
using Game.Village.Shop.Holidays;
using Place = Game.Core.Data.Place;

namespace Game.Tests.Village.Home;

public sealed class VillageTests
{
    /// <summary>
    /// Reads the label found at a path in the object tree. The null-forgiving operator means that
    /// an object without a Label ends the test with a NullReferenceException instead of a failed
    /// assertion.
    /// </summary>
    static string Text(string path) => PlayedGame.Find(path).Get<Label>()!.Text;

    /// <summary>
    /// Sends a touch without its release, so the loading has to start from the press itself and not
    /// from the completed tap.
    /// </summary>
    [Fact]
    public void Pictures_of_a_screen_are_loaded_as_soon_as_its_button_goes_down()
    {
        using var village = new PlayedGame();
        // The texture is fetched before the press so that the event can be compared by reference.
        // The |= in Note keeps the flag set when other textures are reported afterwards.
        var (room, isRead) = (SpriteLibrary.Get("smithy/dressing-room").Texture, false);
        void Note(Texture texture) => isRead |= texture == room;
        // The event is static and would keep calling Note after this test, hence the removal in
        // the finally block, which also runs when the assertion fails.
        Texture.WasReadAhead += Note;
        try
        {
            DeviceFeed.TouchDown(0, PlayedGame.PixelOf(PlayedGame.Find("HomeController/Dock/Inventory")));
            village.Frame();
            // Waits in real time, up to 30 seconds, and runs no more frames. The read must
            // therefore finish without the game loop.
            Assert.True(SpinWait.SpinUntil(() => isRead, TimeSpan.FromSeconds(30)));
        }
        finally { Texture.WasReadAhead -= Note; }
    }

    [Fact]
    public void Village_can_be_used_with_the_mouse_after_the_start()
    {
        using var village = new PlayedGame();
        village.Tap("HomeController/Header");
        village.Run(1);
        village.Tap(PlayerInfoPanel.Instance!, "Sheet/CloseSign");
        village.Run(1);

        // The amount needs four digits so that the counter shows a thousands separator. Line by
        // line below, that separator tells the two languages apart: Vietnamese writes 1.000 with a
        // dot.
        CurrencyKind.Coin.Add(1_000, Place.None);
        village.Tap("HomeController/Corner/Settings");
        village.Run(1);
        Assert.True(SettingPanel.Instance!.Object.Shown);

        village.Tap(SettingPanel.Instance, "Sheet/Language/Next");
        Assert.Equal(LanguageKey.Vietnamese, LocalizationHandler.LANGUAGE);
        Assert.Equal("Chơi", Text("HomeController/View/Stage/Play/Board/Title/Word"));   // all texts change at once
        // Single also checks that exactly one coin counter lies below the home screen; none or two
        // would throw.
        Assert.Contains('.', HomeController.Instance!.AllBelow<CurrencyElement>().Single(static one => one.type == CurrencyType.coin).valueTmp.Text);

        village.Tap(SettingPanel.Instance, "Sheet/CloseSign");
        village.Run(1);
        Assert.Null(SettingPanel.Instance);
    }

    /// <summary>
    /// The card has to move up by more than 4 units while the message is visible and come back to
    /// within 0.1 of its old place after it has gone.
    /// </summary>
    [Fact]
    public void News_make_room_for_a_message()
    {
        using var village = new PlayedGame();
        village.Run(1);
        var card = HomeController.Instance!.news!.Object.Find("Card")!;
        var place = card.ToWorld(default).Y;
        LockMessagePopUp.Say("Unlocks at level 3");
        village.Run(0.5);
        Assert.True(card.ToWorld(default).Y - place > 4, "the news card is still behind the message");
        village.Run(3);
        Assert.Equal(place, card.ToWorld(default).Y, 0.1);
    }

    /// <summary>
    /// Gives exactly the experience that the current level requires, again and again, until the
    /// shop opens. No frame runs between the last gain and the check, so the plus sign must react
    /// to the level change directly.
    /// </summary>
    [Fact]
    public void Currency_counters_lead_to_the_shop_once_it_is_unlocked()
    {
        using var village = new PlayedGame();
        var (user, gems) = (DataManager.Instance.userSaveData, PlayedGame.All<CurrencyElement>().Single(static one => one.type == CurrencyType.gem));
        Assert.False(gems.addSign!.Shown);
        while (!user.IsOpen(FunctionType.Shop)) user.AddExp(UserData.GetRequireExp(user.level), Place.Quest);
        Assert.True(gems.addSign.Shown);
    }

    [Fact]
    public void Settings_change_window_size_and_full_screen()
    {
        using var village = new PlayedGame();
        village.Tap("HomeController/Corner/Settings");
        village.Run(1);
        var settings = SettingPanel.Instance!;

        village.Tap(settings, "Sheet/Switches/FullScreen/Switch");
        Assert.True(Screen.Window.IsFullScreen);
        village.Tap(settings, "Sheet/WindowSize/Before");   // ends full screen; the largest size that fits 1920 x 1080
        Assert.Equal((false, (1600, 900)), (Screen.Window.IsFullScreen, Screen.Window.Size));
        // The full-screen switch was not tapped this time. Choosing a size ended full screen, and
        // both the stored state and the picture of the switch have to follow.
        Assert.Equal((false, "ui/toggle-off"), (settings.fullScreen.Checked, settings.fullScreen.picture!.Sprite!.Name));
        village.Tap(settings, "Sheet/WindowSize/Next");
        // Next after the largest fitting size wraps round: 1600 × 900 is followed by 960 × 540.
        Assert.Equal((960, 540), Screen.Window.Size);
        Assert.Equal("960 × 540", settings.sizeText.Text);
    }

    [Fact]
    public void Switched_off_sounds_and_notices_stay_off_after_a_restart()
    {
        using var village = new PlayedGame();
        Open();
        // A tap flips a switch, so this relies on all three being on in a fresh game.
        foreach (var line in new[] { "Sound", "Music", "Notification" }) village.Tap(SettingPanel.Instance!, $"Sheet/Switches/{line}/Switch");
        Assert.False(SoundManager.isSFXEnabled || SoundManager.isMusicEnabled);
        village.Restart();
        Assert.False(SoundManager.isSFXEnabled || SoundManager.isMusicEnabled);
        // Sound and music can be checked through static flags, but the notification choice is read
        // from its switch, which needs the panel to be opened again after the restart.
        Open();
        Assert.False(SettingPanel.Instance!.notification.Checked);

        void Open()
        {
            village.Tap("HomeController/Corner/Settings");
            village.Run(1);
        }
    }

    /// <summary>
    /// The light object starts hidden, so it can become visible only through the handler. Adding
    /// the component is enough; no frame is run before the check.
    /// </summary>
    [Fact]
    public void High_quality_graphics_apply_from_the_start()
    {
        using var village = new PlayedGame();
        Preferences.Set("HDGraphics", 1);   // stored by an earlier run
        var light = new GameObject("Light", shown: false);
        new GameObject("Camera").Add(new CameraSettingHandler { settings = light });
        Assert.True(light.Shown);
    }

    [Fact]
    public void News_change_their_pictures_and_open_what_they_show()
    {
        using var village = new PlayedGame();
        var picture = PlayedGame.Find("HomeController/News/Card/Paper/Window/Picture").Get<Image>()!;
        var first = picture.Sprite;
        // After 4.1 seconds the picture must have changed, and the card shown at that moment must
        // lead to the campaign. Changing the order of the news or their interval affects both
        // checks.
        village.Run(4.1);
        Assert.NotSame(first, picture.Sprite);

        village.Tap("HomeController/News/Card");
        village.Run(1);
        Assert.True(CampaignModePanel.Instance!.Object.Shown);
    }

    [Fact]
    public void News_change_on_a_new_day_and_with_the_language()
    {
        // The clock reads this captured variable, so assigning it moves the village's time. Two
        // minutes take it from 06:59 to 07:01, and the news must differ although the date stays
        // the same: the day of the news does not begin at midnight.
        var now = new DateTime(2026, 6, 5, 6, 59, 0);
        using var village = new PlayedGame(calendar: () => now);
        var yesterday = Text("HomeController/News/Card/Paper/Title");
        now = now.AddMinutes(2);
        village.Run(2);
        Assert.NotEqual(yesterday, Text("HomeController/News/Card/Paper/Title"));
        Assert.Equal(News.Today()!.Headline, Text("HomeController/News/Card/Paper/Title"));

        // No frame runs after the language change, so the title must be rewritten by the change
        // itself. News.Today is asked again because its headline depends on the language too.
        LocalizationHandler.ChangeLanguage(LanguageKey.Vietnamese);
        Assert.Equal(News.Today()!.Headline, Text("HomeController/News/Card/Paper/Title"));
    }

    /// <summary>
    /// The stored holiday decides the case. With Default or Halloween stored, Christmas is new: the
    /// list stays empty while the smithy is open and receives true after Escape. With Chirstmas
    /// stored, it is not new: false arrives while the smithy is still open, and leaving adds
    /// nothing.
    /// </summary>
    [Theory]
    [InlineData(HolidayEventType.Default, true)]
    [InlineData(HolidayEventType.Halloween, true)]
    [InlineData(HolidayEventType.Chirstmas, false)]
    public void Holiday_is_announced_once_and_only_when_no_panel_covers_the_village(HolidayEventType lastSeen, bool isFirst)
    {
        using var village = new PlayedGame(calendar: static () => new DateTime(2026, 12, 24, 12, 0, 0));
        HolidayCalendar.IsOn = true;
        Preferences.Set("CurrentEvent", (int)lastSeen);
        var greetings = new List<bool>();
        // Kept in a variable so that the very same delegate can be removed from the static event
        // later. Other holidays are ignored.
        HolidayEventController.OnEventChanged record = (holiday, first) => { if (holiday == HolidayEventType.Chirstmas) greetings.Add(first); };
        HolidayEventController.onEventChanged += record;
        HomeController.Instance!.SetUp();
        // Opened right after SetUp, without a frame between them, so that the smithy covers the
        // village before a first greeting can appear.
        BlacksmithFeature.BlackSmith.Open();
        village.Run(4);
        Assert.Equal(isFirst, greetings.Count == 0);
        village.Tap(Key.Escape);
        village.Run(2);
        HolidayEventController.onEventChanged -= record;
        Assert.Equal([isFirst], greetings);
    }

    /// <summary>
    /// Uses HeadlessGame because the date, the holiday switch and the greetings must be set before
    /// the village opens; with PlayedGame it would already be open.
    /// </summary>
    [Fact]
    public void Village_has_music_while_a_greeting_delays_the_holiday_decorations()
    {
        // Declared before the game, and using declarations are disposed in reverse order, so the
        // recorder outlives the game.
        using var recorder = new SoundRecorder();
        using var game = new HeadlessGame();
        Clock.Calendar = static () => new DateTime(2026, 12, 15, 12, 0, 0);
        HolidayCalendar.IsOn = HomeController.Greets = true;
        game.OpenVillage();
        Assert.True(DailyRewardPanel.Instance!.IsOpen);
        Assert.Contains("music/hub", recorder.Heard);
        // The daily gift is still open here, so the snow version has to wait, but the village must
        // not be silent meanwhile.
        Assert.DoesNotContain("music/hub_first_snow", recorder.Heard);

        DailyRewardPanel.Instance.Close();
        game.Run(8);
        Assert.Contains("music/hub_first_snow", recorder.Heard);
    }

    [Fact]
    public void Holiday_that_ends_changes_the_music_only_after_the_smithy_is_left()
    {
        // Three minutes later it is 07:01 on 6 January, when the holiday is over. As with the
        // news, the change falls in the morning and not at midnight.
        var now = new DateTime(2027, 1, 6, 6, 58, 0);
        using var recorder = new SoundRecorder();
        using var village = new PlayedGame(calendar: () => now);
        HolidayCalendar.IsOn = true;
        Preferences.Set("CurrentEvent", (int)HolidayEventType.Chirstmas);
        HomeController.Instance!.SetUp();
        BlacksmithFeature.BlackSmith.Open();
        village.Run(4);
        now = now.AddMinutes(3);
        HomeController.Instance.EventCountDown();   // as every minute
        village.Run(4);
        // The same recorder must contain this track now and not contain it after leaving, so Heard
        // reflects what is playing at the moment and not a history.
        Assert.Contains("music/blacksmith", recorder.Heard);

        village.Tap(Key.Escape);
        village.Run(4);
        Assert.DoesNotContain("music/blacksmith", recorder.Heard);
        Assert.DoesNotContain("music/hub_first_snow", recorder.Heard);
        // Without this check, complete silence would satisfy the two assertions above.
        Assert.Contains("music/", recorder.Heard);
    }

    /// <summary>
    /// The tower is dismissed through Action, which goes there, and the challenges through Close,
    /// which does not. Both count as announced, so the third opening of the map shows nothing.
    /// </summary>
    [Fact]
    public void Map_announces_each_new_mode_once_and_leads_there()
    {
        using var village = new PlayedGame();
        // A high level makes several modes available at once, while the cleared tower save makes
        // the tower new again. The map then has more than one announcement to make, one per
        // opening.
        DataManager.Instance.userSaveData.level = 60;
        DataManager.Instance.towerSaveData.Clear();
        void OpenMap()
        {
            OverworldMapPanel.Create(static panel => panel.SetUp());
            village.Run(1);
        }

        OpenMap();
        RewardUnlockPanel.Instance!.Action();
        village.Run(1);
        Assert.True(TowerPanel.Instance!.Object.Shown);
        TowerPanel.Instance.Close();
        OpenMap();   // after the tower, it announces the challenges, once
        RewardUnlockPanel.Instance!.Close();
        village.Run(1);
        OpenMap();
        Assert.Null(RewardUnlockPanel.Instance);
    }

    /// <summary>The rewards of a raid can raise the level while the dungeons lie over the map.</summary>
    [Fact]
    public void New_account_level_unlocks_a_place_on_the_open_map()
    {
        using var village = new PlayedGame();
        var player = DataManager.Instance.userSaveData;
        // One level short, so that the place is still locked when the map is built. The experience
        // added afterwards is just what this level requires, and the map is not reopened before
        // the tap.
        player.level = SheetDataManager.Instance.functionUnlockData.LevelOf(FunctionType.Challenges) - 1;
        OverworldMapPanel.Create(static panel => panel.SetUp());
        village.Run(1);
        player.AddExp(UserData.GetRequireExp(player.level), Place.Dungeon);
        village.Tap(OverworldMapPanel.Instance!, "Stage/1");
        village.Run(1);
        Assert.True(ChallengeSelectPanel.Instance is { IsOpen: true });
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void Interrupted_run_is_shown_in_the_village_and_on_the_map_and_continues_with_one_tap(bool onMap)
    {
        using var village = new PlayedGame();
        var board = PlayedGame.Find("HomeController/View/Stage/Play/RunBoard");
        Assert.False(board.Shown);

        // Two runs are left open. The one in dungeon 100 has the later start time, 3 against 2,
        // yet the board must offer dungeon 0, because a run whose holiday is over cannot be
        // continued.
        var runs = DataManager.Instance.dungeonSave;
        (runs.dungeonSaveData[0].battleId, runs.dungeonSaveData[0].stage, runs.dungeonSaveData[0].startTimeTick) = ("left", 5, 2);
        (runs.dungeonSaveData[100].battleId, runs.dungeonSaveData[100].startTimeTick) = ("last autumn's", 3);   // its holiday is over
        HomeController.Instance!.SetUp();
        Assert.True(board.Shown);
        // Both numbers are stored from zero and shown from one: id 0 becomes Dungeon 1, and stage
        // 5 becomes 6 of 30.
        Assert.Equal("Dungeon 1 · 6/30", Text("HomeController/View/Stage/Play/RunBoard/Text"));

        OverworldMapPanel.Create(static panel => panel.SetUp());
        village.Run(1);
        // The first icon carries the waiting mark and the second must not, so the mark belongs to
        // the mode that has the run.
        Assert.Equal((true, false), (OverworldMapPanel.Instance!.icons[0].waitObj.Shown, OverworldMapPanel.Instance.icons[1].waitObj.Shown));
        // From here on, the same steps serve both cases; only the object that is tapped differs.
        // The map stays open for its icon and is closed for the board in the village.
        if (onMap) board = OverworldMapPanel.Instance.icons[0].waitObj;
        else OverworldMapPanel.Instance.Close();
        village.Run(1);

        village.Tap(board);
        village.Tap(board);   // the second tap does nothing
        village.Run(6);
        // The run continues in dungeon 0 at the saved stage 5, not from its beginning.
        Assert.Equal((0, 5), (BattleDungeonController.Instance!.dungeonData.id, BattleDungeonController.Instance.stage));
    }

    /// <summary>
    /// Compares the sign on the play board with the page that the map really opens. Without the
    /// victory both must name the campaign chapter; with it, the dungeon whose save has id 2, shown
    /// as Dungeon 3, although currentDungeon says 6.
    /// </summary>
    [Theory]
    [InlineData(false, "Chapter 1 · Episode 1")]
    [InlineData(true, "Dungeon 3")]
    public void Play_board_names_the_place_it_leads_to_even_with_an_interrupted_run(bool isWon, string sign)
    {
        using var village = new PlayedGame();
        var (campaign, dungeons) = (DataManager.Instance.campaignSaveData, DataManager.Instance.dungeonSave);
        (dungeons.currentDungeon, dungeons.dungeonSaveData[2]) = (6, new DungeonSaveData(2, isUnlocked: true) { battleId = "left" });
        // OpenUpTo unlocks the campaign as far as this level, and marking the level it returns as
        // finished is what moves the sign from the campaign to the dungeons.
        if (isWon) campaign.FindLevelData(campaign.OpenUpTo("3-2-5"))!.isFinished = true;
        HomeController.Instance!.SetUp();
        Assert.Equal(sign, HomeController.Instance.chapterText!.Text);

        OverworldMapPanel.Create(static panel => panel.SetUp());
        village.Run(1);
        village.Tap(OverworldMapPanel.Instance!, "Stage/0");
        village.Run(1);
        // Single requires exactly one visible page. An unexpected page yields its own text, which
        // then appears in the message of the failed assertion.
        var place = CampaignModePanel.Instance!.panels.Single(static panel => panel.Object.Shown) switch
        {
            ChapterSelectPanel chapters => chapters.Shown.chapterText.Text,
            DungeonModeSelectPanel modes => DungeonModeDataSO.NameOf(modes.cycleView.Selected.id),
            var other => other.ToString()!,
        };
        // A prefix is enough because the sign adds the episode after the chapter, while the
        // chapter page gives the chapter alone.
        Assert.StartsWith(place, sign);
    }

    [Fact]
    public void Leaderboard_opens_the_hunters_of_a_player_and_returns()
    {
        using var village = new PlayedGame();
        var tower = DataManager.Instance.towerSaveData;
        tower.PrepareTower();
        tower.GetCurrentTower().stage = 12;
        // The season is set back just for the call of Keep, so that a result of an earlier season
        // exists beside the current one, and then restored before the panel reads it.
        tower.season--;
        TowerLeaderBoard.Instance.Keep(5, 1);   // a single result shows no list
        tower.season++;
        TowerLeaderBoardPanel.Create(static panel => panel.SetUp());
        village.Run(1);
        Assert.Equal("No. 1", TowerLeaderBoardPanel.Instance!.placeText.Text);
        village.Tap(TowerLeaderBoardPanel.Instance.list.content.Children[0]);
        village.Run(1);
        // Besides being visible, the equipment view must have its combat timeline running.
        Assert.True(EquipmentViewPanel.Instance is { Object.Shown: true, combatTimeline.isActive: true });
        EquipmentViewPanel.Instance.Close();
        village.Run(1);
        Assert.True(TowerLeaderBoardPanel.Instance is { Object.Shown: true });
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void Village_can_be_used_with_keys_or_a_pad_alone(bool byPad)
    {
        using var village = new PlayedGame();
        // The two local functions let one sequence of steps serve both devices.
        void Choose() { if (byPad) village.Tap(PadButton.FaceDown); else village.Tap(Key.Enter); }
        void GoBack() { if (byPad) village.Tap(PadButton.Select); else village.Tap(Key.Escape); }

        Choose();   // the first press only selects the play board
        Choose();
        village.Run(0.2);
        // Checked after 0.2 seconds, while the adventure is still loading; the map is expected
        // only after the longer run below.
        Assert.True(HomeController.Instance!.isLoadingGame);
        village.Run(8);
        Assert.True(OverworldMapPanel.Instance!.Object.Shown);

        GoBack();   // back to the village
        village.Run(1);
        Assert.True(HomeController.Instance!.Object.Shown);

        GoBack();
        village.Run(1);
        Assert.True(ConfirmExitPanel.Instance!.Object.Shown);
        // On a pad, Select raises the question but FaceRight dismisses it, whereas Escape does
        // both on the keyboard.
        if (byPad) village.Tap(PadButton.FaceRight);
        else GoBack();
        village.Run(1);
        Assert.Null(ConfirmExitPanel.Instance);
        if (byPad) village.Tap(PadButton.FaceRight);   // closes nothing in the village itself
        village.Run(1);
        Assert.Null(ConfirmExitPanel.Instance);
    }

    /// <summary>
    /// A fresh game has no coins and full energy, which is why the counters are expected to show
    /// exactly 500 and the limit minus 6.
    /// </summary>
    [Fact]
    public void Currency_counters_follow_the_wallet()
    {
        using var village = new PlayedGame();
        CurrencyKind.Coin.Add(500, Place.None);
        CurrencyKind.Energy.Add(-6, Place.None);
        // The moment matters: the number must have finished counting, but the +500 beside it must
        // not have disappeared yet.
        village.Run(0.9);   // large changes are animated

        var wallet = DataManager.Instance.currency;
        Assert.Equal("500", Text("HomeController/Corner/CoinCounter/Text"));
        Assert.Equal("+500", Text("HomeController/Corner/CoinCounter/Change/Amount"));
        Assert.Equal($"{wallet.limitEnergy - 6}/{wallet.limitEnergy}", Text("HomeController/Corner/EnergyCounter/Text"));
        var (time, change) = (PlayedGame.Find("HomeController/Corner/EnergyCounter/Countdown"), PlayedGame.Find("HomeController/Corner/EnergyCounter/Change"));
        // The countdown is visible because energy is now below its limit. The announced change
        // must stand more than 50 pixels to its right.
        Assert.True(time.Shown);
        Assert.True(PlayedGame.PixelOf(change).X > PlayedGame.PixelOf(time).X + 50, "the change and the time overlap");
    }

    [Fact]
    public void Locked_feature_tells_the_level_that_unlocks_it()
    {
        using var village = new PlayedGame();
        Assert.True(PlayedGame.Find("HomeController/Dock/Shop/Lock").Shown);
        village.Tap("HomeController/Dock/Shop");
        village.Run(0.5);
        Assert.Equal("Unlocks at level 3", LockMessagePopUp.Instance!.messageText.Text);
    }

    /// <summary>
    /// With 5, the zero amount becomes the sixth entry and is cut off again, so 5 cards fit one
    /// row. With 6, all seven entries are passed and the zero one gets no card, leaving 6 cards in
    /// more than one row. With 0, the list is empty and its notice appears.
    /// </summary>
    [Theory]
    [InlineData(5, 5, true)]
    [InlineData(6, 6, false)]
    [InlineData(0, 0, true)]
    public void Reward_popup_shows_a_card_for_each_item(int lines, int cards, bool isOneRow)
    {
        using var village = new PlayedGame();
        var items = SheetDataManager.Instance.itemDictionaryData;
        List<RewardPackage> rewards = [.. items.Items.Take(lines).Select(static item => new RewardPackage(item, 3))];
        if (lines > 0) rewards.Add(new RewardPackage(rewards[0].item, 0));   // an amount of 0 has no card

        RewardPanel.Create(panel => panel.SetUp(rewards.Take(lines == 5 ? 5 : int.MaxValue).ToList()));
        village.Run(1.5);

        var list = RewardPanel.Instance!.Object.Find("Sheet/Rewards")!;
        Assert.Equal(cards, list.AllBelow<RewardView>().Count);
        Assert.Equal(isOneRow, list.Find("Single")!.Shown);
        Assert.Equal(lines == 0, list.Find("Empty")!.Shown);
    }

    /// <summary>
    /// The weekly subscription is active in all rows. Item 100 grows from it without a rank bonus,
    /// 15 to 16, but a single one stays 1. Item 104 needs the rank rate: 10 stays 10 at rate 0 and
    /// becomes 11 at rate 5. Item 101 stays unchanged.
    /// </summary>
    [Theory]
    [InlineData("100", 15, 0, 16)]
    [InlineData("100", 1, 0, 1)]
    [InlineData("104", 10, 5, 11)]
    [InlineData("104", 10, 0, 10)]
    [InlineData("101", 10, 5, 10)]
    public void Subscription_and_rank_increase_battle_rewards(string id, int amount, int rankBonus, int raised)
    {
        using var village = new PlayedGame();
        SheetDataManager.Instance.gameInfo.bonusEXPRates[0] = rankBonus;
        DataManager.Instance.userSaveData.transactionData.OnPurchased(Subscriptions.Weekly);
        Assert.Equal(raised, GameUtility.ApplyBonusOnReward(new RewardInfo(id, amount)));
    }

    [Fact]
    public void Level_shows_earned_and_claimed_stars_and_pays_what_it_shows()
    {
        using var village = new PlayedGame();
        var level = SheetDataManager.Instance.chapterData.chapterInfos[0].GetEpisode(0).GetLevel(0);
        var record = DataManager.Instance.campaignSaveData.GetLevelData(1, 1, 1, 0)!;
        (record.taskStates, record.isTaskRewardClaimed) = ([true, false, true], [true, false, false]);

        var rewards = Assets.Copy("LevelRewards", HomeController.Instance!.Object);
        rewards.Get<LevelRewardViews>()!.SetUp(level, 100);
        village.Run(1);

        var stars = rewards.AllBelow<RewardViewStarBase>();
        // Stars are counted, not matched to tasks. Tasks 1 and 3 are done, which makes two stars,
        // so the first two cards are open and the third is locked. One star is claimed, so the
        // first card is marked.
        Assert.Equal([false, false, true], stars.Select(static card => card.card.Look.Locked));
        Assert.Equal([true, false, false], stars.Select(static card => card.card.Look.Claimed));
        Assert.Equal(level.starRewardPackages.Select(static line => line.amount.ToString()), stars.Select(static card => card.card.Look.Count));

        // A victory pays what the cards show.
        SheetDataManager.Instance.gameInfo.bonusEXPRates[0] = 7;
        DataManager.Instance.userSaveData.transactionData.OnPurchased(Subscriptions.Weekly);
        var paid = level.GetReward(record);
        // These two items are the ones that the subscription and the rank raise. If either were
        // missing from the level's rewards, the comparison below would not cover its bonus.
        Assert.Contains(paid, static line => line.item.id == "100");
        Assert.Contains(paid, static line => line.item.id == "104");
        // The clear rewards plus the second star, which is earned but not yet claimed. The first
        // star was paid before and the third is not earned. The order of the entries is compared
        // too.
        var promised = level.clearRewardPackages.Append(level.starRewardPackages[1]).Select(GameUtility.ApplyBonusOnReward);
        Assert.Equal(promised.Select(static line => line.amount), paid.Select(static line => line.amount));

        DataManager.Instance.userSaveData.level = UserData.HighestLevel;
        // At the highest level, item 104 is left out of the reward altogether.
        Assert.DoesNotContain(level.GetReward(record), static line => line.item.id == "104");
    }

    [Fact]
    public void Scene_that_fails_to_load_leads_back_to_the_village()
    {
        using var village = new PlayedGame();
        var (begun, givenBack) = (0, 0);
        // With isCloseManually set and onDone not called, nothing in this test closes the loading
        // screen, yet it must be gone afterwards. The counters check that the failure is reported
        // once and success not at all.
        LevelLoading.Instance.Active("Nowhere", onDone: () => begun++, isCloseManually: true, onFailed: () => givenBack++);
        village.Run(3);
        village.WaitFor(static () => MessagePanel.Instance is { Object.Shown: true });
        village.Run(3);

        Assert.False(LevelLoading.Instance.IsShown);
        Assert.True(HomeController.Instance!.Object.IsActive);
        Assert.Equal((0, 1), (begun, givenBack));
        Assert.Single(village.TakeErrors());
    }

    [Fact]
    public void First_village_is_freed_after_it_was_loaded_again()
    {
        using var village = new PlayedGame();
        var first = Remember();
        // The village is loaded twice, so a reference that merely holds the previous village does
        // not fail the test; the first one must be free by then.
        for (var visit = 0; visit < 2; visit++)
        {
            LevelLoading.Instance.Active(SceneKey.MENU);
            village.Run(5);
            village.WaitFor(static () => HomeController.Instance is { Object.IsActive: true } && !LevelLoading.Instance.IsShown);
        }
        GC.Collect();
        Assert.False(first.IsAlive);

        // Kept out of line so that no reference to the first village stays on the stack of the
        // test, which could keep it alive through the collection.
        [MethodImpl(MethodImplOptions.NoInlining)]
        static WeakReference Remember() => new(HomeController.Instance);
    }

    [Fact]
    public void Subscription_pays_once_a_day_until_it_ends()
    {
        using var village = new PlayedGame();
        DataManager.Instance.userSaveData.transactionData.OnPurchased(Subscriptions.Weekly);
        // The captured variable drives the clock, first to nine o'clock on the next day. The later
        // step of seven days goes past the end of the weekly subscription, and the unchanged 1000
        // coins show that skipped days are not paid afterwards.
        var tomorrow = Game.Core.TimeManager.GetCurrentTime().Date.AddDays(1).AddHours(9);
        Clock.Calendar = () => tomorrow;
        village.Run(3);
        village.WaitFor(static () => RewardPanel.Instance is { Object.Shown: true });
        Assert.Equal(1000, DataManager.Instance.currency.coin);

        tomorrow = tomorrow.AddDays(7);   // the subscription has ended
        village.Run(3);
        Assert.Equal(1000, DataManager.Instance.currency.coin);
    }

    [Fact]
    public void Calendar_of_gifts_opens_once_for_a_returning_player()
    {
        using var village = new PlayedGame();
        HomeController.Greets = true;
        HomeController.Instance!.SetUp();
        // RunUntil stops as soon as the condition holds and returns false if two seconds pass
        // without it. The second call expects that false: having been opened counts, even though
        // the gift was not claimed.
        Assert.True(village.RunUntil(IsOpen, 2));
        DailyRewardPanel.Instance!.Close();   // without claiming the gift
        village.Run(1);
        HomeController.Instance.SetUp();
        Assert.False(village.RunUntil(IsOpen, 2));

        static bool IsOpen() => DailyRewardPanel.Instance is { IsOpen: true };
    }

    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void Calendar_of_gifts_stays_closed_while_the_player_leaves_the_village(bool leavesByPlayBoard)
    {
        using var village = new PlayedGame();
        HomeController.Greets = true;
        // The map covers the village while the greeting is due. Both ways out of it must keep the
        // calendar from opening over the place the player is heading for.
        OverworldMapPanel.Create(static panel => panel.SetUp());
        village.Run(1);
        if (leavesByPlayBoard)
        {
            OverworldMapPanel.Instance!.Close();
            HomeController.Instance!.OnClickPlayGame();
        }
        else FeatureRegistry.GoTo(Place.Gacha).Forget();   // as the details of an item do
        village.Run(2);
        Assert.Null(DailyRewardPanel.Instance);
    }

    [Fact]
    public void Players_return_to_the_village_if_the_adventure_cannot_be_opened()
    {
        using var village = new PlayedGame();
        // The handler opens nothing, so the village has to give up waiting by itself, show a
        // message and clear isLoadingGame, without which the play board would stay busy.
        HomeController.Instance!.RegisterPlayGameEvent(static () => { });   // as with a damaged file
        HomeController.Instance.OnClickPlayGame();
        village.Run(25);
        village.WaitForVillage();
        Assert.True(MessagePanel.Instance is { IsOpen: true });
        Assert.True(HomeController.Instance is { IsOpen: true, isLoadingGame: false });
    }

    [Fact]
    public void Farewell_after_the_lessons_waits_if_the_player_leaves_the_village_at_once()
    {
        using var village = new PlayedGame();
        Preferences.Set("TutExit4", 0);
        HomeController.Teaches = true;
        HomeController.Instance!.SetUp();
        // Follows SetUp without a frame between them, so the player leaves before the farewell can
        // open. It must remain due and appear at the next SetUp.
        HomeController.Instance.OnClickPlayGame();
        village.Run(5);
        Assert.Null(ExitTutPanel.Instance);

        OverworldMapPanel.Instance!.Close();
        HomeController.Instance.SetUp();
        village.Run(1);
        Assert.True(ExitTutPanel.Instance is { IsOpen: true });
    }

    [Fact]
    public void News_and_offers_appear_on_the_second_visit_after_the_lessons()
    {
        using var village = new PlayedGame();
        var home = HomeController.Instance!;
        Preferences.Set("TutExit4", 0);
        HomeController.Teaches = true;
        // Both passes make the same calls; the first visit itself changes the outcome. It shows
        // just the first cord, and the second visit adds the news and the other cord.
        foreach (var isShown in new[] { false, true })
        {
            home.SetUp();
            village.Run(1);
            Assert.Equal((isShown, true, isShown), (home.news!.Object.Shown, home.cords[0].Shown, home.cords[1].Shown));
        }
    }

    [Fact]
    public void Quitting_can_be_retried_after_a_failed_save()
    {
        using var village = new PlayedGame();
        // A directory with the name of the file that the save writes first makes the save fail. It
        // is deleted later to let the second attempt succeed.
        var blocked = Path.Combine(village.Saves, SaveUtility.FileName + ".new");
        Directory.CreateDirectory(blocked);
        ConfirmExitPanel.Create(static panel => panel.SetUp());
        village.Run(1);
        ConfirmExitPanel.Instance!.Accept();
        village.WaitFor(static () => MessagePanel.Instance is { Object.Shown: true });
        Assert.False(Engine.World.Current.WantsToQuit);
        Assert.NotEmpty(village.TakeErrors());

        Directory.Delete(blocked);
        // The same question must still be open and accept another answer after the failure,
        // without being created again.
        ConfirmExitPanel.Instance!.Accept();
        village.WaitFor(static () => Engine.World.Current.WantsToQuit);
    }

    [Fact]
    public void Question_is_answered_once()
    {
        using var village = new PlayedGame();
        var answers = new List<bool>();
        ConfirmPanel.Create(panel => panel.SetUp("Buy?", answers.Add));
        village.Run(1);
        var question = ConfirmPanel.Instance!;
        // Both calls come before the next frame, so the panel cannot rely on having been closed in
        // between; it has to remember that it was answered.
        question.Accept();
        question.Accept();
        village.Run(1);
        Assert.Equal([true], answers);
    }
}
