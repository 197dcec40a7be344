using Engine.Skeletons;
using Engine.Time;
using Game.Core.Data;
using Game.Fight.Combat.Fighters;
using Game.Fight.Combat.Hunters;
using Game.Shell.Sound;

namespace Game.Fight.Moves;

/// <summary>A move of a hunter. All moves of a weapon share one tab, a row each.</summary>
public abstract class PlayerAttackScriptable : AttackScriptableObject
{
    /// <summary>The hunter who plays this clone.</summary>
    protected PlayerController Hunter { get; private set; } = null!;

    /// <summary>Which dress the effects wear; see <see cref="EffectInSkin"/>.</summary>
    protected int EffectSkin { get; private set; }

    /// <summary>Its last strike has landed, or its last arrow flies.</summary>
    public virtual bool HasStruck => strikes >= Strikes;

    /// <summary>How often it strikes.</summary>
    protected virtual int Strikes => 1;

    /// <summary>How often it has struck since it began.</summary>
    protected int strikes;

    double timeLimit;

    /// <summary>Fills the move from one row.</summary>
    public void Read(RowData row)
    {
        attackName = row["move"];
        hitNumber = row.Int("hits");
        listHits = HitCells.Read(row);
    }

    public PlayerAttackScriptable InitWithEffectSkin(PlayerController hunter, AttackHolderScriptableObject owner, int effectSkin)
    {
        var clone = (PlayerAttackScriptable)InitNew(hunter, owner);
        clone.Hunter = hunter;
        clone.EffectSkin = effectSkin;
        clone.OnInit();
        return clone;
    }

    /// <summary>Prepares the clone's effects.</summary>
    protected virtual void OnInit() { }

    /// <summary>A new chain may not begin yet: cutting a combo short must not make it faster.</summary>
    public bool CheckFastAttack() => timeLimit > Clock.Now;

    protected void LimitFor(float seconds) => timeLimit = Clock.Now + seconds;

    public override void Attack(Character character)
    {
        strikes = 0;
        base.Attack(character);
    }

    protected override void AnimationState_AttackEvent(AnimationEntry entry, AnimationEvent mark)
    {
        if (mark.Name == "cancel_tracking") OpenWindow();
        else if (mark is { Name: "attack_tracking", Text: "start" })
        {
            OnAttackTracking(mark);
            strikes++;
        }
    }

    /// <summary>From here on the next move may follow, until this one's animation would have ended.</summary>
    protected virtual void OpenWindow()
    {
        Finish();
        att.WaitingCombo(Hunter, Hunter.animControl.TimeLeft);
    }

    protected void OpenAirWindow()
    {
        Finish();
        att.WaitingComboJump(Hunter, Hunter.animControl.TimeLeft);
    }

    /// <summary>Ends the move without handing over to the next: whoever breaks it off decides what follows.</summary>
    public override void CanelAttack(Character character)
    {
        if (!isActivating) return;
        Finish();
        cc.Stop();
        OnCancel();
    }

    /// <summary>Takes back effects and whatever the move holds.</summary>
    protected virtual void OnCancel() { }

    protected void Say(string[] clips, float volume = 1) => Hunter.soundHandler?.PlaySFX(CharacterSoundDataSO.GetRandom(clips), volume);
}
