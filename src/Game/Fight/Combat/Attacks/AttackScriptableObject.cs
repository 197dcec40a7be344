using Engine.Skeletons;
using Engine.Templates;
using Engine.Time;
using Game.Core.Data;
using Game.Fight.Combat.Fighters;

namespace Game.Fight.Combat.Attacks;

/// <summary>
/// One move of a fighter. Tables fill a template, and each fighter plays its own copy. The events of the move's animation
/// tell when it hits and when the next move may follow.
/// </summary>
public abstract class AttackScriptableObject : DataAsset
{
    /// <summary>Reach in units, by which enemies choose their moves. Hunters ignore it.</summary>
    public float range { get; protected set; } = 1.6f;

    protected int hitNumber = 1;   // number of hits
    public List<ComboHit> listHits { get; protected set; } = [];

    /// <summary>Its name in the tables; players never see it.</summary>
    public string attackName { get; protected set; } = "";

    /// <summary>The fighter's set of moves, to which this copy belongs.</summary>
    protected AttackHolderScriptableObject att = null!;

    /// <summary>The move is running.</summary>
    public bool isActivating { get; protected set; }

    /// <summary>The fighter rests after the hit. This is the player's chance to attack.</summary>
    public bool isRest { get; protected set; }

    protected Routine cc;   // of the running move

    // Reused to avoid garbage. Enumerating the routine again restarts it.
    IEnumerable<Wait>? routine;
    Action<AnimationEntry, AnimationEvent>? eventHandler;   // HandleEvent as a delegate

    /// <summary>Fills the move from its own tab.</summary>
    public virtual void Read(GSheetData tab) { }

    /// <summary>Copies the move for a fighter. The copies share their hits, which never change.</summary>
    public virtual AttackScriptableObject InitNew(Character character, AttackHolderScriptableObject owner)
    {
        var clone = Copy<AttackScriptableObject>();
        clone.att = owner;
        return clone;
    }

    /// <summary>Destroys the effects of this copy.</summary>
    public virtual void Destroy() { }

    /// <summary>The hit with that index. After the last one, the last repeats; null if the move has no hits.</summary>
    protected ComboHit? Hit(int i) => listHits.Count == 0 ? null : listHits[Math.Min(i, listHits.Count - 1)];

    /// <summary>Starts the move without checking whether the fighter can attack.</summary>
    public virtual void Attack(Character character)
    {
        isActivating = true;
        att.isAttacking = true;
        cc = character.StartRoutine(routine ??= DoAttack(character));
    }

    /// <summary>The move's routine. Plays animations, whose events trigger the hits. The default only ends the move.</summary>
    protected virtual IEnumerable<Wait> DoAttack(Character character)
    {
        yield return Wait.Frame;
        EndAttack(character);
    }

    /// <summary>Handles an event of the move's animation.</summary>
    protected virtual void AnimationState_AttackEvent(AnimationEntry entry, AnimationEvent mark)
    {
        if (mark is { Name: "attack_tracking", Text: "start" }) OnAttackTracking(mark);
    }

    /// <summary>Called by the animation for each hit or shot, which overrides carry out here.</summary>
    protected virtual void OnAttackTracking(AnimationEvent mark) { }

    /// <summary>Cancels the move if it is running.</summary>
    public virtual void CanelAttack(Character character)
    {
        if (!isActivating) return;
        EndAttack(character);
        cc.Stop();
    }

    /// <summary>Called at the end of the move. Unless overridden, it also ends the combo.</summary>
    public virtual void EndAttack(Character character)
    {
        Finish();
        att.EndAttack(character);
    }

    /// <summary>Marks the move as ended, without deciding what the fighter does next.</summary>
    public void Finish() => isActivating = att.isAttacking = false;

    /// <summary>Plays an animation and handles its events while the move runs.</summary>
    protected AnimationEntry Play(Character character, string animation, bool loop = false) => Play(character, "", animation, loop);

    /// <param name="group">Beginning of the animation's name, such as "bow/".</param>
    protected AnimationEntry Play(Character character, string group, string animation, bool loop = false)
    {
        var entry = character.animControl.SetAnim(group, animation, loop);
        entry.Event += eventHandler ??= HandleEvent;
        return entry;
    }

    /// <summary>Handles an event of the animation, unless the move has ended.</summary>
    void HandleEvent(AnimationEntry entry, AnimationEvent mark)
    {
        if (isActivating) AnimationState_AttackEvent(entry, mark);
    }
}
