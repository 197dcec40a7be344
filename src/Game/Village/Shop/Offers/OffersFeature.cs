using Game.Core.Registry;
using Game.Shell.Features;

namespace Game.Village.Shop.Offers;

/// <summary>Registers the three special offers (PurchasePack) and the two growth funds (GrowPack).</summary>
sealed class OffersFeature : Feature
{
    public static readonly Door
        PurchasePack = new(static () => FirstPurchasePackPanel.Create(static panel => panel.SetUp())),
        GrowPack1 = new(static () => GrowPackPanel.Create(static panel => panel.SetUp(0))),
        GrowPack2 = new(static () => GrowPackPanel.Create(static panel => panel.SetUp(1)));

    const int GreetingOrder = 30;   // among the popups that open by themselves in the village

    protected internal override void Register()
    {
        AddGreeting(GreetingOrder, "Offers", static () => FirstOffers.ShouldShow, PurchasePack.Open);
        AddNotice(NoticeType.Stamp, static () => FirstOffers.CanStamp);
        AddNotice(NoticeType.GemPack1, static () => DataManager.Instance.growPackSaveData.HasClaimable(0));
        AddNotice(NoticeType.GemPack2, static () => DataManager.Instance.growPackSaveData.HasClaimable(1));
        AddSample("Fund", GrowPack1.Open);
        AddSample("Parcels", PurchasePack.Open);
    }
}
