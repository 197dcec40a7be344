using System.Numerics;
using Engine;
using Engine.Time;
using Game.Fight.Combat.Fighters;
using Game.Fight.Combat.Hunters;

namespace Game.Fight.Combat.Damage;

/// <summary>Knockbacks, throws and forced staggers: routines during which the fighter cannot move by itself.</summary>
public sealed partial class PlayerEffectHandler
{
    /// <summary>Seconds on the ground for a fighter without an animation for standing up.</summary>
    const float UsualStandUpSeconds = 0.3f;

    /// <summary>Additional upward speed for each unit that a juggled fighter is too low, so that the next attack can hit it.</summary>
    const float CatchUp = 3;

    /// <summary>Sideways speed of a fighter thrown up: it lands a step away, in front of its attacker.</summary>
    const float DriftOfLaunched = 1.5f;

    Routine knock;

    // Reused to avoid garbage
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

    /// <summary>Throws a light fighter into the air.</summary>
    public void ApplyKnockup(Character attacker, float force)
    {
        if (Owner.rb.Mass > 1 || IsTooHeavy || !Owner.GivesWay() || IsHunterDown) return;
        Begin(isUp: Owner is not PlayerController, attacker, force);
    }

    /// <summary>A hunter on the ground cannot be thrown again, or a crowd would keep it there.</summary>
    bool IsHunterDown => Owner is PlayerController && isKnockback && knock.IsRunning;

    void Begin(bool isUp, Character attacker, float force)
    {
        knock.Stop();
        (knocker, knockForce) = (attacker, force);
        knock = StartRoutine(isUp ? knockUp ??= KnockUp() : knockBack ??= KnockBack());
    }

    /// <summary>Keeps a fighter in the air and lifts it to its attacker's height.</summary>
    public void ApplyAirborneKnockup(Character attacker, float speed)
    {
        if (IsTooHeavy || !isKnockback || !Owner.isAirborne) return;
        var below = attacker.Object.Position.Y - Owner.Object.Position.Y;
        Owner.rb.Velocity = new Vector2(0, speed + Math.Clamp(below, -1, 2) * CatchUp);
    }

    public void ApplyGetHit()
    {
        if (Owner.isBoss || Owner.IsHeavy && Owner.isCC) return;   // bosses stagger only when their poise is used up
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

    /// <summary>An enemy hit in the air keeps falling before it lies down.</summary>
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

    /// <summary>Pushes the fighter away from its attacker and returns the seconds until it rests.</summary>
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
