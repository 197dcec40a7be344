using System.Numerics;
using Engine;
using Game.Core.Data.Hunters;
using Game.Core.Data.Localization;
using Game.Core.Data.Saves;
using Game.Core.Registry;
using Game.Fight.Combat.CameraWork;
using Game.Fight.Combat.Fighters;
using Game.Fight.Combat.Flow;
using Game.Fight.Combat.Hud;
using Game.Fight.Combat.Hunters;
using Game.Fight.Enemies.Bars;
using Game.Journey.Campaign.Stage;
using Game.Journey.Dungeon.Cards;
using Game.Journey.Dungeon.Screens;
using Game.Journey.Dungeon.SideQuests;
using Game.Journey.DungeonModes;
using Game.Journey.DungeonModes.Challenges;
using Game.Shell.Overlays;
using Game.Shell.Start;

namespace Game.Journey.Dungeon.Run;

/// <summary>What a stage begins with.</summary>
public enum DungeonPhase { BuffCard, Fountain, Normal }

/// <summary>
/// Plays a dungeon, an event dungeon or a tower: stage after stage, with the old man's cards between them. Here lies what
/// a run knows and how it begins or goes on; the files beside tell of its stages, its fights, its ways on and its end.
/// </summary>
public sealed partial class BattleDungeonController : GameController
{
    public const int NoChallenge = -1;

    const float MusicVolume = 0.2f;

    public static BattleDungeonController? Instance { get; private set; }

    /// <summary>A run begins; a stage is ready to be played.</summary>
    public static event Action? onDungeonEnter, onStageBegin;

    /// <summary>A stage was finished: its number from 1, and the dungeon's id.</summary>
    public static event Action<int, int>? onStageEnded;
    public static event Action<DungeonPhase>? onPhaseBegin;

    // Set by the scene

    public CampaignMapBuilder builder = null!;
    public DungeonOldman oldman = null!;
    public DungeonStartPoint startPoint = null!;

    /// <summary>Leads onto the boards between two stages.</summary>
    public PointTrigger platformPortal = null!;

    /// <summary>Hangs over somebody whom the hunters protect.</summary>
    public NPCHealthBar personBar = null!;

    // The run

    public DungeonModeDataSO dungeonData { get; private set; } = null!;

    /// <summary>0 to 2 under the rules of a challenge.</summary>
    public int challengeTier { get; private set; } = NoChallenge;

    /// <summary>The run's own record; <see cref="SaveProgress"/> puts it into the save.</summary>
    public DungeonSaveData currentSave { get; private set; } = null!;

    /// <summary>The cards held, in the order in which they were taken.</summary>
    public List<BuffData> playerBuffs { get; private set; } = [];

    /// <summary>The hunters as they came, before any card.</summary>
    public CharacterInfo[] playerDefaultStats { get; private set; } = [];

    public SideQuestSO? sideQuest { get; private set; }

    /// <summary>Of the challenge tier; none in other runs.</summary>
    public readonly ChallengeRules rules = new();

    /// <summary>Where the run stands; the questions below are asked of it.</summary>
    public RunPhase Phase { get; private set; }

    /// <summary>The stage's fight goes on.</summary>
    public bool isReady => Phase == RunPhase.Fight;

    /// <summary>The hunters lie on the ground.</summary>
    public bool isLost => Phase == RunPhase.Beaten;

    /// <summary>The hunters have left the stage, through its gate or upwards.</summary>
    public bool HasLeft => Phase == RunPhase.Left;

    public override bool isFinished => Standing is RunPhase.Cleared or RunPhase.Fountain or RunPhase.Left;
    public override bool isProcessing => Phase is RunPhase.Road or RunPhase.Fight or RunPhase.Cleared or RunPhase.Fountain or RunPhase.SideQuest;

    /// <summary>For hunters on the ground: where they will stand again.</summary>
    RunPhase Standing => isLost ? fellIn : Phase;

    DefeatAdvice advice = null!;

    static PlayerController Player => PlayerController.Instance!;

    public DungeonGroupData Dungeon => SheetDataManager.Instance.dungeonMapData.dungeonStageData[dungeonData.id];
    public override bool OpensGateAtEnd => true;

    protected override void OnCreated()
    {
        Instance = this;
        World.Current.Closing += KeepOnClosing;
    }

    /// <summary>The scene ends: cards and quests are shared by all runs and must forget this one.</summary>
    protected override void OnDisabled()
    {
        Character.onDie -= OnCharacterDie;
        if (PlayerController.Instance is { IsDestroyed: false } player) player.GetBuffHandler().Clear();
        sideQuest?.Clear();
        rules.Clear();
    }

    protected override void OnDestroyed()
    {
        if (World.IsRunning) World.Current.Closing -= KeepOnClosing;
    }

