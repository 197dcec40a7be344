/*
 * Starts the shot's animation and lets its tracking mark release the arrow, so the timing of the
 * shot lies in the clip, not in the routine.
 */
using Engine.Skeletons;
using Engine.Templates;
using Engine.Time;
using Game.Fight.Combat.Fighters;

namespace Game.Fight.Hunters.Moves;

/// <summary>A shot in the air, in the direction of the bow.</summary>
public sealed class BowComboJump : BowMove
{
    /// <summary>The animation's name.</summary>
    [NamesClip(Of = "rovo", After = "bow/")] public string comboName = "combo_1";

    protected override IEnumerable<Wait> DoAttack(Character character)
    {
        Play(character, "bow/", comboName);
        // Queued behind the shot, so the hunter has a falling pose if the clip ends before the
        // landing.
        Hunter.animControl.AddAnim("bow/", "jump/falling", true);
        yield break;
    }

    protected override void OnAttackTracking(AnimationEvent mark)
    {
        var arrow = Hunter.InitArrowNew(Hit(0), EffectSkin);
        Hunter.BowAttackSFX(false);
        arrow?.ActiveWithDirect();
        PlayReleaseEffects(arrow);
    }

    protected override void AllowNextMove() => AllowNextAirMove();
    /// <summary>
    /// Gives back normal gravity when the shot is cut off in mid-air.
    /// </summary>
    protected override void OnCancel() => Hunter.AddGravity();
}
