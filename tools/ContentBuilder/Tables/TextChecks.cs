using System.Reflection.Metadata;
using System.Reflection.Metadata.Ecma335;
using System.Reflection.PortableExecutable;
using System.Text.RegularExpressions;
using Game.Core.Data;
using Game.Core.Data.Localization;
using Game.Core.Registry;
using Game.Journey.Dungeon;
using Game.Journey.Objectives;
using Game.Shell.Rewards;

namespace ContentBuilder.Tables;

/// <summary>Checks that all texts exist exactly once, with the same placeholders and tags in all languages.</summary>
static partial class TextChecks
{
    const int Fonts = 2;   // for normal texts and for titles

    public static void Run(TableFolder tables, SheetDataManager data)
    {
        var texts = tables.Tab("dataLocalization/texts");
        var languages = Enum.GetNames<LanguageKey>();
        var known = new HashSet<string>();
        foreach (var row in texts.Rows)
        {
            tables.Require(known.Add(row["key"]), row, "key", $"the key \"{row["key"]}\" appears twice");
            tables.Require(row.Int("font") is >= 0 and < Fonts, row, "font", "must be 0 for normal texts or 1 for titles");
            var placeholders = Placeholders(row[languages[0]]);
            tables.Require(!row.IsBlank(languages[0]), row, languages[0], $"\"{row["key"]}\" has no text");
            foreach (var language in languages.Where(language => !row.IsBlank(language)))
                tables.Require(Placeholders(row[language]) == placeholders, row, language,
                    $"placeholders and tags must be the same as in the English text, which has {(placeholders == "" ? "none" : placeholders)}");
        }
        foreach (var key in GeneratedKeys(data).Where(key => !known.Contains(key)).Concat(UnknownKeys(known)))
            tables.Problem(texts.Rows.MaxBy(row => CommonLetters(row["key"], key))!, "key", $"the game uses \"{key}\", which is missing");
    }

    /// <summary>Messages for texts that lack a translation. Only builds for players fail because of them.</summary>
    public static IEnumerable<string> Untranslated(string content)
    {
        var file = Path.Combine(content, "tables/dataLocalization/00-texts.csv");
        var csv = CsvFile.Read(file);
        return from row in new GSheetData { GSheetCells = csv.Rows }.Rows
               let missing = string.Join(", ", Enum.GetNames<LanguageKey>().Where(row.IsBlank))
               where missing.Length > 0
               select $"{file}({csv.Lines[row.Number]}): error: \"{row["key"]}\" has no text in {missing}";
    }

    /// <summary>
    /// Strings in the code that look like a key, but neither are one nor the beginning of keys that continue with a name or
    /// number. Keys in templates are checked when these are built.
    /// </summary>
    static IEnumerable<string> UnknownKeys(HashSet<string> known)
    {
        var families = known.Where(static key => key.Contains('/')).Select(static key => key[..key.IndexOf('/')]).ToHashSet();
        using var file = new PEReader(File.OpenRead(typeof(LocalizationHandler).Assembly.Location));
        var code = file.GetMetadataReader();
        for (var at = MetadataTokens.UserStringHandle(1); !at.IsNil; at = code.GetNextHandle(at))
            if (code.GetUserString(at) is var text && text.IndexOf('/') is > 0 and var end && families.Contains(text[..end]) && !known.Contains(text)
                && !known.Any(key => key.StartsWith(text, StringComparison.Ordinal) && !char.IsLower(key[text.Length]))) yield return text;
    }

    /// <summary>How many letters two keys have in common at beginning and end. Finds the row of a key that was renamed.</summary>
    static int CommonLetters(string one, string other) =>
        one.Zip(other).TakeWhile(static pair => pair.First == pair.Second).Count()
        + one.Reverse().Zip(other.Reverse()).TakeWhile(static pair => pair.First == pair.Second).Count();

    /// <summary>The placeholders and tags of a text, sorted, since translations may have them in another order.</summary>
    static string Placeholders(string text) => string.Join(" ", Placeholder().Matches(text).Select(static match => match.Value).Order());

    [GeneratedRegex(@"\{\d\}|<[^>]+>")]
    private static partial Regex Placeholder();

    /// <summary>Keys that the game builds from a name and a number.</summary>
    static IEnumerable<string> GeneratedKeys(SheetDataManager data)
    {
        IEnumerable<string> Numbered(string name, int count) => Enumerable.Range(0, count).Select(number => name + number);

        return
        [
            .. Numbered("Place/", Enum.GetValues<Place>().Length), .. Numbered("Purpose/", Enum.GetValues<Purpose>().Length),
            .. Numbered("Quest/QuestTitle", CampaignTaskCollectionSO.Count),
            .. Numbered("DiduzaClan/Rank", 23), .. Numbered("DiduzaClan/BenefitRank", 23),
            .. Numbered("Common/Rarity/", 8), .. Enum.GetNames<EquipRank>().Select(static rank => "Common/Rarity/" + rank),
            .. Enum.GetNames<SetEffect>().Select(static set => "Common/Set/" + set),
            .. Numbered("Item/", 6), .. data.itemDictionaryData.Items.Select(ItemDetails.KeyOf).Distinct(),
            .. Enumerable.Range(1, 9).Select(static challenge => $"Challenge/Detail{challenge}"),
            .. Enumerable.Range(0, 6).Select(static weapon => $"Common/{weapon}Weapon"),
            .. from hunter in (string[])["Katana", "Bow"] from skill in (string[])["Skill1", "Skill2", "SkillUltimate"]
               from text in (string[])["Description", "Upgrade0"] select $"{hunter}/{skill}/{text}",
            .. from quest in data.sideQuestDict.Keys from text in (string[])["Text", "Reward", "AbandonText"] select $"SideQuest/Quest{quest}{text}",
            .. data.buffCardCollectionData.collection.SelectMany(static card => new[] { $"Dungeon/Card{card.id}", $"Dungeon/CardTitle{card.id}" }),
        ];
    }
}
