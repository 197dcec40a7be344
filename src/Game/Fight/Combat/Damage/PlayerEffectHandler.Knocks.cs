using System.Numerics;
using Engine;
using Engine.Time;
using Game.Fight.Combat.Fighters;
using Game.Fight.Combat.Hunters;

namespace Game.Fight.Combat.Damage;

/// <summary>Knock-back, knock-up and forced stagger: routines that take the fighter's body away from it.</summary>
public sealed partial class PlayerEffectHandler
{
    /// <summary>A fighter whose animation has no end to get up by lies that long.</summary>
    const float UsualStandUpSeconds = 0.3f;

    /// <summary>More speed for each unit that a juggled fighter is too low: it is there when the next cut comes.</summary>
    const float CatchUp = 3;

    /// <summary>Who is thrown up comes down a step farther away, before his attacker's blade.</summary>
    const float DriftOfLaunched = 1.5f;

    Routine knock;

    public bool isKnockback { get; private set; }

    bool IsTooHeavy => Owner.canNotGetCC || Owner.isGiant || Owner.isBoss;

    public void ApplyKnockback(Character attacker, float force)
    {
        if (IsTooHeavy || !Owner.GivesWay()) return;
        knock.Stop();
        knock = StartRoutine(KnockBack(attacker, force));
    }

    /// <summary>Throws light fighters into the air.</summary>
    public void ApplyKnockup(Character attacker, float force)
    {
        if (Owner.rb.Mass > 1 || IsTooHeavy || !Owner.GivesWay()) return;
        knock.Stop();
        knock = StartRoutine(Owner is PlayerController ? KnockBack(attacker, force) : KnockUp(force, attacker.GetFacing()));
    }

    /// <summary>Keeps somebody up who is already flying, and brings him to the height of who juggles him.</summary>
    public void ApplyAirborneKnockup(Character attacker, float speed)
    {
        if (IsTooHeavy || !isKnockback || !Owner.isAirborne) return;
        var below = attacker.Object.Position.Y - Owner.Object.Position.Y;
        Owner.rb.Velocity = new Vector2(0, speed + Math.Clamp(below, -1, 2) * CatchUp);
    }

    public void ApplyGetHit()
    {
        if (Owner.isBoss || Owner.IsHeavy && Owner.isCC) return;   // a boss falls when its poise is used up, not before
        if (!Owner.isDead && !Owner.canNotGetCC && Owner.GivesWay()) knock = StartRoutine(Owner.Stagger);
    }

    public void CancelKnockback()
    {
        knock.Stop();
        isKnockback = false;
    }

    IEnumerator<Wait> KnockBack(Character attacker, float force)
    {
        TakeOver();
        if (Owner is PlayerController) Owner.animControl.KnockBackStart(Owner.currentWeapName);
        else Owner.animControl.KnockBackMid(Owner.currentWeapName);
        for (var flight = Push(attacker, force); flight > 0 || IsFalling; flight -= Clock.FrameSeconds) yield return Wait.Frame;
        yield return Wait.Seconds(Info.timeRestKnockback);
        if (Owner is not PlayerController) yield return Wait.Seconds(StandUp(Owner.animControl.KnockBackEnd(Owner.currentWeapName)));
        GiveBack();
    }

    IEnumerator<Wait> KnockUp(float force, int away)
    {
        TakeOver();
        Owner.animControl.KnockUp(Owner.currentWeapName);
        Owner.rb.AddImpulse(new Vector2(away * DriftOfLaunched, force * Dice.Range(1f, 1.05f)));
        for (Owner.CheckAirBorne(); Owner.isAirborne; Owner.CheckAirBorne()) yield return Wait.Frame;
        PlayerController.Instance?.CheckReleaseEnemies(Owner);
        yield return Wait.Seconds(StandUp(Owner.animControl.KnockUpEnd(Owner.currentWeapName)));
        GiveBack();
    }

    /// <summary>An enemy that was shot out of the air lies down when it has reached the ground.</summary>
    bool IsFalling
    {
        get
        {
            if (Owner is PlayerController || !Owner.isAirborne) return false;
            Owner.CheckAirBorne();
            return Owner.isAirborne;
        }
    }

    void TakeOver()
    {
        Owner.StopCDGetHit();
        isKnockback = true;
        Owner.LoseControl();
    }

    void GiveBack()
    {
        isKnockback = false;
        Owner.isCC = false;
    }

    /// <summary>Throws the fighter away from its attacker and answers how long it flies.</summary>
    float Push(Character attacker, float force)
    {
        Owner.FlipWhenKnockback(attacker.Object);
        force *= Dice.Range(1f, 1.05f);
        if (force == 0) return 0;
        Owner.rb.AddImpulse(new Vector2(-force * Owner.GetFacing(), 0));
        return Math.Abs(Owner.rb.Velocity.X * Owner.rb.Mass / (2 * force));
    }

    static float StandUp(float seconds) => seconds > 0 ? seconds : UsualStandUpSeconds;
}
