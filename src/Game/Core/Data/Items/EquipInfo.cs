using Engine.Templates;
using Game.Core.Registry;

namespace Game.Core.Data.Items;

/// <summary>What worn equipment gives besides its stats: set bonuses and combat power.</summary>
public sealed class EquipInfo : DataAsset
{
    /// <summary>What a worn piece adds to the factor for combat power at account level 1, by the piece's rank.</summary>
    public float[] cpBase = [];

    /// <summary>How much more a worn piece adds to that factor per account level above 1, by the piece's rank.</summary>
    public float[] cpPerlevel = [];

    /// <summary>The bonuses by <see cref="SetEffect"/>; the first entry is for no set.</summary>
    public SetStats[] setEffects = [];

    /// <summary>The picture of an empty slot.</summary>
    [NamesDrawing] public string emptySlot = "";
}

/// <summary>The two bonuses of a set: the first from 3 worn pieces on, the second, too, from 5.</summary>
public sealed class SetStats
{
    public Stat[] stats = [];
}

/// <summary>The range in which each kind of sub-stat is rolled, both ends included.</summary>
public sealed class SubstatBonusSO : TableData
{
    public SubstatBonusMinMax[] data = [];   // by StatName

    /// <summary>The range for a kind of sub-stat.</summary>
    public SubstatBonusMinMax Of(StatName kind) => data[(int)kind];

    protected internal override void Read(Spreadsheets sheets) =>
        data = [.. sheets.Rows("dataGameInfo/substats").Select(static row => new SubstatBonusMinMax(row.Int("min"), row.Int("max")))];
}

/// <summary>The lowest and highest value of a sub-stat, both included.</summary>
public readonly record struct SubstatBonusMinMax(int min, int max);

/// <summary>The rows of the table of sub-stats. The game uses <see cref="StatName"/>, in the same order.</summary>
public enum SubstatBonusType { AtkIncrease, HpIncrease, ArmorIncrease, AtkBonus, HpBonus, ArmorBonus, CritRateBonus, CritDamageBonus }
