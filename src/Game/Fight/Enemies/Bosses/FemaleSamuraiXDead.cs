using Engine.Skeletons;
using Engine.Templates;
using Engine.Time;
using Game.Core.Data;
using Game.Fight.Combat.Effects;
using Game.Fight.Combat.Fighters;
using Game.Fight.Enemies.Moves;

namespace Game.Fight.Enemies.Bosses;

/// <summary>
/// The samurai sends an X-shaped wave along the ground. In her second act a slower one comes behind it, so that hunters must jump
/// twice.
/// </summary>
public sealed class FemaleSamuraiXDead : EnemyMove
{
    const float SecondWaveSpeedFactor = 0.6f;

    [Cell("rest s")] public float breathTime = 0.5f;
    [NamesClip] public string comboName = "attack/combo_4";
    [NamesEffect] public string charge = "charge-blade-demon", effect = "slash-4-long-demon";

    Effecter selected = null!;   // the trail of the blade
    Effecter bladeCharge = null!;   // the glow before the wave

    public override bool IsLow => true;

    protected override void OnInit() => (bladeCharge, selected) = (MakeEffect(charge), MakeEffect(effect));

    protected override IEnumerable<Wait> DoAttack(Character character)
    {
        yield return PlayThrough(comboName);
        yield return RestFor(breathTime);
        EndAttack(character);
    }

    /// <summary>Also growls and shows the glow at her blade before the wave.</summary>
    protected override void AnimationState_AttackEvent(AnimationEntry entry, AnimationEvent mark)
    {
        base.AnimationState_AttackEvent(entry, mark);
        if (mark is not { Name: "pre_attack_tracking", Text: "start" }) return;
        PlaySound(Enemy.soundData.growlSFXs);
        bladeCharge.Active((Enemy.weaponTrans ?? Enemy.Object).Position, Enemy.GetFacing()).SetParent(Enemy.weaponTrans ?? Enemy.Object);
    }

    protected override void OnAttackTracking(AnimationEvent mark)
    {
        var samurai = (FemaleSamurai)Enemy;
        bladeCharge.ImediatelyStop();
        isRest = true;
        samurai.InitXDead(Hit(0));
        if (samurai.isInSecondAct) samurai.InitXDead(Hit(0), SecondWaveSpeedFactor);
        ShowTrail(selected);
        if (Enemy.soundData.attackSFXs is { Length: > 1 } cuts) PlaySound(cuts[1]);
    }

    /// <summary>Also removes the glow, even if the move was cancelled.</summary>
    public override void EndAttack(Character character)
    {
        bladeCharge.ImediatelyStop();
        base.EndAttack(character);
    }
}
