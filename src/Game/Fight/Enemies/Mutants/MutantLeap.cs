using Engine.Skeletons;
using Game.Fight.Combat.Flow;
using Game.Fight.Enemies.Moves;

namespace Game.Fight.Enemies.Mutants;

/// <summary>Base of mutants' moves with a leap. It leads to where the target stands when the leap begins.</summary>
public abstract class MutantLeap : EnemyMove
{
    protected abstract float LeapSeconds { get; }

    /// <summary>Also turns to the target and starts the leap, where the animation marks it.</summary>
    protected override void AnimationState_AttackEvent(AnimationEntry entry, AnimationEvent mark)
    {
        base.AnimationState_AttackEvent(entry, mark);
        if (mark is not { Name: "jump_tracking", Text: "start" } || Controller.Target is not { } target) return;
        var x = target.GetTransfrom().Position.X;
        Enemy.FaceCheck(x);
        Enemy.JumpToTarget(x, LeapSeconds);
        OnLeap();
    }

    /// <summary>Called when the leap begins.</summary>
    protected virtual void OnLeap() { }
}
