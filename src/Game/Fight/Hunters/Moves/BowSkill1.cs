using System.Numerics;
using Engine.Skeletons;
using Engine.Time;
using Game.Fight.Enemies;

namespace Game.Fight.Hunters.Moves;

/// <summary>
/// Rovo shoots two volleys of parallel arrows. If she is in the air after the first one, she drops to the ground before
/// the second.
/// </summary>
public sealed class BowSkill1 : SkillScriptableObject
{
    const int Arrows = 5;   // in each volley
    const float ArrowSpacing = 0.5f;   // height from one arrow to the next, in units
    const float FallSpeed = 80;   // of her drop to the ground, in units per second
    const float Recoil = 0.3f;   // how far a volley pushes the camera back, in units

    /// <summary>The second volley begins this many seconds before the first one's animation ends.</summary>
    const float OverlapSeconds = 0.14f;

    protected override int HitCount => 2;   // volleys

    public ComboEffectSO charge = new();   // the glow at the bow before the first volley
    public ComboEffectSO muzzle = new();   // the flash of each volley

    protected override void OnInit() => (charge, muzzle) = (charge.Init(EffectSkin, Hunter.bowTrans), muzzle.Init(EffectSkin));

    public override void Destroy()
    {
        charge.Clear();
        muzzle.Clear();
    }

    protected override IEnumerable<Wait> DoSkill(PlayerController player)
    {
        SetCoolDown(success: false);
        charge.Action(player);
        player.soundHandler?.Play("BowSkill1.chargeSFX");
        Hunter.soundHandler?.Play("BowSkill1.chargeArrowSFX");
        yield return Wait.Seconds(Play("skill1/start").Duration - OverlapSeconds);

        if (player.RayAirborne())
        {
            player.animControl.SetAnim(player.currentWeapName, "skill1/mid", true);
            player.AddGravity();
            while (player.RayAirborne()) yield return Wait.Frame;
        }
        yield return Wait.Seconds(Play("skill1/end").Duration);
        EndSkill();
    }

    /// <summary>Also drops the hunter to the ground before the second volley.</summary>
    protected override void AnimationState_SkillEvent(AnimationEntry entry, AnimationEvent mark)
    {
        if (mark.Name != "air_drop") base.AnimationState_SkillEvent(entry, mark);
        else if (Hunter.RayAirborne()) Hunter.rb.Velocity = new Vector2(0, -FallSpeed);
    }

    protected override void OnAttackTracking(AnimationEvent mark)
    {
        charge.Stop();
        SetCoolDown(success: true);
        Hunter.soundHandler?.Play("BowSkill1.shootSFX");
        for (var i = 0; i < Arrows; i++)
        {
            if (PoolingManager.Instance?.GetNormalArrow(EffectSkin) is not { } arrow) return;
            arrow.SetUpRovo(Hunter, Hit(0), skillType: 1);
            arrow.Object.Position += new Vector2(0, (i - Arrows / 2) * ArrowSpacing);
            arrow.Active();
            if (i == Arrows / 2) arrow.PlayReleaseEffects(muzzle, Recoil);
        }
    }

    public override void EndSkill()
    {
        charge.Cancel();
        base.EndSkill();
    }
}
