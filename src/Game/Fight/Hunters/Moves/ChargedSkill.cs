using Engine.Time;

namespace Game.Fight.Hunters.Moves;

/// <summary>A skill with a single animation: the weapon glows until the hit or shot.</summary>
public abstract class ChargedSkill : SkillScriptableObject
{
    public ComboEffectSO charge = new();   // the weapon's glow

    /// <summary>Name of the animation. Its event triggers the hit or shot.</summary>
    protected abstract string Clip { get; }

    public override void Destroy() => charge.Clear();

    protected override IEnumerable<Wait> DoSkill(PlayerController player)
    {
        SetCoolDown(success: false);
        charge.Action(player);
        yield return Wait.Seconds(Play(Clip).Duration);
        EndSkill();
    }

    public override void EndSkill()
    {
        charge.Cancel();
        base.EndSkill();
    }
}
