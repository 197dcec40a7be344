using Engine.Templates;
using Game.Core.Registry;

namespace Game.Core.Data.Items;

/// <summary>What worn equipment gives besides its stats: set bonuses and combat power.</summary>
public sealed class EquipInfo : DataAsset
{
    /// <summary>What a piece adds to the factor for combat power, by rank, and how much more per account level.</summary>
    public float[] cpBase = [], cpPerlevel = [];

    /// <summary>The bonuses by <see cref="SetEffect"/>; the first entry is for no set.</summary>
    public SetStats[] setEffects = [];

    /// <summary>The picture of an empty slot.</summary>
    [NamesDrawing] public string emptySlot = "";
}

/// <summary>The two bonuses of a set: the first from 3 worn pieces on, the second from 5.</summary>
public sealed class SetStats
{
    public Stat[] stats = [];
}

/// <summary>The range in which each kind of sub-stat is rolled, both ends included.</summary>
public sealed class SubstatBonusSO : TableData
{
    public SubstatBonusMinMax[] data = [];

    /// <summary>The table's rows are in the order of <see cref="StatName"/>.</summary>
    public SubstatBonusMinMax Of(StatName kind) => data[(int)kind];

    protected internal override void Read(Spreadsheets sheets) =>
        data = [.. sheets.Rows("dataGameInfo/substats").Select(static row => new SubstatBonusMinMax(row.Int("min"), row.Int("max")))];
}

/// <summary>The lowest and highest value of a sub-stat, both included.</summary>
public readonly record struct SubstatBonusMinMax(int min, int max);

public enum SubstatBonusType { AtkIncrease, HpIncrease, ArmorIncrease, AtkBonus, HpBonus, ArmorBonus, CritRateBonus, CritDamageBonus }
