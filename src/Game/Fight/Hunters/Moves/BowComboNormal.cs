/*
 * Starts a bow animation in a routine that ends without waiting, and leaves the shot to the
 * animation event handled in OnAttackTracking.
 */
using Engine.Skeletons;
using Engine.Templates;
using Engine.Time;
using Game.Fight.Combat.Fighters;

namespace Game.Fight.Hunters.Moves;

/// <summary>A shot from the ground.</summary>
public sealed class BowComboNormal : BowMove
{
    /// <summary>The animation's name.</summary>
    [NamesClip(Of = "rovo", After = "bow/")] public string comboName = "combo_1";

    protected override IEnumerable<Wait> DoAttack(Character character)
    {
        Play(character, "bow/", comboName);
        yield break;
    }

    protected override void OnAttackTracking(AnimationEvent mark)
    {
        // Active turns the arrow towards its target, and the flash copies the arrow's rotation, so
        // the release effects must come after it. Without an arrow, both are skipped.
        BlockNewComboFor(0.2f);
        var arrow = Hunter.InitArrowNew(Hit(0), EffectSkin);
        Hunter.BowAttackSFX(false);
        arrow?.Active();
        PlayReleaseEffects(arrow);
    }

    /// <summary>Also gives the hunter back its normal gravity.</summary>
    protected override void AllowNextMove()
    {
        base.AllowNextMove();
        Hunter.AddGravity();
    }
}
