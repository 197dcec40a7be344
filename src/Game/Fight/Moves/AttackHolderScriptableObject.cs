using Engine.Objects;
using Engine.Templates;
using Engine.Time;
using Game.Fight.Combat.Fighters;

namespace Game.Fight.Moves;

/// <summary>
/// The moves of a fighter, in combo order, and where it stands in them. After a move a window stays open in which the
/// next one of the chain can follow; then the chain begins anew.
/// </summary>
public abstract class AttackHolderScriptableObject : DataAsset
{
    public List<AttackScriptableObject> listAttacks = [];

    /// <summary>The move that the next attack plays.</summary>
    public int count { get; protected set; }

    /// <summary>Busy with a move, its window or a skill.</summary>
    [NotAuthored] public bool isActivating;

    /// <summary>A move is between its start and its end.</summary>
    [NotAuthored] public bool isAttacking;

    /// <summary>Reach of the whole set.</summary>
    public float maxRangeAttack { get; protected set; }

    /// <summary>The one air chain of this jump is used up.</summary>
    protected bool usedAirAttack;

    /// <summary>The combo window.</summary>
    protected Routine cc;
    IEnumerable<Wait>? window, airWindow;
    float windowLeft;

    /// <summary>Back to the first move, for a fighter that begins a new life.</summary>
    public virtual void SetUp()
    {
        count = 0;
        isActivating = usedAirAttack = isAttacking = false;
    }

    public virtual bool CanAttack(Character character) => !character.isCC && !character.isDead && !isAttacking;

    /// <summary>Plays the next move of the chain; answers whether it did.</summary>
    public virtual bool Attack(Character character)
    {
        if (!CanAttack(character)) return false;
        cc.Stop();
        isActivating = true;
        listAttacks[count].Attack(character);
        count = (count + 1) % listAttacks.Count;
        return true;
    }

    /// <summary>For fighters that choose their move by the distance to the target.</summary>
    public virtual bool AttackWithRange(Character character, float distance) => Attack(character);

    /// <summary>The first move that reaches that far, or -1.</summary>
    public int GetAttackType(float dis)
    {
        for (var i = 0; i < listAttacks.Count; i++)
            if (listAttacks[i].range >= dis) return i;
        return -1;
    }

    /// <summary>Keeps the chain open for some seconds after a move on the ground.</summary>
    public void WaitingCombo(Character character, float timeWait)
    {
        windowLeft = timeWait;
        cc = character.StartRoutine(window ??= Window(character, EndAttack));
    }

    /// <summary>The same in the air, where the chain goes on from its place.</summary>
    public void WaitingComboJump(Character character, float timeWait)
    {
        windowLeft = timeWait;
        cc = character.StartRoutine(airWindow ??= Window(character, EndJumpAttack));
    }

    IEnumerable<Wait> Window(Character character, Action<Character> end)
    {
        for (; windowLeft > 0; windowLeft -= Clock.FrameSeconds) yield return Wait.Frame;
        end(character);
    }

    public virtual void CancelAttack(Character character)
    {
        if (!isActivating) return;
        cc.Stop();
        foreach (var move in listAttacks) move.CanelAttack(character);
        isAttacking = isActivating = false;
        count = 0;
    }

    public virtual void EndAttack(Character character)
    {
        isActivating = false;
        count = 0;
        ChangeState(character);
    }

    public virtual void EndJumpAttack(Character character)
    {
        isActivating = false;
        ChangeState(character);
    }

    protected virtual void ChangeState(Character character)
    {
        if (character.isAirborne) character.OnAirAnim();
        else character.Idle();
    }

    /// <summary>The hunter has landed: it may strike in the air again.</summary>
    public void SetCanAirAttack()
    {
        usedAirAttack = false;
        count = 0;
    }

    public void SetUsedAirAttack() => usedAirAttack = true;

    public virtual void Destroy()
    {
        foreach (var move in listAttacks) move.Destroy();
        listAttacks.Clear();
    }
}
