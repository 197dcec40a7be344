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
using Game.Fight.Enemies.Bars;
using Game.Fight.Hunters;
using Game.Journey.Campaign.Stage;
using Game.Journey.Dungeon.Cards;
using Game.Journey.Dungeon.Rules;
using Game.Journey.Dungeon.Screens;
using Game.Journey.Dungeon.SideQuests;
using Game.Shell.Overlays;
using Game.Shell.Start;

namespace Game.Journey.Dungeon.Run;

/// <summary>What a stage begins with, for auto-play: the old man's cards, a fountain, or the way to the fight.</summary>
public enum DungeonPhase { BuffCard, Fountain, Normal }

/// <summary>
/// Runs a dungeon stage after stage, with the old man's cards in between. This file holds the run's data, its start and its
/// continuation; the other files its stages, fights, transitions, end and record in the save. What is special about challenges,
/// towers and holiday dungeons is in the run's <see cref="Kind"/>.
/// </summary>
public sealed partial class BattleDungeonController : GameController
{
    public const int NoChallenge = -1;   // the tier of runs without challenge rules

    public static BattleDungeonController? Instance { get; private set; }

    /// <summary>The player has entered a dungeon, challenge or tower, for a new run or to continue one.</summary>
    public static event Action? onDungeonEnter;

    /// <summary>A stage is ready to be played, before its fight. Not raised for fountains and side quests.</summary>
    public static event Action? onStageBegin;

    /// <summary>The hunters have won a stage and left it. Passes its number, counted from 1, and the dungeon's id.</summary>
    public static event Action<int, int>? onStageEnded;

    /// <summary>The old man, a fountain, or the way to the fight is ready. Not raised for side quests.</summary>
    public static event Action<DungeonPhase>? onPhaseBegin;

    // Set by the scene

    public CampaignMapBuilder builder = null!;
    public DungeonOldman oldman = null!;
    public DungeonStartPoint startPoint = null!;

    /// <summary>Leads to the platform stage between two stages.</summary>
    public PointTrigger platformPortal = null!;

    /// <summary>The bar over the person in a side quest, or over her cage. Shows the hits that are left.</summary>
    public NPCHealthBar personBar = null!;

    /// <summary>All kinds of runs, from which the one of this run is chosen.</summary>
    public IRunKinds kinds = null!;

    // The run

    public DungeonModeDataSO dungeonData { get; private set; } = null!;

    /// <summary>The challenge tier, 0 to 2; otherwise <see cref="NoChallenge"/>.</summary>
    public int challengeTier { get; private set; } = NoChallenge;

    /// <summary>What sets this kind of run apart from others.</summary>
    public RunKind Kind { get; private set; } = null!;

    /// <summary>The run's working copy of its record. <see cref="SaveProgress"/> writes it into the save.</summary>
    public DungeonSaveData currentSave { get; private set; } = null!;

    /// <summary>The cards held, in the order in which they were taken.</summary>
    public List<BuffData> playerBuffs { get; private set; } = [];

    /// <summary>The stats of Zeduz and Rovo before any card is applied.</summary>
    public CharacterInfo[] playerDefaultStats { get; private set; } = [];

    /// <summary>The side quest that is being played; null during stages and fountains.</summary>
    public SideQuestSO? sideQuest { get; private set; }

    /// <summary>The rules of the challenge tier; empty in other runs.</summary>
    public readonly ChallengeRules rules = new();

    /// <summary>The state of the run, from which the properties below are derived.</summary>
    public RunPhase Phase { get; private set; }

    /// <summary>A fight is going on.</summary>
    public bool isReady => Phase == RunPhase.Fight;

    /// <summary>The hunters have lost this stage. True until they are revived or the run is left.</summary>
    public bool isLost => Phase == RunPhase.Lost;

    /// <summary>The hunters have left the stage, and only panels follow.</summary>
    public bool HasLeft => Phase == RunPhase.Left;

    /// <summary>The fight is won, or the stage is a fountain. The run itself may go on.</summary>
    public override bool isFinished => PhaseAfterRevival is RunPhase.Cleared or RunPhase.Fountain or RunPhase.Left;

    /// <summary>The hunters are on a stage and have neither lost nor left it. Also true before and after the fight.</summary>
    public override bool isProcessing => Phase is RunPhase.BeforeFight or RunPhase.Fight or RunPhase.Cleared or RunPhase.Fountain or RunPhase.SideQuest;

    /// <summary>The phase, or after a defeat the phase to which a revival returns.</summary>
    RunPhase PhaseAfterRevival => isLost ? phaseOfDefeat : Phase;

    /// <summary>Watches the fight to find out what the player could do better.</summary>
    DefeatAdvice advice = null!;

    static PlayerController Player => PlayerController.Instance!;

    /// <summary>The stages and rewards of the run's dungeon.</summary>
    public DungeonGroupData Dungeon => SheetDataManager.Instance.dungeonMapData.dungeonStageData[dungeonData.id];

    /// <summary>Always true: a stage's gate opens after its last enemy. That of a platform stage is open from the start.</summary>
    public override bool OpensGateAtEnd => true;

    protected override void OnCreated()
    {
        Instance = this;
        World.Current.Closing += SaveOnClosing;
    }

