using System.Text.Encodings.Web;
using System.Text.Json;

namespace Game.Core.Data;

/// <summary>The text form of a spreadsheet: an array of tabs, each an object with its rows of cells.</summary>
static class SheetJson
{
    const string Cells = "GSheetCells";

    static readonly JsonSerializerOptions options = new() { Encoder = JavaScriptEncoder.UnsafeRelaxedJsonEscaping };

    public static void Write(Stream stream, IEnumerable<string[][]> tabs) =>
        JsonSerializer.Serialize(stream, tabs.Select(static cells => new Dictionary<string, string[][]> { [Cells] = cells }), options);

    public static GSheetData[] Read(ReadOnlySpan<byte> json, string sheet)
    {
        var reader = new Utf8JsonReader(json);
        var tabs = new List<GSheetData>();
        Expect(ref reader, JsonTokenType.StartArray);
        while (Next(ref reader) == JsonTokenType.StartObject)
        {
            Expect(ref reader, JsonTokenType.PropertyName);
            if (!reader.ValueTextEquals(Cells)) throw new JsonException($"\"{reader.GetString()}\" stands where {Cells} belongs");
            Expect(ref reader, JsonTokenType.StartArray);
            tabs.Add(new GSheetData { Name = $"{sheet}, tab {tabs.Count}", GSheetCells = ReadRows(ref reader) });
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
            cells.Clear();
            while (Next(ref reader) != JsonTokenType.EndArray) cells.Add(ReadCell(ref reader));
            if (rows.Count > 0 && cells.Count != rows[0].Length) throw new JsonException($"row {rows.Count} has {cells.Count} cells, not {rows[0].Length}");
            rows.Add([.. cells]);
        }
        return [.. rows];
    }

    /// <summary>Numbers count as their shortest text.</summary>
    static string ReadCell(ref Utf8JsonReader reader) => reader.TokenType switch
    {
        JsonTokenType.String => reader.ValueSpan.IsEmpty ? "" : reader.GetString()!,
        JsonTokenType.Number => reader.TryGetInt64(out var whole) ? whole.ToString() : reader.GetDouble().ToString("G15"),
        _ => throw new JsonException($"a cell is a {reader.TokenType}"),
    };

    static JsonTokenType Next(ref Utf8JsonReader reader) => reader.Read() ? reader.TokenType : throw new JsonException("the text ends too early");

    static void Expect(ref Utf8JsonReader reader, JsonTokenType token)
    {
        if (Next(ref reader) != token) throw new JsonException($"a {reader.TokenType} stands where a {token} belongs");
    }
}
