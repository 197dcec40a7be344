/*
 * Tests the widgets of the kit inside a running game: price buttons, lists, tabs, number steppers,
 * countdowns, flying rewards and tips. Each test starts its own PlayedGame and usually puts a
 * widget on a sheet through ShowPiece. It then acts as a player would, with Tap, Selection or
 * DeviceFeed, and lets time pass with Run before it reads the outcome. The game's singletons and
 * the Clock are shared state, so the PlayedGame has to be created before they are used.
 */
using System.Numerics;
using Engine;
using Engine.Input;
using Engine.Interface;
using Engine.Objects;
using Engine.Templates;
using Engine.Time;
using Game.Core;
using Game.Core.Data;
using Game.Core.Data.Items;
using Game.Core.Data.Localization;
using Game.Core.Data.Rewards;
using Game.Core.Registry;
using Game.Shell.Features;
using Game.Shell.Kit;
using Game.Shell.Panels;
using Game.Shell.Popups;
using Game.Shell.Rewards;
using Game.Shell.Widgets;
using Game.Village.Blacksmith.Wishes;
using Game.Village.Home;
using Game.Village.Shop.Market;
using Place = Game.Core.Data.Place;

namespace Game.Tests.Shell;

public sealed class KitTests
{
    /// <summary>Shows one piece of the kit on a popup over the village.</summary>
    static GameObject ShowPiece(string piece)
    {
        // The piece becomes a child of this sheet, so callers can reach the sheet as its Parent,
        // to add neighbours or to destroy the whole popup at once.
        var sheet = Assets.Copy("Sheet", PanelManager.Instance!.Object);
        sheet.Add<InputBlocker>();
        sheet.Add<OwnOrder>().order = (int)PanelLayer.Screen;
        return Assets.Copy(piece, sheet);
    }

    static ItemData Item(string id) => SheetDataManager.Instance.itemDictionaryData.GetById(id);

    [Fact]
    public void Price_is_paid_once_per_double_click_and_only_with_enough_money()
    {
        using var village = new PlayedGame();
        var button = ShowPiece("PriceTag");
        var (wallet, bought) = (DataManager.Instance.currency, 0);
        wallet.gem = 100;
        button.Get<PriceButton>()!.SetUp(40, CurrencyType.gem, Place.Shop, () => bought++);
        village.Run(0.5);

        village.Tap(PlayedGame.PixelOf(button));
        // No Run separates this tap from the last one, so it must count as the second half of a
        // double-click: one purchase, and 100 - 40 = 60 gems.
        village.Tap(PlayedGame.PixelOf(button));
        Assert.Equal((1, 60), (bought, wallet.gem));
        // After a second the next tap counts anew and leaves 60 - 40 = 20 gems. The tap after that
        // finds 20 gems for a price of 40 and leads to the offer.
        village.Run(1);
        village.Tap(PlayedGame.PixelOf(button));
        village.Run(1);
        village.Tap(PlayedGame.PixelOf(button));
        village.WaitFor(static () => PurchaseSuggesPanel.Instance is { IsOpen: true });   // more gems are offered
        // With this many coins, a shortage of them cannot be the reason why the next tap buys
        // nothing.
        wallet.coin = 1_000_000;
        village.Tap(PurchaseSuggesPanel.Instance!.packs[0].priceBtn.Object);   // opens where the second click of a double-click lands
        Assert.Equal((2, 20, 1_000_000), (bought, wallet.gem, wallet.coin));
        PurchaseSuggesPanel.Instance.Deactive();

        button.Get<PriceButton>()!.SetUp(0, CurrencyType.free, Place.Shop, () => bought++);
        village.Run(1);
        // The second tap of this pair is dropped as well, although nothing is paid: bought goes
        // from 2 to 3 and the gems stay at 20.
        for (var tap = 0; tap < 2; tap++) village.Tap(PlayedGame.PixelOf(button));
        Assert.Equal((3, 20), (bought, wallet.gem));
    }

