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

public enum InboxType
{
    Normal,

    /// <summary>How a season of the tower ended, with what the player's place earns.</summary>
    TowerSeason,

    /// <summary>A parcel.</summary>
    Reward,
}

/// <summary>A letter from outside. Nothing in it is taken on trust.</summary>
public sealed class Inbox
{
    /// <summary>Its status is kept by it.</summary>
    public string id = "";

    /// <summary>The only player whom it is for; empty for all.</summary>
    [JsonPropertyName("tui")] public string targetedUserId = "";

    // Texts, or keys of texts that the game holds in all languages
    [JsonPropertyName("t")] public string title = "";
    [JsonPropertyName("m")] public string message = "";

    public InboxType type;

    /// <summary>What it waits for, see <see cref="Occasion"/>.</summary>
    public string when = "";

    /// <summary>More JSON: <see cref="PlayerList"/> or <see cref="RewardList"/>.</summary>
    [JsonPropertyName("pl")] public string payload = "";

    List<RewardPackage>? rewards;

    /// <summary>The login ids of a tower season, the best first.</summary>
    public sealed record PlayerList { public string[] players = []; }

    public sealed record RewardList { public RewardInfo[] rewards = []; }

    [JsonIgnore] public Place Place => type == InboxType.TowerSeason ? Place.TowerDungeon : Place.Inbox;

    /// <summary>Without an id of its own it is known by what it says, or it could be opened again after every start.</summary>
    internal void Identify()
    {
        if (id.Length > 0) return;
        id = Convert.ToHexString(SHA256.HashData(Encoding.UTF8.GetBytes(string.Join('\n', targetedUserId, title, message, type, payload))), 0, 16);
    }

    /// <summary>What the player finds in it. Nothing if somebody packed it badly: that is logged, and it stays closed.</summary>
    [JsonIgnore]
    public IReadOnlyList<RewardPackage> Rewards
    {
        get
        {
            if (rewards != null) return rewards;
            try { rewards = Unpack(); }
            catch (Exception error)
            {
                Log.Error(error, $"the parcel in message {id}");
                rewards = [];
            }
            return rewards;
        }
    }

    List<RewardPackage> Unpack()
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

    T Read<T>() => SaveJson.FromText<T>(payload) ?? throw new FormatException("the payload is empty");

    /// <summary>The player's place in that season; -1 without one.</summary>
    [JsonIgnore]
    public int Rank => Array.IndexOf(Read<PlayerList>().players, DataManager.Instance.userSaveData.loginData?.id) is >= 0 and var place ? place + 1 : -1;

    [JsonIgnore] public string Title => LocalizationHandler.GetText(title, title);

    /// <summary>As the player reads it.</summary>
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

    string RankText()
    {
        try { return Rank > 0 ? Rank.ToString() : LocalizationHandler.GetText("InboxPanel/Unranked", "Unranked"); }
        catch (Exception) { return "?"; }   // its parcel has told the log already
    }
}

/// <summary>All letters of one delivery, in their order.</summary>
public sealed class Inboxes
{
    const int Largest = 4 << 20;

    public List<Inbox> inboxes = [];

    /// <summary>The JSON of a delivery, which comes as it is or packed.</summary>
    public static string Unpack(string delivery) =>
        delivery.StartsWith('{') ? delivery : CompressService.Decompress(CompressType.GZIP, delivery, Largest);
}
