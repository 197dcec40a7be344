/*
 * Tests how panels, messages and loading screens open, close, cover each other and wait for
 * textures. Each test plays in its own PlayedGame and advances it by fractions of a second,
 * because the outcome often depends on the moment within an opening or closing. Tests about
 * loading also create a LoadingWindow, which replaces Screen.Window until it is disposed. It is
 * declared after the game and so is disposed before it.
 */
using System.Numerics;
using Engine.Drawing;
using Engine.Input;
using Engine.Interface;
using Engine.Templates;
using Engine.Time;
using Game.Core.Data;
using Game.Core.Registry;
using Game.Journey.Campaign.Screens;
using Game.Shell.Kit;
using Game.Shell.Overlays;
using Game.Shell.Panels;
using Game.Shell.Popups;
using Game.Shell.Rewards;
using Game.Village.Home;
using Game.Village.Progression.Clan;

namespace Game.Tests.Shell;

public sealed class PanelTests
{
    [Fact]
    public void Panel_reopened_while_it_closes_stays_open()
    {
        using var village = new PlayedGame();
        MessagePanel.Create(static panel => panel.SetUp("first"));
        village.Run(0.5);
        MessagePanel.Instance!.Close();
        // Two frames are enough to begin the closing but not to end it, so the second message
        // meets a panel on its way out. The full second afterwards would let a leftover closing
        // take it away.
        village.Run(2 / 60.0);
        MessagePanel.Create(static panel => panel.SetUp("second"));
        village.Run(1);
        Assert.Equal("second", MessagePanel.Instance!.messageText.Text);
        Assert.True(MessagePanel.Instance.IsOpen);
    }

    /// <summary>Also the figures beside its sheet.</summary>
    [Fact]
    public void Popup_fades_out_as_a_whole()
    {
        using var village = new PlayedGame();
        MessagePanel.Create(static panel => panel.SetUp("Goodbye"));
        village.Run(1);
        var popup = MessagePanel.Instance!;
        popup.Close();
        village.Run(0.1);
        // Reads the group on the popup itself, which also covers what lies beside the sheet. After
        // 0.1 s it has to be partly faded, neither untouched nor gone.
        Assert.InRange(popup.Get<FadeGroup>()!.alpha, 0.1f, 0.5f);
    }

    [Fact]
    public void Early_back_key_closes_a_panel_once_it_has_appeared()
    {
        using var village = new PlayedGame();
        using var window = new LoadingWindow();
        MessagePanel.Create(static panel => panel.SetUp("Hello"));
        village.WaitFor(static () => MessagePanel.Instance is { IsLoading: true });
        // The key arrives while the panel still loads. It must neither close it at once nor be
        // lost: the panel stops waiting for textures by itself, appears, and then closes.
        village.Tap(Key.Escape);
        Assert.True(MessagePanel.Instance is { IsLoading: true });
        village.Run(1);
        Assert.Null(MessagePanel.Instance);
    }

    [Fact]
    public void Loading_screen_waits_a_moment_for_the_textures_behind_it()
    {
        using var village = new PlayedGame();
        using var window = new LoadingWindow();
        LevelLoading.Instance.Active(static () => { });
        // The window never becomes ready, so the screen has to give up at some point: it is still
        // opaque after 3 s and gone after 5 s.
        village.Run(3);
        Assert.True(LevelLoading.Instance.IsOpaque);
        village.Run(2);
        Assert.False(LevelLoading.Instance.IsShown);
    }

    [Fact]
    public void Loading_screen_is_opaque_before_anything_behind_it_changes()
    {
        using var village = new PlayedGame();
        using var window = new LoadingWindow();
        // Starts as null, so the comparison with 1 also fails if the action never runs.
        float? alpha = null;
        LevelLoading.Instance.Active(() => alpha = LevelLoading.Instance.Get<FadeGroup>()!.alpha);
        village.Run(1);
        Assert.Equal(1, alpha);
    }

    /// <summary>As when the next stage of a dungeon cannot be built, and the hunters return to the village.</summary>
    [Fact]
    public void Loading_screen_stays_opaque_when_it_is_needed_again()
    {
        using var village = new PlayedGame();
        LevelLoading.Instance.RegisterTriggerClose();
        LevelLoading.Instance.Active(static () => { });
        village.Run(2);
        LevelLoading.Instance.Active(static () => { });
        // The check is handed to Run and made while time passes, so a short dip between the two
        // uses would be noticed as well.
        village.Run(0.5, () => Assert.Equal(1, LevelLoading.Instance.Get<FadeGroup>()!.alpha));
    }