    [Fact]
    public void List_orders_and_filters_its_items_and_marks_the_chosen_one()
    {
        using var village = new PlayedGame();
        var grid = ShowPiece("ItemGrid");
        var list = grid.Get<CellList>()!;
        (list.marksChosen, list.slots) = (true, 6);
        var clicked = new List<IconInf>();
        // The first delegate fills a card from its item, and the second receives the item whose
        // card was tapped.
        var cells = list.Bind<IconInf, ItemView>(static (card, item) => card.SetUp(item), clicked.Add);
        List<IconInf> bag = [.. new[] { 5, 900, 20, 7, 1200 }.Select(static amount => CraftMaterial.Create(amount, 4, 0, 0, amount % 4))];

        cells.Items = bag;
        cells.Order = static (a, b) => b.amount.CompareTo(a.amount);
        village.Run(0.1);
        // Reads the cards afresh at each call, in the order in which they lie in the list.
        string[] Counts() => [.. list.content.AllBelow<ItemView>().Select(static card => card.Look.Count)];
        Assert.Equal(["1,200", "900", "20", "7", "5", "", "", ""], Counts());   // filled up to whole lines of four

        // Child 1 is the second card in descending order, the one with 900. That item also happens
        // to be second in the unsorted bag, hence bag[1] below.
        village.Tap(PlayedGame.PixelOf(list.content.Child(1)));
        village.Tap(PlayedGame.PixelOf(list.content.Child(6)));   // an empty slot
        Assert.Equal([bag[1]], clicked);
        // Turns each marked card into its position and the others into -1, so the result also
        // shows that no second card is marked.
        Assert.Equal([1], list.content.AllBelow<ItemView>().Select(static (card, i) => card.Look.Selected ? i : -1).Where(static i => i >= 0));

        // No Run follows before the cards are read, so setting the filter has to refill them at
        // once. It leaves 7 and 5 and takes away the chosen 900, and the mark must go with it
        // instead of passing to the card now in that place.
        cells.Filter = static item => item.amount < 10;
        Assert.Equal(["7", "5", "", "", "", "", "", ""], Counts());
        Assert.DoesNotContain(list.content.AllBelow<ItemView>(), static card => card.Look.Selected);

        // Without a minimum of slots an empty list has no cards at all, and its text for the empty
        // case appears instead.
        list.slots = 0;
        cells.Items = [];
        Assert.Empty(list.content.AllBelow<ItemView>());
        Assert.True(list.emptyText!.Shown);
    }

    [Fact]
    public void List_of_300_cells_opens_without_a_delay()
    {
        using var village = new PlayedGame();
        var cells = ShowPiece("ItemGrid").Get<CellList>()!.Bind<int, ItemView>(static (card, amount) => card.SetUp(Item("04000000"), amount));
        // Shows and draws a short list before the measurement, so that one-time costs of the first
        // use stay out of it.
        cells.Items = Enumerable.Range(1, 5);
        village.Draw();
        var before = Environment.CpuUsage.TotalTime;   // processor time, since other programs may keep the machine busy
        cells.Items = Enumerable.Range(1, 300);
        village.Run(1 / 60.0);
        village.Draw();
        // The figure covers the whole process, other threads included, for filling the list, one
        // frame of 1/60 s and one drawing.
        Assert.InRange((Environment.CpuUsage.TotalTime - before).TotalMilliseconds, 0, 400);   // usually 40
    }

    [Fact]
    public void Close_button_lies_in_front_of_the_content_of_its_popup()
    {
        using var village = new PlayedGame();
        ItemDetails.Of(Item("03020700"))!(Item("03020700"), 1);
        // Opening takes some frames, so the test waits for the panel itself and then a second more
        // for it to settle before it aims at the button.
        village.WaitFor(static () => RecipeDetailPanel.Instance is { IsOpen: true });
        village.Run(1);

        var button = RecipeDetailPanel.Instance!.Object.Find("Sheet/CloseSign")!;
        village.Tap(PlayedGame.PixelOf(button) + new Vector2(-12, 12));   // the half that overlaps the popup
        village.Run(1);

        // Instance becomes null once the panel has closed, which shows that the tap reached the
        // button and not the content beneath it.
        Assert.True(RecipeDetailPanel.Instance is null);
    }

