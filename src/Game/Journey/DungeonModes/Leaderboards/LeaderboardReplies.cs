using System.Globalization;
using System.Text.Json;
using Game.Core;

namespace Game.Journey.DungeonModes.Leaderboards;

/// <summary>A page of a leaderboard.</summary>
public sealed record DownloadData(List<LeaderBoardEntry> entry);

/// <summary>One result as the service sends it: all values are text.</summary>
/// <param name="rank">Its place on the whole leaderboard, from 0.</param>
/// <param name="name">The player's login id.</param>
/// <param name="seconds">Decides between equal scores: the total time, or in towers the last clear in ticks.</param>
/// <param name="text">The player's name.</param>
/// <param name="round">The season, for results of a local leaderboard.</param>
public sealed record LeaderBoardEntry(int rank, string name, string score, string seconds, string text, string round = "")
{
    /// <summary>The time in minutes and seconds; empty if the service sent no number.</summary>
    public string Time =>
        int.TryParse(seconds, CultureInfo.InvariantCulture, out var number) && number >= 0 ? GameUtility.Duration(TimeSpan.FromSeconds(number)) : "";
}

/// <summary>Parses the service's replies. Returns null for anything unexpected, since the data comes from outside.</summary>
static class LeaderboardReplies
{
    const int PlaceField = 5;   // index of the field with the player's place

    /// <summary>
    /// Reads a page of results from a reply such as
    /// {"...": {"leaderboard": {"entry": [{"name": "", "score": "", "seconds": "", "text": "", "date": ""}]}}}. With one entry
    /// the list may be missing, without entries "entry" is.
    /// </summary>
    /// <param name="index">The place of the first result, from 0.</param>
    public static DownloadData? Page(string reply, int index, int count)
    {
        using var document = JsonDocument.Parse(reply);
        if (Board(document.RootElement) is not { ValueKind: JsonValueKind.Object } board) return null;
        if (!board.TryGetProperty("entry", out var entries)) return new DownloadData([]);
        IEnumerable<JsonElement> list = entries.ValueKind switch
        {
            JsonValueKind.Array => entries.EnumerateArray(),
            JsonValueKind.Object => [entries],
            _ => [],
        };
        var players = list.Where(static entry => entry.ValueKind == JsonValueKind.Object).Take(count);
        return new DownloadData([.. players.Select((entry, place) =>
            new LeaderBoardEntry(index + place, Text(entry, "name"), Text(entry, "score"), Text(entry, "seconds"), Text(entry, "text")))]);
    }

    /// <summary>The leaderboard's object, which the service may wrap into another one.</summary>
    static JsonElement? Board(JsonElement root)
    {
        if (root.ValueKind != JsonValueKind.Object) return null;
        if (root.TryGetProperty("leaderboard", out var direct)) return direct;
        foreach (var member in root.EnumerateObject())
            if (member.Value.ValueKind == JsonValueKind.Object && member.Value.TryGetProperty("leaderboard", out var wrapped)) return wrapped;
        return null;
    }

    /// <summary>A member of an entry as text; empty if it is missing.</summary>
    static string Text(JsonElement entry, string member) =>
        !entry.TryGetProperty(member, out var value) ? "" : value.ValueKind switch
        {
            JsonValueKind.String => value.GetString()!,
            JsonValueKind.Number => value.GetRawText(),
            _ => "",
        };

    /// <summary>The player's own place, from 0: the sixth field of a line that is separated by "|".</summary>
    public static int? Place(string? reply) =>
        reply?.Split('|') is { Length: > PlaceField } fields
        && int.TryParse(fields[PlaceField], CultureInfo.InvariantCulture, out var place) && place >= 0
            ? place
            : null;
}