    [Fact]
    public void Screen_stays_visible_until_the_textures_of_the_next_one_are_loaded()
    {
        using var village = new PlayedGame();
        using var window = new LoadingWindow();
        DiduzaClanPanel.Create(static panel => panel.SetUp());
        village.Run(2);
        DiduzaClanQuestPanel.Create(static panel => panel.SetUp());
        // The new screen is still waiting for its textures here, so the old one has to be painted
        // in full. A second later the wait is over and the old one has gone.
        village.Run(0.8);
        Assert.Equal(1, Alpha());
        village.Run(1);
        Assert.Equal(0, Alpha());

        static float Alpha()
        {
            // Finds the opacity by letting the panel apply its fade to a fresh white tint, of
            // which only the alpha is read.
            var state = new PaintState { Tint = Color.White };
            DiduzaClanPanel.Instance!.Get<FillsWindow>()!.Enter(ref state);
            return state.Tint.A;
        }
    }

    [Fact]
    public void Way_to_the_adventure_stays_covered_until_the_textures_of_the_map_are_loaded()
    {
        using var village = new PlayedGame();
        using var window = new LoadingWindow();
        var cover = HomeController.Instance!.panelLoading.Object;
        HomeController.Instance.OnClickPlayGame();
        village.WaitFor(static () => OverworldMapPanel.Instance is { IsLoading: true });
        // Half a second into the loading of the map the cover must still be there. One second
        // later the map no longer waits, and the cover must be gone.
        village.Run(0.5);
        Assert.True(cover.IsActive);
        village.Run(1);
        Assert.False(cover.IsActive);
    }

    [Fact]
    public void Panel_after_a_fight_takes_input_only_once_it_has_been_seen()
    {
        using var village = new PlayedGame();
        using var window = new LoadingWindow();
        // Both calls go to the same panel with no frame between them, so the second must not upset
        // the delay before input is taken.
        for (var level = 2; level <= 3; level++)   // two levels at once
            LevelUpPanel.Instance!.SetUp(level, lastExp: 0, lastRequireExp: 100, newExp: 0, newRequireExp: 200);
        village.Run(1.5);   // it has been visible for half a second
        Assert.False(LevelUpPanel.Instance!.AcceptsInput);
        village.Run(0.5);
        Assert.True(LevelUpPanel.Instance.AcceptsInput);
    }

    /// <summary>Until the end of the test, a window whose textures never come.</summary>
    sealed class LoadingWindow : IWindow, IDisposable
    {
        /// <summary>
        /// Screen.Window is static, so without putting this one back the window that is never ready
        /// would stay in use after the test.
        /// </summary>
        readonly IWindow usual = Screen.Window;

        public LoadingWindow() => Screen.Window = this;
        public void Dispose() => Screen.Window = usual;

        public bool IsReady => false;
        public void GetReady() { }
        public bool IsFullScreen { get; set; }
        public (int Width, int Height) Size { get; set; }
        public (int Width, int Height) Room => Size;
    }

    [Fact]
    public void Short_message_closes_by_itself_even_in_a_paused_game()
    {
        using var village = new PlayedGame();
        // Stops game time, so the popup can close only if it measures its stay by another clock.
        // It is open after 1 s and gone after 1.5 s.
        Clock.Scale = 0;
        QuickMessagePopup.Say("Copied");
        village.Run(1);
        Assert.True(QuickMessagePopup.Instance is { IsOpen: true });
        village.Run(0.5);
        Assert.Null(QuickMessagePopup.Instance);
    }

    [Fact]
    public void Message_of_the_last_frame_does_not_hold_up_those_of_the_next_game()
    {
        using var village = new PlayedGame();
        QuickMessagePopup.Say("Copied");
        // No frame runs between the first message and the restart, so the message is still pending
        // when the game ends and must not block the queue of the next one.
        village.Restart();
        QuickMessagePopup.Say("Welcome");
        village.Run(0.1);
        Assert.Equal("Welcome", QuickMessagePopup.Instance?.messageText.Text);
    }

