using System.Reflection;

namespace Game.Core.Data;

/// <summary>
/// Fills a field from the table cell below a heading. The field's type decides how the cell is read; for a bool, any
/// number but 0 is true.
/// </summary>
[AttributeUsage(AttributeTargets.Field)]
public sealed class CellAttribute(string heading) : Attribute
{
    /// <param name="tab">The tab's name, if the class reads several tabs.</param>
    public CellAttribute(string tab, string heading) : this(heading) => Tab = tab;

    public string Heading => heading;
    public string? Tab { get; }   // null: the heading counts in every tab

    /// <summary>The row of the cell. The headings are row 0.</summary>
    public int Row { get; init; } = 1;

    /// <summary>Whether the cell may be blank. The field then keeps its default. Otherwise a blank cell is an error.</summary>
    public bool MayBeBlank { get; init; }

    /// <summary>The smallest number allowed.</summary>
    public float Minimum { get; init; } = float.MinValue;
}

/// <summary>Fills the fields of an object that have a <see cref="CellAttribute"/>.</summary>
public static class CellFields
{
    /// <summary>
    /// Fills the fields from the tabs. A field whose attribute names no tab must have its heading in all tabs passed: the last
    /// one counts.
    /// </summary>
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
        if (cell.Minimum > float.MinValue && row.Dec(cell.Heading) < cell.Minimum) throw row.Fault(cell.Heading, $"must be {cell.Minimum} or more");
        field.SetValue(target, Read(field.FieldType, row, cell.Heading));
    }

    static object Read(Type type, RowData row, string heading) =>
        type == typeof(int) ? row.Int(heading)
        : type == typeof(float) ? row.Dec(heading)
        : type == typeof(bool) ? row.Int(heading) != 0
        : type == typeof(string) ? row[heading]
        : throw new NotSupportedException($"no cell can fill a {type.Name}");
}
