/*
 * Plays a single clip, then rests before the move ends. OnLeap raises the dust, and the attack
 * mark brings the slash and its trail, so DoAttack itself deals no damage.
 */
using Engine.Skeletons;
using Engine.Templates;
using Engine.Time;
using Game.Core.Data;
using Game.Fight.Combat.Effects;
using Game.Fight.Combat.Fighters;

namespace Game.Fight.Enemies.Mutants;

/// <summary>The mutant assassin leaps at the target, slashes and rests.</summary>
public sealed class MutantAssassinDashStrike : MutantLeap
{
    [Cell("jump s")] public float totalTimeJump = 0.55f;   // seconds of the leap
    [Cell("rest s")] public float timeRest = 1;
    [NamesClip] public string comboName = "attack/combo_2";
    [NamesEffect] public string slashEffect = "slash-3-short-demon", smokeEffect = "dust-jump";

    Effecter currentSlash = null!;
    Effecter currentSmoke = null!;   // dust where the assassin takes off

    protected override float LeapSeconds => totalTimeJump;

    /// <summary>
    /// Both effects must exist before the first attack, because OnLeap and OnAttackTracking use
    /// them without a null check.
    /// </summary>
    protected override void OnInit() => (currentSlash, currentSmoke) = (MakeEffect(slashEffect), MakeEffect(smokeEffect));

    protected override IEnumerable<Wait> DoAttack(Character character)
    {
        yield return PlayThrough(comboName);
        // The rest comes before EndAttack, so it still counts as part of the move.
        yield return RestFor(timeRest);
        EndAttack(character);
    }

    /// <summary>
    /// Takes position and facing at the moment of the call.
    /// </summary>
    protected override void OnLeap() => currentSmoke.Active(Enemy.Object.Position, Enemy.GetFacing());

    protected override void OnAttackTracking(AnimationEvent mark)
    {
        Swing(Hit(0));
        ShowTrail(currentSlash);
    }
}
