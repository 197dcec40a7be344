using Game.Core.Data;
using Game.Core.Registry;

namespace Game.Fight.Combat.Damage;

/// <summary>How strong and how long hunters' burns and bleeds are where a hit says nothing else.</summary>
public sealed class BattleEffectDataSO : TableData
{
    /// <summary>Percent of attack per tick.</summary>
    [Cell(1, 1)] public int burnDamageRate = 10;
    [Cell(1, 2)] public float burnTime = 4;
    [Cell(1, 3)] public float timeBetweenBurn = 1;

    [Cell(2, 1)] public int bleedDamageRate = 10;
    [Cell(2, 2)] public float bleedTime = 4;
    [Cell(2, 3)] public float timeBetweenBleed = 1;

    protected internal override void Read(Spreadsheets sheets) => Cells.Fill(this, sheets.Tab("dataGameConfig/burn-bleed"));
}
