using Engine.Templates;
using Game.Core.Registry;

namespace Game.Core.Data.Items;

/// <summary>What worn equipment adds to a hunter beside its stats: set bonuses and combat power.</summary>
public sealed class EquipInfo : DataAsset
{
    /// <summary>Combat power of a piece by rank, and its growth per account level.</summary>
    public float[] cpBase = [], cpPerlevel = [];

    /// <summary>By set, the first for none.</summary>
    public SetStats[] setEffects = [];

    /// <summary>The picture of an empty slot.</summary>
    [NamesDrawing] public string emptySlot = "";
}

/// <summary>The two bonuses of a set: the first from 3 worn pieces on, the second with all 5.</summary>
public sealed class SetStats
{
    public Stat[] stats = [];
}

/// <summary>Between which values each kind of sub-stat is rolled, both included.</summary>
public sealed class SubstatBonusSO : TableData
{
    public SubstatBonusMinMax[] data = [];

    /// <summary>The rows stand in the order of the kinds.</summary>
    public SubstatBonusMinMax Of(StatName kind) => data[(int)kind];

    protected internal override void Read(Spreadsheets sheets) =>
        data = [.. sheets.Rows("dataGameInfo/substats").Select(static row => new SubstatBonusMinMax(row.Int("min"), row.Int("max")))];
}

public readonly record struct SubstatBonusMinMax(int min, int max);

public enum SubstatBonusType { AtkIncrease, HpIncrease, ArmorIncrease, AtkBonus, HpBonus, ArmorBonus, CritRateBonus, CritDamageBonus }
