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
/// Grants the daily items of the weekly and the monthly card at the daily reset. There is one such object, which survives
/// scene changes.
/// </summary>
public sealed class SubscriptionRewards : Component
{
    protected override void OnCreated() => TimeManager.onDailyRefresh += GrantToday;
    protected override void OnDestroyed() => TimeManager.onDailyRefresh -= GrantToday;

    /// <summary>Grants the day's items of each card that was active when the day began, even if it has ended since.</summary>
    static void GrantToday()
    {
        var shop = SheetDataManager.Instance.shopItemData;
        var today = GameDay.Current(TimeManager.GetCurrentTime());
        if (Subscriptions.EndOf(Subscriptions.Weekly) > today) GrantDailyItems(shop.subPackWeekly);
        if (Subscriptions.EndOf(Subscriptions.Monthly) > today) GrantDailyItems(shop.subPackMonthly);
    }

    /// <summary>Grants and shows all items of a card but the first, which comes only with the purchase.</summary>
    static void GrantDailyItems(List<ShopButtonData> packs)
    {
        if (packs.FirstOrDefault() is not { } pack) return;
        List<RewardPackage> granted = [.. pack.listItem.Skip(1).Select(item => new RewardPackage(ItemData.Of(item.id), item.quantity))];
        RewardHandleController.Instance.ApplyReward(granted, Place.DailySubPack);
        ShowInVillage(granted).Forget();
    }

    /// <summary>Shows the items once the player is in the village, since a day may begin during a fight.</summary>
    static async Task ShowInVillage(List<RewardPackage> granted)
    {
        await Tasks.Until(static () =>
            HomeController.Instance is { Object.IsActive: true } && LoadingScreen.Instance is null && !LevelLoading.Instance.IsShown);
        RewardPanel.Create(panel => panel.SetUp(granted));
    }
}
