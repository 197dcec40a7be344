/*
 * Checks the holiday events: when their links open, what their screens offer, and how the candy
 * shop limits and charges purchases. Each test starts a PlayedGame, opens panels or follows links,
 * lets game time pass with Run, and reads the outcome from the panels or the save. Where the
 * calendar function captures a local variable, assigning that variable moves the game's clock, and
 * a Run must follow before open panels react.
 */
using Engine.Input;
using Engine.Interface;
using Engine.Skeletons;
using Engine.Time;
using Game.Core.Data;
using Game.Core.Data.Remote;
using Game.Core.Data.Wallet;
using Game.Core.Registry;
using Game.Journey.DungeonModes.Select;
using Game.Shell.Features;
using Game.Shell.Kit;
using Game.Shell.Panels;
using Game.Shell.Popups;
using Game.Shell.Rewards;
using Game.Village.Shop.Holidays;

namespace Game.Tests.Village.Shop;

public sealed class HolidayGoodsTests
{
    /// <summary>
    /// 25 October lies inside the holiday and 25 December outside it. The shop is opened first to
    /// show what the link does to it: during the holiday the event's screen takes its place,
    /// otherwise the shop stays.
    /// </summary>
    [Theory]
    [InlineData(10, true)]
    [InlineData(12, false)]
    public void Link_to_a_holiday_works_only_on_its_days(int month, bool isOn)
    {
        using var village = new PlayedGame(calendar: () => new DateTime(2026, month, 25, 12, 0, 0));
        HolidayCalendar.IsOn = true;
        HalloweenShopPanel.Create(static panel => panel.SetUp(Holiday.Halloween));
        village.Run(0.5);
        FeatureRegistry.GoTo(Place.Halloween).Forget();
        village.Run(1);
        Assert.Equal((isOn, !isOn), (HalloweenPanel.Instance is { IsOpen: true }, HalloweenShopPanel.Instance is { IsOpen: true }));
    }

    /// <summary>
    /// Both texts count to 20 October, 07:00. That is 229 days from 5 March but 349 days from 5
    /// November, when this year's holiday is over and the next one is meant.
    /// </summary>
    [Theory]
    [InlineData(3, "Begins in 229d 00h 00m")]
    [InlineData(11, "Begins in 349d 00h 00m")]
    public void Link_to_a_holiday_says_when_it_begins(int month, string text)
    {
        using var village = new PlayedGame(calendar: () => new DateTime(2026, month, 5, 7, 0, 0));
        Assert.Equal(text, FeatureRegistry.WhyClosed(Place.Halloween));
    }

    [Fact]
    public void Every_holiday_has_dungeons_and_outfits_of_its_own()
    {
        var now = new DateTime(2026, 6, 1, 12, 0, 0);
        using var village = new PlayedGame(calendar: () => now);
        HolidayCalendar.IsOn = true;
        var own = new List<string>();   // names of dungeons, ids of outfits
        foreach (var holiday in Enum.GetValues<HolidayEventType>().Where(static one => one != HolidayEventType.Default))
        {
            // Jumps to one hour after the start of the holiday. The calendar reads this variable,
            // so the next round counts from the new date.
            now += SheetDataManager.Instance.Table<HolidayTable>().TimeUntil(holiday) + TimeSpan.FromHours(1);
            Door.Parse("HolidayEvent").Open();
            village.Run(1);
            var screen = PanelManager.Instance!.Screen;
            Assert.True(screen is not null, $"{holiday} has no screen");
            var buttons = screen.AllBelow<HalloweenDungeonButton>();
            Assert.True(buttons[0].IsUnlocked, $"{holiday}: the first dungeon is locked");
            Assert.NotEqual("", screen.AllBelow<PriceButton>()[0].priceText.Text);
            own.AddRange(buttons.Select(static button => button.titleText.Text));
            own.AddRange(screen.AllBelow<SkeletonGraphic>().Select(static figure => figure.skin).Where(static skin => skin.StartsWith("06")));
            screen.Close();
            village.Run(1);
        }
        // One list holds the names and ids together, so a repeat fails the test whether it comes
        // from another holiday or from the same screen.
        Assert.Distinct(own);
    }

