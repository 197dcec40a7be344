using Engine.Objects;
using Engine.Templates;
using Engine.Time;
using Game.Core.Registry;
using Game.Fight.Combat.CameraWork;
using Game.Fight.Combat.Fighters;
using Game.Fight.Hunters;

namespace Game.Fight.Combat.Flow;

/// <summary>A running stage. Every mode has a subclass.</summary>
public abstract class GameController : Component
{
    protected const float MusicVolume = 0.2f;   // of the stages' music; 1 is full volume

    /// <summary>Lets the autosave find out whether a stage is running.</summary>
    static GameController() => DataManager.IsStageRunning = static () => Current is { isProcessing: true };

    /// <summary>The current stage, from its set-up until its scene ends.</summary>
    public static GameController? Current { get; protected set; }

    /// <summary>Raised when a stage has been set up and begins.</summary>
    public static event Action? onStageStart;

    /// <summary>Raised when the last enemy has been defeated.</summary>
    public event Action? onStageFinished;

    /// <summary>In dungeons: the fight is won, so the exit is open. In the campaign: the level is won or lost.</summary>
    public virtual bool isFinished { get; protected set; }

    /// <summary>Whether the stage can still be won or lost.</summary>
    public virtual bool isProcessing { get; protected set; }

    [NotAuthored] public ITarget? enemyTarget;   // what all enemies chase

    /// <summary>The exit of the stage.</summary>
    [NotAuthored] public DungeonGateCheckPoint? gate;

    /// <summary>Whether the exit stays shut until the last enemy is defeated.</summary>
    public virtual bool OpensGateAtEnd => false;

    /// <summary>The level shown above all enemies: the one recommended for the hunters. 0 if each shows its own.</summary>
    public int shownLevel { get; protected set; }

    /// <summary>Attack of the enemies on this stage, in percent of the usual one.</summary>
    [NotAuthored] public int enemyNeftAttack = 100;

    /// <summary>Ends the stage when the hunters leave it: it can no longer be won or lost while the scene changes.</summary>
    public virtual void Abandon() => isProcessing = false;

    /// <summary>Enters a sub-level. Only the campaign has them.</summary>
    public virtual void MoveToSubLevel() { }

    /// <summary>Ends the stage as won.</summary>
    public virtual void Finish() { }

    /// <summary>Ends the stage as lost.</summary>
    public virtual void Lose() { }

    protected static void RaiseStageStart() => onStageStart?.Invoke();

    /// <summary>Removes all listeners, for a new stage.</summary>
    protected void ClearListeners() => (onStageStart, onStageFinished) = (null, null);

    /// <summary>Reports that the last enemy is defeated, which opens the exit. The stage may go on.</summary>
    protected void RaiseStageFinished() => onStageFinished?.Invoke();

    /// <summary>Creates the hunters and makes them the target of the camera and the enemies.</summary>
    protected async Task<PlayerController> SpawnHunters()
    {
        var player = Assets.Copy(await Assets.Load("Player")).Get<PlayerController>()!;
        if (CameraController.Instance is { } rig) rig.Hunter = player.playerCollider.Object.Find("CameraTarget");
        enemyTarget = player;
        return player;
    }

    /// <summary>Lets the hunters rise out of the ground in a puff of smoke.</summary>
    public static async Task ShowPlayer(PlayerController player)
    {
        player.animPars.Show();
        player.ShowSmoke();
        await Grow(player, from: 0, to: 1);
    }

    /// <summary>Lets the hunters sink into the ground in a puff of smoke.</summary>
    public static async Task HidePlayer(PlayerController player)
    {
        player.ShowSmoke();
        await Grow(player, from: 1, to: 0);
        player.animPars.Hide();
    }

    /// <summary>Stretches the hunters from one height to another within 0.2 s. 1 is their normal height.</summary>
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
