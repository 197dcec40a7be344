/*
 * Pairs the ticket packs of the shop's table with views that set themselves up from them.
 */
using Game.Core.Registry;
using Game.Shell.Kit;
using Game.Shell.Panels;

namespace Game.Village.Shop.Wheel;

/// <summary>Sells tickets for the lucky wheel.</summary>
public sealed class LuckyWheelBundlePanel : SinglePanel<LuckyWheelBundlePanel>
{
    public List<TicketBundle> listBundles = [];

    public void SetUp() => Show();

    /// <summary>
    /// Reads the table anew on each call, so the panel keeps no packs itself.
    /// </summary>
    public override void Refresh() =>
        listBundles.Fill(SheetDataManager.Instance.shopItemData.luckyWheelBundles, static (bundle, offer) => bundle.SetUp(offer));
}
