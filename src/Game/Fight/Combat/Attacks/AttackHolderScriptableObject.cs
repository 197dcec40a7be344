using Engine.Objects;
using Engine.Templates;
using Engine.Time;
using Game.Fight.Combat.Fighters;

namespace Game.Fight.Combat.Attacks;

/// <summary>
/// The moves of a fighter in combo order, and its position in them. After a move, the next one can follow for a short
/// time; then the combo begins anew.
/// </summary>
public abstract class AttackHolderScriptableObject : DataAsset
{
    public List<AttackScriptableObject> listAttacks = [];   // for hunters, only the moves of the ground combo

    /// <summary>Index of the next move of the combo. For enemies, which have no combos, of the move begun last.</summary>
    public int count { get; protected set; }

    /// <summary>A move or skill is running, or the combo waits for its next move.</summary>
    [NotAuthored] public bool isActivating;

    /// <summary>A move is running, and no other can follow yet.</summary>
    [NotAuthored] public bool isAttacking;

    /// <summary>The longest reach of the moves in units; 0 for hunters.</summary>
    public float maxRangeAttack { get; protected set; }

    /// <summary>The one air combo of this jump is used up.</summary>
    protected bool usedAirAttack;

    /// <summary>Waits for the next move of the combo.</summary>
    protected Routine cc;
    IEnumerable<Wait>? comboWindow, airComboWindow;   // reused to avoid garbage
    float windowSecondsLeft;   // in which the next move can follow

    /// <summary>Resets the moves, for a fighter that spawns anew.</summary>
    public virtual void SetUp()
    {
        count = 0;
        isActivating = usedAirAttack = isAttacking = false;
    }

    /// <summary>Whether the fighter is free to attack: neither staggered nor dead, nor in the middle of a move.</summary>
    public virtual bool CanAttack(Character character) => !character.isCC && !character.isDead && !isAttacking;

    /// <summary>Plays the next move of the combo. Returns false if the fighter cannot attack.</summary>
    public virtual bool Attack(Character character)
    {
        if (!CanAttack(character)) return false;
        cc.Stop();
        isActivating = true;
        listAttacks[count].Attack(character);
        count = (count + 1) % listAttacks.Count;
        return true;
    }

    /// <summary>
    /// The same as <see cref="Attack"/>, except for fighters that choose their move by the distance to the target.
    /// </summary>
    public virtual bool AttackWithRange(Character character, float distance) => Attack(character);

    /// <summary>Index of the first move with at least that reach, or -1.</summary>
    public int GetAttackType(float dis)
    {
        for (var i = 0; i < listAttacks.Count; i++)
            if (listAttacks[i].range >= dis) return i;
        return -1;
    }

    /// <summary>Lets the next move follow for that many seconds. Then the combo ends.</summary>
    public void WaitingCombo(Character character, float timeWait)
    {
        windowSecondsLeft = timeWait;
        cc = character.StartRoutine(comboWindow ??= KeepComboOpen(character, EndAttack));
    }

    /// <summary>
    /// Ends an attack in the air after that many seconds, unless the next move follows before. The combo keeps its position, so
    /// it can also continue later in the same jump.
    /// </summary>
    public void WaitingComboJump(Character character, float timeWait)
    {
        windowSecondsLeft = timeWait;
        cc = character.StartRoutine(airComboWindow ??= KeepComboOpen(character, EndJumpAttack));
    }

    /// <summary>Waits while the next move can follow, then calls back.</summary>
    IEnumerable<Wait> KeepComboOpen(Character character, Action<Character> end)
    {
        for (; windowSecondsLeft > 0; windowSecondsLeft -= Clock.FrameSeconds) yield return Wait.Frame;
        end(character);
    }

    /// <summary>Cancels the running move and its combo.</summary>
    public virtual void CancelAttack(Character character)
    {
        if (!isActivating) return;
        cc.Stop();
        foreach (var move in listAttacks) move.CanelAttack(character);
        isAttacking = isActivating = false;
        count = 0;
    }

    /// <summary>Ends the combo. The next attack begins it anew.</summary>
    public virtual void EndAttack(Character character)
    {
        isActivating = false;
        count = 0;
        ChangeState(character);
    }

    /// <summary>Ends an attack in the air. The combo keeps its position.</summary>
    public virtual void EndJumpAttack(Character character)
    {
        isActivating = false;
        ChangeState(character);
    }

    /// <summary>Plays the idle animation or, in the air, the falling one.</summary>
    protected virtual void ChangeState(Character character)
    {
        if (character.isAirborne) character.OnAirAnim();
        else character.Idle();
    }

    /// <summary>
    /// Allows a new air combo, after the hunter has left the ground or landed. Any combo begins anew, on the ground too.
    /// </summary>
    public void SetCanAirAttack()
    {
        usedAirAttack = false;
        count = 0;
    }

    /// <summary>Allows no further air combo in this jump.</summary>
    public void SetUsedAirAttack() => usedAirAttack = true;

    /// <summary>Destroys the effects of all moves, and removes the moves.</summary>
    public virtual void Destroy()
    {
        foreach (var move in listAttacks) move.Destroy();
        listAttacks.Clear();
    }
}
