using System.Numerics;
using Engine.Skeletons;
using Engine.Templates;
using Engine.Time;
using Game.Fight.Combat.Fighters;

namespace Game.Fight.Hunters.Moves;

/// <summary>An attack of the katana's air combo. The hunter floats during it.</summary>
public sealed class KatanaComboJump : PlayerAttackScriptable
{
    const float FastestRise = 4;   // an attack slows a faster rise down to this, in units per second

    /// <summary>The animation's name.</summary>
    [NamesClip(Of = "zeduz", After = "katana/jump_attack/")] public string comboName = "combo_1";
    public ComboEffectSO effect = new();   // of the slash

    protected override void OnInit() => effect = effect.Init(EffectSkin);
    public override void Destroy() => effect.Clear();

    protected override IEnumerable<Wait> DoAttack(Character character)
    {
        // With low gravity, a fresh jump would carry the hunter out of the picture and past its target.
        var velocity = Hunter.rb.Velocity;
        Hunter.rb.Velocity = new Vector2(Hunter.IsAtArmsLength ? 0 : velocity.X, Math.Min(velocity.Y, FastestRise));
        Hunter.rb.GravityScale = 1;
        Play(character, "katana/jump_attack/", comboName);
        yield break;
    }

    protected override void OnAttackTracking(AnimationEvent mark)
    {
        effect.Action(Hunter);
        PlayRandomSound(Hunter.soundData.attackSFXs, 0.7f);
        if (Hunter.CheckAttack(isFinalAttack: false, Hit(0))) Hunter.rb.Velocity = Hunter.rb.Velocity with { X = 0 };
    }

    /// <summary>Also lets the floating hunter fall again.</summary>
    protected override void AllowNextMove()
    {
        AllowNextAirMove();
        Hunter.AddGravity();
    }

    protected override void OnCancel()
    {
        Hunter.AddGravity();
        effect.Cancel();
    }
}
