using Engine;
using Engine.Drawing;
using Engine.Time;
using Game.Core.Data.Localization;
using Game.Core.Data.Wallet;
using Game.Fight.Combat.Fighters;
using Game.Fight.Enemies;
using Game.Fight.Enemies.Bars;
using Game.Fight.Hunters.Moves;
using Game.Shell.Overlays;
using Game.Shell.Pools;
using Game.Shell.Popups;
using Game.Shell.Start;

namespace Game.Fight.Combat.Flow;

/// <summary>Opens stages and returns to the village.</summary>
public static class Controller
{
    /// <summary>The target of all enemies on the current stage; null if there is none.</summary>
    public static ITarget? Target => GameController.Current?.enemyTarget;

    /// <summary>
    /// Opens a stage of any mode: changes the scene and calls setUp, which also closes the loading screen. If that fails, the
    /// player gets back the cost of the entry and returns to the village with a message.
    /// </summary>
    /// <param name="stage">Returns the stage of the new scene, or null until it exists.</param>
    public static void Open<T>(string scene, Func<T?> stage, Func<T, Task> setUp) where T : GameController
    {
        LeaveStage();
        foreach (var drawings in (string[])["battle/", "icons/skills/"]) SpriteLibrary.ReadAhead(drawings);   // needed as soon as the hunters appear
        LevelLoading.Instance.Active(scene, onDone: () => Begin().Forget(), isCloseManually: true, onFailed: CurrencyManager.Instance.Refund);

        async Task Begin()
        {
            await Tasks.Frames(10);
            await Tasks.Until(() => stage() != null);
            await Tasks.Frames(10);
            try
            {
                await setUp(stage()!);
                CurrencyManager.Instance.DropRefund();
            }
            catch (Exception error)
            {
                Log.Error(error, "setting up a stage");
                CurrencyManager.Instance.Refund();
                GiveUp();
            }
        }
    }

    /// <summary>Returns to the village with a message, when a stage cannot be played.</summary>
    public static void GiveUp()
    {
        LevelLoading.Instance.TriggerClose();
        GoHome(static () => MessagePanel.Create(static panel =>
            panel.SetUp(LocalizationHandler.GetText("Common/SceneFailed", "This place could not be opened."))));
    }

    /// <summary>Ends the stage and opens the village.</summary>
    /// <param name="then">Called once the village has opened.</param>
    public static void GoHome(Action? then = null)
    {
        LeaveStage();
        LevelLoading.Instance.Active(SceneKey.MENU, onDone: then);
    }

    /// <summary>Ends the current stage, so that it can neither be won nor lost while the loading screen fades in.</summary>
    static void LeaveStage()
    {
        GameController.Current?.Abandon();
        ClearSpawner();
    }

    /// <summary>Returns everything on the stage to its pools, and extinguishes Rovo's fire pits.</summary>
    public static void ClearSpawner()
    {
        ObjectAddressableSpawner.Instance?.ClearAll();
        EnemyAddressableSpawner.Instance?.ClearAll();
        PoolingManager.Instance?.ClearAll();
        PointTriggerSpawner.Instance?.ClearAll();
        HealthBarSpawner.Instance?.ClearAll();
        FirePit_Spawner.Instance?.Deactive();
    }
}
