using Game.Core.Registry;
using Game.Shell.Features;

namespace Game.Village.Shop.Offers;

/// <summary>Registers the three special offers (PurchasePack) and the two growth funds (GrowPack).</summary>
sealed class OffersFeature : Feature
{
    public static readonly Door
        PurchasePack = Door.To<FirstPurchasePackPanel>(static panel => panel.SetUp()),
        GrowPack1 = Door.To<GrowPackPanel>(static panel => panel.SetUp(0)),
        GrowPack2 = Door.To<GrowPackPanel>(static panel => panel.SetUp(1));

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
