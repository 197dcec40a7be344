using Engine.Skeletons;
using Engine.Time;
using Game.Core.Data;
using Game.Fight.Combat.Attacks;
using Game.Fight.Combat.Fighters;
using Game.Shell.Sound;

namespace Game.Fight.Hunters.Moves;

/// <summary>A move of a hunter. A weapon's tab has one row for each of its moves.</summary>
public abstract class PlayerAttackScriptable : AttackScriptableObject
{
    /// <summary>The hunter who plays this copy.</summary>
    protected PlayerController Hunter { get; private set; } = null!;

    /// <summary>Which variant of the effects to use; see <see cref="EffectInSkin"/>.</summary>
    protected int EffectSkin { get; private set; }

    /// <summary>The last hit has landed, or the last arrow flies.</summary>
    public virtual bool HasDoneAllHits => hitsDone >= HitCount;

    /// <summary>How often the animation hits. Each time may reach several enemies.</summary>
    protected virtual int HitCount => 1;

    /// <summary>Hits since the move began.</summary>
    protected int hitsDone;

    double timeLimit;   // game time until which no new combo may begin

    /// <summary>Fills the move from its row.</summary>
    public void Read(RowData row)
    {
        attackName = row["move"];
        hitNumber = row.Int("hits");
        listHits = HitCells.Read(row);
    }

    /// <summary>Copies the move for a hunter, with the effects of its outfit.</summary>
    public PlayerAttackScriptable InitWithEffectSkin(PlayerController hunter, AttackHolderScriptableObject owner, int effectSkin)
    {
        var clone = (PlayerAttackScriptable)InitNew(hunter, owner);
        clone.Hunter = hunter;
        clone.EffectSkin = effectSkin;
        clone.OnInit();
        return clone;
    }

    /// <summary>Creates the copy's effects.</summary>
    protected virtual void OnInit() { }

    /// <summary>Whether it is too early for a new combo: interrupting one must not allow faster attacks.</summary>
    public bool CheckFastAttack() => timeLimit > Clock.Now;

    protected void BlockNewComboFor(float seconds) => timeLimit = Clock.Now + seconds;

    public override void Attack(Character character)
    {
        hitsDone = 0;
        base.Attack(character);
    }

    /// <summary>Handles an event of the animation: a hit or shot, or the moment from which the next move can follow.</summary>
    protected override void AnimationState_AttackEvent(AnimationEntry entry, AnimationEvent mark)
    {
        if (mark.Name == "cancel_tracking") AllowNextMove();
        else if (mark is { Name: "attack_tracking", Text: "start" })
        {
            OnAttackTracking(mark);
            hitsDone++;
        }
    }

    /// <summary>From now until this move's animation ends, the next move can follow.</summary>
    protected virtual void AllowNextMove()
    {
        Finish();
        att.WaitingCombo(Hunter, Hunter.animControl.TimeLeft);
    }

    /// <summary>From now on, the next move of the air combo can follow. This attack ends with its animation.</summary>
    protected void AllowNextAirMove()
    {
        Finish();
        att.WaitingComboJump(Hunter, Hunter.animControl.TimeLeft);
    }

    /// <summary>Cancels the move. The caller decides what the hunter does next.</summary>
    public override void CanelAttack(Character character)
    {
        if (!isActivating) return;
        Finish();
        cc.Stop();
        OnCancel();
    }

    /// <summary>Stops effects and restores whatever the move has changed.</summary>
    protected virtual void OnCancel() { }

    protected void PlayRandomSound(string[] clips, float volume = 1) => Hunter.soundHandler?.PlaySFX(CharacterSoundDataSO.GetRandom(clips), volume);
}
