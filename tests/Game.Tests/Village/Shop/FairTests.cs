/*
 * Plays the shop's lucky wheel, the first offers and the reward gardens in a running game, then
 * compares the player's balances, inventory and save with what the panels show. Tests open a panel
 * with Create, run a little time so that it can be tapped, and accept the ConfirmPanel where gems
 * are spent. Repeated taps and repeated claims recur throughout, because nothing may be paid or
 * charged twice.
 */
using Engine.Input;
using Engine.Interface;
using Game.Core.Data;
using Game.Core.Registry;
using Game.Shell.Popups;
using Game.Shell.Rewards;
using Game.Village.DressingRoom.Details;
using Game.Village.Home;
using Game.Village.Shop;
using Game.Village.Shop.Offers;
using Game.Village.Shop.Wheel;

namespace Game.Tests.Village.Shop;

/// <summary>The lucky wheel, the first offers and the garden of rewards.</summary>
public sealed class FairTests
{
    static DataManager Save => DataManager.Instance;

    /// <summary>
    /// Item 106 is the ticket that the Tickets property counts; it is handed over as an ordinary
    /// reward.
    /// </summary>
    static void GiveTickets(int amount)
    {
        var tickets = new RewardPackage(SheetDataManager.Instance.itemDictionaryData.GetById("106"), amount);
        Game.Core.Data.Rewards.RewardHandleController.Instance.ApplyReward([tickets], Place.Shop);
    }

    static int Tickets => Game.Core.Data.Wallet.PurchaseHandler.BalanceOf(CurrencyType.ticket);

    [Fact]
    public void Wheel_stops_at_the_prize_that_was_paid()
    {
        using var village = new PlayedGame();
        GiveTickets(9);
        LuckyWheelPanel.Create(static panel => panel.SetUp());
        village.Run(0.5);
        var wheel = LuckyWheelPanel.Instance!;
        var data = SheetDataManager.Instance.luckyWheelDataSO;
        foreach (var field in new[] { 3, 1, 7, 0, 6 })
        {
            // A rate of 100 on one field and 0 on the others makes the draw certain. The amount is
            // the index plus one, so the coins reveal the field: field 3 pays 4.
            for (var i = 0; i < data.listOptions.Count; i++)
                data.listOptions[i] = data.listOptions[i] with { id = "100", amount = i + 1, rate = i == field ? 100 : 0 };
            var coins = Save.currency.coin;
            village.Tap(wheel, "Stage/Podium/Spin");
            village.Tap(wheel, "Stage/Podium/Spin");   // a double tap spins once
            // The prize is paid on the tap and the turning only displays it, so the coins are
            // there while the wheel still moves.
            Assert.Equal(coins + field + 1, Save.currency.coin);   // before the wheel has stopped
            // Close has no effect during a spin.
            wheel.Close();
            Assert.True(wheel.IsOpen);

            Assert.True(village.RunUntil(() => !wheel.isSpinning, 10));
            // Fields are 45 degrees apart, so field 3 should rest at -135 degrees plus full turns.
            // The formula folds the error into -180 to 180: a rotation of 944.8 gives 1079.8, then
            // 359.8, then 179.8 and finally -0.2, where a plain remainder would report almost a
            // full turn.
            var off = ((wheel.wheelTrans.Rotation + 45 * field) % 360 + 540) % 360 - 180;
            Assert.InRange(off, -0.5f, 0.5f);
            // Exactly one segment is lit, and it is the one that was paid.
            Assert.Equal(wheel.listOptions[field], Assert.Single(wheel.listOptions, static segment => segment.light.Shown));
            village.Run(0.5);
            // The reward panel has to be gone before the next round can tap the wheel.
            RewardPanel.Instance!.Close();
            village.Run(0.5);
        }
        // Five spins with one free cost four of the nine tickets; a double tap that spun twice
        // would leave fewer.
        Assert.Equal(5, Tickets);   // the first turn was free
    }

    [Fact]
    public void Ticket_pack_shows_its_amount_with_the_bonus_of_the_monthly_card()
    {
        using var village = new PlayedGame();
        Save.userSaveData.transactionData.OnPurchased(Game.Core.Data.Saves.Subscriptions.Monthly);
        Save.currency.gem = 1000;
        LuckyWheelBundlePanel.Create(static panel => panel.SetUp());
        village.Run(0.5);
        var box = LuckyWheelBundlePanel.Instance!.listBundles[2];
        village.Tap(box.buy.Object);
        village.Run(0.6);
        ConfirmPanel.Instance!.Accept();
        village.Run(0.2);
        // The label and the balance must both read 19, so the bonus is neither shown without being
        // paid nor paid without being shown.
        Assert.Equal(("19", 19), (box.amountText.Text, Tickets));
    }

