using Game.Core.Data;
using Game.Core.Registry;

namespace Game.Village.Blacksmith.Tables;

/// <summary>Which materials can be combined into which.</summary>
public sealed class BlackSmithConvertConfigDataSO : TableData
{
    public List<ConvertConfig> configs = [];

    /// <summary>The item ids of a material, and of the one that it combines into.</summary>
    /// <param name="require">Not used: the smith always takes three.</param>
    /// <param name="output">Not used: the smith always makes one.</param>
    public readonly record struct ConvertConfig(string? from, string? to, int require, int output);

    /// <summary>The rule for an item; an empty one if there is none.</summary>
    public ConvertConfig GetConfig(string id) => configs.Find(config => config.from == id);

    protected internal override void Read(Spreadsheets sheets) => configs =
    [
        .. sheets.Rows("dataCraftingRecipe/convert").Select(static row => new ConvertConfig(row["from"], row["to"], row.Int("needs"), row.Int("gives"))),
    ];
}
