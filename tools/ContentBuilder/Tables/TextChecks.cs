using System.Text.RegularExpressions;
using System.Xml;
using System.Xml.Linq;
using Game.Core.Data;
using Game.Core.Data.Localization;
using Game.Core.Registry;
using Game.Journey.Objectives;
using Game.Shell.Kit;
using Game.Shell.Rewards;

namespace ContentBuilder.Tables;

/// <summary>Every text exists once, in every language, with the same places for numbers.</summary>
static partial class TextChecks
{
    const int Fonts = 2;

    public static void Run(TableFolder tables, SheetDataManager data)
    {
        var texts = tables.Tab("dataLocalization/texts");
        var languages = Enum.GetNames<LanguageKey>();
        var known = new HashSet<string>();
        foreach (var row in texts.Rows)
        {
            tables.Require(known.Add(row["key"]), row, "key", $"the key \"{row["key"]}\" stands here twice");
            tables.Require(row.Int("font") is >= 0 and < Fonts, row, "font", "fonts are 0 normal and 1 titles");
            var marks = Marks(row[languages[0]]);
            foreach (var language in languages)
            {
                tables.Require(!row.IsBlank(language), row, language, $"\"{row["key"]}\" has no text in this language");
                tables.Require(Marks(row[language]) == marks, row, language, $"the marks differ from the English text, which has {(marks == "" ? "none" : marks)}");
            }
        }
        foreach (var key in Families(data).Where(key => !known.Contains(key))) tables.Problem(texts[^1], "key", $"the text \"{key}\" is missing");
    }

    /// <summary>Every text that a template names exists: by the label itself, by an attribute that leads there, or in a list of what is said.</summary>
    public static void RunTemplates(Packing packing, LocalizationDataSO texts)
    {
        const string label = "." + nameof(LocalizationTextUI.textID);
        var families = texts.dictionary.Keys.Where(static key => key.Contains('/')).Select(static key => key[..key.IndexOf('/')]).ToHashSet();
        var roots = packing.Files("templates", ".xml").ToDictionary(static file => file, static file => XDocument.Load(file, LoadOptions.SetLineInfo).Root!);
        var templates = roots.ToDictionary(static pair => Path.GetFileNameWithoutExtension(pair.Key), static pair => pair.Value);

        HashSet<string> KeysOf(string template) => !templates.TryGetValue(template, out var root) ? [] :
        [
            .. root.Elements("Expose").Where(static way => ((string)way.Attribute("to")!).EndsWith(label)).Select(static way => (string)way.Attribute("name")!),
            .. root.Name.LocalName == template ? [] : KeysOf(root.Name.LocalName),
        ];
        var keys = templates.Keys.ToDictionary(static name => name, KeysOf);

        foreach (var (file, root) in roots)
        {
            var objects = root.Descendants().Select(static one => (string?)one.Attribute("name")).ToHashSet();
            foreach (var element in root.DescendantsAndSelf())
            {
                var named = keys.GetValueOrDefault((string?)element.Attribute("template") ?? element.Name.LocalName);
                foreach (var text in element.Attributes())
                {
                    var isKey = text.Name == nameof(LocalizationTextUI.textID) || named?.Contains(text.Name.LocalName) == true;
                    foreach (var key in isKey ? [text.Value] : Lines(text.Value).Where(key => IsLikeKey(key) && !objects.Contains(key[..key.IndexOf('/')])))
                        if (key != "" && texts.Get(key) == null) packing.Problem(file, ((IXmlLineInfo)text).LineNumber, $"there is no text \"{key}\" in dataLocalization");
                }
            }
        }

        bool IsLikeKey(string key) => key.IndexOf('/') is > 0 and var end && families.Contains(key[..end]);
    }

    /// <summary>What is said in a dialog, one key after the other, without the speakers.</summary>
    static IEnumerable<string> Lines(string dialog) => dialog.Split(',', StringSplitOptions.TrimEntries).Select(static line => line[(line.IndexOf(':') + 1)..]);

    /// <summary>The places for numbers and the tags, in a fixed order: translations may move them.</summary>
    static string Marks(string text) => string.Join(" ", Mark().Matches(text).Select(static match => match.Value).Order());

    [GeneratedRegex(@"\{\d\}|<[^>]+>")]
    private static partial Regex Mark();

    /// <summary>Keys that the game puts together from a name and a number.</summary>
    static IEnumerable<string> Families(SheetDataManager data)
    {
        IEnumerable<string> Numbered(string name, int count) => Enumerable.Range(0, count).Select(number => name + number);

        return
        [
            .. Numbered("Place/", Enum.GetValues<Place>().Length), .. Numbered("Purpose/", Enum.GetValues<Purpose>().Length), .. Numbered("Quest/QuestTitle", CampaignTaskCollectionSO.Count),
            .. Numbered("DiduzaClan/Rank", 23), .. Numbered("DiduzaClan/BenefitRank", 23),
            .. Numbered("Common/Rarity/", 8), .. Enum.GetNames<EquipRank>().Select(static rank => "Common/Rarity/" + rank),
            .. Enum.GetNames<SetEffect>().Select(static set => "Common/Set/" + set),
            .. Numbered("Item/", 6), .. data.itemDictionaryData.Items.Select(ItemDetails.KeyOf).Distinct(),
            .. Enumerable.Range(1, 9).Select(static challenge => $"Challenge/Detail{challenge}"),
            .. Enumerable.Range(0, 6).Select(static weapon => $"Common/{weapon}Weapon"),
            .. from hunter in (string[])["Katana", "Bow"] from skill in (string[])["Skill1", "Skill2", "SkillUltimate"]
               from text in (string[])["Description", "Upgrade0"] select $"{hunter}/{skill}/{text}",
            .. from quest in Enumerable.Range(0, 4) from text in (string[])["AbandonText", "Text", "Reward", "Start1", "End1"] select $"SideQuest/Quest{quest}{text}",
            .. Enumerable.Range(1, 28).Concat(Enumerable.Range(100, 12)).SelectMany(static card => new[] { $"Dungeon/Card{card}", $"Dungeon/CardTitle{card}" }),
        ];
    }
}
