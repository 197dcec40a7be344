using System.Security.Cryptography;
using System.Text;
using System.Text.Json.Serialization;
using Engine;
using Game.Core.Data;
using Game.Core.Data.Localization;
using Game.Core.Data.Saves;
using Game.Core.Data.Toolkit;
using Game.Core.Registry;
using Game.Journey.Dungeon;
using Place = Game.Core.Data.Place;

namespace Game.Village.Progression.Days;

/// <summary>The kinds of letters.</summary>
public enum InboxType
{
    /// <summary>A letter without rewards.</summary>
    Normal,

    /// <summary>The result of a tower season, with the rewards of the player's place.</summary>
    TowerSeason,

    /// <summary>A letter with rewards.</summary>
    Reward,
}

/// <summary>A letter from the remote settings. Its content comes from outside, so everything is checked.</summary>
public sealed class Inbox
{
    /// <summary>The key under which the save stores whether the letter was read and claimed.</summary>
    public string id = "";

    /// <summary>The login id of the only recipient; empty for all players.</summary>
    [JsonPropertyName("tui")] public string targetedUserId = "";

    /// <summary>The title, or the key of a text that the game has in all languages.</summary>
    [JsonPropertyName("t")] public string title = "";

    /// <summary>The text, or the key of a text that the game has in all languages.</summary>
    [JsonPropertyName("m")] public string message = "";

    public InboxType type;

    /// <summary>The condition under which the letter arrives, see <see cref="LetterCondition"/>.</summary>
    public string when = "";

    /// <summary>More JSON, by type: <see cref="PlayerList"/>, <see cref="RewardList"/>, or nothing.</summary>
    [JsonPropertyName("pl")] public string payload = "";

    List<RewardPackage>? rewards;   // null until they are first needed

    /// <summary>The payload of a tower season: the login ids of its players, the best first.</summary>
    public sealed record PlayerList { public string[] players = []; }

    /// <summary>The payload of a letter with rewards.</summary>
    public sealed record RewardList { public RewardInfo[] rewards = []; }

    /// <summary>Where the letter's rewards are recorded as earned.</summary>
    [JsonIgnore] public Place Place => type == InboxType.TowerSeason ? Place.TowerDungeon : Place.Inbox;

    /// <summary>Gives a letter without an id one that depends on its content, so that players can claim it only once.</summary>
    internal void EnsureId()
    {
        if (id.Length > 0) return;
        id = Convert.ToHexString(SHA256.HashData(Encoding.UTF8.GetBytes(string.Join('\n', targetedUserId, title, message, type, payload))), 0, 16);
    }

    /// <summary>The letter's rewards. Empty if the payload is faulty, which is logged.</summary>
    [JsonIgnore]
    public IReadOnlyList<RewardPackage> Rewards
    {
        get
        {
            if (rewards != null) return rewards;
            try { rewards = ReadRewards(); }
            catch (Exception error)
            {
                Log.Error(error, $"the parcel in message {id}");
                rewards = [];
            }
            return rewards;
        }
    }

    /// <summary>Reads the rewards from the payload. Throws an exception if it is faulty.</summary>
    List<RewardPackage> ReadRewards()
    {
        IReadOnlyList<RewardInfo> lines = type switch
        {
            InboxType.Reward => Read<RewardList>().rewards,
            InboxType.TowerSeason => SheetDataManager.Instance.dungeonMapData.towerLBRewards.FirstOrDefault(row => row.Includes(Rank))?.rewards ?? [],
            _ => [],
        };
        if (lines.Any(static line => line.amount < 1)) throw new FormatException("an amount is below 1");
        return RewardPackage.Of(lines);
    }

    /// <summary>Reads the payload. Throws an exception if it is faulty.</summary>
    T Read<T>() => SaveJson.FromText<T>(payload) ?? throw new FormatException("the payload is empty");

    /// <summary>
    /// The player's place in the tower season, from 1; -1 if the player has none. Throws an exception if the payload is faulty.
    /// </summary>
    [JsonIgnore]
    public int Rank => Array.IndexOf(Read<PlayerList>().players, DataManager.Instance.userSaveData.loginData?.id) is >= 0 and var place ? place + 1 : -1;

    /// <summary>The title in the current language.</summary>
    [JsonIgnore] public string Title => LocalizationHandler.GetText(title, title);

    /// <summary>The text in the current language, with the player's place in it for a tower season.</summary>
    [JsonIgnore]
    public string Text
    {
        get
        {
            var text = LocalizationHandler.GetText(message, message);
            if (type == InboxType.Normal) return text;
            text = text.Replace("\\n", "\n");
            return type == InboxType.Reward ? text : text.Replace("{0}", RankText());
        }
    }

    /// <summary>The player's place, "Unranked", or "?" if the payload is faulty.</summary>
    string RankText()
    {
        try { return Rank > 0 ? Rank.ToString() : LocalizationHandler.GetText("InboxPanel/Unranked", "Unranked"); }
        catch (Exception) { return "?"; }   // already logged for the rewards
    }
}

/// <summary>All letters of the remote settings, in order.</summary>
public sealed class Inboxes
{
    const int MaxBytes = 4 << 20;   // of an unpacked delivery

    public List<Inbox> inboxes = [];

    /// <summary>Returns the JSON of a delivery, which may be compressed.</summary>
    public static string Unpack(string delivery) =>
        delivery.StartsWith('{') ? delivery : CompressService.Decompress(CompressType.GZIP, delivery, MaxBytes);
}
