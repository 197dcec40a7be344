using System.Text;

namespace ContentBuilder.Tables;

/// <summary>
/// Reads a CSV file: cells are separated by commas, and a cell with a comma, a quote or a line break is in quotes. Also
/// stores the line on which each row begins.
/// </summary>
sealed class CsvFile
{
    public required string[][] Rows { get; init; }
    public required int[] Lines { get; init; }   // by row; the first line is 1

    public static CsvFile Read(string file) => Parse(File.ReadAllText(file));

    /// <summary>Throws a <see cref="FormatException"/> for a quote that is never closed.</summary>
    public static CsvFile Parse(string text)
    {
        var rows = new List<string[]>();
        var lines = new List<int>();
        var row = new List<string>();
        var cell = new StringBuilder();
        var line = 1;
        var begins = 1;
        var quoted = false;
        for (var i = 0; i < text.Length; i++)
        {
            var sign = text[i];
            if (sign == '\n') line++;
            if (quoted)
            {
                if (sign != '"') cell.Append(sign);
                else if (i + 1 < text.Length && text[i + 1] == '"') cell.Append(text[i++]);
                else quoted = false;
            }
            else if (sign == '"') quoted = true;
            else if (sign == ',') EndCell();
            else if (sign == '\n') EndRow();
            else if (sign != '\r') cell.Append(sign);
        }
        if (quoted) throw new FormatException($"the quote that opens in the row of line {begins} is never closed");
        if (cell.Length > 0 || row.Count > 0) EndRow();
        return new CsvFile { Rows = [.. rows], Lines = [.. lines] };

        void EndCell()
        {
            row.Add(cell.ToString());
            cell.Clear();
        }

        void EndRow()
        {
            EndCell();
            rows.Add([.. row]);
            lines.Add(begins);
            row.Clear();
            begins = line;
        }
    }
}
