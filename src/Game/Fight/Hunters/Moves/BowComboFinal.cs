using Engine.Skeletons;
using Engine.Templates;
using Engine.Time;
using Game.Fight.Combat.Fighters;

namespace Game.Fight.Hunters.Moves;

/// <summary>The charged shot that ends the bow combo.</summary>
public sealed class BowComboFinal : BowMove
{
    /// <summary>The animation's name.</summary>
    [NamesClip(Of = "rovo", After = "bow/")] public string comboName = "combo_3";
    /// <summary>Seconds until the glow of the charge appears.</summary>
    public float timeShowCharge = 0.1f;
    public ComboEffectSO charge = new();   // the glow at the bow before the shot

    protected override void OnInit()
    {
        base.OnInit();
        charge = charge.Init(EffectSkin, Hunter.bowTrans);
    }

    public override void Destroy()
    {
        base.Destroy();
        charge.Clear();
    }

    protected override IEnumerable<Wait> DoAttack(Character character)
    {
        Play(character, "bow/", comboName);
        PlayRandomSound(Hunter.soundData.chargeFinalAttackSFXs, 0.5f);
        yield return Wait.Seconds(timeShowCharge);
        charge.Action(Hunter);
    }

    protected override void OnAttackTracking(AnimationEvent mark)
    {
        charge.Cancel();
        var arrow = Hunter.InitFinalArrow(Hit(0), EffectSkin);
        Hunter.BowAttackSFX(true);
        arrow?.Active();
        PlayReleaseEffects(arrow);
    }

    /// <summary>Ends the combo, since this is its last move.</summary>
    protected override void AllowNextMove() => EndAttack(Hunter);

    protected override void OnCancel()
    {
        charge.Cancel();
        muzzle.Cancel();
    }
}
