using Engine;
using Engine.Drawing;
using Engine.Time;
using Game.Core.Data.Localization;
using Game.Core.Data.Wallet;
using Game.Fight.Combat.Fighters;
using Game.Fight.Enemies;
using Game.Fight.Enemies.Bars;
using Game.Shell.Overlays;
using Game.Shell.Pools;
using Game.Shell.Popups;
using Game.Shell.Start;

namespace Game.Fight.Combat.Flow;

/// <summary>The ways to every stage and home.</summary>
public static class Controller
{
    /// <summary>Whom the enemies of the running stage chase; null when there is none.</summary>
    public static ITarget? Target => GameController.Current?.enemyTarget;

    /// <summary>
    /// The road on which all modes open: changes the scene and hands over to its stage controller, who lets the curtain
    /// open. If that fails, the player is told and brought home, and has back what was paid.
    /// </summary>
    public static void Open<T>(string scene, Func<T?> stage, Func<T, Task> setUp) where T : GameController
    {
        LeaveStage();
        foreach (var drawings in (string[])["battle/", "icons/battle/"]) SpriteLibrary.ReadAhead(drawings);   // bars and buttons come when the hunters stand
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

    /// <summary>The stage cannot be played: nobody is left behind a closed curtain.</summary>
    public static void GiveUp()
    {
        LevelLoading.Instance.TriggerClose();
        GoHome(static () => MessagePanel.Create(static panel =>
            panel.SetUp(LocalizationHandler.GetText("Common/SceneFailed", "This place could not be opened."))));
    }

    public static void GoHome(Action? then = null)
    {
        LeaveStage();
        LevelLoading.Instance.Active(SceneKey.MENU, onDone: then);
    }

    /// <summary>The present stage can neither be won nor lost any more while the loading screen fades in.</summary>
    static void LeaveStage()
    {
        GameController.Current?.Abandon();
        ClearSpawner();
    }

    /// <summary>Everything that a stage took from its pools goes back.</summary>
    public static void ClearSpawner()
    {
        ObjectAddressableSpawner.Instance?.ClearAll();
        EnemyAddressableSpawner.Instance?.ClearAll();
        PoolingManager.Instance?.ClearAll();
        PointTriggerSpawner.Instance?.ClearAll();
        HealthBarSpawner.Instance?.ClearAll();
    }
}
