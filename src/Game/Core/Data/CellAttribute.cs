using System.Reflection;

namespace Game.Core.Data;

/// <summary>
/// Says which cell of a table fills a field. Tab, row and column count from 0; the tab is left out where a class
/// reads a single one. Numbers and texts are read by the field's type, a flag is set by any number but 0.
/// </summary>
[AttributeUsage(AttributeTargets.Field)]
public sealed class CellAttribute(string? tab, int row, int column) : Attribute
{
    public CellAttribute(int row, int column) : this(null, row, column) { }

    public string? Tab => tab;
    public int Row => row;
    public int Column => column;

    /// <summary>Younger than tables that are still about: where they leave the cell blank, the field keeps its value.</summary>
    public bool MayBeBlank { get; set; }
}

/// <summary>Fills the fields of an object that carry a <see cref="CellAttribute"/>, in the order in which they are declared.</summary>
public static class Cells
{
    public static void Fill(object target, params ReadOnlySpan<GSheetData> tabs)
    {
        foreach (var field in target.GetType().GetFields())
            if (field.GetCustomAttribute<CellAttribute>() is { } cell)
                foreach (var tab in tabs)
                    if ((cell.Tab == null || cell.Tab == tab.Name) && tab[cell.Row] is var row && !(cell.MayBeBlank && row.IsBlank(cell.Column)))
                        field.SetValue(target, Read(field.FieldType, row, cell.Column));
    }

    static object Read(Type type, RowData row, int column) =>
        type == typeof(int) ? row.Int(column)
        : type == typeof(float) ? row.Dec(column)
        : type == typeof(bool) ? row.Int(column) != 0
        : type == typeof(string) ? row[column]
        : throw new NotSupportedException($"no cell can fill a {type.Name}");
}
