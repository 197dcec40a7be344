using System.Globalization;

namespace Game.Core.Data;

/// <summary>
/// One row of a tab. Its cells are found by heading or by column number. Reading a cell that is missing, or holds no
/// number where one is needed, throws a <see cref="CellException"/>.
/// </summary>
public sealed class RowData(IReadOnlyList<string> cells, int number, GSheetData tab)
{
    public readonly IReadOnlyList<string> list = cells;   // the texts of all cells

    /// <summary>The row's number in the tab. The headings are row 0.</summary>
    public int Number { get; } = number;

    /// <summary>Number of cells.</summary>
    public int Count => list.Count;

    // By heading

    /// <summary>Whether the tab has a column with this heading.</summary>
    public bool Has(string heading) => tab.Has(heading);

    /// <summary>The number of the column with this heading, to read the columns after it by number.</summary>
    public int Column(string heading) => tab.Column(heading);

    /// <summary>The cell's text.</summary>
    public string this[string heading] => this[Column(heading)];
    public bool IsBlank(string heading) => IsBlank(Column(heading));

    /// <summary>The cell's whole number.</summary>
    public int Int(string heading) => Int(Column(heading));

    /// <summary>The cell's number, which may have decimals.</summary>
    public float Dec(string heading) => ParseDec(this[heading], heading);

    /// <summary>The cell's whole number, or another one if the cell is blank.</summary>
    public int Int(string heading, int whenBlank) => IsBlank(heading) ? whenBlank : Int(heading);

    /// <summary>The cell's number, or another one if the cell is blank.</summary>
    public float Dec(string heading, float whenBlank) => IsBlank(heading) ? whenBlank : Dec(heading);

    /// <summary>An item id and, in the next column, its amount.</summary>
    public RewardInfo Reward(string heading) => Reward(Column(heading));

    /// <summary>All pairs of item id and amount from this column on, up to the first blank id or the row's end.</summary>
    public List<RewardInfo> Rewards(string heading)
    {
        var rewards = new List<RewardInfo>();
        for (var column = Column(heading); !IsBlank(column); column += 2) rewards.Add(Reward(column));
        return rewards;
    }

    /// <summary>Reads a whole number from a part of a cell. The heading is for the error message.</summary>
    public int ParseInt(string text, string heading) => ParseInt(text, Column(heading));

    /// <summary>Reads a number, which may have decimals, from a part of a cell. The heading is for the error message.</summary>
    public float ParseDec(string text, string heading) =>
        float.TryParse(text, NumberStyles.AllowLeadingSign | NumberStyles.AllowDecimalPoint, CultureInfo.InvariantCulture, out var value)
        && float.IsFinite(value)
            ? value
            : throw Fault(heading, $"\"{text}\" is not a number");

    /// <summary>An exception that says what is wrong with a cell of this row.</summary>
    public CellException Fault(string heading, string reason) => Fault(Column(heading), reason);

    // By number, counted from 0

    /// <summary>The cell's text.</summary>
    public string this[int column] =>
        column < list.Count ? list[column] : throw Fault(column, "the row ends before this column");

    /// <summary>The cell is empty, or the row ends before it.</summary>
    public bool IsBlank(int column) => column >= list.Count || list[column].Length == 0;

    /// <summary>The cell's whole number.</summary>
    public int Int(int column) => ParseInt(this[column], column);

    /// <summary>Reads a whole number from a part of a cell. The column is for the error message.</summary>
    public int ParseInt(string text, int column) =>
        int.TryParse(text, NumberStyles.AllowLeadingSign, CultureInfo.InvariantCulture, out var value)
            ? value
            : throw Fault(column, $"\"{text}\" is not a whole number");

    RewardInfo Reward(int column) => new(this[column], Int(column + 1));

    /// <summary>An exception that says what is wrong with a cell of this row.</summary>
    public CellException Fault(int column, string reason) => new(tab.Source, Number, column, reason);

    /// <summary>Every cell followed by a tab character.</summary>
    public override string ToString() => string.Concat(list.Select(static cell => cell + "\t"));
}

/// <summary>A mistake in a cell of a table. Rows and columns are counted from 0.</summary>
public sealed class CellException(string tab, int row, int column, string reason) : Exception($"{tab}, row {row}, column {column}: {reason}")
{
    public string Tab { get; } = tab;
    public int Row { get; } = row;
    public int Column { get; } = column;
    public string Reason { get; } = reason;
}
