using Game.Core.Data;
using Game.Core.Data.Items;

namespace Game.Village.DressingRoom.Bag;

/// <summary>Sorts equipment by what the player is looking for: matching pieces first, the best in front. Null matches anything.</summary>
public readonly record struct BagOrder(WeaponName? Weapon, EquipName? Slot, SetEffect? Set, StatName? MainStat, StatName? SubStat) : IComparer<Equipment>
{
    /// <summary>The player has not chosen anything.</summary>
    public bool IsAny => this == default;

    /// <summary>
    /// With a set, pieces that match all criteria come first. Without one, the criteria apply one after the other: first weapon
    /// or slot, then the main stat, then the sub-stat. Equal pieces follow by rank, then level. Neither may be null.
    /// </summary>
    public int Compare(Equipment? a, Equipment? b)
    {
        var order = Set != null ? MatchFirst(Matches(a!), Matches(b!))
            : MatchFirst(Weapon == null || a!.weapName == Weapon, Weapon == null || b!.weapName == Weapon);
        if (order == 0 && Slot != null) order = MatchFirst(a!.name == Slot, b!.name == Slot);
        if (order == 0 && MainStat is { } main)
        {
            order = MatchFirst(a!.mainStat!.name == main, b!.mainStat!.name == main);
            if (order == 0 && a.mainStat.name == main) order = b.mainStat.value.CompareTo(a.mainStat.value);
        }
        if (order == 0 && SubStat is { } sub) order = b!.valueSubStats[(int)sub].CompareTo(a!.valueSubStats[(int)sub]);
        return order != 0 ? order
            : (b!.rank, b.level, a!.name, a.weapName, a.uniqueId).CompareTo((a.rank, a.level, b.name, b.weapName, b.uniqueId));
    }

    /// <summary>Below 0 if only the first piece matches, above 0 if only the second one does.</summary>
    static int MatchFirst(bool a, bool b) => b.CompareTo(a);

    /// <summary>Whether a piece belongs to the set and matches all other criteria.</summary>
    bool Matches(Equipment piece) =>
        piece.setName == Set && (Slot == null || piece.name == Slot) && (MainStat == null || piece.mainStat!.name == MainStat)
        && (SubStat == null || piece.valueSubStats[(int)SubStat] > 0);
}
