using Engine;

namespace Game.Journey.Dungeon.Cards;

/// <summary>Operations on the cards held in a run, which are listed in the order in which they were taken.</summary>
public static class HeldCards
{
    /// <summary>
    /// The level that a card would have if it were taken now, counted from 0. Can be one above <see cref="BuffPool.MaxLevel"/>.
    /// </summary>
    public static int NextLevel(this IReadOnlyList<BuffData> held, BuffCardSO card)
    {
        foreach (var one in held)
            if (one.buffCard.id == card.id) return one.buffLevel + 1;
        return 0;
    }

    /// <summary>Raises the same held card to the new one's level. If none is held with a lower level, adds the card.</summary>
    public static void Take(this List<BuffData> held, BuffData card)
    {
        if (held.Find(one => one.buffCard.id == card.buffCard.id && one.buffLevel < card.buffLevel) is { } known) known.buffLevel = card.buffLevel;
        else held.Add(card);
    }

    public static DungeonBuffSaveData[] ToSave(this IEnumerable<BuffData> held) =>
        [.. held.Select(static one => new DungeonBuffSaveData(one.buffCard.id, one.buffLevel, one.isUsed))];

    /// <summary>The held cards of a saved run. Cards that do not exist any more are left out.</summary>
    public static List<BuffData> FromSave(DungeonBuffSaveData[]? saved)
    {
        var held = new List<BuffData>();
        foreach (var one in saved ?? [])
            if (BuffPool.GetByID(one.id) is { } card) held.Add(new BuffData(card, Math.Clamp(one.level, 0, BuffPool.MaxLevel)) { isUsed = one.isUsed });
            else Log.Warning($"a saved run holds card {one.id}, which does not exist");
        return held;
    }
}
