/*
 * Plays a single clip and ends the move with it, without a rest. MutantLeap takes the length of
 * the leap from LeapSeconds; the stab comes at the attack mark.
 */
using Engine.Skeletons;
using Engine.Templates;
using Engine.Time;
using Game.Core.Data;
using Game.Fight.Combat.Fighters;

namespace Game.Fight.Enemies.Mutants;

/// <summary>The archer leaps at the target and stabs.</summary>
public sealed class MutantArcherStab : MutantLeap
{
    [Cell("jump s")] public float totalTimeJump = 0.55f;   // seconds of the leap
    [NamesClip] public string comboName = "attack/mutant/combo_1";

    protected override float LeapSeconds => totalTimeJump;

    protected override IEnumerable<Wait> DoAttack(Character character)
    {
        yield return PlayThrough(comboName);
        EndAttack(character);
    }

    /// <summary>
    /// Every mark uses the first hit.
    /// </summary>
    protected override void OnAttackTracking(AnimationEvent mark) => Swing(Hit(0));
}
