using System.Reflection;
using System.Text.Json.Serialization;
using Engine;
using Game.Core;
using Game.Core.Data;
using Game.Core.Data.Hunters;
using Game.Core.Data.Items;
using Game.Core.Data.Saves;
using Game.Core.Data.Wallet;
using Game.Core.Registry;
using Game.Journey.Campaign;
using Game.Journey.DungeonModes;
using Game.Village.Progression;
using Game.Village.Progression.Days;
using Game.Village.Shop.Offers;
using Game.Village.Shop.Pass;

namespace Game;

/// <summary>
/// The root of the save file: one field per part, in the order of the file. Features change the parts in place. This class
/// may use all storeys, so that the whole file can be seen in one place. A new part needs a field here, see
/// <see cref="ISavePart"/>, and a property in <see cref="SaveParts"/>.
/// </summary>
public sealed class FullSavePackage
{
    public PlayerInventory playerInventory = null!;

    /// <summary>The scrolls that the player has chosen to draw more often in legend wishes.</summary>
    public List<RewardInfo> miracleList = null!;

    /// <summary>The scrolls that legend wishes can draw. Null until the player first opens that page.</summary>
    public List<RewardInfo>? premiumGachaPools;

    public CharacterInfos cis = null!;   // the two hunters
    public CampaignSaveData campaignSaveData = null!;
    public UserData userSaveData = null!;
    public DungeonGroupSaveData dungeonSave = null!;

    /// <summary>The free pass, then the premium pass.</summary>
    public List<BattlePassSaveData> BPSaveData = null!;

    public DiduzaClanSaveData diduzaClanSaveData = null!;   // the clan's quests, rank and salary
    public Currency currency = null!;
    public UserProgressSaveData userProgressSaveData = null!;   // counters, such as those of daily limits
    public DailyGiftSaveData dailyGiftData = null!;   // the calendar of login gifts
    public AchievementSaveData achievementSaveData = null!;   // conquests
    public OfflineRewardControl offlineRewardControl = null!;   // the forest watch
    [JsonPropertyName("gp2")] public GrowPackGroupData growPackSaveData = null!;   // the growth funds
    [JsonPropertyName("tsd2")] public TowerSaveData towerSaveData = null!;

    readonly SaveQueue queue;

    public FullSavePackage() => queue = new SaveQueue(this);

    /// <summary>
    /// Returns false for a damaged save: parts or entries are missing, or amounts are negative. Repairs what it can, in case
    /// there is no better copy.
    /// </summary>
    public static bool WasIntact(FullSavePackage save)
    {
        var isRepaired = SaveRepair.Repair(save);
        foreach (var part in save.Parts) isRepaired |= part.Repair();
        return !isRepaired && save is
        {
            playerInventory: not null, cis.listCharacter.Count: 2, campaignSaveData: not null, userSaveData: not null,
            BPSaveData.Count: >= BattlePassSaveData.Passes, diduzaClanSaveData: not null, currency: not null, userProgressSaveData: not null,
        };
    }

    /// <summary>
    /// With a callback, writes the file in the background and calls back with 0, or -1 if writing failed. Without one, only
    /// prepares the data: the next write includes it.
    /// </summary>
    public void Save(Action<int>? onSaved = null)
    {
        SaveStatus.RaiseSaving();
        if (onSaved == null) UpdateTicks();
        else queue.Request(onSaved);
    }

    /// <summary>Writes the file in the background, once for all changes of this frame.</summary>
    public void SaveSoon() => Save(static _ => { });

    /// <summary>Writes the file before it returns, for when the game closes. Returns false if writing failed.</summary>
    public bool SaveNow()
    {
        UpdateTicks();
        return SaveStatus.ReportWrite(SaveUtility.Instance.Save(this));
    }

    // Calls to all parts

    static readonly FieldInfo[] partFields =
        [.. typeof(FullSavePackage).GetFields().Where(static field => field.FieldType.IsAssignableTo(typeof(ISavePart)))];

    /// <summary>All existing parts, with both passes. A struct, since enumerating them every second must not allocate.</summary>
    PartEnumerator Parts => new(this);

    struct PartEnumerator(FullSavePackage save)
    {
        int next;   // index among the fields that hold a part, then among the passes

        public ISavePart Current { get; private set; } = null!;
        public readonly PartEnumerator GetEnumerator() => this;

