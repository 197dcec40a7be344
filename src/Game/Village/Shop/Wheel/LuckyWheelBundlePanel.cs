using Game.Core.Registry;
using Game.Shell.Panels;

namespace Game.Village.Shop.Wheel;

/// <summary>Three handfuls of tickets.</summary>
public sealed class LuckyWheelBundlePanel : SinglePanel<LuckyWheelBundlePanel>
{
    public List<TicketBundle> listBundles = [];

    public void SetUp()
    {
        var offers = SheetDataManager.Instance.shopItemData.luckyWheelBundles;
        for (var i = 0; i < listBundles.Count; i++)
        {
            listBundles[i].Object.Shown = i < offers.Count;
            if (i < offers.Count) listBundles[i].SetUp(offers[i]);
        }
        Show();
    }
}
