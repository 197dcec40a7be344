using Engine.Skeletons;
using Engine.Templates;
using Engine.Time;
using Game.Fight.Combat.Fighters;

namespace Game.Fight.Hunters.Moves;

/// <summary>The last shot of the air combo. The hunter keeps its falling pose until it lands.</summary>
public sealed class BowComboJumpFinal : BowMove
{
    /// <summary>The animation's name.</summary>
    [NamesClip(Of = "rovo", After = "bow/")] public string comboName = "jump_attack/combo_3";

    protected override IEnumerable<Wait> DoAttack(Character character)
    {
        att.SetUsedAirAttack();
        Play(character, "bow/", comboName);
        Hunter.animControl.AddAnim("bow/", "jump/falling", true);
        while (Hunter.RayAirborne()) yield return Wait.Frame;
        EndAttack(character);
    }

    /// <summary>Also lets the hunter fall again after hovering for the shot.</summary>
    protected override void AnimationState_AttackEvent(AnimationEntry entry, AnimationEvent mark)
    {
        base.AnimationState_AttackEvent(entry, mark);
        if (mark is { Name: "air_tracking", Text: "end" }) Hunter.AddGravity();
    }

    protected override void OnAttackTracking(AnimationEvent mark)
    {
        var arrow = Hunter.InitFinalArrow(Hit(0), EffectSkin);
        Hunter.BowAttackSFX(false);
        arrow?.ActiveWithDirect();
        PlayReleaseEffects(arrow);
    }

    /// <summary>Does nothing: this is the last move of the combo, and it ends with the landing.</summary>
    protected override void AllowNextMove() { }

    public override void EndAttack(Character character)
    {
        Finish();
        att.EndJumpAttack(character);
    }

    protected override void OnCancel() => Hunter.AddGravity();
}