    [Fact]
    public void Keys_for_the_next_tab_skip_locked_ones_and_do_nothing_below_a_popup()
    {
        using var village = new PlayedGame();
        var row = ShowPiece("Chip").Parent!.Add<Row>().Object;
        row.Child(1).Hide();
        for (var i = 0; i < 4; i++) Assets.Copy("TabTag", row);
        var tabs = row.Add<Tabs>();
        // Locks the last and the second of the four tabs, which leaves 0 and 2 to be opened. The
        // filter on TabButton passes over the other children of the sheet.
        row.Children.Last(static tab => tab.Get<TabButton>() is not null).Get<Button>()!.Clickable = false;
        row.Children.Where(static tab => tab.Get<TabButton>() is not null).ElementAt(1).Get<Button>()!.Clickable = false;
        var opened = new List<int>();
        tabs.Changed += opened.Add;
        village.Run(0.1);

        // E goes from 0 to 2 past the locked 1, the shoulder button finds no open tab after 2 and
        // changes nothing, and PageUp goes back to 0. Changed therefore reports 2 and 0, with no
        // entry for the press in between.
        village.Tap(Key.E);
        village.Tap(PadButton.RightShoulder);   // the last one is locked
        village.Tap(Key.PageUp);
        Assert.Equal([2, 0], opened);

        MessagePanel.Create(static panel => panel.SetUp("wait"));
        village.Run(0.5);
        village.Tap(Key.E);
        Assert.Equal(0, tabs.Current);
    }

    /// <summary>
    /// Numbers outside 1 to 99 move to the nearer bound, digits of other scripts count as digits,
    /// and text without a number leaves the value as it was.
    /// </summary>
    [Theory]
    [InlineData("250", 99)]
    [InlineData("-3", 1)]
    [InlineData("0", 1)]
    [InlineData("12", 12)]
    [InlineData("３４", 34)]
    [InlineData("๑๒", 12)]
    [InlineData("many", 7)]
    [InlineData("", 7)]
    public void Typed_number_is_kept_within_its_bounds(string typed, int expected)
    {
        using var village = new PlayedGame();
        var stepper = ShowPiece("NumberStepper").Get<Stepper>()!;
        stepper.SetUp(1, 99, 6);
        village.Run(0.1);
        // Moves the value from its start of 6 to 7, so the cases that expect 7 prove that the last
        // value is kept and not the one given to SetUp.
        village.Tap(PlayedGame.PixelOf(stepper.plus.Object));
        Assert.Equal(7, stepper.Value);

        stepper.field.Edit();
        stepper.field.Text = typed;
        village.Tap(Key.Enter);
        // The field has to be rewritten too: after "250" it shows "99", and full-width digits turn
        // into plain ones.
        Assert.Equal((expected, $"{expected}"), (stepper.Value, stepper.field.Text));
    }

    [Fact]
    public void Key_changes_a_number_at_once_after_a_finger_has_held_the_other_button()
    {
        using var village = new PlayedGame();
        var stepper = ShowPiece("NumberStepper").Get<Stepper>()!;
        stepper.SetUp(1, 99, 6);
        village.Run(0.1);
        DeviceFeed.TouchDown(0, PlayedGame.PixelOf(stepper.minus.Object));
        // Holding the button repeats its step, and two seconds are enough to go from 6 down to the
        // lower bound of 1.
        village.Run(2);
        DeviceFeed.TouchUp(0, PlayedGame.PixelOf(stepper.minus.Object));
        village.Run(1);
        Assert.Equal(1, stepper.Value);

        Selection.Select(stepper.plus.Object);
        // One press must add exactly one, so 1 becomes 2, with no delay or repetition left over
        // from the long touch.
        village.Tap(Key.Enter);
        Assert.Equal(2, stepper.Value);
    }

    /// <summary>
    /// 20530 s are 5 h, 42 min and 10 s. 1575730 s are 18 days more than that, and from then on the
    /// seconds are dropped. 61 s show that a clock below one hour has no hours.
    /// </summary>
    [Theory]
    [InlineData(20530, "", "05:42:10")]
    [InlineData(1575730, "", "18d 05h 42m")]
    [InlineData(93784, "Double again in {0}", "Double again in 1d 02h 03m")]
    [InlineData(61, "Reset in: ", "Reset in: 01:01")]
    public void Durations_are_written_as_a_clock_or_in_days_hours_and_minutes(int seconds, string around, string expected)
    {
        using var village = new PlayedGame();
        var time = TimeSpan.FromSeconds(seconds);
        // InsertTime puts the time in place of {0}, or after the text if there is no such mark, as
        // with "Reset in: ".
        Assert.Equal(expected, around == "" ? GameUtility.Duration(time) : Countdown.InsertTime(around, time));
    }