    [Fact]
    public void Shortest_tap_completes_the_current_line_of_a_dialogue()
    {
        using var village = new PlayedGame();
        DialogBox.Create(static box => box.SetUp(["Tut/Attack1"]));
        // Tries three neighbouring frames, at 1.2 s and one and two frames later, since a tap
        // lasting a single frame might be missed in just one of them.
        for (var moment = 0; moment < 3; moment++)
        {
            village.Run(1.2 + moment / 60.0);
            DeviceFeed.TouchDown(0, new Vector2(600, 600));
            village.Run(1 / 60.0);
            DeviceFeed.TouchUp(0, new Vector2(600, 600));
            village.Run(4 / 60.0);
            Assert.True(DialogBox.Instance!.nextObj.Shown);
            // Starts the same line again, so that the next round finds it unfinished.
            DialogBox.Instance.SetUp(["Tut/Attack1"]);
        }
    }

    [Fact]
    public void Chest_rewards_are_shown_while_those_of_the_previous_chest_are_closing()
    {
        using var village = new PlayedGame();
        var sheet = Assets.Copy("ChestRewardPanel", PanelManager.Instance!.Object).Get<ChestRewardPanel>()!;
        Break("100", 5);
        // Late enough for the sheet to have begun closing by itself, and early enough for it not
        // to have finished, as the next line checks.
        village.Run(2.05);
        Assert.True(sheet.IsClosing);
        Break("101", 3);
        village.Run(1);
        Assert.True(sheet.IsOpen);
        // One card alone must be left, with the amount 3. A card from the first chest would make
        // Single fail.
        Assert.Equal("3", Assert.Single(sheet.AllBelow<CardLook>()).Count);

        void Break(string item, int amount) => sheet.SetUp([new RewardPackage(ItemData.Of(item), amount)]);
    }

    [Fact]
    public void Question_can_lead_to_another_one_and_each_of_two_messages_is_shown()
    {
        using var village = new PlayedGame();
        var heard = new List<string>();
        // Runs up to the first question and returns. The rest of Buy continues when an answer
        // comes, so the second question is asked while the first is being closed.
        Buy().Forget();
        village.Run(0.5);
        village.Tap(ConfirmPanel.Instance!, "Sheet/Yes");
        village.Run(0.5);
        Assert.Equal("Not enough gems, buy some?", ConfirmPanel.Instance!.text.Text);
        // The back key counts as a refusal and makes Ask return false.
        village.Tap(Key.Escape);
        village.Run(0.5);
        Assert.Null(ConfirmPanel.Instance);

        // The second message lies over the first, so the back key closes "two" before "one", and
        // each callback runs as its own message closes.
        foreach (var text in new[] { "one", "two" }) MessagePanel.Create(panel => panel.SetUp(text, () => heard.Add(text)));
        village.Run(0.5);
        village.Tap(Key.Escape);
        village.Run(0.5);
        village.Tap(Key.Escape);
        village.Run(0.5);
        Assert.Equal(["yes", "no", "two", "one"], heard);

        async Task Buy()
        {
            heard.Add(await ConfirmPanel.Ask("Buy?") ? "yes" : "no");
            heard.Add(await ConfirmPanel.Ask("Not enough gems, buy some?") ? "yes" : "no");
        }
    }

    [Fact]
    public void Reward_stays_above_screens_that_open_later_and_a_second_tap_does_nothing()
    {
        using var village = new PlayedGame();
        var (closed, coin) = (0, SheetDataManager.Instance.itemDictionaryData.GetById("100"));
        RewardPanel.Create(panel => panel.SetUp([new RewardPackage(coin, 5)], () => closed++));
        village.Run(0.5);
        // The map is opened after the reward but has to lie beneath it, while the message that
        // follows has to lie above both.
        OverworldMapPanel.Create(static panel => panel.SetUp());
        village.Run(0.5);
        MessagePanel.Create(static panel => panel.SetUp("opened from the reward"));
        village.Run(0.5);

        // Takes away the topmost panel, the message, and leaves the reward to be claimed.
        village.Tap(Key.Escape);
        village.Run(0.5);
        Assert.Null(MessagePanel.Instance);
        village.Tap(RewardPanel.Instance!, "Sheet/Claim");
        village.Tap(OverworldMapPanel.Instance!, "Bar/Back");   // still covered by the closing reward
        village.Run(0.5);
        // The reward was closed once, and the tap on the map's back button did not get through to
        // it.
        Assert.Equal((1, true), (closed, OverworldMapPanel.Instance!.IsOpen));

        village.Tap(Key.Escape);
        village.Run(0.5);
        Assert.Null(OverworldMapPanel.Instance);
        // With the map closed as well, the panel on top is the persistent one that the village
        // started with.
        Assert.True(PanelManager.Instance!.Top is { isPersistant: true });
    }
}
