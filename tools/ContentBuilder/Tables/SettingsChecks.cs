/*
 * Validates each remote.json among the settings with the game's own parsers and tables, and goes
 * on after a mistake so that one run can report several. The checks nest: Check wraps the file's
 * content, then each setting, then each letter of an inbox. A check signals a mistake by throwing,
 * and the innermost Check around it turns the exception into a problem, so the neighbouring
 * settings and letters are still examined. The tables must be built before Run, because letters
 * are compared with texts and items.
 */
using System.Text.Json;
using Game.Core.Data.Localization;
using Game.Core.Data.Remote;
using Game.Core.Data.Saves;
using Game.Core.Registry;
using Game.Core.Services;
using Game.Village.Progression.Days;

namespace ContentBuilder.Tables;

/// <summary>Checks the shipped remote.json: all settings are known and valid, and each letter has a known occasion, texts and rewards.</summary>
sealed class SettingsChecks(Packing packing, SheetDataManager data, string file)
{
    readonly string text = File.ReadAllText(file);   // of the whole file
    /// <summary>
    /// Shared by the letters of one file, as Run creates a new instance for each file.
    /// </summary>
    readonly HashSet<string> letters = [];   // ids so far, to find duplicates

    public static void Run(Packing packing, SheetDataManager data)
    {
        foreach (var file in packing.Files("settings", "/remote.json")) new SettingsChecks(packing, data, file).Run();
    }

    void Run()
    {
        using var settings = JsonDocument.Parse(text, CopyStep.Lenient);
        // This outer check catches what belongs to no single setting, such as a root that is not
        // an object.
        Check("", () =>
        {
            // ToString returns the property as it is written in the file, which lets Check find
            // its line.
            foreach (var setting in settings.RootElement.EnumerateObject()) Check(setting.ToString(), () => CheckSetting(setting.Name, setting.Value));
        });
    }

    /// <summary>Runs a check for a part of the file, and reports an exception at the line on which the part begins.</summary>
    void Check(string part, Action check)
    {
        try { check(); }
        catch (Exception error) when (error is not OutOfMemoryException)
        {
            var start = Math.Max(0, text.IndexOf(part, StringComparison.Ordinal));   // the text of a compressed letter is not in the file
            packing.Problem(file, 1 + text.AsSpan(0, start).Count('\n'), error.Message.Split(" | LineNumber")[0]);
        }
    }

    /// <summary>Throws for an unknown or invalid setting. Also checks the letters in it.</summary>
    void CheckSetting(string name, JsonElement value)
    {
        switch (name)
        {
            case "HolidayEvent":
                // ToString drops the quotes of a JSON string, so 1 and "1" are read alike.
                if (!int.TryParse(value.ToString(), out var holiday) || !Enum.IsDefined((HolidayEventType)holiday))
                    throw new FormatException($"there is no holiday {value}");
                break;
            case "HolidayEventEnd":
                // An empty or null end is accepted; other values must be whole numbers.
                if (value.ToString() is { Length: > 0 } end && !long.TryParse(end, out _)) throw new FormatException($"\"{end}\" is not a time in ticks");
                break;
            // Only parsed to provoke an exception; the result is not needed.
            case "SdkConfig": SaveJson.FromText<SDKConfigData>(value.ToString()); break;
            case "Inbox":
                using (var delivery = JsonDocument.Parse(Inboxes.Unpack(value.ToString()), CopyStep.Lenient))
                {
                    if (!delivery.RootElement.TryGetProperty("inboxes", out var all))
                        throw new FormatException("the list \"inboxes\" with the letters is missing");
                    foreach (var letter in all.EnumerateArray()) Check(letter.GetRawText(), () => CheckLetter(letter.GetRawText()));
                }
                break;
            default: throw new FormatException($"there is no setting \"{name}\"");
        }
    }

    /// <summary>Throws for an invalid letter.</summary>
    void CheckLetter(string json)
    {
        var letter = SaveJson.FromText<Inbox>(json) ?? throw new FormatException("the letter is empty");
        var texts = data.localizationData.Get(LanguageKey.English);
        if (letter.title.Length == 0 || letter.message.Length == 0) throw new FormatException("a letter needs a title \"t\" and a message \"m\"");
        // Letters without an id are exempt, so several of them can coexist.
        if (letter.id.Length > 0 && !letters.Add(letter.id))
            throw new FormatException($"another letter also has the id \"{letter.id}\": opening one would open both");
        if (!Enum.IsDefined(letter.type)) throw new FormatException($"there is no type {(int)letter.type}");
        if (!LetterCondition.IsKnown(letter.when)) throw new FormatException($"the condition \"{letter.when}\" is unknown, so this letter never arrives");
        // Only a text with a slash and no space counts as a key: "Mail/Hello" is looked up, while
        // "Win 1/2 now" is taken literally.
        var lost = new[] { letter.title, letter.message }.FirstOrDefault(text => text.Contains('/') && !text.Contains(' ') && texts.Get(text) == null);
        if (lost != null) throw new FormatException($"there is no text \"{lost}\"");
        if (letter.type != InboxType.Reward) return;

        var rewards = SaveJson.FromText<Inbox.RewardList>(letter.payload)!.rewards;
        if (rewards.Length == 0) throw new FormatException("the letter has no rewards: add them to \"rewards\" in \"pl\"");
        // The first impossible reward ends the check of this letter.
        foreach (var reward in rewards)
            if (reward.amount < 1 || !data.itemDictionaryData.TryGet(reward.id, out _))
                throw new FormatException($"a reward of {reward.amount} \"{reward.id}\" is not possible");
    }
}
