using Game.Core.Data;
using Game.Fight.Combat.Damage;

namespace Game.Fight.Moves;

/// <summary>
/// Reads the hits of a hunter's move or skill from one row. Groups of one cell belong to the hits and are separated
/// by blanks; within a group, semicolons separate the hit's effects.
/// </summary>
static class HitCells
{
    /// <param name="effects">The column of the effects' kinds; values, durations and ticks stand in the next three.</param>
    public static List<ComboHit> Read(RowData row, int damage, int hits, int effects, bool hasTicks = true)
    {
        var damages = row[damage].Split(' ');
        return [.. Enumerable.Range(0, hits).Select(hit => new ComboHit(row.ParseInt(At(damages, hit), damage), Effects(row, effects, hit, hasTicks), 0))];
    }

    static List<GameStatusEffect> Effects(RowData row, int column, int hit, bool hasTicks)
    {
        if (row.IsBlank(column)) return [];

        var kinds = Group(row, column, hit);
        var values = Group(row, column + 1, hit);
        var durations = Group(row, column + 2, hit);
        var tick = hasTicks ? Tick(row, column + 3, hit) : 0;
        if (values.Length != kinds.Length || durations.Length != kinds.Length)
            throw row.Fault(column, $"hit {hit} has {kinds.Length} effects, {values.Length} values and {durations.Length} durations");
        return
        [
            .. kinds.Select((kind, i) => new GameStatusEffect(
                (BattleEffectType)row.ParseInt(kind, column),
                row.ParseDec(durations[i], column + 2),
                row.ParseDec(values[i], column + 1),
                tick)),
        ];
    }

    static string[] Group(RowData row, int column, int hit)
    {
        var groups = row[column].Split(' ');
        return hit < groups.Length ? groups[hit].Split(';') : throw row.Fault(column, $"there is no group for hit {hit}");
    }

    /// <summary>One tick serves all effects of a hit. It stands in the hit's group, at the hit's own place.</summary>
    static float Tick(RowData row, int column, int hit)
    {
        if (row.IsBlank(column) || row[column].Split(' ') is var groups && hit >= groups.Length) return 0;
        var tick = At(groups[hit].Split(';'), hit);
        return tick.Length == 0 ? 0 : row.ParseDec(tick, column);
    }

    /// <summary>The last number goes on for all further hits.</summary>
    static string At(string[] numbers, int hit) => numbers[Math.Min(hit, numbers.Length - 1)];
}