    /// <summary>
    /// A game day starts at 07:00. A spin at 06:30 still belongs to the day before, so the second
    /// day after it begins the next morning; a spin at 07:30 has to wait one morning longer.
    /// </summary>
    [Theory]
    [InlineData("2026-03-10 06:30", "2026-03-11 07:00")]
    [InlineData("2026-03-10 07:30", "2026-03-12 07:00")]
    public void Free_spin_is_available_again_on_the_second_game_day(string spun, string due) =>
        Assert.Equal(DateTime.Parse(due), new LuckyWheelDataSO().NextFree(DateTime.Parse(spun).Ticks));

    [Fact]
    public void Press_just_before_the_prize_is_shown_does_not_spin_the_wheel_again()
    {
        using var village = new PlayedGame();
        GiveTickets(9);
        LuckyWheelPanel.Create(static panel => panel.SetUp());
        village.Run(0.5);
        var wheel = LuckyWheelPanel.Instance!;
        village.Tap(wheel, "Stage/Podium/Spin");
        // Selecting the button lets Enter press it in the short gap between the wheel's stop and
        // the reward panel. A second spin there would cost a ticket and leave 8.
        Selection.Select(wheel.spinBtn.Object);
        Assert.True(village.RunUntil(() => !wheel.isSpinning, 30));
        village.Tap(Key.Enter);
        Assert.Equal(9, Tickets);   // the first turn was free
    }

    [Fact]
    public void Free_spin_also_works_in_the_popup_gallery()
    {
        using var gallery = new HeadlessGame();
        gallery.OpenPopups();
        LuckyWheelPanel.Create(static panel => panel.SetUp());
        gallery.Run(0.5);
        LuckyWheelPanel.Instance!.OnClickAdsSpin();
        gallery.Run(0.1);
        Assert.True(LuckyWheelPanel.Instance.isSpinning);
    }

    [Fact]
    public void First_offer_is_earned_with_stamps_and_the_next_ones_must_be_bought()
    {
        using var village = new PlayedGame();
        var needed = FirstOffers.StampsNeeded;
        // Kept above the needed + 3 calls of WatchAd below, so that the stop at the needed number
        // comes from the offer itself.
        SheetDataManager.Instance.Table<Game.Core.Services.GiftTable>().Set(nameof(Place.FirstPurchase), needed + 5);
        Save.userSaveData.isFunctionUnlocked[(int)FunctionType.Shop] = true;
        Save.dailyGiftSaveData.dailyStates[0].state = Game.Village.Progression.Days.DailyGiftState.Finished;   // or the calendar of gifts would open first
        HomeController.Greets = true;
        HomeController.Instance!.SetUp();
        Assert.True(village.RunUntil(static () => FirstPurchasePackPanel.Instance is { IsOpen: true }, 2));   // opens for a returning player
        var (weapons, panel) = (Save.playerInventory.weaps.list.Count, FirstPurchasePackPanel.Instance!);
        for (var stamp = 0; stamp < needed + 3; stamp++) panel.WatchAd();
        // The three surplus calls add no stamp, no step and no second weapon.
        Assert.Equal((1, weapons + 1, needed), (FirstOffers.Step, Save.playerInventory.weaps.list.Count, FirstOffers.Stamps));
        // Reading the save back shows that the weapon and its receipt were already written,
        // without closing the game.
        var written = village.ReadSave();
        Assert.Equal((weapons + 1, 1), (written.playerInventory.weaps.list.Count, written.userSaveData.transactionData.receipt.Count));

        Save.currency.gem = 100_000;
        village.Run(1);
        foreach (var step in new[] { 2, 3 })
        {
            FirstPurchasePackPanel.Create(static next => next.SetUp());
            village.Run(0.5);
            // The position is taken once, so all three taps hit the same spot even after the
            // confirmation covers the button. The extra taps must not accept it, and the step
            // stays unchanged until Accept.
            var buy = PlayedGame.PixelOf(FirstPurchasePackPanel.Instance!.Object.Find("Sheet/Buy")!);
            for (var tap = 0; tap < 3; tap++) village.Tap(buy);
            village.Run(0.6);
            Assert.Equal(step - 1, FirstOffers.Step);   // the popup opens by itself, so it asks first
            ConfirmPanel.Instance!.Accept();
            village.Run(1);
            Assert.Equal(step, FirstOffers.Step);
            // Closing one reward may bring up another, so the instance is read anew each time
            // until none is open and the next offer can be tapped.
            while (RewardPanel.Instance is { IsOpen: true } reward) { reward.Close(); village.Run(0.5); }
        }
        Assert.False(FirstOffers.ShouldShow || HomeController.Instance.offerBtn!.Shown);
    }

