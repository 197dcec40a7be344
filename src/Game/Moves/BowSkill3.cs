/*
 * Casts the skill in two stages: DoSkill starts the staging and waits out the start animation,
 * while the mark that reaches OnAttackTracking shakes the camera and launches the arrow. Staging
 * and arrow are made in OnInit, used again by later casts and destroyed in Destroy. EndSkill
 * cancels only the staging, not the arrow.
 */
using System.Numerics;
using Engine.Skeletons;
using Engine.Templates;
using Engine.Time;
using Game.Combat;

namespace Game.Moves;

/// <summary>Rovo's ultimate: one huge arrow through everybody.</summary>
public sealed class BowSkill3 : SkillScriptableObject
{
    /// <summary>What the arrow gains in each step, in units per second; its template brakes it.</summary>
    public float speed = 14;
    public float distance = 20;

    /// <summary>Its staging by dress.</summary>
    public List<UltimateSkillEffectSO> effects = [];

    UltimateSkillEffectSO? selectedEffect;
    UltimateArrow? arrow;

    protected override void OnInit()
    {
        // A dress without an entry, such as 3 in a list of two, gives null; the skill then runs
        // without staging, plays plain "skill3/start" and dresses the arrow with an empty name.
        selectedEffect = effects.ElementAtOrDefault(EffectSkin)?.Init(Hunter, EffectSkin);
        arrow = Assets.Copy("UltimateArrow").Get<UltimateArrow>()!;
        arrow.Dress(selectedEffect?.arrow ?? "", EffectSkin);
    }

    public override void Destroy()
    {
        selectedEffect?.Destroy();
        arrow?.Object.Destroy();
    }

    protected override IEnumerator<Wait> DoSkill(PlayerController player)
    {
        SetCoolDown(success: false);
        selectedEffect?.Action(player);
        yield return Wait.Seconds(Play("skill3/start" + selectedEffect?.animation).Duration);
        EndSkill();
    }

    protected override void OnAttackTracking(AnimationEvent mark)
    {
        CameraController.Instance?.ShakeCam(8, 1);
        selectedEffect?.OnImpact(Hunter);
        SetCoolDown(success: true);
        arrow?.SetUp(Hunter, (Hunter.bowTrans ?? Hunter.Object).Position + new Vector2(0, 0.5f), distance, speed, Hit(0));
    }

    public override void EndSkill()
    {
        selectedEffect?.Cancel();
        base.EndSkill();
    }
}
