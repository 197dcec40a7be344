using System.IO.Compression;
using System.Text.Json;

namespace Game.Core.Data;

/// <summary>
/// The tables as they ship: one text per spreadsheet, Base64 of GZip of JSON. Whatever is wrong with a package
/// shows as an <see cref="InvalidDataException"/>.
/// </summary>
public sealed class GameConfigPackage
{
    /// <summary>Its name in the packed content.</summary>
    public const string FileName = "tables.txt";

    /// <summary>The spreadsheets by their position in the package. The first positions hold nothing that the game reads.</summary>
    public static readonly string[] Sheets =
    [
        "", "", "", "",
        "dataDungeonMap", "dataGameInfo", "dataChapterLevel", "dataItemDictionary", "dataEnemyAttack", "dataGameConfig",
        "dataPlayerConfig", "dataEnemyConfig", "dataLocalization", "dataCraftingRecipe", "dataBattlePass", "dataShop",
        "dataDiduzaClan", "dataDungeonHalloween", "dataDailyGift", "dataConquest", "dataChallengeDungeon", "dataTower",
    ];

    public string[] configDatas = new string[Sheets.Length];

    /// <summary>Packs the tabs of one spreadsheet.</summary>
    public static string Pack(IEnumerable<string[][]> tabs)
    {
        using var packed = new MemoryStream();
        using (var zip = new GZipStream(packed, CompressionLevel.SmallestSize, leaveOpen: true)) SheetJson.Write(zip, tabs);
        return Convert.ToBase64String(packed.GetBuffer(), 0, (int)packed.Length);
    }

    /// <summary>The tabs of every spreadsheet by its name.</summary>
    public Dictionary<string, GSheetData[]> Unpack()
    {
        if (configDatas.Length != Sheets.Length) throw new InvalidDataException($"the package holds {configDatas.Length} tables, not {Sheets.Length}");

        return Sheets.Zip(configDatas).Where(static table => table.First.Length > 0)
            .ToDictionary(static table => table.First, static table => Unpack(table.First, table.Second));
    }

    static GSheetData[] Unpack(string sheet, string packed)
    {
        try
        {
            using var zip = new GZipStream(new MemoryStream(Convert.FromBase64String(packed)), CompressionMode.Decompress);
            using var json = new MemoryStream();
            zip.CopyTo(json);
            return SheetJson.Read(json.GetBuffer().AsSpan(0, (int)json.Length), sheet);
        }
        catch (Exception error) when (error is FormatException or InvalidDataException or JsonException or InvalidOperationException)
        {
            throw new InvalidDataException($"table {sheet} is damaged: {error.Message}", error);
        }
    }

    /// <summary>One text per line.</summary>
    public static GameConfigPackage Read(string file)
    {
        try { return new GameConfigPackage { configDatas = File.ReadAllLines(file) }; }
        catch (Exception error) when (error is IOException or UnauthorizedAccessException)
        {
            throw new InvalidDataException($"the game's tables cannot be read: {error.Message}", error);
        }
    }

    public void Write(string file) => File.WriteAllLines(file, configDatas);
}
