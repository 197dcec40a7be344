using Engine.Objects;
using Engine.Skeletons;
using Engine.Templates;
using Game.Fight.Combat.Effects;
using Game.Fight.Combat.Fighters;
using Game.Fight.Enemies.Moves;

namespace Game.Fight.Enemies.Mutants;

/// <summary>Base of the mutant mage's spells. As a warning, fire gathers at the mage before a spell is cast.</summary>
public abstract class MutantSpell : EnemyMove
{
    [NamesEffect] public string chargeObj = "orb-charge";

    Effecter chargeEffecter = null!;   // the fire that gathers before the spell

    protected MutantMage Mage => (MutantMage)Enemy;

    /// <summary>Where the fire gathers before the spell: at the staff, unless overridden.</summary>
    protected virtual GameObject ChargePoint => Mage.staff;

    protected override void OnInit() => chargeEffecter = MakeEffect(chargeObj);

    protected override void AnimationState_AttackEvent(AnimationEntry entry, AnimationEvent mark)
    {
        base.AnimationState_AttackEvent(entry, mark);
        if (mark is { Name: "pre_attack_tracking", Text: "start" }) OnCharge();
    }

    /// <summary>Called when the fire begins to gather: shows it and plays the sounds.</summary>
    protected virtual void OnCharge()
    {
        Enemy.soundHandler?.Play("MutantMageFireBoulder.magicReadySFX");
        PlaySound(Enemy.soundData.growlSFXs);
        chargeEffecter.Active(ChargePoint.Position).SetParent(ChargePoint);
    }

    /// <summary>Also removes the gathered fire, even if the spell was cancelled.</summary>
    public override void EndAttack(Character character)
    {
        chargeEffecter.ImediatelyStop();
        base.EndAttack(character);
    }
}
