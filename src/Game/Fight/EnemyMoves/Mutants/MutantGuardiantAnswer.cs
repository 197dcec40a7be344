using Engine.Time;
using Game.Fight.Combat.Fighters;
using Game.Fight.EnemyMoves.Shared;

namespace Game.Fight.EnemyMoves.Mutants;

/// <summary>
/// A move that goes on when the guardian is struck. If another one has begun meanwhile, it ends without a trace: neither
/// the guardian's pose nor its move set are its own any more.
/// </summary>
public abstract class MutantGuardiantAnswer : EnemyMove
{
    protected MutantGuardiantHolder Moves => (MutantGuardiantHolder)att;

    protected bool IsOvertaken => Enemy.isDead || Enemy.isCC || Moves.IsPlayingOtherThan(this);

    /// <summary>Plays an animation to its end; who is overtaken only waits.</summary>
    protected Wait Pose(string group, string animation, bool loop = false) =>
        IsOvertaken ? Wait.Frame : Wait.Seconds(Play(Enemy, group, animation, loop).Duration);

    public override void EndAttack(Character character)
    {
        if (IsOvertaken) isActivating = isRest = false;
        else base.EndAttack(character);
    }
}
