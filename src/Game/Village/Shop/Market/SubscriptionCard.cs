using Engine.Drawing;
using Engine.Interface;
using Engine.Objects;
using Game.Core;
using Game.Core.Data;
using Game.Core.Data.Localization;
using Game.Core.Data.Saves;
using Game.Core.Registry;
using Game.Shell.Kit;
using Game.Shell.Services;
using Game.Shell.Sound;

namespace Game.Village.Shop.Market;

/// <summary>Sells the weekly or the monthly card, and shows the remaining days of an active one.</summary>
public sealed class SubscriptionCard : Component, IOnPurchased
{
    static readonly Color UnlitColor = Color.Parse("#8f87a8");   // of lanterns for days that are over

    public bool isMonthly;

    /// <summary>A lantern for each day. Those of the remaining days are lit; all of them if the card is not active.</summary>
    public GameObject lanterns = null!;

    /// <summary>The item and the honour that come once, with the purchase.</summary>
    public List<ItemLine> atOnce = [];

    /// <summary>The items that come every day while the card is active.</summary>
    public List<ItemLine> everyDay = [];
    public PriceButton priceBtn = null!;

    Action? onBought;

    string ProductId => isMonthly ? Subscriptions.Monthly : Subscriptions.Weekly;
    ShopButtonData Pack => (isMonthly ? SheetDataManager.Instance.shopItemData.subPackMonthly : SheetDataManager.Instance.shopItemData.subPackWeekly)[0];

    public void SetUp(Action onBought)
    {
        this.onBought = onBought;
        var left = Subscriptions.EndOf(ProductId) is { } end ? Math.Max(0, (int)Math.Ceiling((end - TimeManager.GetCurrentTime()).TotalDays)) : 0;
        var days = lanterns.Children;
        for (var i = 0; i < days.Count; i++) days[i].Children[0].Get<Image>()!.color = i < days.Count - left && left > 0 ? UnlitColor : Color.White;

        Show(atOnce, [Pack.listItem[0], new ShopButtonData.ItemPack(PackContents.Honour, Pack.honor)]);
        Show(everyDay, Pack.listItem.Skip(1));
        priceBtn.SetUp(ProductId, this);
        priceBtn.Get<Button>()!.Clickable = left == 0;
        if (left == 0) return;
        priceBtn.sign.Object.Hide();
        priceBtn.priceText.Text = string.Format(LocalizationHandler.GetText("ShopPanel/DaysLeft"), left);
    }

    static void Show(List<ItemLine> lines, IEnumerable<ShopButtonData.ItemPack> items) =>
        lines.Fill(items, static (line, item) => line.SetUp(item.id, item.quantity));

    /// <summary>Grants the items of the purchase together with those of the first day, adding up equal ones.</summary>
    public void OnPurchaseCompleted(string productId)
    {
        var items = Pack.listItem.GroupBy(static line => line.id);
        List<RewardPackage> granted = [.. items.Select(lines => new RewardPackage(ItemData.Of(lines.Key), lines.Sum(static line => line.quantity)))];
        if (Pack.honor > 0) granted.Add(new RewardPackage(ItemData.Of(PackContents.Honour), Pack.honor));
        SoundManager.Play("SubscriptionCard.lightSFX");
        SoundManager.Play("ShopPanel.goodsSFX");
        PackContents.Grant(granted, isMonthly ? Place.MonthlySubPack : Place.WeeklySubPack, productId);
        CallLater(() => onBought?.Invoke(), 0);   // the purchase is recorded later in this frame
    }
}