    /// <summary>
    /// The Russian thousands are parted by a no-break space, written as an escape because it looks
    /// like an ordinary space.
    /// </summary>
    [Theory]
    [InlineData(LanguageKey.English, "1,575 | 21.4% | 6.5 s")]
    [InlineData(LanguageKey.Vietnamese, "1.575 | 21,4% | 6,5 giây")]
    [InlineData(LanguageKey.Russian, "1\u00a0575 | 21,4% | 6,5 с")]
    public void Numbers_follow_the_format_of_the_language(LanguageKey language, string expected)
    {
        using var village = new PlayedGame();
        LocalizationHandler.ChangeLanguage(language);
        Assert.Equal(expected, $"{GameUtility.Amount(1575)} | {GameUtility.Percent(21.4f)} | {GameUtility.Seconds(6.5f)}");
    }

    [Fact]
    public void Countdown_calls_back_once_at_its_end()
    {
        using var village = new PlayedGame();
        var now = Clock.Today;
        // The calendar reads the local variable, so the test moves the date by assigning to now,
        // while Run just lets frames pass for the countdown to notice.
        Clock.Calendar = () => now;
        var (ends, chip) = (0, ShowPiece("TimeChip"));
        var countdown = chip.Below<Countdown>()!;
        countdown.For(TimeSpan.FromSeconds(2), () => ends++);
        Assert.Equal("00:02", chip.Below<Label>()!.Text);
        // Half a second is left of two, and it is shown as 00:01: the remainder is rounded up, so
        // 00:00 does not appear before the end.
        now = now.AddSeconds(1.5);
        village.Run(0.1);
        Assert.Equal((0, "00:01"), (ends, chip.Below<Label>()!.Text));
        // Jumps far past the end. The text must stop at 00:00 instead of going negative, and the
        // callback must run just once.
        now = now.AddHours(1);
        village.Run(0.1);
        Assert.Equal((1, "00:00"), (ends, chip.Below<Label>()!.Text));
    }

    [Fact]
    public void Reward_updates_red_dots_and_flies_to_its_counter()
    {
        using var village = new PlayedGame();
        var dot = new GameObject("Dot", HomeController.Instance!.Object);
        dot.Add<Rect>();
        dot.Add<NoticeIcon>().noticeType = NoticeType.LuckyWheel;
        // With the time of the last spin set to now, the dot has no reason to show until the
        // reward arrives.
        DataManager.Instance.userSaveData.timeGetSpinByTick = TimeManager.GetCurrentTime().Ticks;
        village.Run(0.5);
        Assert.False(dot.Shown);
        RewardHandleController.Instance.ApplyReward(new RewardPackage(Item("106"), 1), Place.Shop);
        village.Run(0.1);
        Assert.True(dot.Shown);

        var arrived = 0;
        FlyingPictures.Send(new RewardPackage(Item("100"), 5), dot);
        FlyingPictures.Send(Engine.Drawing.SpriteLibrary.Get("ui/icon-exp"), dot, FlightTarget.For(Item("104"))!.Object, 3, () => arrived++);
        village.Run(0.3);
        // Draws while the pictures are still under way, so that painting them is tested along with
        // moving them.
        village.Draw();
        village.Run(1.5);
        Assert.Equal(1, arrived);
    }

    [Fact]
    public void Tip_appears_over_a_symbol_unless_a_popup_covers_it_or_keys_are_used()
    {
        using var village = new PlayedGame();
        var symbol = ShowPiece("HunterStat");
        symbol.Get<HelpHandler>()!.id = "Inventory/CharacterStat/CritRate";
        // Gives the first label under the Tooltips root, or an empty text if there is no such root
        // or label.
        string Tip() => World.Current.Roots.FirstOrDefault(static root => root.Name == "Tooltips")?.AllBelow<Label>() is [var text, ..] ? text.Text : "";
        DeviceFeed.Point(PlayedGame.PixelOf(symbol));
        village.Run(0.6);
        Assert.Equal("Critical chance", Tip());

        var button = Assets.Copy("SecondButton", symbol.Parent);
        button.Placement!.At = new Vector2(0, -300);
        // Selecting a button counts as using keys and hides the tip, although the pointer still
        // rests on the symbol.
        Selection.Select(button);
        village.Run(0.6);
        Assert.Equal("", Tip());
        // One pixel of movement is enough to return from keys to the pointer.
        DeviceFeed.Point(PlayedGame.PixelOf(symbol) + Vector2.One);
        village.Run(0.6);
        Assert.Equal("Critical chance", Tip());

        var popup = ShowPiece("Well");
        village.Run(0.6);
        Assert.Equal("", Tip());
        // Destroys the sheet and not just the piece, since the sheet is what covers the symbol.
        popup.Parent!.Destroy();
        village.Run(0.6);
        Assert.Equal("Critical chance", Tip());
    }
}
