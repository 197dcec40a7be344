using Game.Core.Data;
using Game.Core.Data.Items;
using Game.Core.Registry;

namespace Game.Village.Blacksmith.Tables;

/// <summary>Costs and chances of enhancing equipment, and what amulets add to the chance.</summary>
public sealed class BlackSmithEnhanceConfigDataSO : TableData
{
    const int Levels = EquipmentDataSO.Levels;   // rows per type of equipment

    public List<Requirement> requirements = [];
    public List<EnhanceAmulet> amuletRates = [];   // by quality of the amulet

    /// <summary>What a try to raise a piece by one level costs, and its chance.</summary>
    /// <param name="type">0 weapon, 1 armour.</param>
    /// <param name="level">The piece's level before.</param>
    /// <param name="successRate">The chance without an amulet, in percent.</param>
    public readonly record struct Requirement(int type, int level, int enhanceStoneRequire, int coinRequire, int successRate);

    /// <summary>What an amulet adds to the chance of success.</summary>
    /// <param name="type">Not used: the amulets are listed by quality.</param>
    /// <param name="rate">Added to the chance, in percentage points.</param>
    public readonly record struct EnhanceAmulet(int type, int rate);

    /// <summary>The costs and the chance of raising a piece of this level by one.</summary>
    /// <param name="type">0 weapon, 1 armour.</param>
    public Requirement Get(int type, int level) => requirements[type * Levels + level - 1];

    /// <summary>What the amulet of a quality adds.</summary>
    public EnhanceAmulet GetAmulet(int rank) => amuletRates[rank];

    protected internal override void Read(Spreadsheets sheets)
    {
        requirements.Clear();
        amuletRates.Clear();
        var type = 0;
        foreach (var row in sheets.Rows("dataCraftingRecipe/enhance"))
        {
            type = row.Int("type", whenBlank: type);
            requirements.Add(new Requirement(type, row.Int("from level"), row.Int("stones"), row.Int("coins"), row.Int("chance %")));
            if (!row.IsBlank("amulet")) amuletRates.Add(new EnhanceAmulet(row.Int("amulet"), row.Int("amulet adds %")));
        }
    }
}
