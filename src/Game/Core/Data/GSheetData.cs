namespace Game.Core.Data;

/// <summary>One tab of a spreadsheet.</summary>
public sealed class GSheetData
{
    /// <summary>The texts of all cells by row and column, row 0 first. All rows are equally long.</summary>
    public string[][] GSheetCells = [];

    /// <summary>What a message about a faulty cell calls this tab.</summary>
    public string Name { get; init; } = "";
}
