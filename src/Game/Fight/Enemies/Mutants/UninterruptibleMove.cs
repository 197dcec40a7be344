using Engine.Time;
using Game.Fight.Combat.Fighters;
using Game.Fight.Enemies.Moves;

namespace Game.Fight.Enemies.Mutants;

/// <summary>
/// A move of the mutant guardian that goes on when it is hit. While the guardian is staggered or busy with another move, this one
/// does not change its animation or state.
/// </summary>
public abstract class UninterruptibleMove : EnemyMove
{
    protected MutantGuardiantHolder Moves => (MutantGuardiantHolder)att;

    /// <summary>Whether the guardian is dead, staggered, or busy with another move.</summary>
    protected bool IsReplaced => Enemy.isDead || Enemy.isCC || Moves.IsPlayingOtherThan(this);

    /// <summary>Plays an animation and waits for its end. If <see cref="IsReplaced"/>, it only waits for one frame.</summary>
    protected Wait PlayUnlessReplaced(string group, string animation, bool loop = false) =>
        IsReplaced ? Wait.Frame : Wait.Seconds(Play(Enemy, group, animation, loop).Duration);

    /// <summary>Ends the move. The guardian stands idle afterwards, unless <see cref="IsReplaced"/>.</summary>
    public override void EndAttack(Character character)
    {
        if (IsReplaced) isActivating = isRest = false;
        else base.EndAttack(character);
    }
}
