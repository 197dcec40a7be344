using Engine.Objects;

namespace Game.Combat;

/// <summary>A running stage: whether it goes on, and whom the enemies chase. Every mode has its own kind.</summary>
public abstract class GameController : Component
{
    /// <summary>The stage is set up and begins.</summary>
    public static event Action? onStageStart;

    /// <summary>The last enemy has died.</summary>
    public event Action? onStageFinished;

    [NotAuthored] public bool isFinished, isProcessing;
    [NotAuthored] public ITarget? enemyTarget;

    /// <summary>Percent of their attack that enemies strike with.</summary>
    [NotAuthored] public int enemyNeftAttack = 100;

    public virtual void Finish() { }
    public virtual void Lose() { }

    protected static void RaiseStageStart() => onStageStart?.Invoke();
    protected void RaiseStageFinished() => onStageFinished?.Invoke();
}
