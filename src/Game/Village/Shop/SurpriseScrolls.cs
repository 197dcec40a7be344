using Engine;
using Game.Core.Data;
using Game.Core.Registry;

namespace Game.Village.Shop;

/// <summary>
/// Packs and prizes may hold "so many surprise scrolls". They are drawn before they are given, so that the player is
/// shown the very scrolls that lie in the bag.
/// </summary>
public static class SurpriseScrolls
{
    const string Surprise = "08";
    const int Sets = 3, ArmourKinds = 5;

    public static bool IsSurprise(string item) => item.StartsWith(Surprise);

    /// <summary>The same lines, each surprise opened: one line for every scroll.</summary>
    public static List<RewardPackage> Open(IEnumerable<RewardPackage> lines)
    {
        var opened = new List<RewardPackage>();
        foreach (var line in lines)
        {
            if (!IsSurprise(line.item.id)) opened.Add(line);
            else for (var i = 0; i < line.amount; i++) opened.Add(new RewardPackage(ItemData.Of(Draw()), 1));
        }
        return opened;
    }

    /// <summary>One in six is a weapon's, all are epic.</summary>
    static string Draw()
    {
        var kind = Dice.Range(0, 1 + ArmourKinds);
        return kind == 0 ? "020003" + Dice.Pick(SheetDataManager.Instance.gameInfo.listWeaponActivedId) : $"030{Dice.Range(0, Sets)}030{kind - 1}";
    }
}
