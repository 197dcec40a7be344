using Game.Core.Registry;

namespace Game.Core.Data.Localization;

/// <summary>A text in one language.</summary>
/// <param name="fontId">0 for normal texts, 1 for titles; the same in every language.</param>
public readonly record struct LocalizationTextPackage(string text, int fontId);

/// <summary>All texts of one language.</summary>
public sealed class LocalizationDataSO
{
    public Dictionary<string, LocalizationTextPackage> dictionary = [];

    /// <summary>The text of a key, or null for an unknown one. Keys are case-sensitive.</summary>
    public LocalizationTextPackage? Get(string key) => dictionary.TryGetValue(key, out var text) ? text : null;
}

/// <summary>The texts of all languages, by <see cref="LanguageKey"/>.</summary>
public sealed class LocalizationCollectionSO : TableData
{
    public List<LocalizationDataSO> collections = [.. Language.All.Select(static _ => new LocalizationDataSO())];

    public int GetTotalLanguage() => collections.Count;
    public LocalizationDataSO Get(LanguageKey language) => collections[(int)language];

    /// <summary>Reads all texts. If a key is repeated, its first row counts. Blank cells take the English text.</summary>
    protected internal override void Read(Spreadsheets sheets)
    {
        var tab = sheets.Tab("dataLocalization/texts");
        var columns = Enum.GetNames<LanguageKey>().Select(tab.Column).ToArray();
        foreach (var language in collections) language.dictionary = new(tab.Count);
        foreach (var row in tab.Rows)
        {
            var (key, font) = (row["key"], row.Int("font"));
            foreach (var (language, column) in columns.Index())
                collections[language].dictionary.TryAdd(key, new LocalizationTextPackage(row[row.IsBlank(column) ? columns[0] : column], font));
        }
    }
}
