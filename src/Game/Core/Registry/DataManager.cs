using Engine;
using Engine.Input;
using Engine.Objects;
using Engine.Time;
using Game.Core.Data;
using Game.Core.Data.Hunters;
using Game.Core.Data.Items;
using Game.Core.Data.Saves;
using Game.Core.Data.Wallet;
using Game.Fight.Combat.Flow;
using Game.Journey.Campaign;
using Game.Journey.DungeonModes;
using Game.Village.Progression;
using Game.Village.Progression.Days;
using Game.Village.Shop.Offers;
using Game.Village.Shop.Pass;

namespace Game.Core.Registry;

/// <summary>
/// Owns the player's save: loads it or makes a new one, hands out its parts, and writes it from time to time. It stands
/// on an object that survives scene changes.
/// </summary>
public sealed partial class DataManager : Component, IFrame
{
    const int AutoSaveSeconds = 30, FocusSaveSeconds = 5, BattlePassSeconds = 5, ClanSeconds = 1;

    public static DataManager Instance { get; private set; } = null!;

    [NotAuthored] public FullSavePackage fullSavePackage = new();

    /// <summary>The save is loaded and every part of it ready.</summary>
    [NotAuthored] public bool isInit;

    /// <summary>The player has touched a key, a button or the screen since the last autosave.</summary>
    [NotAuthored] public bool isAlive;

    double lastSaveTime;
    Task? settingUp;

    public PlayerInventory playerInventory => fullSavePackage.playerInventory;
    public List<RewardInfo> miracleList => fullSavePackage.miracleList;
    public List<RewardInfo>? premiumGachaPools => fullSavePackage.premiumGachaPools;
    public CharacterInfos cis => fullSavePackage.cis;
    public CampaignSaveData campaignSaveData => fullSavePackage.campaignSaveData;
    public UserData userSaveData => fullSavePackage.userSaveData;
    public DungeonGroupSaveData dungeonSave => fullSavePackage.dungeonSave;
    public List<BattlePassSaveData> BPSaveData => fullSavePackage.BPSaveData;
    public DiduzaClanSaveData diduzaClanSaveData => fullSavePackage.diduzaClanSaveData;
    public Currency currency => fullSavePackage.currency;
    public UserProgressSaveData userProgressSaveData => fullSavePackage.userProgressSaveData;
    public DailyGiftSaveData dailyGiftSaveData => fullSavePackage.dailyGiftData;
    public AchievementSaveData achievementSaveData => fullSavePackage.achievementSaveData;
    public OfflineRewardControl offlineRewardControl => fullSavePackage.offlineRewardControl;
    public GrowPackGroupData growPackSaveData => fullSavePackage.growPackSaveData;
    public TowerSaveData towerSaveData => fullSavePackage.towerSaveData;

    protected override void OnCreated()
    {
        if (Instance != null) return;
        Instance = this;
        if (Object.Parent is null) Object.Survives = true;
        World.Current.Closing += SaveOnClosing;
    }

    protected override void OnDestroyed()
    {
        if (World.IsRunning) World.Current.Closing -= SaveOnClosing;
        fullSavePackage.End();
    }

    /// <summary>Once, at the start of the game: afterwards every part can be used.</summary>
    public Task SetUpData() => settingUp = settingUp is null or { IsFaulted: true } ? SetUp() : settingUp;

    async Task SetUp()
    {
        SaveStatus.Loaded(await Open());
        SaveStatus.Wrote(await Task.Run(() => SaveUtility.Instance.Save(fullSavePackage)));

        isInit = true;
        lastSaveTime = Clock.RealNow;
        CallLater(AutoSave, AutoSaveSeconds, every: AutoSaveSeconds);
        CallLater(UpdateBattlePass, BattlePassSeconds, every: BattlePassSeconds);
        CallLater(UpdateDiduzaClan, ClanSeconds, every: ClanSeconds);
        if (CurrencyManager.Instance != null) CurrencyManager.Instance.Init();
    }

    public void Frame() => isAlive |= Devices.AnyActivity;

    // When the file is written without being asked

    /// <summary>Every 30 seconds if the player was there and no stage is being played.</summary>
    public void AutoSave()
    {
        if (!isInit || !isAlive || IsStageRunning) return;
        isAlive = false;
        fullSavePackage.Save(static _ => { });
    }

    static bool IsStageRunning =>
        Controller.Instance != null && Controller.Instance!.gameController is { IsDestroyed: false, isProcessing: true };

    protected override void OnFocus(bool focused)
    {
        if (focused || !isInit || Clock.RealNow - lastSaveTime <= FocusSaveSeconds) return;
        lastSaveTime = Clock.RealNow;
        fullSavePackage.Save(static _ => { });
    }

    /// <summary>Much of what players do asks for no write of its own; closing the window must not lose it.</summary>
    void SaveOnClosing()
    {
        if (isInit) fullSavePackage.SaveNow();
    }

    // The periodic looks

    public void UpdateBattlePass()
    {
        foreach (var pass in BPSaveData) pass.UpdateStatus();
    }

    /// <summary>Quests of the day; and challenges, as soon as the clan is open.</summary>
    public void UpdateDiduzaClan()
    {
        diduzaClanSaveData.CheckDailyQuestExpire();
        if (!userSaveData.isFunctionUnlocked[(int)FunctionType.DiduzaClan] || diduzaClanSaveData.CheckChallengeExpire()) return;
        if (GetChallengeRefreshTime() <= 0) diduzaClanSaveData.AddNewChallenge();
    }

    /// <summary>Seconds until the next challenge; not above 0 when one is due.</summary>
    public float GetChallengeRefreshTime() => (float)diduzaClanSaveData.UntilNextChallenge.TotalSeconds;

    /// <summary>The daily reset. It comes before anybody else hears of the new day.</summary>
    public void OnCheckNewDay() => fullSavePackage.BeginDay(TimeManager.GetCurrentTime());
}
