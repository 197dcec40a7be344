using System.Numerics;
using Engine;
using Engine.Time;
using Game.Core.Data;
using Game.Core.Data.Localization;
using Game.Core.Registry;
using Game.Fight.Combat.CameraWork;
using Game.Fight.Combat.Fighters;
using Game.Fight.Combat.Flow;
using Game.Fight.Combat.Hud;
using Game.Fight.Hunters;
using Game.Journey.Battlefield.Arenas;
using Game.Journey.Battlefield.Maps;
using Game.Journey.Battlefield.Props;
using Game.Journey.Campaign.Screens;
using Game.Journey.Objectives;
using Game.Shell.Rewards;
using Game.Shell.Sound;
using Game.Shell.Start;

namespace Game.Journey.Campaign.Stage;

/// <summary>
/// Runs one level of the campaign: sets it up and counts defeated enemies. See CampaignGameController.End.cs for its end.
/// </summary>
public sealed partial class CampaignGameController : GameController
{
    static readonly Vector2 Start = new(0, -3);   // where the hunters begin, in every map

    public static CampaignGameController? Instance { get; private set; }

    /// <summary>Raised when the level has been set up and the hunters may act.</summary>
    public static event Action? onStageBegin;

    /// <summary>Raised when the level has been won and its rewards have been granted.</summary>
    public static event Action? onStageEnded;

    public CampaignLevel.LevelInfo levelInfo { get; private set; } = null!;

    /// <summary>Number of enemies defeated in this try.</summary>
    public int totalKilledEnemy { get; private set; }

    /// <summary>Number of enemies in the whole level.</summary>
    public int totalEnemy { get; private set; }

    /// <summary>Rewards of the chests broken in this try. They are granted only if the level is won.</summary>
    public readonly List<RewardPackage> chestRewards = [];

    /// <summary>The chests broken in this try. They come back unless the level is won.</summary>
    readonly List<(int Id, bool IsGolden)> brokenChests = [];

    /// <summary>The player's record of this level; null for the first lesson.</summary>
    public CampaignLevelData? saveLevelData { get; private set; }

    /// <summary>Watches the fight to find out what the player could do better.</summary>
    DefeatAdvice advice = null!;

    static CampaignSaveData Progress => DataManager.Instance.campaignSaveData;

    protected override void OnCreated() => Instance = this;

    protected override void OnDestroyed()
    {
        StopListening();
        CampaignTaskManager.Clear();
    }

    /// <summary>Opens a level behind the loading screen. The caller has already taken its price.</summary>
    public static void StartCampaign(CampaignLevel.LevelInfo level) =>
        Controller.Open(SceneKey.CAMPAIGN, static () => Instance, stage => stage.SetUp(level));

    /// <summary>Builds and starts a level.</summary>
    public async Task SetUp(CampaignLevel.LevelInfo level)
    {
        levelInfo = level;
        var player = await SpawnHunters();
        isProcessing = true;
        saveLevelData = level.level == 0 ? null : Progress.GetLevelData(level);

        Current = this;
        ClearListeners();
        shownLevel = level.shownLevel;
        totalEnemy = level.arenas.Sum(static arena => arena.totalEnemy);
        player.Object.Hide();
        await Get<CampaignMapBuilder>()!.SetUp(level);
        var map = Get<CampaignMapBuilder>()!.tempMap!;
        SoundManager.Instance?.ChangeMusic(map.Get<StageTheme>()!.StageMusic, MusicVolume, noFade: true);
        foreach (var zone in map.AllBelow<BattleArenaZone>(includeHidden: true)) zone.onDone += () => ShowWay(zone);
        SetUpTasks();

        player.Object.Show();
        if (!player.SetUp()) throw new InvalidOperationException("the hunters cannot fight");
        (advice = new DefeatAdvice(player)).Begin();
        player.SetPosition(Start, 1);
        player.animPars.Hide();
        CameraController.Instance?.Snap();
        await Tasks.Delay(500);
        await ShowPlayer(player);
        await Tasks.Delay(50);

        CampaignGameUI.Instance?.SetUp();
        if (saveLevelData is { } record) record.totalRetry++;   // counts as lost until it is won
        Character.onDie += OnDie;
        GoldChest.onChestBroke += OnChestBroken;
        RaiseStageStart();
        onStageBegin?.Invoke();
        if (level.IsSubLevel()) RankCongratPanel.Instance?.SetUp(LocalizationHandler.GetText("Campaign/ChallengeStage"));
        CampaignGameUI.Instance?.BeginFight();
    }

    /// <summary>Starts the star tasks. The first lesson has none.</summary>
    void SetUpTasks()
    {
        if (saveLevelData is null) return;
        for (var i = 0; i < levelInfo.taskIds.Length; i++)
        {
            var task = CampaignTaskCollectionSO.GetTask(levelInfo.taskIds[i].taskId).SetUp(levelInfo.taskIds[i].configs);
            task.isFinished = saveLevelData.taskStates[i];
            CampaignTaskManager.AddTask(task);
        }
        CampaignTaskManager.InitTask();
    }

    // While it runs

    /// <summary>
    /// The death of the hunters loses the level. Otherwise counts the dead enemy, which does not decide the level: its gate is open
    /// from the start, and leaving through it wins.
    /// </summary>
    void OnDie(Character victim, Character? attacker, int skillSource)
    {
        if (victim.IsHunter) Lose();
        else if (++totalKilledEnemy >= totalEnemy) RaiseStageFinished();
    }

    /// <summary>After a fight, lets an arrow show where the level goes on. The first lesson has another arrow.</summary>
    void ShowWay(BattleArenaZone arena)
    {
        if (isProcessing && saveLevelData is not null && gate is { } exit) GoOnSign.Instance?.Point(exit.Object.Position, arena.leadsLeft ? -1 : 1);
    }

    /// <summary>
    /// Shows the chest's reward. It is granted only when the level is won, and only then the chest stays broken.
    /// </summary>
    void OnChestBroken(GoldChest chest)
    {
        if (saveLevelData is null) return;
        brokenChests.Add((chest.id, chest.chestType == GoldChest.ChestType.GoldenChest));
        if (levelInfo.chestRewardPackages.ElementAtOrDefault(chest.id) is not { } reward)
        {
            Log.Error($"{levelInfo.level}: chest {chest.id} has no reward");
            return;
        }
        chestRewards.Add(reward);
        ChestRewardPanel.Instance?.SetUp([reward]);
    }

    void StopListening()
    {
        Character.onDie -= OnDie;
        GoldChest.onChestBroke -= OnChestBroken;
    }
}
