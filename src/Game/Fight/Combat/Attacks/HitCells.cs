using Game.Core.Data;
using Game.Fight.Combat.Damage;

namespace Game.Fight.Combat.Attacks;

/// <summary>
/// Reads the hits of a hunter's move or skill from a table row. Blanks separate the values of different hits, semicolons
/// those of one hit's effects.
/// </summary>
static class HitCells
{
    // Headings of the columns
    const string Damage = "damage %", Kinds = "effect kinds", Values = "values", Durations = "durations", Ticks = "ticks";

    /// <summary>Reads as many hits as the column "hits" says.</summary>
    public static List<ComboHit> Read(RowData row)
    {
        if (row.Int("hits") < 1) throw row.Fault("hits", "must be 1 or more");
        var damages = row[Damage].Split(' ');
        return [.. Enumerable.Range(0, row.Int("hits")).Select(hit => new ComboHit(row.ParseInt(At(damages, hit), Damage), Effects(row, hit), 0))];
    }

    /// <summary>The status effects of the hit with that index. Throws if their numbers do not match.</summary>
    static List<GameStatusEffect> Effects(RowData row, int hit)
    {
        if (row.IsBlank(Kinds)) return [];

        var (kinds, values, durations) = (Group(row, Kinds, hit), Group(row, Values, hit), Group(row, Durations, hit));
        if (values.Length != kinds.Length || durations.Length != kinds.Length)
            throw row.Fault(Kinds, $"hit {hit} has {kinds.Length} effects, {values.Length} values and {durations.Length} durations");
        var tick = TickSeconds(row, hit);
        return
        [
            .. kinds.Select((kind, i) => new GameStatusEffect(
                (BattleEffectType)row.ParseInt(kind, Kinds), row.ParseDec(durations[i], Durations), row.ParseDec(values[i], Values), tick)),
        ];
    }

    /// <summary>The values in a column for the effects of one hit.</summary>
    static string[] Group(RowData row, string heading, int hit)
    {
        var groups = row[heading].Split(' ');
        return hit < groups.Length ? groups[hit].Split(';') : throw row.Fault(heading, $"there is no group for hit {hit}");
    }

    /// <summary>
    /// The seconds between two ticks, the same for all effects of a hit. They stand in the hit's group, at the index of
    /// the hit. Skills that never burn have no such column.
    /// </summary>
    static float TickSeconds(RowData row, int hit)
    {
        if (!row.Has(Ticks) || row.IsBlank(Ticks)) return 0;
        var groups = row[Ticks].Split(' ');
        if (hit >= groups.Length) return 0;
        var tick = At(groups[hit].Split(';'), hit);
        return tick.Length == 0 ? 0 : row.ParseDec(tick, Ticks);
    }

    /// <summary>The number for a hit. The last one also counts for all further hits.</summary>
    static string At(string[] numbers, int hit) => numbers[Math.Min(hit, numbers.Length - 1)];
}
