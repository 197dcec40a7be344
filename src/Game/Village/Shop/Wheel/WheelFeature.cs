using Game.Core.Data;
using Game.Core.Data.Wallet;
using Game.Shell.Features;

namespace Game.Village.Shop.Wheel;

/// <summary>Registers the lucky wheel, with a red dot while the player can spin it, and the popup that sells tickets.</summary>
sealed class WheelFeature : Feature
{
    public static readonly Door LuckyWheel = Door.To<LuckyWheelPanel>(static panel => panel.SetUp());

    protected internal override void Register()
    {
        AddPlace(Place.LuckyWheel, LuckyWheel.Open);
        AddSeller(CurrencyType.ticket, static () => LuckyWheelBundlePanel.Create(static panel => panel.SetUp()));
        AddNotice(NoticeType.LuckyWheel, static () => PurchaseHandler.BalanceOf(CurrencyType.ticket) > 0 || LuckyWheelPanel.IsFree);
        AddSample("Wheel", LuckyWheel.Open);
        AddSample("Tickets", static () => LuckyWheelBundlePanel.Create(static panel => panel.SetUp()));
    }
}
