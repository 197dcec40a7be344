using Game.Core.Data;
using Game.Core.Data.Saves;
using Game.Core.Registry;

namespace Game.Village.Shop;

/// <summary>What a pack of the catalogue gives to this player.</summary>
public static class PackGoods
{
    public const string Honour = "103";

    const float MonthlyCard = 1.1f;

    /// <summary>A tenth more while the monthly card runs.</summary>
    public static int Amount(int quantity, int times = 1) => (int)((Subscriptions.IsActive(Subscriptions.Monthly) ? MonthlyCard : 1) * quantity * times);

    /// <summary>Its lines with every surprise opened, then its honour.</summary>
    /// <param name="times">2 for a first purchase that counts double; that raises neither scrolls nor honour.</param>
    /// <param name="packs">How many of them are bought in one go.</param>
    public static List<RewardPackage> Of(ShopButtonData pack, int times = 1, int packs = 1)
    {
        var items = SheetDataManager.Instance.itemDictionaryData;
        var goods = SurpriseScrolls.Open(pack.listItem.Select(line => new RewardPackage(items.GetById(line.id), SurpriseScrolls.IsSurprise(line.id) ? line.quantity * packs : Amount(line.quantity, times * packs))));
        if (pack.honor > 0) goods.Add(new RewardPackage(items.GetById(Honour), pack.honor * packs));
        return goods;
    }
}
