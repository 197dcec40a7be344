using System.Globalization;
using System.Text.Json;
using Engine;
using Engine.Storage;
using Engine.Time;
using Game.Core.Data.Saves;
using Game.Core.Registry;
using Game.Journey.Dungeon;

namespace Game.Journey.DungeonModes.Leaderboards;

/// <summary>
/// A leaderboard. If the settings name a web service, it is shared between players; no address or key is built in, since
/// anybody could write with it. Otherwise it is kept on this machine, see <see cref="LocalLeaderboard"/>. Errors are not thrown: the
/// result is null or false.
/// </summary>
public abstract class LeaderBoardHandler
{
    const double CacheSeconds = 600;   // how long a page from the service is reused
    const int MaxReplyBytes = 1 << 18;

    readonly string? postUrl;   // of the service; null if it does not accept results
    readonly string? getUrl;   // of the service; null if the leaderboard is local
    readonly LocalLeaderboard local;
    readonly Dictionary<(int, int), (DownloadData Page, double At)> pages = [];   // by first place and count

    /// <summary>Longest time to wait for the service.</summary>
    public static TimeSpan Timeout { get; set; } = TimeSpan.FromSeconds(5);

    /// <param name="name">The name under which a local leaderboard is stored.</param>
    /// <param name="postSetting">The setting with the address to which results are sent.</param>
    /// <param name="getSetting">The setting with the address from which they are read.</param>
    protected LeaderBoardHandler(string name, string postSetting, string getSetting)
    {
        (postUrl, getUrl, local) = (Endpoint(postSetting), Endpoint(getSetting), new LocalLeaderboard(name));
    }

    /// <summary>The web address in a setting; null if there is no valid one.</summary>
    static string? Endpoint(string setting) =>
        Uri.TryCreate(Preferences.GetText(setting), UriKind.Absolute, out var address) && address.Scheme is "https" or "http"
            ? address.ToString().TrimEnd('/')
            : null;

    /// <summary>The leaderboard is shared with other players through a web service.</summary>
    public bool IsShared => getUrl != null;

    /// <summary>Shows the hunters of a save, then calls back. Set by the dressing room.</summary>
    public static Action<FullSavePackage, Action>? Visit { get; set; }

    /// <summary>The save of an entry's player. Null for all but this player: the service sends only names.</summary>
    public FullSavePackage? SaveOf(LeaderBoardEntry entry) =>
        entry.name == PlayerId + (IsShared ? "" : entry.round) ? DataManager.Instance.fullSavePackage : null;

    /// <summary>
    /// The season of new results, or "" if there are no seasons. A local leaderboard keeps one result per player and season, so
    /// that players compete with their own earlier seasons.
    /// </summary>
    protected virtual string Round => "";

    static UserData Player => DataManager.Instance.userSaveData;
    static string PlayerId => Player.loginData?.id ?? "";

    /// <summary>Adds the player's result. Returns false if the service has not accepted it.</summary>
    /// <param name="seconds">Decides between equal scores: less is better.</param>
    public async Task<bool> PublishScore(long score, long seconds)
    {
        Keep(score, seconds);
        if (postUrl == null) return !IsShared;
        pages.Clear();   // the player wants to see the new result
        var (id, name) = (Uri.EscapeDataString(PlayerId), Uri.EscapeDataString(Player.userName ?? ""));
        var path = string.Create(CultureInfo.InvariantCulture, $"/add/{id}/{score}/{seconds}/{name}");
        return !string.IsNullOrEmpty(await SendRequest(postUrl + path, HttpMethod.Post));
    }

    /// <summary>Adds a result to the local leaderboard, unless a shared one is used.</summary>
    public void Keep(long score, long seconds)
    {
        if (!IsShared) local.Put(new LocalResult(PlayerId + Round, Player.userName ?? "", score, seconds, Round));
    }

