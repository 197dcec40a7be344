/*
 * Registers the same purchase panel three ways: behind the PurchasePack door, as a greeting tied
 * to FirstOffers.IsNews, and as a sample, with identical setup each time.
 */
using Game.Shell.Features;

namespace Game.Shop.Offers;

sealed class OffersFeature : Feature
{
    const int Turn = 30;

    protected internal override void Register()
    {
        Opens(Door.PurchasePack, static () => FirstPurchasePackPanel.Create(static panel => panel.SetUp()));
        Greets(Turn, "Offers", static () => FirstOffers.IsNews, static () => FirstPurchasePackPanel.Create(static panel => panel.SetUp()));
        Sample("Parcels", static () => FirstPurchasePackPanel.Create(static panel => panel.SetUp()));
    }
}
