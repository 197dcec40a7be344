/*
 * Plays one clip and lets its events drive the rest. For each hit event the base handler calls
 * OnAttackTracking and then raises hitsDone, which picks the sound, effect and damage entry of the
 * slash. A shake event adds the impact sound and the camera shake, and the cancel event ends the
 * attack through AllowNextMove.
 */
using Engine.Skeletons;
using Engine.Templates;
using Engine.Time;
using Game.Fight.Combat.CameraWork;
using Game.Fight.Combat.Fighters;

namespace Game.Fight.Hunters.Moves;

/// <summary>The last attack of the katana's ground combo: several slashes and a slam on the ground.</summary>
public sealed class KatanaComboNormalFinal : PlayerAttackScriptable
{
    /// <summary>The animation's name.</summary>
    [NamesClip(Of = "zeduz", After = "katana/normal_attack/")] public string comboName = "combo_5";

    /// <summary>One effect for each slash; the last one repeats.</summary>
    public List<ComboEffectSO> effects = [];

    /// <summary>
    /// With no entries this is 0, so HasDoneAllHits is true from the start.
    /// </summary>
    protected override int HitCount => listHits.Count;

    protected override void OnInit() => effects = [.. effects.Select(effect => effect.Init(EffectSkin))];
    public override void Destroy() => effects.ForEach(static effect => effect.Clear());

    protected override IEnumerable<Wait> DoAttack(Character character)
    {
        Play(character, "katana/normal_attack/", comboName);
        yield break;
    }

    protected override void AnimationState_AttackEvent(AnimationEntry entry, AnimationEvent mark)
    {
        base.AnimationState_AttackEvent(entry, mark);
        if (mark.Name != "shake") return;
        Hunter.soundHandler?.Play("KatanaComboNormalFinal.groundImpact");
        CameraController.Instance?.ShakeCam(5, 0.5f);
    }

    protected override void OnAttackTracking(AnimationEvent mark)
    {
        if (hitsDone == 0) PlayRandomSound(Hunter.soundData.finalAttackSFXs);
        else PlayRandomSound(Hunter.soundData.attackSFXs, 0.5f);
        // hitsDone still counts only the earlier slashes here, so it is the index of this one.
        // With three effects, five slashes use 0, 1, 2, 2, 2.
        if (effects.Count > 0) effects[Math.Min(hitsDone, effects.Count - 1)].Action(Hunter);
        // Wraps round instead of repeating the last: with three entries, a fourth slash takes
        // entry 0 again.
        Hunter.CheckAttack(isFinalAttack: true, listHits.Count == 0 ? null : listHits[hitsDone % listHits.Count]);
    }

    /// <summary>Ends the combo, since this is its last move.</summary>
    protected override void AllowNextMove() => EndAttack(Hunter);

    protected override void OnCancel()
    {
        Hunter.AddGravity();
        effects.ForEach(static effect => effect.Cancel());
    }
}
