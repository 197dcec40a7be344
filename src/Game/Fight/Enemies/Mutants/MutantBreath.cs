using Engine.Objects;
using Engine.Skeletons;
using Engine.Templates;
using Game.Core.Data;
using Game.Fight.Combat.Effects;
using Game.Fight.Combat.Fighters;
using Game.Fight.Enemies.Moves;
using Game.Fight.Enemies.Projectiles;

namespace Game.Fight.Enemies.Mutants;

/// <summary>Base of the moves in which mutants breathe fire. The fire ends with the move, even if that is cancelled.</summary>
public abstract class MutantBreath : EnemyMove
{
    [Cell("flames s")] public float timeFlameThrow = 1.5f;

    /// <summary>Seconds between two hits on a hunter who stays in the fire.</summary>
    [Cell("delay s")] public float timeDelay = 0.3f;
    [Cell("rest s")] public float timeRest;
    [NamesEffect] public string flameThrowerObj = "FlameJet", chargeObj = "orb-charge";

    /// <summary>The jet that the move uses now. Each move creates its own.</summary>
    protected FlameThrowerMage thrower = null!;

    Effecter? charge;   // the glow before the fire

    /// <summary>Creates a jet that comes out of that point of the body.</summary>
    protected FlameThrowerMage MakeJet(GameObject from) => FlameThrowerMage.Make(flameThrowerObj, Enemy, from, timeDelay, Hit(0));

    protected override void AnimationState_AttackEvent(AnimationEntry entry, AnimationEvent mark)
    {
        base.AnimationState_AttackEvent(entry, mark);
        if (mark is { Name: "attack_tracking", Text: "end" }) StopFlameThrow();
        else if (mark is { Name: "pre_attack_tracking", Text: "start" })
        {
            charge ??= MakeEffect(chargeObj);
            charge.Active(thrower.Position).SetParent(thrower.Object);
        }
    }

    protected override void OnAttackTracking(AnimationEvent mark)
    {
        Enemy.soundHandler?.Play("MutantWarriorFireFart.fireStartSFX");
        Enemy.soundHandler?.Loop("MutantWarriorFireFart.fireLoopSFX");
        thrower.Active();
    }

    /// <summary>Ends the jet in use, its charge and its sound.</summary>
    protected void StopFlameThrow()
    {
        thrower.Deactive();
        charge?.ImediatelyStop();
        Enemy.soundHandler?.StopLoopFade(3);
    }

    public override void EndAttack(Character character)
    {
        StopFlameThrow();
        base.EndAttack(character);
    }
}
