using Game.Core.Data;
using Game.Fight.Combat.Attacks;
using Game.Fight.Combat.Damage;

namespace Game.Fight.Enemies.Moves;

/// <summary>Reads the hits of an enemy's move from its table, which has one row for each.</summary>
static class EnemyHitCells
{
    const string EffectsColumn = "effects";

    /// <summary>Reads one hit: its damage in percent of the enemy's attack, its status effects and its speed.</summary>
    public static ComboHit Read(RowData row) => new(row.Int("damage %"), ReadEffects(row), row.Int("speed", whenBlank: 0));

    /// <summary>
    /// Reads the status effects of a hit. "7;11 60;0 0;0" means effects 7 and 11, then value and duration of each. Without those
    /// pairs, value and duration are 0.
    /// </summary>
    static List<GameStatusEffect> ReadEffects(RowData row)
    {
        if (row.IsBlank(EffectsColumn)) return [];

        var groups = row[EffectsColumn].Split(' ');
        var kinds = groups[0].Split(';').Select(kind => (BattleEffectType)row.ParseInt(kind, EffectsColumn)).ToList();
        if (groups.Length == 1) return [.. kinds.Select(static kind => new GameStatusEffect(kind))];
        if (groups.Length != kinds.Count + 1) throw row.Fault(EffectsColumn, $"expected {kinds.Count} pairs of value;duration, one for each effect");
        return [.. kinds.Zip(groups.Skip(1), (kind, pair) => ReadEffect(row, kind, pair.Split(';')))];
    }

    /// <param name="pair">Value and duration.</param>
    static GameStatusEffect ReadEffect(RowData row, BattleEffectType kind, string[] pair) =>
        pair.Length == 2
            ? new GameStatusEffect(kind, duration: row.ParseDec(pair[1], EffectsColumn), value: row.ParseDec(pair[0], EffectsColumn))
            : throw row.Fault(EffectsColumn, "expected value;duration");
}
