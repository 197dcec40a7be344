using Engine.Time;
using Game.Fight.Combat.Fighters;
using Game.Fight.EnemyMoves.Shared;

namespace Game.Fight.EnemyMoves.Mutants;

/// <summary>
/// A move that goes on when the guardian is hit. Once the guardian is staggered or busy with another move, this one no longer
/// changes its animation or state.
/// </summary>
public abstract class UninterruptibleMove : EnemyMove
{
    protected MutantGuardiantHolder Moves => (MutantGuardiantHolder)att;

    /// <summary>Whether the guardian is dead, staggered, or busy with another move.</summary>
    protected bool IsReplaced => Enemy.isDead || Enemy.isCC || Moves.IsPlayingOtherThan(this);

    /// <summary>Plays an animation and waits for its end, or just for one frame if another move has begun.</summary>
    protected Wait PlayUnlessReplaced(string group, string animation, bool loop = false) =>
        IsReplaced ? Wait.Frame : Wait.Seconds(Play(Enemy, group, animation, loop).Duration);

    public override void EndAttack(Character character)
    {
        if (IsReplaced) isActivating = isRest = false;
        else base.EndAttack(character);
    }
}