    /// <summary>
    /// A number of results, beginning at a place counted from 0; null if the service does not reply. A page from the service is
    /// reused for ten minutes.
    /// </summary>
    public async Task<DownloadData?> GetLeaderBoard(int index, int count)
    {
        if (getUrl == null) return local.Page(index, count);
        if (pages.TryGetValue((index, count), out var known) && Clock.RealNow - known.At < CacheSeconds) return known.Page;
        try
        {
            if (await SendRequest(string.Create(CultureInfo.InvariantCulture, $"{getUrl}/json/{index}/{count}"), HttpMethod.Get) is not { Length: > 0 } reply
                || LeaderboardReplies.Page(reply, index, count) is not { } page) return null;
            pages[(index, count)] = (page, Clock.RealNow);
            return page;
        }
        catch (JsonException error)
        {
            Log.Warning($"the board sent something else than a page: {error.Message}");
            return null;
        }
    }

    /// <summary>The player's place, from 0; null if it is unknown.</summary>
    public async Task<int?> GetRank() => getUrl == null
        ? local.PlaceOf(PlayerId + Round)
        : LeaderboardReplies.Place(await SendRequest($"{getUrl}/pipe-get/{Uri.EscapeDataString(PlayerId)}", HttpMethod.Get));

    /// <summary>The text of the reply; null after any error.</summary>
    static async Task<string?> SendRequest(string url, HttpMethod method)
    {
        try
        {
            using var client = new HttpClient { Timeout = Timeout, MaxResponseContentBufferSize = MaxReplyBytes };
            using var request = new HttpRequestMessage(method, url);
            using var reply = await client.SendAsync(request);
            return reply.IsSuccessStatusCode ? await reply.Content.ReadAsStringAsync() : null;
        }
        catch (Exception error) when (error is HttpRequestException or OperationCanceledException or InvalidOperationException) { return null; }
    }
}

/// <summary>Ranks players by the number of cleared challenge tiers, then by their total time.</summary>
public sealed class ChallengeLeaderBoard() : LeaderBoardHandler("challenges", "LBPostApi", "LBGetApi")
{
    public static ChallengeLeaderBoard Instance { get => field ??= new ChallengeLeaderBoard(); set; }

    /// <summary>The player's cleared tiers, and the seconds that they took together.</summary>
    public static (int Tiers, int Seconds) MyResult
    {
        get
        {
            var won = (DataManager.Instance.dungeonSave.challengeDungeonSaveData ?? []).Values.TakeWhile(static dungeon => dungeon.currentTier >= 0)
                .SelectMany(static dungeon => dungeon.dungeonSaveDatas ?? []).Where(static tier => tier.isFinished).ToArray();
            return (won.Length, won.Where(static tier => tier.fastestClearTime != DungeonSaveData.NeverCleared).Sum(static tier => tier.fastestClearTime));
        }
    }
}

/// <summary>Ranks players by the floors climbed this season, then by the moment of the last clear, the earliest first.</summary>
public sealed class TowerLeaderBoard() : LeaderBoardHandler("tower", "LBTowerPostApi", "LBTowerGetApi")
{
    const int FloorsOfATower = 100;

    protected override string Round => (DataManager.Instance.towerSaveData.season + 1).ToString(CultureInfo.InvariantCulture);

    public static TowerLeaderBoard Instance { get => field ??= new TowerLeaderBoard(); set; }

    /// <summary>The floors climbed this season, and when the last one was cleared, in ticks.</summary>
    public static (int Floors, long Moment) MyResult => ResultOf(DataManager.Instance.towerSaveData);

    /// <summary>The floors climbed, and when the last one was cleared, in ticks.</summary>
    public static (int Floors, long Moment) ResultOf(TowerSaveData tower)
    {
        var run = tower.saves.GetValueOrDefault(TowerSaveData.FirstTower + Math.Min(tower.current, TowerSaveData.Towers - 1));
        return (tower.current * FloorsOfATower + (run?.stage ?? 0), tower.saves.Values.Select(static climb => climb.clearDate).DefaultIfEmpty().Max());
    }
}