    [Fact]
    public void Fruits_are_claimed_once_and_the_last_free_one_unlocks_the_second_garden()
    {
        using var village = new PlayedGame();
        var funds = Save.growPackSaveData;
        var (free, paid) = (funds.packs![0], funds.packs[1]);
        while (Save.userSaveData.level < 9) Save.userSaveData.LevelUp();
        // Level 9 reaches the first three fruits but not the fourth.
        Assert.Equal([true, true, true, false], Enumerable.Range(0, 4).Select(free.IsReady));
        // Claiming from the garden that is not bought yet returns null, although the level would
        // be enough.
        Assert.Null(funds.Claim(paid, 0));

        (Save.currency.gem, Save.userSaveData.honorPoint) = (1300, 0);
        GrowPackPanel.Create(static panel => panel.SetUp(0));
        village.Run(0.5);
        for (var tap = 0; tap < 3; tap++) village.Tap(GrowPackPanel.Instance!, "Stage/Fund/Buy");
        village.Run(0.6);
        ConfirmPanel.Instance!.Accept();
        village.Run(1);
        // The 1300 gems given above are exactly the price, so one purchase leaves 0. The 50 honor
        // points show that the three taps paid out once.
        Assert.Equal((true, 0, 50), (paid.isUnlocked, Save.currency.gem, Save.userSaveData.honorPoint));

        while (Save.userSaveData.level < 40) Save.userSaveData.LevelUp();
        var gems = Save.currency.gem;
        // The second round claims the same eleven fruits again and must add nothing, so the gems
        // grow by the sum of the rewards once.
        for (var round = 0; round < 2; round++)
            for (var tier = 0; tier < 11; tier++) funds.Claim(free, tier);
        Assert.Equal(gems + free.Offer.data.Sum(static tier => tier.reward.amount), Save.currency.gem);
        Assert.True(funds.IsSecondOpen);
        // The opened second garden must be in the written save too, or it would be lost after a
        // restart.
        Assert.True(village.ReadSave().growPackSaveData.IsSecondOpen);
    }

    [Fact]
    public void Double_click_claims_fruits_and_a_later_click_shows_their_details()
    {
        using var village = new PlayedGame();
        while (Save.userSaveData.level < 9) Save.userSaveData.LevelUp();
        GrowPackPanel.Create(static panel => panel.SetUp(0));
        village.Run(0.5);
        var fruit = GrowPackPanel.Instance!.rewardHandles[0].rewardList.content.Children[0];
        // No time passes between the two taps, so they count as a double click, which claims the
        // fruit and opens no details.
        for (var click = 0; click < 2; click++) village.Tap(fruit);
        village.Run(0.5);
        Assert.Equal((false, null), (Save.growPackSaveData.packs![0].IsReady(0), ResourceDetailPanel.Instance));
        village.Tap(fruit);
        village.Run(0.5);
        Assert.NotNull(ResourceDetailPanel.Instance);
    }

    /// <summary>
    /// The cord has equal stretches between the fruits, here at levels 3, 6 and 10, so each of the
    /// two covers half. Level 8 lies midway from 6 to 10, which gives 0.5 + 0.25 = 0.75; up to the
    /// first fruit nothing is lit.
    /// </summary>
    [Theory]
    [InlineData(2, 0)]
    [InlineData(3, 0)]
    [InlineData(8, 0.75f)]
    [InlineData(10, 1)]
    public void Lit_part_of_the_cord_shows_the_players_level(int level, float lit) => Assert.Equal(lit, GrowPackPanel.LitShare(level, [3, 6, 10]));
}
