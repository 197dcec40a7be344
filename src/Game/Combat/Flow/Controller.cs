using Engine.Objects;
using Engine.Templates;
using Engine.Time;
using Game.Campaign;
using Game.Campaign.Arenas;
using Game.Campaign.Lessons;
using Game.Campaign.Screens;
using Game.Campaign.Stage;
using Game.Combat.Fighters;
using Game.Enemies;
using Game.Enemies.Bars;
using Game.Enemies.Spawners;
using Game.Shell.Overlays;
using Game.Shell.Pools;

namespace Game.Combat.Flow;

/// <summary>The game's long-lived guide: it knows the running stage and starts every mode.</summary>
public sealed class Controller : Component
{
    const int Campaign = 2;   // the curtain's number of the scene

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

    /// <summary>Changes the scene and hands over to its stage controller, who lets the curtain open.</summary>
    static void Open<T>(int scene, Func<T?> stage, Func<T, Task> setUp, Action? onFailed = null) where T : GameController
    {
        LevelLoading.Instance.Active(scene, onDone: () => Begin().Forget(), isCloseManually: true, onFailed: onFailed);

        async Task Begin()
        {
            await Tasks.Frames(10);
            await Tasks.Until(() => stage() != null);
            await Tasks.Frames(10);
            await setUp(stage()!);
        }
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