        public bool MoveNext()
        {
            while (next < partFields.Length + Math.Min(save.BPSaveData?.Count ?? 0, BattlePassSaveData.Passes))
            {
                var at = next++;
                if ((at < partFields.Length ? partFields[at].GetValue(save) : save.BPSaveData![at - partFields.Length]) is not ISavePart part) continue;
                Current = part;
                return true;
            }
            return false;
        }
    }

    /// <summary>Creates missing parts and prepares all of them for play. In a new profile, all parts are missing.</summary>
    internal void Begin()
    {
        var missing = partFields.Where(field => field.GetValue(this) == null).ToList();
        foreach (var field in missing) field.SetValue(this, Activator.CreateInstance(field.FieldType));
        miracleList ??= [];
        BPSaveData = BattlePassSaveData.Complete(BPSaveData);

        ReadTicks();
        foreach (var field in missing) ((ISavePart)field.GetValue(this)!).SetStartValues();
        CorrectFutureStamps(TimeManager.GetCurrentTime());
        foreach (var part in Parts) part.Begin();
        UpdateTicks();
    }

    /// <summary>Corrects times in the save that lie in the future because the clock has been set back.</summary>
    internal void CorrectFutureStamps(DateTime now)
    {
        var wasClockAhead = GameDay.WasClockAhead(userSaveData.lastDayOnline, now);
        foreach (var part in Parts)
        {
            part.ShortenWaits(now);
            if (wasClockAhead) part.CorrectFutureStamps(now);
        }
    }

    /// <summary>The daily reset of all parts.</summary>
    internal void BeginDay(DateTime now) => CallAll(part => part.BeginDay(now), "daily reset");

    /// <summary>Called every second: all parts start and end what depends on the time.</summary>
    internal void CheckTime() => CallAll(static part => part.CheckTime(), "periodic check");

    /// <summary>Calls all parts. An exception in one does not keep the others from being called.</summary>
    /// <param name="what">What the call does, for the log.</param>
    void CallAll(Action<ISavePart> call, string what)
    {
        foreach (var part in Parts)
            try { call(part); }
            catch (Exception error) { Log.Error(error, $"{what} of {part.GetType().Name}"); }
    }

    /// <summary>Called when this save is no longer in use: all parts remove their event handlers.</summary>
    internal void End() => CallAll(static part => part.End(), "closing");

    /// <summary>Called before writing: all parts convert their times to the ticks that are saved.</summary>
    internal void UpdateTicks()
    {
        foreach (var part in Parts) part.UpdateTicks();
    }

    /// <summary>Converts the saved ticks of all parts back to times.</summary>
    void ReadTicks()
    {
        foreach (var part in Parts) part.ReadTicks();
    }
}

/// <summary>Short access to the parts of the save: DataManager.Instance.currency.</summary>
public static class SaveParts
{
    extension(DataManager data)
    {
        public PlayerInventory playerInventory => data.fullSavePackage.playerInventory;
        public List<RewardInfo> miracleList => data.fullSavePackage.miracleList;   // scrolls that legend wishes draw more often
        public List<RewardInfo>? premiumGachaPools => data.fullSavePackage.premiumGachaPools;   // the scrolls in legend wishes
        public CharacterInfos cis => data.fullSavePackage.cis;   // the two hunters
        public CampaignSaveData campaignSaveData => data.fullSavePackage.campaignSaveData;
        public UserData userSaveData => data.fullSavePackage.userSaveData;
        public DungeonGroupSaveData dungeonSave => data.fullSavePackage.dungeonSave;
        public List<BattlePassSaveData> BPSaveData => data.fullSavePackage.BPSaveData;   // the free pass, then the premium pass
        public DiduzaClanSaveData diduzaClanSaveData => data.fullSavePackage.diduzaClanSaveData;
        public Currency currency => data.fullSavePackage.currency;
        public UserProgressSaveData userProgressSaveData => data.fullSavePackage.userProgressSaveData;   // counters
        public DailyGiftSaveData dailyGiftSaveData => data.fullSavePackage.dailyGiftData;   // the calendar of login gifts
        public AchievementSaveData achievementSaveData => data.fullSavePackage.achievementSaveData;   // conquests
        public OfflineRewardControl offlineRewardControl => data.fullSavePackage.offlineRewardControl;   // the forest watch
        public GrowPackGroupData growPackSaveData => data.fullSavePackage.growPackSaveData;   // the growth funds
        public TowerSaveData towerSaveData => data.fullSavePackage.towerSaveData;
    }
}
