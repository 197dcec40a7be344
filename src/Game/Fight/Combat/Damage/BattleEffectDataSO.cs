using Game.Core.Data;
using Game.Core.Registry;

namespace Game.Fight.Combat.Damage;

/// <summary>
/// Strength and duration of hunters' burns if the hit has no values of its own. Also of bleeding, which no hit causes
/// yet.
/// </summary>
public sealed class BattleEffectDataSO : TableData
{
    /// <summary>Percent of the attacker's attack.</summary>
    [Cell("% of attack per tick")] public int burnDamageRate = 10;
    [Cell("seconds")] public float burnTime = 4;
    [Cell("seconds per tick", Minimum = 0.1f)] public float timeBetweenBurn = 1;

    [Cell("% of attack per tick", Row = 2)] public int bleedDamageRate = 10;
    [Cell("seconds", Row = 2)] public float bleedTime = 4;
    [Cell("seconds per tick", Row = 2, Minimum = 0.1f)] public float timeBetweenBleed = 1;

    protected internal override void Read(Spreadsheets sheets) => CellFields.Fill(this, sheets.Tab("dataGameConfig/burn"));
}
