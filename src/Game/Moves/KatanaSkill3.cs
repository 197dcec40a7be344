/*
 * Strikes what overlaps a box in front of the hunter when the animation's mark arrives, not when
 * the cast begins. DoSkill starts the staging and waits for the animation, OnAttackTracking deals
 * the hits, and EndSkill cancels the staging.
 */
using System.Numerics;
using Engine.Physics;
using Engine.Skeletons;
using Engine.Time;
using Game.Combat;

namespace Game.Moves;

/// <summary>Zeduz' ultimate: one cut through everything in front.</summary>
public sealed class KatanaSkill3 : SkillScriptableObject
{
    /// <summary>What the cut reaches: so far ahead and so high.</summary>
    public Vector2 size = new(15, 8);

    /// <summary>Its staging by dress.</summary>
    public List<UltimateSkillEffectSO> effects = [];

    UltimateSkillEffectSO? selectedEffect;

    /// <summary>
    /// Stays null if the dress has no entry; the cut then works without staging.
    /// </summary>
    protected override void OnInit() => selectedEffect = effects.ElementAtOrDefault(EffectSkin)?.Init(Hunter, EffectSkin);
    public override void Destroy() => selectedEffect?.Destroy();

    protected override IEnumerator<Wait> DoSkill(PlayerController player)
    {
        SetCoolDown(success: false);
        selectedEffect?.Action(player);
        yield return Wait.Seconds(Play("skill3/start" + selectedEffect?.animation).Duration);
        EndSkill();
    }

    protected override void OnAttackTracking(AnimationEvent mark)
    {
        CameraController.Instance?.ShakeCam(6, 1);
        selectedEffect?.OnImpact(Hunter);
        SetCoolDown(success: true);
        // Facing mirrors only X: with the default size and a hunter at (10, 0), the opposite
        // corner is (25, 8) for facing 1 and (-5, 8) for facing -1.
        var corner = Hunter.Position;
        foreach (var collider in Physics.OverlapBox(corner, corner + size with { X = size.X * Hunter.GetFacing() }, Hunter.hitLayer))
            Hunter.Strike(collider, isFinalAttack: false, Hit(0), skillType: 3);
    }

    public override void EndSkill()
    {
        selectedEffect?.Cancel();
        base.EndSkill();
    }
}
