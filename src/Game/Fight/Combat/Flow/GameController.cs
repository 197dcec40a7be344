using Engine.Objects;
using Engine.Templates;
using Engine.Time;
using Game.Core.Registry;
using Game.Fight.Combat.CameraWork;
using Game.Fight.Combat.Fighters;
using Game.Fight.Combat.Hunters;

namespace Game.Fight.Combat.Flow;

/// <summary>A running stage: whether it goes on, and whom the enemies chase. Every mode has its own kind.</summary>
public abstract class GameController : Component
{
    static GameController() => DataManager.IsStageRunning = static () => Current is { isProcessing: true };

    /// <summary>The one that is played, from its setting up until its scene ends.</summary>
    public static GameController? Current { get; protected set; }

    /// <summary>The stage is set up and begins.</summary>
    public static event Action? onStageStart;

    /// <summary>The last enemy has died.</summary>
    public event Action? onStageFinished;

    /// <summary>Nobody is left who could keep the hunters here.</summary>
    public virtual bool isFinished { get; protected set; }

    /// <summary>The stage can still be won or lost.</summary>
    public virtual bool isProcessing { get; protected set; }

    [NotAuthored] public ITarget? enemyTarget;

    /// <summary>The exit of the stage.</summary>
    [NotAuthored] public DungeonGateCheckPoint? gate;

    /// <summary>The exit stays shut until the last enemy has died.</summary>
    public virtual bool OpensGateAtEnd => false;

    /// <summary>The level that players read above all enemies here: what hunters have who are due. 0 where each shows its own.</summary>
    public int shownLevel { get; protected set; }

    /// <summary>Percent of their attack that enemies strike with.</summary>
    [NotAuthored] public int enemyNeftAttack = 100;

    /// <summary>The hunters leave: what still stands on the stage must not win or lose it behind the curtain.</summary>
    public virtual void Abandon() => isProcessing = false;

    /// <summary>The gate that was taken leads into a sub-level. Only campaigns have them.</summary>
    public virtual void MoveToSubLevel() { }

    public virtual void Finish() { }
    public virtual void Lose() { }

    protected static void RaiseStageStart() => onStageStart?.Invoke();

    /// <summary>A new stage: nobody of the last one listens any more.</summary>
    protected void ForgetListeners() => (onStageStart, onStageFinished) = (null, null);

    protected void RaiseStageFinished() => onStageFinished?.Invoke();

    /// <summary>Brings the hunters into the scene; the camera follows them, and the enemies too.</summary>
    protected async Task<PlayerController> CallHunters()
    {
        var player = Assets.Copy(await Assets.Load("Player")).Get<PlayerController>()!;
        if (CameraController.Instance is { } rig) rig.Hunter = player.playerCollider.Object.Find("CameraTarget");
        enemyTarget = player;
        return player;
    }

    /// <summary>The hunters rise out of a puff of smoke.</summary>
    protected static async Task ShowPlayer(PlayerController player)
    {
        player.animPars.Show();
        player.ShowSmoke();
        await Grow(player, from: 0, to: 1);
    }

    /// <summary>And sink into the floor.</summary>
    protected static async Task HidePlayer(PlayerController player)
    {
        player.ShowSmoke();
        await Grow(player, from: 1, to: 0);
        player.animPars.Hide();
    }

    static async Task Grow(PlayerController player, float from, float to)
    {
        for (var done = 0f; done < 1; done += 5 * Clock.FrameSeconds)
        {
            SetHeight(float.Lerp(from, to, done));
            await Tasks.NextFrame();
        }
        SetHeight(to);

        void SetHeight(float height) => player.animPars.Scale = player.animPars.Scale with { Y = Math.Max(0.01f, height) };
    }
}
