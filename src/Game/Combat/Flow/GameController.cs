using Engine.Objects;
using Game.Combat.Fighters;
using Game.Dungeon;

namespace Game.Combat.Flow;

/// <summary>A running stage: whether it goes on, and whom the enemies chase. Every mode has its own kind.</summary>
public abstract class GameController : Component
{
    /// <summary>The stage is set up and begins.</summary>
    public static event Action? onStageStart;

    /// <summary>The last enemy has died.</summary>
    public event Action? onStageFinished;

    [NotAuthored] public bool isFinished, isProcessing;
    [NotAuthored] public ITarget? enemyTarget;

    /// <summary>The exit of the stage.</summary>
    [NotAuthored] public DungeonGateCheckPoint? gate;

    /// <summary>The exit stays shut until the last enemy has died.</summary>
    public virtual bool OpensGateAtEnd => false;

    /// <summary>Percent of their attack that enemies strike with.</summary>
    [NotAuthored] public int enemyNeftAttack = 100;

    public virtual void Finish() { }
    public virtual void Lose() { }

    protected static void RaiseStageStart() => onStageStart?.Invoke();
    /// <summary>A new stage: nobody of the last one listens any more.</summary>
    protected void ForgetListeners() => (onStageStart, onStageFinished) = (null, null);

    protected void RaiseStageFinished() => onStageFinished?.Invoke();
}
