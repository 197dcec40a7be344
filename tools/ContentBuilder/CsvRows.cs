namespace ContentBuilder;

/// <summary>Reads the small lists next to drawings and sounds: a line of headings, then one row per line. The last column may contain commas.</summary>
static class CsvRows
{
    /// <summary>Reports a row and leaves it out if <paramref name="read"/> throws. Also reports a missing file, and returns no rows.</summary>
    public static List<T> Read<T>(string file, int columns, Packing packing, Func<string[], T> read)
    {
        var rows = new List<T>();
        if (!File.Exists(file))
        {
            packing.Problem(file, 1, "this list is missing");
            return rows;
        }

        var line = 1;
        foreach (var text in File.ReadLines(file).Skip(1))
        {
            line++;
            if (text.Length == 0) continue;
            var row = text.Split(',', columns);
            try
            {
                if (row.Length < columns) throw new FormatException($"a row needs {columns} columns");
                rows.Add(read(row));
            }
            catch (Exception error) when (error is FormatException or ArgumentException)
            {
                packing.Problem(file, line, error.Message);
            }
        }
        return rows;
    }
}
