/*
 * Checks each remote.json among the settings for a known holiday and for letters that can arrive,
 * be read and be opened. Run reads the file leniently and passes each letter to Mistake, which
 * returns the first problem it finds or null. A letter with several mistakes therefore shows them
 * one at a time.
 */
using System.Text.Json;
using Game.Core.Data.Localization;
using Game.Core.Data.Remote;
using Game.Core.Data.Saves;
using Game.Core.Registry;
using Game.Village.Progression.Days;

namespace ContentBuilder.Tables;

/// <summary>The letters and the holiday of the settings that come with the game: each letter comes one day, and can be read and opened.</summary>
static class LetterChecks
{
    public static void Run(Packing packing, SheetDataManager data)
    {
        foreach (var file in packing.Files("settings", "/remote.json"))
        {
            using var settings = JsonDocument.Parse(File.ReadAllText(file), CopyStep.Lenient);
            // The setting may be absent, but if present it must be a whole number defined in
            // HolidayEventType.
            if (settings.RootElement.TryGetProperty("HolidayEvent", out var holiday) && !(holiday.TryGetInt32(out var number) && Enum.IsDefined((HolidayEventType)number)))
                packing.Problem(file, "\"HolidayEvent\"", $"there is no holiday {holiday}");
            // A file without an Inbox object is valid and has no letters to check.
            if (!settings.RootElement.TryGetProperty("Inbox", out var inbox) || inbox.ValueKind != JsonValueKind.Object) continue;
            foreach (var letter in SaveJson.FromText<Inboxes>(inbox.GetRawText())!.inboxes)
                if (Mistake(letter, data) is { } mistake) packing.Problem(file, $"\"{letter.id}\"", mistake);
        }
    }

    static string? Mistake(Inbox letter, SheetDataManager data)
    {
        var texts = data.localizationData.Get(LanguageKey.English);
        if (!Occasion.IsKnown(letter.when)) return $"nobody knows when \"{letter.when}\" is, so this letter never comes";
        // A text with a slash and no blank is taken for a key and must exist in English.
        // "letters/welcome" is looked up, while "Win 1/2 price" counts as plain text.
        if (new[] { letter.title, letter.message }.FirstOrDefault(text => text.Contains('/') && !text.Contains(' ') && texts.Get(text) == null) is { } lost) return $"there is no text \"{lost}\"";
        if (letter.type != InboxType.Reward) return null;
        // The payload is JSON inside a string, so broken JSON only shows up here; it becomes a
        // mistake of this letter instead of ending the run.
        try
        {
            foreach (var reward in SaveJson.FromText<Inbox.RewardList>(letter.payload)!.rewards)
                if (reward.amount < 1 || !data.itemDictionaryData.TryGet(reward.id, out _)) return $"the parcel cannot hold {reward.amount} of \"{reward.id}\"";
            return null;
        }
        catch (JsonException error) { return $"the parcel cannot be opened: {error.Message}"; }
    }
}
