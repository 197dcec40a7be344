using System.Text.Json.Serialization;
using Game.Campaign;
using Game.Combat.Hunters;
using Game.Data;
using Game.Data.Items;
using Game.Data.Saves;
using Game.Data.Wallet;
using Game.DungeonModes;
using Game.Progression;
using Game.Shop;

namespace Game.Registry;

/// <summary>The root of the save file: one member per part of the game. Features change the parts in place.</summary>
public sealed class FullSavePackage
{
    public PlayerInventory playerInventory = null!;

    /// <summary>The scrolls that the player wishes for.</summary>
    public List<RewardInfo> miracleList = null!;

    /// <summary>Null until the premium wishes are first opened.</summary>
    public List<RewardInfo>? premiumGachaPools;

    public CharacterInfos cis = null!;
    public CampaignSaveData campaignSaveData = null!;
    public UserData userSaveData = null!;
    public DungeonGroupSaveData dungeonSave = null!;

    /// <summary>The free pass, then the premium pass.</summary>
    public List<BattlePassSaveData> BPSaveData = null!;

    public DiduzaClanSaveData diduzaClanSaveData = null!;
    public Currency currency = null!;
    public UserProgressSaveData userProgressSaveData = null!;
    public DailyGiftSaveData dailyGiftData = null!;
    public AchievementSaveData achievementSaveData = null!;
    public OfflineRewardControl offlineRewardControl = null!;
    [JsonPropertyName("gp2")] public GrowPackGroupData growPackSaveData = null!;
    [JsonPropertyName("tsd2")] public TowerSaveData towerSaveData = null!;

    readonly SaveQueue queue;

    public FullSavePackage() => queue = new SaveQueue(this);

    /// <summary>It has every part that the game always writes; a file without one is damaged.</summary>
    public static bool IsWhole(FullSavePackage save) =>
        save is
        {
            playerInventory: not null, cis.listCharacter.Count: 2, campaignSaveData: not null, userSaveData: not null,
            BPSaveData.Count: 2, diduzaClanSaveData: not null, currency: not null, userProgressSaveData: not null,
        };

    /// <summary>
    /// Brings the save up to date. Only with a callback is the file written too, in the background: the callback gets 0,
    /// or -1 if the disk refused. Without one the changes reach the file with the next write.
    /// </summary>
    public void Save(Action<int>? onSaved = null)
    {
        SaveStatus.RaiseSaving();
        if (onSaved == null) UpdateTicks();
        else queue.Ask(onSaved);
    }

    /// <summary>Writes the file before it returns: for the last moment of the game.</summary>
    public bool SaveNow()
    {
        UpdateTicks();
        return SaveStatus.Wrote(SaveUtility.Instance.Save(this));
    }

    // Moments are saved as ticks beside the date-times that the game works with.

    internal void UpdateTicks()
    {
        userSaveData.UpdateTicks();
        foreach (var pass in BPSaveData) pass.UpdateTicks();
        foreach (var quest in diduzaClanSaveData.AllQuests()) quest.UpdateTicks();
        foreach (var quest in achievementSaveData.conquests?.quests ?? []) quest.UpdateTicks();
    }

    internal void ReadTicks()
    {
        userSaveData?.ReadTicks();
        foreach (var pass in BPSaveData ?? []) pass.ReadTicks();
        foreach (var quest in diduzaClanSaveData?.AllQuests() ?? []) quest.ReadTicks();
        foreach (var quest in achievementSaveData?.conquests?.quests ?? []) quest.ReadTicks();
    }
}
