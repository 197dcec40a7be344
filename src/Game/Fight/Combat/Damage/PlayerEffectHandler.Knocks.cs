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

    // Kept, since blows come all the time
    IEnumerable<Wait>? knockBack, knockUp, stagger;
    Character knocker = null!;
    float knockForce;

    public bool isKnockback { get; private set; }

    bool IsTooHeavy => Owner.canNotGetCC || Owner.isGiant || Owner.isBoss;

    public void ApplyKnockback(Character attacker, float force)
    {
        if (IsTooHeavy || !Owner.GivesWay() || IsHunterDown) return;
        Begin(isUp: false, attacker, force);
    }

    /// <summary>Throws light fighters into the air.</summary>
    public void ApplyKnockup(Character attacker, float force)
    {
        if (Owner.rb.Mass > 1 || IsTooHeavy || !Owner.GivesWay() || IsHunterDown) return;
        Begin(isUp: Owner is not PlayerController, attacker, force);
    }

    /// <summary>A crowd must not keep a hunter on the ground: who was thrown is thrown again only when he is up.</summary>
    bool IsHunterDown => Owner is PlayerController && isKnockback && knock.IsRunning;

    void Begin(bool isUp, Character attacker, float force)
    {
        knock.Stop();
        (knocker, knockForce) = (attacker, force);
        knock = StartRoutine(isUp ? knockUp ??= KnockUp() : knockBack ??= KnockBack());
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
        if (!Owner.isDead && !Owner.canNotGetCC && Owner.GivesWay()) knock = StartRoutine(stagger ??= Owner.Stagger());
    }

    public void CancelKnockback()
    {
        knock.Stop();
        isKnockback = false;
    }

    IEnumerable<Wait> KnockBack()
    {
        TakeOver();
        if (Owner is PlayerController) Owner.animControl.KnockBackStart(Owner.currentWeapName);
        else Owner.animControl.KnockBackMid(Owner.currentWeapName);
        for (var flight = Push(); flight > 0 || IsFalling; flight -= Clock.FrameSeconds) yield return Wait.Frame;
        yield return Wait.Seconds(Info.timeRestKnockback);
        if (Owner is not PlayerController) yield return Wait.Seconds(StandUp(Owner.animControl.KnockBackEnd(Owner.currentWeapName)));
        GiveBack();
    }

    IEnumerable<Wait> KnockUp()
    {
        TakeOver();
        Owner.animControl.KnockUp(Owner.currentWeapName);
        Owner.rb.AddImpulse(new Vector2(knocker.GetFacing() * DriftOfLaunched, knockForce * Dice.Range(1f, 1.05f)));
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
        (Owner as PlayerController)?.LandOnFeet();
    }

    /// <summary>Throws the fighter away from its attacker and answers how long it flies.</summary>
    float Push()
    {
        Owner.FlipWhenKnockback(knocker.Object);
        var push = knockForce * Dice.Range(1f, 1.05f);
        if (push == 0) return 0;
        Owner.rb.AddImpulse(new Vector2(-push * Owner.GetFacing(), 0));
        return Math.Abs(Owner.rb.Velocity.X * Owner.rb.Mass / (2 * push));
    }

    static float StandUp(float seconds) => seconds > 0 ? seconds : UsualStandUpSeconds;
}
