using System.Globalization;
using System.Text.Json;
using Game.Core;

namespace Game.Journey.DungeonModes.Boards;

/// <summary>A page of a board.</summary>
public sealed record DownloadData(List<LeaderBoardEntry> entry);

/// <summary>One result, as the service tells it: everything in words.</summary>
/// <param name="rank">Its place on the whole board, from 0.</param>
/// <param name="name">The login id of whoever posted it.</param>
/// <param name="text">The player's name.</param>
/// <param name="round">The season of a result that this machine keeps.</param>
public sealed record LeaderBoardEntry(int rank, string name, string score, string seconds, string text, string round = "")
{
    /// <summary>As all times are written; nothing if the service sent no number.</summary>
    public string Time =>
        int.TryParse(seconds, CultureInfo.InvariantCulture, out var number) && number >= 0 ? GameUtility.Clock(TimeSpan.FromSeconds(number)) : "";
}

/// <summary>Reads what the service answers. It comes from outside: what does not fit is null.</summary>
static class BoardReplies
{
    const int PlaceField = 5;

    /// <summary>
    /// {"...": {"leaderboard": {"entry": [{"name": "", "score": "", "seconds": "", "text": "", "date": ""}]}}}. A board with
    /// one entry may tell it without the list, an empty one tells nothing.
    /// </summary>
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

    /// <summary>The service wraps it into an object of its own.</summary>
    static JsonElement? Board(JsonElement root)
    {
        if (root.ValueKind != JsonValueKind.Object) return null;
        if (root.TryGetProperty("leaderboard", out var direct)) return direct;
        foreach (var member in root.EnumerateObject())
            if (member.Value.ValueKind == JsonValueKind.Object && member.Value.TryGetProperty("leaderboard", out var wrapped)) return wrapped;
        return null;
    }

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
