using System.Reflection;

namespace Game.Core.Data;

/// <summary>
/// Says which cell of a table fills a field: the one below a heading. Numbers and texts are read by the field's type, a
/// flag is set by any number but 0.
/// </summary>
[AttributeUsage(AttributeTargets.Field)]
public sealed class CellAttribute(string heading) : Attribute
{
    /// <param name="tab">For classes that read several tabs.</param>
    public CellAttribute(string tab, string heading) : this(heading) => Tab = tab;

    public string Heading => heading;
    public string? Tab { get; }

    /// <summary>Counted from the headings, which are row 0.</summary>
    public int Row { get; init; } = 1;

    /// <summary>Younger than tables that are still about: where they leave the cell blank, the field keeps its value.</summary>
    public bool MayBeBlank { get; init; }

    /// <summary>Numbers below it are mistakes: nothing comes every 0 seconds.</summary>
    public float Least { get; init; } = float.MinValue;
}

/// <summary>Fills the fields of an object that carry a <see cref="CellAttribute"/>, in the order in which they are declared.</summary>
public static class Cells
{
    public static void Fill(object target, params ReadOnlySpan<GSheetData> tabs)
    {
        foreach (var field in target.GetType().GetFields())
            if (field.GetCustomAttribute<CellAttribute>() is { } cell)
                foreach (var tab in tabs)
                    if (cell.Tab == null || cell.Tab == tab.Name) Fill(target, field, cell, tab[cell.Row]);
    }

    static void Fill(object target, FieldInfo field, CellAttribute cell, RowData row)
    {
        if (cell.MayBeBlank && row.IsBlank(cell.Heading)) return;
        if (cell.Least > float.MinValue && row.Dec(cell.Heading) < cell.Least) throw row.Fault(cell.Heading, $"this is {cell.Least} or more");
        field.SetValue(target, Read(field.FieldType, row, cell.Heading));
    }

    static object Read(Type type, RowData row, string heading) =>
        type == typeof(int) ? row.Int(heading)
        : type == typeof(float) ? row.Dec(heading)
        : type == typeof(bool) ? row.Int(heading) != 0
        : type == typeof(string) ? row[heading]
        : throw new NotSupportedException($"no cell can fill a {type.Name}");
}
