using Game.Core.Data;
using Game.Core.Data.Rewards;
using Game.Core.Data.Saves;
using Game.Shell.Rewards;
using Game.Shell.Sound;

namespace Game.Village.Shop;

/// <summary>Calculates what a pack contains for this player, and grants it.</summary>
public static class PackContents
{
    public const string Honour = "103";   // the item id of honour

    const float MonthlyCardFactor = 1.1f;   // for amounts while the monthly card is active

    /// <summary>The amount times a factor, plus a tenth while the monthly card is active. Rounded down.</summary>
    public static int Amount(int quantity, int times = 1) => (int)((Subscriptions.IsActive(Subscriptions.Monthly) ? MonthlyCardFactor : 1) * quantity * times);

    /// <summary>The amount of an item in a pack. Surprise scrolls are neither doubled nor raised by the monthly card.</summary>
    /// <param name="times">2 if this purchase gives twice as much.</param>
    /// <param name="packs">How many packs are bought at once.</param>
    public static int AmountOf(ShopButtonData.ItemPack line, int times = 1, int packs = 1) =>
        SurpriseScrolls.IsSurprise(line.id) ? line.quantity * packs : Amount(line.quantity, times * packs);

    /// <summary>The items of a pack, then its honour, which is neither doubled nor raised.</summary>
    /// <param name="times">2 if this purchase gives twice as much.</param>
    /// <param name="packs">How many packs are bought at once.</param>
    public static List<RewardInfo> ItemsOf(ShopButtonData pack, int times = 1, int packs = 1)
    {
        var lines = pack.listItem.ConvertAll(line => new RewardInfo(line.id, AmountOf(line, times, packs)));
        if (pack.honor > 0) lines.Add(new RewardInfo(Honour, pack.honor * packs));
        return lines;
    }

    /// <summary>
    /// What a purchase grants: items and honour, with random scrolls in place of surprise scrolls. Each call draws new ones.
    /// </summary>
    /// <param name="times">2 if this purchase gives twice as much.</param>
    /// <param name="packs">How many packs are bought at once.</param>
    public static List<RewardPackage> Of(ShopButtonData pack, int times = 1, int packs = 1) =>
        SurpriseScrolls.Open(RewardPackage.Of(ItemsOf(pack, times, packs)));

    /// <summary>Grants what was bought, saves it, and shows it in a popup.</summary>
    /// <param name="productId">The product id; null if the store does not sell the pack.</param>
    public static void Grant(List<RewardPackage> goods, Place place, string? productId = null)
    {
        RewardHandleController.Instance.ApplyReward(goods, place, productId: productId);
        SoundManager.Play("ShopPanel.purchaseSFX");
        RewardPanel.Create(panel => panel.SetUp(goods));
    }
}
