using Engine.Skeletons;
using Engine.Templates;
using Engine.Time;
using Game.Core.Data;
using Game.Fight.Combat.Effects;
using Game.Fight.Combat.Fighters;

namespace Game.Fight.Enemies.Bosses;

/// <summary>The goblin samurai runs to where the target stood, then charges his blade and slashes.</summary>
public sealed class GoblinSamuraiAttack4 : SamuraiMove
{
    [Cell("rest s")] public float breathTime = 0.5f;
    [Cell("min distance")] public float minDistance = 0.3f;   // the run ends this close to the goal, in units
    [NamesClip] public string comboName = "attack/combo_4";
    [NamesEffect] public string chargeObj = "charge-blade-demon", impactObj = "slash-3-long-demon", smokeObj = "dust-land";

    Effecter chargeEffecter = null!;   // the glow at his hand before the slash
    Effecter impactEffecter = null!;   // the trail of the slash
    Effecter smokeEffecter = null!;   // dust where his run ends

    protected override void OnInit() =>
        (chargeEffecter, impactEffecter, smokeEffecter) = (MakeLargeEffect(chargeObj), MakeLargeEffect(impactObj), MakeLargeEffect(smokeObj));

    protected override IEnumerable<Wait> DoAttack(Character character)
    {
        foreach (var wait in RunToTarget(Hit(0)!.speed, minDistance)) yield return wait;

        smokeEffecter.Active(Enemy.Object.Position, Enemy.GetFacing());
        yield return PlayThrough(comboName);
        yield return RestFor(breathTime);
        yield return PlayThrough("idle/change");
        EndAttack(character);
    }

    /// <summary>Also shows the glow at his hand before the slash.</summary>
    protected override void AnimationState_AttackEvent(AnimationEntry entry, AnimationEvent mark)
    {
        base.AnimationState_AttackEvent(entry, mark);
        if (mark is not { Name: "pre_attack_tracking", Text: "start" }) return;
        var hand = Samurai.handTrans;
        chargeEffecter.Active(hand.Position, Enemy.GetFacing()).SetParent(hand);
    }

    protected override void OnAttackTracking(AnimationEvent mark)
    {
        chargeEffecter.ImediatelyStop();
        PlaySound(Enemy.soundData.attackSFXs[3]);
        Enemy.soundHandler?.Play("GoblinSamuraiAttack4.impactSFX");
        Enemy.CheckAttack(Hit(0));
        ShowTrail(impactEffecter);
    }

    /// <summary>Also removes the glow, even if the move was cancelled.</summary>
    public override void EndAttack(Character character)
    {
        chargeEffecter.ImediatelyStop();
        base.EndAttack(character);
    }
}
