using Engine;
using Engine.Objects;
using Engine.Templates;
using Engine.Time;
using Game.Core.Data.Localization;
using Game.Core.Registry;
using Game.Fight.Combat.Fighters;
using Game.Fight.Enemies.Bars;
using Game.Fight.Enemies.Spawners;
using Game.Journey.Campaign;
using Game.Journey.Campaign.Arenas;
using Game.Journey.Campaign.Lessons;
using Game.Journey.Campaign.Screens;
using Game.Journey.Campaign.Stage;
using Game.Journey.Dungeon;
using Game.Journey.Dungeon.Run;
using Game.Shell.Overlays;
using Game.Shell.Pools;
using Game.Shell.Popups;
using Game.Village.DressingRoom.Skins;

namespace Game.Fight.Combat.Flow;

/// <summary>The game's long-lived guide: it knows the running stage and starts every mode.</summary>
public sealed class Controller : Component
{
    const int Home = 1, Campaign = 2, Dungeon = 3, Trial = 4;   // the curtain's numbers of the scenes

    public static Controller? Instance { get; private set; }

    /// <summary>Set by each stage while it sets itself up.</summary>
    [NotAuthored] public GameController? gameController;

    TutorialData? tutorialData;

    /// <summary>The first lesson, for whoever has not finished it.</summary>
    public TutorialData Tutorial => tutorialData ??= Assets.Data<TutorialData>(nameof(TutorialData));

    /// <summary>Whom the enemies of the running stage chase; null when there is none.</summary>
    public static ITarget? Target =>
        Instance != null && Instance!.gameController != null ? Instance.gameController!.enemyTarget : null;

    /// <summary>Opens a level of the campaign behind the curtain.</summary>
    public static void StartCampaign(CampaignLevel.LevelInfo level) =>
        Open(Campaign, () => CampaignGameController.Instance, stage => stage.SetUp(level), LevelPrice.GiveBack);

    /// <summary>Opens the lesson that comes before the first level.</summary>
    public static void StartLesson() => Open(Campaign, static () => CampaignGameController.Instance, static async stage =>
    {
        await stage.SetUp(TutorialData.GetTutLevelInfo());
        if (stage.isProcessing) stage.Object.Add(new BattleLesson(Instance!.Tutorial));
    });

    /// <summary>Begins a run, or goes on with one that was left.</summary>
    public static void StartDungeon(int dungeonId, Action? onFailed = null) =>
        StartChallenge(dungeonId, BattleDungeonController.NoChallenge, onFailed);

    /// <summary>The same dungeon under the rules of a tier, 0 to 2.</summary>
    public static void StartChallenge(int dungeonId, int tier, Action? onFailed = null) => Open(
        Dungeon, static () => BattleDungeonController.Instance, run => run.SetUp(SheetDataManager.Instance.dungeonDataDict[dungeonId], tier), onFailed);

    /// <summary>Both hunters in a set of skins, named by the last four digits of its items, to run about in.</summary>
    public static void StartTrialSkin(string skinSet) =>
        Open(Trial, static () => TrialSkinMapController.Instance, stage => stage.SetUp(skinSet));

    /// <summary>
    /// The road on which all modes open: changes the scene and hands over to its stage controller, who lets the curtain
    /// open. If that fails, the player is told and brought home.
    /// </summary>
    static void Open<T>(int scene, Func<T?> stage, Func<T, Task> setUp, Action? onFailed = null) where T : GameController
    {
        LevelLoading.Instance.Active(scene, onDone: () => Begin().Forget(), isCloseManually: true, onFailed: onFailed);

        async Task Begin()
        {
            await Tasks.Frames(10);
            await Tasks.Until(() => stage() != null);
            await Tasks.Frames(10);
            try { await setUp(stage()!); }
            catch (Exception error)
            {
                Log.Error(error, "setting up a stage");
                onFailed?.Invoke();
                GiveUp();
            }
        }
    }

    /// <summary>The stage cannot be played: nobody is left behind a closed curtain.</summary>
    public static void GiveUp()
    {
        Instance?.gameController?.Abandon();
        LevelLoading.Instance.TriggerClose();
        GoHome(static () => MessagePanel.Create(static panel =>
            panel.SetUp(LocalizationHandler.GetText("Common/SceneFailed", "This place could not be opened."))));
    }

    public static void GoHome(Action? then = null)
    {
        ClearSpawner();
        LevelLoading.Instance.Active(Home, onDone: then);
    }

    /// <summary>Everything that a stage took from its pools goes back.</summary>
    public static void ClearSpawner()
    {
        ObjectAddressableSpawner.Instance?.ClearAll();
        EnemyAddressableSpawner.Instance?.ClearAll();
        PointTriggerSpawner.Instance?.ClearAll();
        HealthBarSpawner.Instance?.ClearAll();
    }

    protected override void OnCreated()
    {
        if (Instance != null)
        {
            Object.Destroy();
            return;
        }
        Instance = this;
        if (Object.Parent is null) Object.Survives = true;
    }

    protected override void OnDestroyed() { if (Instance == this) Instance = null; }
}
