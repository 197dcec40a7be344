using System.IO.Compression;
using System.Text.Json;

namespace Game.Core.Data;

/// <summary>The tables as they ship, in one packed file.</summary>
public static class GameConfigPackage
{
    /// <summary>Its name in the packed content.</summary>
    public const string FileName = "tables.json.gz";

    public static void Write(string file, Spreadsheets sheets)
    {
        using var zip = new GZipStream(File.Create(file), CompressionLevel.SmallestSize);
        SheetJson.Write(zip, sheets);
    }

    /// <summary>Whatever is wrong with the file shows as an <see cref="InvalidDataException"/>.</summary>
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
