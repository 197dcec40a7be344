using Engine.Skeletons;
using Engine.Time;
using Game.Fight.Combat.CameraWork;
using Game.Fight.Combat.Effects;

namespace Game.Fight.Hunters.Moves;

/// <summary>A hunter's ultimate. The outfit decides how it is staged.</summary>
public abstract class UltimateSkill : SkillScriptableObject
{
    /// <summary>How the ultimate is staged with each outfit, by the outfit's index of effects.</summary>
    public List<UltimateSkillEffectSO> effects = [];

    /// <summary>The staging for the hunter's outfit.</summary>
    protected UltimateSkillEffectSO? selectedEffect { get; private set; }

    /// <summary>Strength of the camera shake.</summary>
    protected abstract float ShakePower { get; }

    protected override void OnInit() => selectedEffect = effects.ElementAtOrDefault(EffectSkin)?.Init(Hunter, EffectSkin);
    public override void Destroy() => selectedEffect?.Destroy();

    protected override IEnumerable<Wait> DoSkill(PlayerController player)
    {
        SetCoolDown(success: false);
        selectedEffect?.Action(player);
        yield return Wait.Seconds(Play("skill3/start" + selectedEffect?.animation).Duration);
        EndSkill();
    }

    protected override void OnAttackTracking(AnimationEvent mark)
    {
        CameraController.Instance?.ShakeCam(ShakePower, 1);
        Vibration.Ultimate();
        selectedEffect?.OnImpact(Hunter);
        SetCoolDown(success: true);
        LandHit();
    }

    /// <summary>Deals the damage, or shoots the arrow that does.</summary>
    protected abstract void LandHit();

    public override void EndSkill()
    {
        selectedEffect?.Cancel();
        base.EndSkill();
    }
}
