using Engine.Skeletons;
using Engine.Templates;
using Engine.Time;
using Game.Core.Data;
using Game.Fight.Combat.Fighters;

namespace Game.Fight.Moves;

/// <summary>
/// One move of a fighter. The template is filled by the tables and never played; each fighter plays a clone of its own.
/// A move plays an animation whose marks say when it strikes and when the next move may follow.
/// </summary>
public abstract class AttackScriptableObject : DataAsset
{
    /// <summary>Reach in units.</summary>
    public float range { get; protected set; } = 1.6f;

    protected int hitNumber = 1;
    public List<ComboHit> listHits { get; protected set; } = [];

    /// <summary>What tables call it; players never read it.</summary>
    public string attackName { get; protected set; } = "";

    /// <summary>The move set that the clone belongs to.</summary>
    protected AttackHolderScriptableObject att = null!;

    /// <summary>Between its start and its end.</summary>
    public bool isActivating { get; protected set; }

    /// <summary>After the strike, while the fighter pays for it: now it can be interrupted.</summary>
    public bool isRest { get; protected set; }

    protected Routine cc;

    // Each clone makes these once, since fighters strike all the time: a course begins anew whenever it is played.
    IEnumerable<Wait>? course;
    Action<AnimationEntry, AnimationEvent>? hear;

    /// <summary>Fills the move from its own tab.</summary>
    public virtual void Read(GSheetData tab) { }

    /// <summary>The fighter's own clone. Hits are shared: nobody changes them.</summary>
    public virtual AttackScriptableObject InitNew(Character character, AttackHolderScriptableObject owner)
    {
        var clone = Copy<AttackScriptableObject>();
        clone.att = owner;
        return clone;
    }

    /// <summary>Lets go of effects that belong to the clone.</summary>
    public virtual void Destroy() { }

    /// <summary>Hit number i; a move with fewer hits repeats its last, one without any gives null.</summary>
    protected ComboHit? Hit(int i) => listHits.Count == 0 ? null : listHits[Math.Min(i, listHits.Count - 1)];

    public virtual void Attack(Character character)
    {
        isActivating = true;
        att.isAttacking = true;
        cc = character.StartRoutine(course ??= DoAttack(character));
    }

    /// <summary>The move's course. The plain move does nothing and is over in the next frame.</summary>
    protected virtual IEnumerable<Wait> DoAttack(Character character)
    {
        yield return Wait.Frame;
        EndAttack(character);
    }

    /// <summary>The marks of the move's animation.</summary>
    protected virtual void AnimationState_AttackEvent(AnimationEntry entry, AnimationEvent mark)
    {
        if (mark is { Name: "attack_tracking", Text: "start" }) OnAttackTracking(mark);
    }

    /// <summary>The strike lands, the shot flies.</summary>
    protected virtual void OnAttackTracking(AnimationEvent mark) { }

    /// <summary>Breaks a running move off.</summary>
    public virtual void CanelAttack(Character character)
    {
        if (!isActivating) return;
        EndAttack(character);
        cc.Stop();
    }

    public virtual void EndAttack(Character character)
    {
        Finish();
        att.EndAttack(character);
    }

    /// <summary>It is no longer played; what the fighter does next is for others to say.</summary>
    public void Finish() => isActivating = att.isAttacking = false;

    /// <summary>Plays an animation whose marks this move hears for as long as it runs.</summary>
    protected AnimationEntry Play(Character character, string animation, bool loop = false) => Play(character, "", animation, loop);

    protected AnimationEntry Play(Character character, string group, string animation, bool loop = false)
    {
        var entry = character.animControl.SetAnim(group, animation, loop);
        entry.Event += hear ??= Hear;
        return entry;
    }

    void Hear(AnimationEntry entry, AnimationEvent mark)
    {
        if (isActivating) AnimationState_AttackEvent(entry, mark);
    }
}
