using Engine;
using Game.Core.Data;
using Game.Core.Registry;

namespace Game.Village.Shop;

/// <summary>
/// Replaces surprise scrolls in packs and prizes by random scrolls. This happens before they are granted, so that the
/// player sees the scrolls that are really in the inventory.
/// </summary>
public static class SurpriseScrolls
{
    const string IdPrefix = "08";   // of the item ids of surprise scrolls
    const int Sets = 3, ArmourKinds = 5;   // how many sets, and kinds of armour in each, the random scrolls come from

    public static bool IsSurprise(string itemId) => itemId.StartsWith(IdPrefix);

    /// <summary>The same items, with a random scroll in place of each surprise scroll.</summary>
    public static List<RewardPackage> Open(IEnumerable<RewardPackage> lines)
    {
        var opened = new List<RewardPackage>();
        foreach (var line in lines)
        {
            if (!IsSurprise(line.item.id)) opened.Add(line);
            else for (var i = 0; i < line.amount; i++) opened.Add(new RewardPackage(ItemData.Of(RandomScroll()), 1));
        }
        return opened;
    }

    /// <summary>The item id of a random Epic scroll. One in six is for a weapon.</summary>
    static string RandomScroll()
    {
        var kind = Dice.Range(0, 1 + ArmourKinds);
        return kind == 0 ? "020003" + Dice.Pick(SheetDataManager.Instance.gameInfo.listWeaponActivedId) : $"030{Dice.Range(0, Sets)}030{kind - 1}";
    }
}
