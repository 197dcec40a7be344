using Engine.Skeletons;
using Engine.Templates;
using Engine.Time;
using Game.Fight.Combat.Fighters;

namespace Game.Fight.Hunters.Moves;

/// <summary>An attack of the katana's ground combo.</summary>
public sealed class KatanaComboNormal : PlayerAttackScriptable
{
    const float SecondsToNewCombo = 0.15f;   // from a hit, or from an interruption before it, until a new combo may begin

    /// <summary>The animation's name.</summary>
    [NamesClip(Of = "zeduz", After = "katana/normal_attack/")] public string comboName = "combo_1";
    public ComboEffectSO effect = new();   // of the slash

    protected override void OnInit() => effect = effect.Init(EffectSkin);
    public override void Destroy() => effect.Clear();

    protected override IEnumerable<Wait> DoAttack(Character character)
    {
        BlockNewComboFor(Play(character, "katana/normal_attack/", comboName).Duration);
        yield break;
    }

    protected override void OnAttackTracking(AnimationEvent mark)
    {
        BlockNewComboFor(SecondsToNewCombo);
        effect.Action(Hunter);
        PlayRandomSound(Hunter.soundData.attackSFXs, 0.65f);
        Hunter.CheckAttack(isFinalAttack: false, Hit(0));
    }

    protected override void OnCancel()
    {
        if (!HasDoneAllHits) BlockNewComboFor(SecondsToNewCombo);
        effect.Cancel();
    }
}
