/*
 * Names the clip and supplies the slash of a charged skill; effect, cooldown and damage all wait
 * for the clip's attack event.
 */
using Engine.Skeletons;

namespace Game.Fight.Hunters.Moves;

/// <summary>Zeduz makes one wide slash at everything in front of him.</summary>
public sealed class KatanaSkill1 : ChargedSkill
{
    protected override string Clip => "normal_attack/combo_4";

    public ComboEffectSO slash = new();

    protected override void OnInit() => (charge, slash) = (charge.Init(EffectSkin, Hunter.swordTrans), slash.Init(EffectSkin));

    public override void Destroy()
    {
        base.Destroy();
        slash.Clear();
    }

    protected override void OnAttackTracking(AnimationEvent mark)
    {
        slash.Action(Hunter);
        PlayRandomSound(Hunter.soundData.attackSFXs);
        // Comes before the hit check and ignores its result, so a slash that meets nobody counts
        // as a success too.
        SetCoolDown(success: true);
        Hunter.CheckAttack(isFinalAttack: false, Hit(0), skillType: 1);
    }
}
