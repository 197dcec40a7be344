using System.IO.Compression;
using System.Text.Json;

namespace Game.Core.Data;

/// <summary>Reads and writes the packed file that holds all tables of the shipped game.</summary>
public static class GameConfigPackage
{
    /// <summary>The file's name in the packed content.</summary>
    public const string FileName = "tables.json.gz";

    public static void Write(string file, Spreadsheets sheets)
    {
        using var zip = new GZipStream(File.Create(file), CompressionLevel.SmallestSize);
        SheetJson.Write(zip, sheets);
    }

    /// <summary>Throws an <see cref="InvalidDataException"/> if the file is missing, locked or damaged.</summary>
    public static Spreadsheets Read(string file)
    {
        try
        {
            using var zip = new GZipStream(File.OpenRead(file), CompressionMode.Decompress);
            using var json = new MemoryStream();
            zip.CopyTo(json);
            return SheetJson.Read(json.GetBuffer().AsSpan(0, (int)json.Length));
        }
        catch (Exception error) when (error is IOException or UnauthorizedAccessException or InvalidDataException or JsonException or InvalidOperationException)
        {
            throw new InvalidDataException($"the game's tables cannot be read: {error.Message}", error);
        }
    }
}
