using Engine.Time;
using Game.Fight.Combat.Hunters;

namespace Game.Fight.Moves;

/// <summary>A hunter gathers strength, seen in a light on the weapon, and lets go at the mark of one clip.</summary>
public abstract class ChargedSkill : SkillScriptableObject
{
    public ComboEffectSO charge = new();

    /// <summary>What it plays; its mark is the moment of the blow or shot.</summary>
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
