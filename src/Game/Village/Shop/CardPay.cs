using Engine.Objects;
using Engine.Time;
using Game.Core;
using Game.Core.Data;
using Game.Core.Data.Rewards;
using Game.Core.Data.Saves;
using Game.Core.Registry;
using Game.Shell.Overlays;
using Game.Shell.Rewards;
using Game.Shell.Start;
using Game.Village.Home;

namespace Game.Village.Shop;

/// <summary>
/// Pays what the weekly and the monthly card promise for each day, whether or not anybody opens the shop. Stands once, for
/// all scenes.
/// </summary>
public sealed class CardPay : Component
{
    protected override void OnCreated() => TimeManager.onDailyRefresh += Pay;
    protected override void OnDestroyed() => TimeManager.onDailyRefresh -= Pay;

    /// <summary>For each day that began while the card ran, even if the player comes after the hour at which it ends.</summary>
    static void Pay()
    {
        var shop = SheetDataManager.Instance.shopItemData;
        var today = GameDay.Current(TimeManager.GetCurrentTime());
        if (Subscriptions.EndOf(Subscriptions.Weekly) > today) Pay(shop.subPackWeekly);
        if (Subscriptions.EndOf(Subscriptions.Monthly) > today) Pay(shop.subPackMonthly);
    }

    /// <summary>Everything in a card's pack but its first line comes each day.</summary>
    static void Pay(List<ShopButtonData> packs)
    {
        if (packs.FirstOrDefault() is not { } pack) return;
        List<RewardPackage> granted = [.. pack.listItem.Skip(1).Select(item => new RewardPackage(ItemData.Of(item.id), item.quantity))];
        RewardHandleController.Instance.ApplyReward(granted, Place.DailySubPack);
        ShowAtHome(granted).Forget();
    }

    /// <summary>A new day may begin in the middle of a fight.</summary>
    static async Task ShowAtHome(List<RewardPackage> granted)
    {
        await Tasks.Until(static () =>
            HomeController.Instance is { Object.IsActive: true } && LoadingScreen.Instance is null && !LevelLoading.Instance.IsShown);
        RewardPanel.Create(panel => panel.SetUp(granted));
    }
}
