using System.Numerics;
using Engine;
using Engine.Time;
using Game.Fight.Combat.Fighters;

namespace Game.Fight.Combat.Damage;

/// <summary>Knockbacks, throws and forced staggers: routines during which the fighter cannot move by itself.</summary>
public sealed partial class PlayerEffectHandler
{
    /// <summary>Seconds on the ground for a fighter without an animation for standing up.</summary>
    const float DefaultStandUpSeconds = 0.3f;

    /// <summary>Additional upward speed for each unit that a juggled fighter is too low, so that the next attack can hit it.</summary>
    const float JuggleCatchUpSpeed = 3;

    /// <summary>Sideways impulse on a fighter thrown up: it lands a step away, in front of its attacker.</summary>
    const float ThrowDriftImpulse = 1.5f;

    Routine throwRoutine;   // the running knockback or throw
    IEnumerable<Wait>? knockBack, knockUp;   // reused to avoid garbage
    Character thrower = null!;   // the fighter that caused the last knockback or throw
    float throwForce;   // impulse of that knockback or throw

    /// <summary>Whether the fighter is pushed back, thrown, or still lying on the ground afterwards.</summary>
    public bool isKnockback { get; private set; }

    bool CanBeThrown => !IsImmuneToThrows && Owner.CanBeStaggered() && !IsHunterDown;
    bool IsImmuneToThrows => Owner.canNotGetCC || Owner.isGiant || Owner.isBoss;

    /// <summary>Pushes the fighter back and to the ground, unless it is immune.</summary>
    /// <param name="force">Impulse.</param>
    public void ApplyKnockback(Character attacker, float force)
    {
        if (!CanBeThrown) return;
        StartThrow(isUp: false, attacker, force);
    }

    /// <summary>Throws a light fighter into the air, unless it is immune. Hunters are pushed back instead.</summary>
    /// <param name="force">Impulse.</param>
    public void ApplyKnockup(Character attacker, float force)
    {
        if (Owner.rb.Mass > 1 || !CanBeThrown) return;
        StartThrow(isUp: !Owner.IsHunter, attacker, force);
    }

    /// <summary>A hunter on the ground cannot be thrown again, or a crowd would keep it there.</summary>
    bool IsHunterDown => Owner.IsHunter && isKnockback && throwRoutine.IsRunning;

    void StartThrow(bool isUp, Character attacker, float force)
    {
        throwRoutine.Stop();
        (thrower, throwForce) = (attacker, force);
        throwRoutine = StartRoutine(isUp ? (knockUp ??= KnockUp()) : (knockBack ??= KnockBack()));
    }

    /// <summary>Keeps a thrown fighter in the air and lifts it to its attacker's height. Does nothing to others.</summary>
    /// <param name="speed">Upward speed in units per second, if both are at the same height.</param>
    public void ApplyAirborneKnockup(Character attacker, float speed)
    {
        if (IsImmuneToThrows || !isKnockback || !Owner.isAirborne) return;
        var below = attacker.Object.Position.Y - Owner.Object.Position.Y;
        Owner.rb.Velocity = new Vector2(0, speed + Math.Clamp(below, -1, 2) * JuggleCatchUpSpeed);
    }

    /// <summary>Staggers the fighter regardless of its poise. Bosses are immune. Does not interrupt a throw.</summary>
    public void ApplyGetHit()
    {
        if (Owner.isBoss || Owner.IsHeavy && Owner.isCC) return;   // bosses stagger only when their poise is used up
        if (Owner.isDead || !Owner.CanBeStaggered()) return;
        Owner.StopCDGetHit();
        Owner.GetHit();
    }

    /// <summary>
    /// Ends a knockback or throw. The fighter still cannot act until the caller resets <see cref="Character.isCC"/>.
    /// </summary>
    public void CancelKnockback()
    {
        throwRoutine.Stop();
        isKnockback = false;
    }

    /// <summary>The fighter is pushed back, lies for a moment and stands up.</summary>
    IEnumerable<Wait> KnockBack()
    {
        OnThrowBegan();
        if (Owner.IsHunter) Owner.animControl.KnockBackStart(Owner.currentWeapName);
        else Owner.animControl.KnockBackMid(Owner.currentWeapName);
        for (var flight = PushBack(); flight > 0 || IsFalling; flight -= Clock.FrameSeconds) yield return Wait.Frame;
        yield return Wait.Seconds(Info.timeRestKnockback);
        if (!Owner.IsHunter) yield return Wait.Seconds(StandUpSeconds(Owner.animControl.KnockBackEnd(Owner.currentWeapName)));
        OnThrowEnded();
    }

    /// <summary>The fighter flies up, lands and stands up.</summary>
    IEnumerable<Wait> KnockUp()
    {
        OnThrowBegan();
        Owner.animControl.KnockUp(Owner.currentWeapName);
        Owner.rb.AddImpulse(new Vector2(thrower.GetFacing() * ThrowDriftImpulse, throwForce * Dice.Range(1f, 1.05f)));
        for (Owner.CheckAirBorne(); Owner.isAirborne; Owner.CheckAirBorne()) yield return Wait.Frame;
        Owner.RaiseLanded();
        yield return Wait.Seconds(StandUpSeconds(Owner.animControl.KnockUpEnd(Owner.currentWeapName)));
        OnThrowEnded();
    }

    /// <summary>
    /// An enemy hit in the air keeps falling before it lies down. Also updates <see cref="Character.isAirborne"/>.
    /// </summary>
    bool IsFalling
    {
        get
        {
            if (Owner.IsHunter || !Owner.isAirborne) return false;
            Owner.CheckAirBorne();
            return Owner.isAirborne;
        }
    }

    void OnThrowBegan()
    {
        Owner.StopCDGetHit();
        isKnockback = true;
        Owner.LoseControl();
    }

    void OnThrowEnded()
    {
        isKnockback = false;
        Owner.isCC = false;
        Owner.OnStoodUp();
    }

    /// <summary>Pushes the fighter away from its attacker and returns the seconds until it rests.</summary>
    float PushBack()
    {
        Owner.FlipWhenKnockback(thrower.Object);
        var push = throwForce * Dice.Range(1f, 1.05f);
        if (push == 0) return 0;
        Owner.rb.AddImpulse(new Vector2(-push * Owner.GetFacing(), 0));
        return Math.Abs(Owner.rb.Velocity.X * Owner.rb.Mass / (2 * push));
    }

    /// <summary>The length of an animation for standing up, or the default if the fighter has none (0).</summary>
    static float StandUpSeconds(float seconds) => seconds > 0 ? seconds : DefaultStandUpSeconds;
}