    [Fact]
    public void First_Enter_after_the_mouse_opens_the_furthest_dungeon()
    {
        using var village = new PlayedGame();
        // With dungeon 201 unlocked the second button is the furthest open one, so Enter must
        // choose it although nothing was selected before.
        DataManager.Instance.dungeonSave.GetSave(201)!.isUnlocked = true;
        ChristmasPanel.Create(static panel => panel.SetUp());
        village.Run(1);
        village.Tap(Key.Enter);
        village.Run(0.5);
        Assert.True(ConfirmPlayDungeonPanel.Instance is { IsOpen: true });
        Assert.True(ChristmasPanel.Instance!.buttons[1].Get<Button>()!.IsMain);
    }

    [Fact]
    public void End_of_a_holiday_closes_the_question_about_its_dungeon_and_the_shop_that_sells_candy()
    {
        // One minute before the holiday ends at 07:00. Both panels are first seen open, or their
        // absence afterwards would prove nothing.
        var now = new DateTime(2027, 1, 6, 6, 59, 0);
        using var village = new PlayedGame(calendar: () => now);
        HolidayCalendar.IsOn = true;
        ChristmasPanel.Create(static panel => panel.SetUp());
        HalloweenBundlePanel.Create(static panel => panel.SetUp(Holiday.Christmas));
        ConfirmPlayDungeonPanel.Create(static panel => panel.SetUp(200));
        village.Run(1);
        Assert.Equal((true, true), (HalloweenBundlePanel.Instance!.IsOpen, ConfirmPlayDungeonPanel.Instance!.IsOpen));
        now = now.AddMinutes(1);
        village.Run(2);
        Assert.Equal((null, null), (HalloweenBundlePanel.Instance, ConfirmPlayDungeonPanel.Instance));
    }

    [Fact]
    public void Holiday_packs_have_a_limit_and_a_double_click_spends_no_candy()
    {
        using var village = new PlayedGame();
        DataManager.Instance.currency.gem = 1000;
        HalloweenBundlePanel.Create(static panel => panel.SetUp(Holiday.Halloween));
        village.Run(0.5);
        var buy = PlayedGame.PixelOf(HalloweenBundlePanel.Instance!.bundles[0].buy.Object);
        // Four rounds against a limit of two: the gems go 940, 880, 880, 880. Accept is optional,
        // as a sold-out pack need not ask.
        for (var purchase = 1; purchase <= 4; purchase++)
        {
            for (var tap = 0; tap < 3; tap++) village.Tap(buy);
            village.Run(0.5);
            ConfirmPanel.Instance?.Accept();
            CloseRewards();
            Assert.Equal(1000 - 60 * Math.Min(purchase, 2), DataManager.Instance.currency.gem);
        }
        HalloweenBundlePanel.Instance.Deactive();

        var candy = PurchaseHandler.BalanceOf(CurrencyType.candy);
        Assert.Equal(200, candy);
        HalloweenShopPanel.Create(static panel => panel.SetUp(Holiday.Halloween));
        village.Run(0.5);
        var good = HalloweenShopPanel.Instance!.normalBtns[0];
        var press = PlayedGame.PixelOf(good.buy.Object);
        village.Tap(press);
        village.Tap(press);   // a double-click
        Assert.Equal(candy, PurchaseHandler.BalanceOf(CurrencyType.candy));
        // After this pause a single tap buys, so the double-click failed because of its speed and
        // not because of the price.
        village.Run(0.6);
        village.Tap(press);
        Assert.Equal(candy - 20, PurchaseHandler.BalanceOf(CurrencyType.candy));
        CloseRewards();
        village.Tap(HalloweenShopPanel.Instance.epicBtns[0].buy.Object);   // costs more candy than there is
        Assert.True(QuickMessagePopup.Instance is { IsOpen: true });

        // Waits for the reward panel, closes it and those that follow, then lets the screen settle
        // so that the next tap reaches the shop.
        void CloseRewards()
        {
            village.Run(0.6);
            while (RewardPanel.Instance is { IsOpen: true } rewards) rewards.Deactive();
            village.Run(0.2);
        }
    }
}