    /// <summary>Resets cards, rules and side quest, since their objects are shared by all runs.</summary>
    protected override void OnDisabled()
    {
        Character.onDie -= OnCharacterDie;
        if (PlayerController.Instance is { IsDestroyed: false } player) player.GetBuffHandler().Clear();
        sideQuest?.Clear();
        rules.Clear();
    }

    protected override void OnDestroyed()
    {
        if (World.IsRunning) World.Current.Closing -= SaveOnClosing;
    }

    /// <summary>The scene is being left: nothing that still happens on the stage counts.</summary>
    public override void Abandon()
    {
        DungeonGameUI.Instance?.timer.Clear();
        Enter(RunPhase.Closed);
    }

    /// <summary>Enters the next phase. Returns false if the run has already left the phase it would follow.</summary>
    bool Enter(RunPhase next)
    {
        if (!Phase.LeadsTo(next)) return false;
        Phase = next;
        return true;
    }

    /// <summary>Opens the scene of a dungeon and begins a run, or continues the one that was left.</summary>
    public static void StartDungeon(int dungeonId) => StartChallenge(dungeonId, NoChallenge);

    /// <summary>Begins or continues a run under the rules of a challenge tier, 0 to 2.</summary>
    public static void StartChallenge(int dungeonId, int tier) => Controller.Open(
        SceneKey.DUNGEON, static () => Instance, run => run.SetUp(SheetDataManager.Instance.dungeonDataDict[dungeonId], tier));

    /// <summary>Begins or continues the run. Called once the scene is loaded.</summary>
    public async Task SetUp(DungeonModeDataSO dungeon, int tier)
    {
        (dungeonData, challengeTier, Kind) = (dungeon, tier, kinds.Of(dungeon.id, tier));
        enemyNeftAttack = Dungeon.enemyNeftAttack;
        Current = this;
        ClearListeners();
        LoadProgress();

        var player = await SpawnHunters();
        if (!player.SetUp()) throw new InvalidOperationException("the hunters cannot fight");
        advice = new DefeatAdvice(player);
        Character.onDie += OnCharacterDie;
        rules.Begin(Kind.Rules, currentSave.challengeProgress, OnRuleBroken);
        playerDefaultStats = [player.cInfos[0].Clone(), player.cInfos[1].Clone()];
        playerBuffs = HeldCards.FromSave(currentSave.buffs);
        ApplyCards();
        RestoreHealth(player);
        if (Profile.userSaveData.Lesson == VillageLesson.FirstRun) Profile.userSaveData.Lesson = VillageLesson.FindWishes;
        onDungeonEnter?.Invoke();

        await OpenSavedStep();
        LevelLoading.Instance.TriggerClose();
        if (currentSave.isBeaten) Lose();
        if (Kind.AnnouncedName is { } title) RankCongratPanel.Instance?.SetUp(title);
    }

    /// <summary>
    /// Opens the stage, fountain or side quest that the run's record names. Skips a side quest that cannot be played.
    /// </summary>
    Task OpenSavedStep()
    {
        if (currentSave.step == StageStep.SideQuest && NextQuest == null) Advance();   // the quest does not exist any more, or auto-play is on
        return currentSave.step switch
        {
            StageStep.Fountain => EnterFountain(),
            StageStep.SideQuest => EnterSideQuest(NextQuest!),
            _ => SetUpStage(),
        };
    }

    // For screens

    /// <summary>The stage's number and the last one, such as "Stage 13/30".</summary>
    public string StageText =>
        string.Format(LocalizationHandler.GetText("InGame/StageBanner"), Kind.StagesBefore + stage + 1, Kind.StagesBefore + Dungeon.stages.Count);

    /// <summary>The stage's number, such as "Stage 13".</summary>
    public string StageName => $"{LocalizationHandler.GetText("Episode/Stage")} {Kind.StagesBefore + stage + 1}";

    // The hunters

    /// <summary>Recalculates the hunters' stats from the original ones and all held cards.</summary>
    void ApplyCards()
    {
        Player.SetProfiles(playerDefaultStats[0].Clone(), playerDefaultStats[1].Clone());
        Player.GetBuffHandler().SetUp(playerBuffs);
        rules.OnApplyBuff();
        Player.SetHealth(Math.Min(Player.currentHp, Player.GetMaxHealth()), Math.Min(Player.storeCurrentHp, Player.GetOtherMaxHealth()));
    }

    /// <summary>Sets the hunters' saved health. If the active one is dead, swaps them.</summary>
    void RestoreHealth(PlayerController player)
    {
        if (currentSave.currentHP is not [var zeduz, var rovo] || zeduz + rovo <= 0) return;
        var (present, other) = player.currentCharacter == 0 ? (zeduz, rovo) : (rovo, zeduz);
        player.SetHealth(Math.Clamp(present, 0, player.GetMaxHealth()), Math.Clamp(other, 0, player.GetOtherMaxHealth()));
        if (player.currentHp < 1) player.ChangeCharacter();
    }

    /// <summary>Puts the hunters at a position, where they stand still.</summary>
    public void Place(Vector2 place)
    {
        Player.StopMoving();
        Player.SetPosition(place, 1);
        CameraController.Instance?.Snap();
    }
}
