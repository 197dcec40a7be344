/*
 * Gives the warning before a mage's spell and leaves the spell itself to subclasses. OnInit makes
 * the charge effect for each clone; the animation's "pre_attack_tracking" mark with the text
 * "start" then leads to OnGathering, which plays the sounds and shows the effect at Focus.
 * EndAttack stops it, so overrides of these methods have to call the base.
 */
using Engine.Objects;
using Engine.Skeletons;
using Game.Fight.Combat.Effects;
using Game.Fight.Combat.Fighters;
using Game.Fight.Enemies.Mutants;
using Game.Fight.EnemyMoves.Shared;
using Game.Shell.Sound;

namespace Game.Fight.EnemyMoves.Mutants;

/// <summary>A spell of the mutant mage. Fire gathers at a point of his before it is let go: that is the warning.</summary>
public abstract class MutantSpell : EnemyMove
{
    public string chargeObj = "orb-charge";
    static readonly string? magicReadySFX = SoundCatalogue.Clip("MutantMageFireBoulder.magicReadySFX");
    protected static readonly string? shootFireBallSFX = SoundCatalogue.Clip("MutantMageFireBoulder.shootFireBallSFX");

    Effecter chargeEffecter = null!;

    protected MutantMage Mage => (MutantMage)Enemy;

    /// <summary>Where the fire gathers.</summary>
    protected virtual GameObject Focus => Mage.staff;

    protected override void OnInit() => chargeEffecter = Effect(chargeObj);

    protected override void AnimationState_AttackEvent(AnimationEntry entry, AnimationEvent mark)
    {
        base.AnimationState_AttackEvent(entry, mark);
        if (mark is { Name: "pre_attack_tracking", Text: "start" }) OnGathering();
    }

    protected virtual void OnGathering()
    {
        Say(magicReadySFX);
        Say(Enemy.soundData.growlSFXs);
        // Attached to Focus, so the fire moves along with that point while the animation plays.
        chargeEffecter.Active(Focus.Position).SetParent(Focus);
    }

    public override void EndAttack(Character character)
    {
        chargeEffecter.ImediatelyStop();
        base.EndAttack(character);
    }
}
