using Engine.Templates;
using Game.Core.Data;

namespace Game.Village.Blacksmith.Tables;

/// <summary>Which material turns into which.</summary>
public sealed class BlackSmithConvertConfigDataSO : DataAsset
{
    public List<ConvertConfig> configs = [];

    public readonly record struct ConvertConfig(string? from, string? to, int require, int output);

    /// <summary>The rule for an item; an empty one if there is none.</summary>
    public ConvertConfig GetConfig(string id) => configs.Find(config => config.from == id);

    /// <summary>Two rows per rule, without a heading: the items, then the amounts.</summary>
    public void Apply(List<RowData> rows) =>
        configs = [.. rows.Chunk(2).Select(static rule => new ConvertConfig(rule[0][0], rule[0][1], rule[1].Int(0), rule[1].Int(1)))];
}
