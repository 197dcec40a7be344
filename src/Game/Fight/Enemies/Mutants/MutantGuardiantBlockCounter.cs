using System.Numerics;
using Engine.Skeletons;
using Engine.Templates;
using Engine.Time;
using Game.Core.Data;
using Game.Fight.Combat.Effects;
using Game.Fight.Combat.Fighters;

namespace Game.Fight.Enemies.Mutants;

/// <summary>
/// The guardian raises its gate, which absorbs damage from the front, then shoots a fireball and rests. Hunters can attack from
/// behind, or wait for the rest.
/// </summary>
public sealed class MutantGuardiantBlockCounter : UninterruptibleMove
{
    const float ShieldSeconds = 0.5f;   // after which the effect that shows the block starts again
    const float ShieldAhead = 1.5f;   // distance of that effect from the guardian, in units

    [Cell("rest s")] public float timeRest = 1;

    /// <summary>How much less damage hits from the front do while the gate is raised, in percent.</summary>
    [Cell("% less from the front")] public int counter = 100;
    [Cell("block s")] public float timeBlock = 2;   // seconds for which the gate is raised
    [NamesClip] public string comboName = "attack/mutant/combo_1_";
    [NamesEffect] public string shield = "shield-foe";

    Effecter blockShield = null!;   // shown in front of the guardian while the gate is raised
    int preReduceDmgFront;   // the usual reduction of damage from the front, in percent
    bool isGateRaised;

    protected override void OnInit() => blockShield = MakeEffect(shield);

    protected override IEnumerable<Wait> DoAttack(Character character)
    {
        PlaySound(Enemy.soundData.growlSFXs, 0.3f);
        RaiseGate();
        PlayUnlessReplaced(comboName, "1", loop: true);
        for (var left = timeBlock; left > 0; left -= ShieldSeconds)
        {
            blockShield.Active(Enemy.Position + new Vector2(ShieldAhead * Enemy.GetFacing(), 0), Enemy.GetFacing());
            yield return Wait.Seconds(Math.Min(left, ShieldSeconds));
        }
        LowerGate();
        yield return PlayUnlessReplaced(comboName, "2");
        if (!IsReplaced) yield return RestFor(timeRest);
        EndAttack(character);
    }

    /// <summary>Also shakes the picture and plays a heavy step, where the animation marks it.</summary>
    protected override void AnimationState_AttackEvent(AnimationEntry entry, AnimationEvent mark)
    {
        base.AnimationState_AttackEvent(entry, mark);
        if (mark.Name == "shake") HeavyStep(mark);
    }

    protected override void OnAttackTracking(AnimationEvent mark)
    {
        if (Hit(0) is { } hit)
            PoolingManager.Instance?.GetMageOrbSkill().SetUpFireHorizontal(Enemy, hit, ((MutantGuardiant)Enemy).axeHandTrans, Enemy.GetFacing());
    }

    /// <summary>Also lowers the gate, even if the move was cancelled.</summary>
    public override void EndAttack(Character character)
    {
        blockShield.ImediatelyStop();
        LowerGate();
        base.EndAttack(character);
    }

    /// <summary>Raises the gate: hits from the front do less damage until <see cref="LowerGate"/>.</summary>
    void RaiseGate()
    {
        if (!isGateRaised) preReduceDmgFront = Enemy.cInfo.reduceDmgFront;
        isGateRaised = true;
        Enemy.cInfo.reduceDmgFront = counter;
    }

    void LowerGate()
    {
        if (isGateRaised) Enemy.cInfo.reduceDmgFront = preReduceDmgFront;
        isGateRaised = false;
    }
}
