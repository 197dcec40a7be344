using System.Globalization;
using System.Text.Json;
using Engine;
using Engine.Storage;

namespace Game.Journey.DungeonModes.Leaderboards;

/// <summary>A result of one player.</summary>
/// <param name="Id">The player's login id and the season: each pair has one result.</param>
/// <param name="Seconds">Decides between equal scores: the total time, or in towers the last clear in ticks.</param>
/// <param name="Round">The season, or "" if the leaderboard has none.</param>
public sealed record LocalResult(string Id, string Name, long Score, long Seconds, string Round = "");

/// <summary>A leaderboard of this machine's players. It is stored with the settings, so it survives a deleted save.</summary>
sealed class LocalLeaderboard(string name)
{
    const int MaxResults = 100;   // lower places are removed

    readonly string key = "Board/" + name;

    /// <summary>Replaces the earlier result with the same id. A score of 0 is ignored.</summary>
    public void Put(LocalResult result)
    {
        if (result.Score <= 0) return;
        var all = Read();
        all.RemoveAll(one => one.Id == result.Id);
        all.Add(result);
        Preferences.Set(key, JsonSerializer.Serialize(Sorted(all).Take(MaxResults)));
    }

    /// <summary>A part of the leaderboard, the best results first.</summary>
    /// <param name="index">The first place to return, from 0; not a page number.</param>
    /// <param name="count">The number of results, fewer at the end.</param>
    public DownloadData Page(int index, int count) => new([.. Sorted(Read()).Skip(index).Take(count).Select((one, place) =>
        new LeaderBoardEntry(index + place, one.Id, Text(one.Score), Text(one.Seconds), one.Name, one.Round))]);

    static string Text(long number) => number.ToString(CultureInfo.InvariantCulture);

    /// <summary>The place of a result, from 0; null if there is none.</summary>
    public int? PlaceOf(string id) => Sorted(Read()).ToList().FindIndex(one => one.Id == id) is >= 0 and var place ? place : null;

    static IEnumerable<LocalResult> Sorted(List<LocalResult> all) => all.OrderByDescending(static one => one.Score).ThenBy(static one => one.Seconds);

    List<LocalResult> Read()
    {
        try { return Preferences.GetText(key) is { Length: > 0 } text ? JsonSerializer.Deserialize<List<LocalResult>>(text) ?? [] : []; }
        catch (JsonException error)
        {
            Log.Error(error, key);
            return [];
        }
    }
}
