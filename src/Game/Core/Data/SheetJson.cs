/*
 * Converts the tables to JSON and back, in one pass each way over a fixed shape. Write nests
 * tables, tabs, rows and cells. Read goes down the same levels through ReadTabs, ReadRows and
 * ReadCell, which share one forward-only reader. Each level therefore has to consume its own
 * tokens up to the closing bracket, or the next level starts in the wrong place. Next and Expect
 * turn a text that ends early or a wrong token into a JsonException.
 */
using System.Text.Encodings.Web;
using System.Text.Json;

namespace Game.Core.Data;

/// <summary>
/// The tables as JSON: {"dataShop": [{"Name": "merchant", "GSheetCells": [["product", "price"], ["gems_0", "99"]]}]}.
/// </summary>
static class SheetJson
{
    static readonly JsonWriterOptions options = new() { Encoder = JavaScriptEncoder.UnsafeRelaxedJsonEscaping };

    public static void Write(Stream stream, Spreadsheets sheets)
    {
        // Disposing the writer flushes its buffer into the stream. The stream stays open for the
        // caller.
        using var writer = new Utf8JsonWriter(stream, options);
        writer.WriteStartObject();
        foreach (var (sheet, tabs) in sheets)
        {
            writer.WriteStartArray(sheet);
            foreach (var tab in tabs)
            {
                writer.WriteStartObject();
                writer.WriteString(nameof(GSheetData.Name), tab.Name);
                writer.WriteStartArray(nameof(GSheetData.GSheetCells));
                foreach (var row in tab.GSheetCells)
                {
                    writer.WriteStartArray();
                    foreach (var cell in row) writer.WriteStringValue(cell);
                    writer.WriteEndArray();
                }
                writer.WriteEndArray();
                writer.WriteEndObject();
            }
            writer.WriteEndArray();
        }
        writer.WriteEndObject();
    }

    public static Spreadsheets Read(ReadOnlySpan<byte> json)
    {
        var reader = new Utf8JsonReader(json);
        var sheets = new Spreadsheets();
        Expect(ref reader, JsonTokenType.StartObject);
        while (Next(ref reader) == JsonTokenType.PropertyName)
        {
            var sheet = reader.GetString()!;
            // ReadTabs runs before TryAdd, so a repeated table is read in full before it is
            // refused.
            if (!sheets.TryAdd(sheet, ReadTabs(ref reader, sheet))) throw new JsonException($"{sheet} appears twice");
        }
        return sheets;
    }

    /// <summary>
    /// The reader is a struct: without ref, a helper would advance a copy and the caller would read
    /// the same tokens again.
    /// </summary>
    static GSheetData[] ReadTabs(ref Utf8JsonReader reader, string sheet)
    {
        var tabs = new List<GSheetData>();
        Expect(ref reader, JsonTokenType.StartArray);
        while (Next(ref reader) == JsonTokenType.StartObject)
        {
            // The members must come in the order in which Write puts them, Name before
            // GSheetCells, with nothing else in the object.
            Expect(ref reader, nameof(GSheetData.Name));
            Expect(ref reader, JsonTokenType.String);
            var name = reader.GetString()!;
            Expect(ref reader, nameof(GSheetData.GSheetCells));
            Expect(ref reader, JsonTokenType.StartArray);
            // Source has the form that Spreadsheets.Tab takes, such as "dataShop/merchant".
            tabs.Add(new GSheetData { Name = name, Source = $"{sheet}/{name}", GSheetCells = ReadRows(ref reader) });
            Expect(ref reader, JsonTokenType.EndObject);
        }
        return [.. tabs];
    }

    static string[][] ReadRows(ref Utf8JsonReader reader)
    {
        var rows = new List<string[]>();
        var cells = new List<string>();
        while (Next(ref reader) == JsonTokenType.StartArray)
        {
            // The list is reused for each row, which works because the row is stored as a new
            // array.
            cells.Clear();
            while (Next(ref reader) != JsonTokenType.EndArray) cells.Add(ReadCell(ref reader));
            // The first row sets the width. With two headings, a next row of three cells throws
            // "row 1 has 3 cells, not 2", as rows count from 0.
            if (rows.Count > 0 && cells.Count != rows[0].Length) throw new JsonException($"row {rows.Count} has {cells.Count} cells, not {rows[0].Length}");
            rows.Add([.. cells]);
        }
        return [.. rows];
    }

    /// <summary>The text of a cell. Numbers become their shortest text.</summary>
    static string ReadCell(ref Utf8JsonReader reader) => reader.TokenType switch
    {
        JsonTokenType.String => reader.ValueSpan.IsEmpty ? "" : reader.GetString()!,
        JsonTokenType.Number => reader.TryGetInt64(out var whole) ? whole.ToString() : reader.GetDouble().ToString("G15"),
        _ => throw new JsonException($"a cell must be a text or a number, not a {reader.TokenType}"),
    };

    /// <summary>Reads the next token. Throws if there is none.</summary>
    static JsonTokenType Next(ref Utf8JsonReader reader) => reader.Read() ? reader.TokenType : throw new JsonException("the text ends too early");

    /// <summary>Reads the next token. Throws if it is another one than expected.</summary>
    static void Expect(ref Utf8JsonReader reader, JsonTokenType token)
    {
        if (Next(ref reader) != token) throw new JsonException($"expected a {token}, found a {reader.TokenType}");
    }

    /// <summary>Reads the name of the next member. Throws if it is another one than expected.</summary>
    static void Expect(ref Utf8JsonReader reader, string member)
    {
        // Checks the kind of token first, because ValueTextEquals itself throws on tokens that
        // hold no text.
        Expect(ref reader, JsonTokenType.PropertyName);
        if (!reader.ValueTextEquals(member)) throw new JsonException($"expected \"{member}\", found \"{reader.GetString()}\"");
    }
}
