/*
 * Checks that buying takes the price and gives the goods as one step, that a receipt counts once,
 * and that gifts of the day run out and return. Customer prepares a saved player with a known
 * price, and Buyer receives the store's answers, grants the goods and collects refusals. Count
 * reduces a save to coins, materials and receipts, so the save in memory can be compared with the
 * one on disk.
 */
using Game.Core.Data;
using Game.Core.Data.Rewards;
using Game.Core.Data.Wallet;
using Game.Core.Registry;
using Game.Core.Services;
using Game.Shell.Services;
using Game.Tests.Core.Data;

namespace Game.Tests.Shell.Services;

public sealed class StoreTests
{
    /// <summary>
    /// The test framework creates a new object for each test, so refusals starts empty and fails
    /// starts as false.
    /// </summary>
    readonly Buyer buyer = new();

    /// <summary>Creates a player with 250 coins. Wood costs 100.</summary>
    static Player Customer()
    {
        var player = Player.Start();
        SheetDataManager.Instance.Table<MerchantPrices>().Set("wood", CurrencyType.coin, 100);
        CurrencyKind.Coin.Add(250, Place.Quest);
        // Writes the 250 coins to disk, which is the state that a load before the next save must
        // return.
        player.Save.SaveNow();
        return player;
    }

    /// <summary>Gives ten pieces of wood for each purchase, and may throw an exception afterwards.</summary>
    sealed class Buyer : IOnPurchased
    {
        public readonly List<StoreRefusal> refusals = [];
        public bool fails;

        public void OnPurchaseCompleted(string productId)
        {
            var bought = new RewardPackage(SheetDataManager.Instance.itemDictionaryData.GetById("04000000"), 10);
            RewardHandleController.Instance.ApplyReward([bought], Place.Shop, productId: productId);
            // Thrown after the goods are granted, so the purchase must stand although its receiver
            // failed.
            if (fails) throw new InvalidOperationException("the window is closed");
        }

        public void OnPurchaseFailed(string productId, StoreRefusal reason) => refusals.Add(reason);
    }

    /// <summary>
    /// Wood is the sum of all craft materials, which works because this player starts with none.
    /// </summary>
    static (int Coins, int Wood, int Receipts) Count(FullSavePackage save) =>
        (save.currency.coin, save.playerInventory.craftMaterials.Sum(static item => item.amount), save.userSaveData.transactionData.receipt.Count);

    [Fact]
    public void Purchase_saves_price_and_goods_together()
    {
        using var player = Customer();
        Assert.Equal(new StorePrice("100", CurrencyType.coin, 100), Store.PriceOf("wood"));
        Store.Buy("wood", buyer);
        buyer.fails = true;
        Store.Buy("wood", buyer);
        // Coins go from 250 to 150 to 50, the second time despite the exception. The third
        // purchase needs 100 and is refused, which leaves 20 wood and 2 receipts.
        Store.Buy("wood", buyer);
        Store.Buy("a dragon", buyer);

        Assert.Equal((50, 20, 2), Count(player.Save));
        Assert.Equal([StoreRefusal.BalanceTooLow, StoreRefusal.NotSold], buyer.refusals);
        Assert.Equal((250, 0, 0), Count(player.Load(out _)!));   // if the game is killed now, the whole purchase is undone
        player.Run(0.1);
        // The save is written in the background. If it takes longer than 2 seconds, the comparison
        // below fails.
        SpinWait.SpinUntil(static () => Game.Core.Data.Saves.SaveUtility.Instance.IsUpToDate, 2000);
        Assert.Equal((50, 20, 2), Count(player.Load(out _)!));
    }

    [Fact]
    public void Purchase_reported_twice_is_granted_once()
    {
        using var player = Customer();
        Assert.True(Store.Deliver("wood", "receipt 1", buyer));
        Assert.False(Store.Deliver("wood", "receipt 1", buyer));
        Assert.False(player.Profile.transactionData.OnPurchased("wood", "receipt 1"));
        // Deliver grants goods without taking coins, so 250 remain, with ten pieces and one
        // receipt.
        Assert.Equal((250, 10, 1), Count(player.Save));
    }

    [Fact]
    public void Gift_of_the_day_is_available_again_at_seven()
    {
        using var player = Customer();
        SheetDataManager.Instance.Table<GiftTable>().Set("DungeonRevive", 2);
        var answers = new List<bool>();
        var ads = AdController.Instance;
        ads.adConfig = new AdConfig { configs = [new AdProperty { key = EAdConfigProperty.SKIP_AD, value = 1 }] };

        // The table allows 2 a day, so the third tap is refused, and so is a name that is not in
        // the table.
        for (var tap = 0; tap < 3; tap++) ads.ShowRewardedAd("DungeonRevive", answers.Add);
        ads.ShowRewardedAd("Unheard of", answers.Add);
        Assert.Equal([true, true, false, false], answers);
        Assert.Equal(player.Now.Date.AddDays(1).AddHours(7), GiftsOfTheDay.AvailableAgain("DungeonRevive"));

        Game.Core.TimeManager.Instance.Checking();
        player.Now = player.Now.Date.AddDays(1).AddHours(7);
        player.Run(2);
        // Null means that there is nothing to wait for, since gifts are left.
        Assert.Equal((2, null), (GiftsOfTheDay.Left("DungeonRevive"), GiftsOfTheDay.AvailableAgain("DungeonRevive")));
    }
}
