/*
 * Performs a slash whose charge effect starts together with the animation, while the animation's
 * mark brings the slash effect, the sounds and the hit. DoSkill waits for the animation's length
 * and then calls EndSkill, which cancels the charge.
 */
using Engine.Skeletons;
using Engine.Time;
using Game.Combat.Hunters;

namespace Game.Moves;

/// <summary>Zeduz keeps his sword in hand: one wide slash at all who stand before him.</summary>
public sealed class KatanaSkill1 : SkillScriptableObject
{
    public ComboEffectSO charge = new(), slash = new();

    protected override bool HasTicks => false;

    /// <summary>
    /// The fields are replaced by what Init returns, so later calls to Action, Cancel and Clear
    /// reach the effects prepared for this hunter's dress.
    /// </summary>
    protected override void OnInit() => (charge, slash) = (charge.Init(EffectSkin, Hunter.swordTrans), slash.Init(EffectSkin));

    public override void Destroy()
    {
        charge.Clear();
        slash.Clear();
    }

    protected override IEnumerator<Wait> DoSkill(PlayerController player)
    {
        SetCoolDown(success: false);
        charge.Action(player);
        yield return Wait.Seconds(Play("normal_attack/combo_4").Duration);
        EndSkill();
    }

    protected override void OnAttackTracking(AnimationEvent mark)
    {
        slash.Action(Hunter);
        Say(Hunter.soundData.attackSFXs);
        SetCoolDown(success: true);
        if (Hunter.CheckAttack(isFinalAttack: false, Hit(0), skillType: 1)) Say(Hunter.soundData.attackHitTargetSFXs);
    }

    public override void EndSkill()
    {
        charge.Cancel();
        base.EndSkill();
    }
}
