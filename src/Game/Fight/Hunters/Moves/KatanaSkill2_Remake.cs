using System.Numerics;
using Engine.Physics;
using Engine.Skeletons;
using Engine.Time;
using Game.Core.Data;
using Game.Fight.Combat.CameraWork;
using Game.Fight.Combat.Flow;

namespace Game.Fight.Hunters.Moves;

/// <summary>Zeduz vanishes, reappears above the largest group of enemies and attacks from above.</summary>
public sealed class KatanaSkill2_Remake : SkillScriptableObject
{
    /// <summary>Seconds for which he is hidden and invulnerable.</summary>
    const float HiddenSeconds = 0.25f;

    /// <summary>Units per second, chosen so that he lands when the attack hits.</summary>
    const float FallSpeed = 22;

    /// <summary>Width of the area in which enemies count as a group, in units.</summary>
    [Cell("width")] public float dmgSize = 3;

    /// <summary>Largest distance to the group, in units.</summary>
    [Cell("search radius")] public float searchRadius = 8;

    public ComboEffectSO vanish = new();   // strips into which he dissolves
    public ComboEffectSO appear = new();   // strips from which he reappears
    public ComboEffectSO stomp = new();   // of the hit

    readonly KatanaSkill2_Remake_Check ahead = new(), behind = new();   // search for the group on both sides
    bool isHidden;

    protected override void OnInit() => (vanish, appear, stomp) = (vanish.Init(EffectSkin), appear.Init(EffectSkin), stomp.Init(EffectSkin));

    public override void Destroy()
    {
        vanish.Clear();
        appear.Clear();
        stomp.Clear();
    }

    protected override IEnumerable<Wait> DoSkill(PlayerController player)
    {
        player.isCC = true;   // blocks all controls until the attack hits
        SetCoolDown(success: false);
        player.soundHandler?.Play("KatanaSkill2_Remake.blinkSFX");
        yield return Wait.Seconds(Play("skill2/start").Duration);

        Disappear(player);
        yield return Wait.Seconds(HiddenSeconds);

        var (spot, facing) = FindSpot(player);
        Reappear(player);
        Blink(player, spot, facing);
        appear.Action(player);
        if (!isActivating) yield break;   // a trigger on the way has ended the skill, such as a gate or a boss's cut scene

        player.rb.Velocity = new Vector2(0, -FallSpeed);
        yield return Wait.Seconds(Play("skill2/end").Duration);
        EndSkill();
    }

    /// <summary>Moves the hunter, and tells the triggers on the way, which the hunter has not touched.</summary>
    static void Blink(PlayerController player, Vector2 spot, int facing)
    {
        var from = player.Position;
        player.SetPosition(spot, facing);
        foreach (var passed in Physics.OverlapBox(from, spot, LayerMask.All)) passed.Object.Get<IBlinkTrigger>()?.Crossed();
    }

    /// <summary>Hides the hunter and makes him invulnerable until <see cref="Reappear"/>.</summary>
    void Disappear(PlayerController player)
    {
        isHidden = true;
        player.getDmgBox.IsOn = false;
        player.Figure.DeactiveAnim();
        vanish.Action(player);
    }

    /// <summary>Shows a hidden hunter and ends his invulnerability.</summary>
    void Reappear(PlayerController player)
    {
        if (!isHidden) return;
        isHidden = false;
        player.getDmgBox.IsOn = true;
        player.Figure.ActiveAnim();
    }

    /// <summary>Where most enemies stand. Ahead if both sides are equal, and far ahead if there are none.</summary>
    (Vector2 Spot, int Facing) FindSpot(PlayerController player)
    {
        var facing = player.GetFacing();
        ahead.Search(player, facing, dmgSize, searchRadius);
        behind.Search(player, -facing, dmgSize, searchRadius);
        return behind.max > ahead.max ? (behind.position, -facing) : (ahead.position, facing);
    }

    /// <summary>Unlike other skills, this one does not end early for a direction held since before it.</summary>
    protected override void AnimationState_SkillEvent(AnimationEntry entry, AnimationEvent mark)
    {
        if (mark is { Name: "attack_tracking", Text: "start" }) OnAttackTracking(mark);
    }

    protected override void OnAttackTracking(AnimationEvent mark)
    {
        Hunter.isCC = false;
        stomp.Action(Hunter);
        Hunter.soundHandler?.Play("KatanaSkill2_Remake.stompSFX");
        PlayRandomSound(Hunter.soundData.chargeFinalAttackSFXs);
        Hunter.CheckAttack(isFinalAttack: false, Hit(0), skillType: 2);
        CameraController.Instance?.ShakeCam(5, 0.5f);
        SetCoolDown(success: true);
    }

    public override void EndSkill()
    {
        if (!isActivating) return;
        Reappear(Hunter);
        Hunter.isCC = false;
        Hunter.rb.Velocity = Vector2.Zero;
        base.EndSkill();
    }
}