    public override void Abandon()
    {
        DungeonGameUI.Instance?.timer.Clear();
        Enter(RunPhase.Closed);
    }

    /// <summary>Answers whether that may come now; else something else was faster.</summary>
    bool Enter(RunPhase next)
    {
        if (!Phase.LeadsTo(next)) return false;
        Phase = next;
        return true;
    }

    /// <summary>Begins a run, or goes on with one that was left.</summary>
    public static void StartDungeon(int dungeonId) => StartChallenge(dungeonId, NoChallenge);

    /// <summary>The same dungeon under the rules of a tier, 0 to 2.</summary>
    public static void StartChallenge(int dungeonId, int tier) => Controller.Open(
        SceneKey.DUNGEON, static () => Instance, run => run.SetUp(SheetDataManager.Instance.dungeonDataDict[dungeonId], tier));

    /// <summary>Begins a run, or goes on where it was left.</summary>
    public async Task SetUp(DungeonModeDataSO dungeon, int tier)
    {
        (dungeonData, challengeTier) = (dungeon, tier);
        enemyNeftAttack = Dungeon.enemyNeftAttack;
        Current = this;
        ForgetListeners();
        var isNew = LoadProgress();

        var player = await CallHunters();
        if (!player.SetUp()) throw new InvalidOperationException("the hunters cannot fight");
        advice = new DefeatAdvice(player);
        Character.onDie += OnCharacterDie;
        if (tier != NoChallenge) rules.Begin(dungeon.id, tier, currentSave.challengeProgress, OnRuleBroken);
        playerDefaultStats = [player.cInfos[0].Clone(), player.cInfos[1].Clone()];
        playerBuffs = HeldCards.FromSave(currentSave.buffs);
        ApplyCards();
        RestoreHealth(player);
        if (Profile.userSaveData.Lesson == VillageLesson.FirstRun) Profile.userSaveData.Lesson = VillageLesson.FindWishes;
        if (isNew) onDungeonEnter?.Invoke();

        await GoOn();
        LevelLoading.Instance.TriggerClose();
        if (currentSave.isBeaten) Lose();
        if (Title is { } title) RankCongratPanel.Instance?.SetUp(title);
    }

    /// <summary>To the place of the stage at which the record stands.</summary>
    Task GoOn()
    {
        if (currentSave.step == StageStep.SideQuest && NextQuest == null) Advance();   // the tables know nobody there any more
        return currentSave.step switch
        {
            StageStep.Fountain => EnterFountain(),
            StageStep.SideQuest => EnterSideQuest(NextQuest!),
            _ => SetUpStage(),
        };
    }

    string? Title => dungeonData switch
    {
        _ when challengeTier != NoChallenge => LocalizationHandler.GetText($"Challenge/Tier{challengeTier + 1}"),
        { isTower: true } or { id: >= 100 and <= 102 } => DungeonModeDataSO.NameOf(dungeonData.id),
        _ => null,
    };

    // For screens

    /// <summary>The three towers of a season count their floors on.</summary>
    int FloorsBelow => dungeonData.isTower ? (dungeonData.id - TowerSaveData.FirstTower) * Dungeon.stages.Count : 0;

    /// <summary>"Stage 13/30".</summary>
    public string StageText => string.Format(LocalizationHandler.GetText("InGame/StageBanner"), FloorsBelow + stage + 1, FloorsBelow + Dungeon.stages.Count);

    /// <summary>"Stage 13".</summary>
    public string StageName => $"{LocalizationHandler.GetText("Episode/Stage")} {FloorsBelow + stage + 1}";

    // The hunters

    /// <summary>Every held card works anew on the hunters as they came.</summary>
    void ApplyCards()
    {
        Player.SetProfiles(playerDefaultStats[0].Clone(), playerDefaultStats[1].Clone());
        Player.GetBuffHandler().SetUp(playerBuffs);
        rules.OnApplyBuff();
        Player.SetHealth(Math.Min(Player.currentHp, Player.GetMaxHealth()), Math.Min(Player.storeCurrentHp, Player.GetOtherMaxHealth()));
    }

    void RestoreHealth(PlayerController player)
    {
        if (currentSave.currentHP is not [var zeduz, var rovo] || zeduz + rovo <= 0) return;
        var (present, other) = player.currentCharacter == 0 ? (zeduz, rovo) : (rovo, zeduz);
        player.SetHealth(Math.Clamp(present, 0, player.GetMaxHealth()), Math.Clamp(other, 0, player.GetOtherMaxHealth()));
        if (player.currentHp < 1) player.ChangeCharacter();
    }

    public void Place(Vector2 place)
    {
        Player.StopMoving();
        Player.SetPosition(place, 1);
        CameraController.Instance?.Snap();
    }
}
