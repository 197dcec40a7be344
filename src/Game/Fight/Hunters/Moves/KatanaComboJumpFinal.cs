using System.Numerics;
using Engine.Skeletons;
using Engine.Templates;
using Engine.Time;
using Game.Fight.Combat.CameraWork;
using Game.Fight.Combat.Fighters;

namespace Game.Fight.Hunters.Moves;

/// <summary>
/// The plunge that ends the katana's air combo. Zeduz rises, then falls and takes enemies in the air down with him.
/// </summary>
public sealed class KatanaComboJumpFinal : PlayerAttackScriptable
{
    const float FallSpeed = 80;   // at the start of the plunge, in units per second

    /// <summary>Name of the animations without their numbers 1 to 3.</summary>
    [NamesClip(Of = "zeduz")] public string comboName = "katana/jump_attack/combo_4_";
    public ComboEffectSO effect = new();   // of the impact on the ground
    public ComboEffectSO trail = new();   // at the sword during the fall

    Action<AnimationEntry>? airDrop;   // AirDrop as a delegate, kept to save memory
    bool isLanding;   // he has reached the ground

    /// <summary>True after the hit on the ground. The cut in the air before it only lifts him.</summary>
    public override bool HasDoneAllHits => isLanding && base.HasDoneAllHits;

    protected override void OnInit()
    {
        effect = effect.Init(EffectSkin);
        trail = trail.Init(EffectSkin, Hunter.swordTrans);
    }

    public override void Destroy()
    {
        effect.Clear();
        trail.Clear();
    }

    protected override IEnumerable<Wait> DoAttack(Character character)
    {
        isLanding = false;
        PlayRandomSound(Hunter.soundData.tauntSFXs);
        Hunter.ClearList();
        att.SetUsedAirAttack();
        Play(character, comboName, "1").Ended += airDrop ??= _ => AirDrop();
        Hunter.animControl.AddAnim(comboName, "2", true);
        while (Hunter.RayAirborne())
        {
            Hunter.CheckHitObj();
            Hunter.DragMonster();
            yield return Wait.Step;
        }

        isLanding = true;
        hitsDone = 0;
        Hunter.ReleaseHitEnemies();
        trail.Stop();
        var impact = Play(character, comboName, "3");
        Hunter.OnGrounding();
        yield return Wait.Seconds(impact.Duration);
        EndAttack(character);
    }

    /// <summary>Begins the plunge after the rise, unless he has landed already.</summary>
    void AirDrop()
    {
        if (!isActivating || isLanding) return;
        Hunter.rb.Velocity = new Vector2(0, -FallSpeed);
        Hunter.AddGravity();
        trail.Action(Hunter);
    }

    /// <summary>Damages enemies after the landing. Before it, only catches thrown enemies to take them down.</summary>
    protected override void OnAttackTracking(AnimationEvent mark)
    {
        if (!isLanding)
        {
            PlayRandomSound(Hunter.soundData.finalAttackSFXs);
            Hunter.CheckHitObj();
            return;
        }
        Hunter.CheckAttack(isFinalAttack: false, Hit(0));
        effect.Action(Hunter);
        Hunter.soundHandler?.Play("KatanaComboJumpFinal.groundHitSFX");
        CameraController.Instance?.ShakeCam(7, 0.5f);
    }

    /// <summary>Does nothing: this is the last move of the combo, and it ends with the landing.</summary>
    protected override void AllowNextMove() { }

    public override void EndAttack(Character character)
    {
        Finish();
        att.EndJumpAttack(character);
    }

    protected override void OnCancel()
    {
        Hunter.AddGravity();
        Hunter.ReleaseHitEnemies();
        trail.Cancel();
    }
}
