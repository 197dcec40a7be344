using Game.Core.Data;
using Game.Core.Data.Wallet;
using Game.Shell.Features;

namespace Game.Village.Shop.Wheel;

sealed class WheelFeature : Feature
{
    public static readonly Door LuckyWheel = new(static () => LuckyWheelPanel.Create(static panel => panel.SetUp()));

    protected internal override void Register()
    {
        Leads(Place.LuckyWheel, LuckyWheel.Open);
        Sells(CurrencyType.ticket, static () => LuckyWheelBundlePanel.Create(static panel => panel.SetUp()));
        Waits(NoticeType.LuckyWheel, static () => PurchaseHandler.BalanceOf(CurrencyType.ticket) > 0 || LuckyWheelPanel.IsFree);
        Sample("Wheel", LuckyWheel.Open);
        Sample("Tickets", static () => LuckyWheelBundlePanel.Create(static panel => panel.SetUp()));
    }
}
