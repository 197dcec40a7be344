using System.Numerics;
using Engine.Physics;
using Game.Fight.Combat.Effects;
using Game.Fight.Combat.Fighters;
using Game.Fight.Combat.Flow;

namespace Game.Fight.Enemies;

/// <summary>
/// Reaching the target: up and down to other floors, over steps that block the way, and back onto the stage or into the arena
/// when the enemy has fallen or been thrown out.
/// </summary>
partial class EnemyController
{
    const float DeepestFall = 30, BehindTheWall = 0.5f;

    /// <summary>Seconds an enemy runs against a step before it jumps up.</summary>
    const float Patience = 0.3f;
    const float HighestHop = 4.5f, ToTheStep = 0.9f, OverTheEdge = 0.9f;

    /// <summary>Half the width of the widest enemy.</summary>
    const float Shoulder = 1.3f, OnTheStep = 0.3f;

    /// <summary>From a hunter's feet to its chest, where enemies aim.</summary>
    static readonly Vector2 chest = new(0, 1.4f);
    const float HunterHeight = 2.7f, ALittle = 0.3f, HighStep = 1.05f;
    const float FastestSteering = 9, Steering = 7, LongestLeap = 2;

    /// <summary>If the target's floor is this far above an enemy, the enemy counts as standing in a pit.</summary>
    const float DeepBelow = 2.5f, WidestPit = 6;

    float barred, lastX;

    readonly BlockedShots blockedShots = new();

    // Current leap to another floor, or fall through a platform
    float leapGoal, leapFor, droppedFrom;

    bool IsLeaping => leapFor > 0;

    /// <summary>Ends a leap or fall and forgets blocked shots, for an enemy that spawns.</summary>
    void ForgetWay()
    {
        (leapFor, rb.DropsThrough) = (0, false);
        blockedShots.Clear();
    }

    public virtual void Step(float seconds)
    {
        if (Controller.Target is { } target && IsLost(target)) ComeBack(target);
        if (PullsItselfTogether(seconds) && !isDead) ShowFirmness();
        if (!isCC && !isDead && !isFreezeUpdate)
        {
            if (isAirborne && !IsLeaping) CheckAirBorne();   // also after a cancelled move that leaps
            if (!isAirborne) Crowd.PushApart(this, seconds);
        }
        if (rb.DropsThrough && Object.Position.Y < droppedFrom - HighStep) rb.DropsThrough = false;
        if (IsLeaping) Fly(seconds);
        else if (isMoving && !isCC && !isFreezeUpdate && attackHolder is { isActivating: false }) Walk(seconds);
    }

    void Walk(float seconds)
    {
        Move();
        barred = Math.Abs(Object.Position.X - lastX) < 0.01f ? barred + seconds : 0;
        lastX = Object.Position.X;
        if (barred < Patience) return;
        barred = 0;
        HopUp();
    }

    /// <summary>
    /// Lets an enemy in a pit, with its target above the edge, run to a wall and jump out: its attacks would not reach. Returns
    /// false if it is in no pit.
    /// </summary>
    bool LeavePit(ITarget target)
    {
        var at = target.GetTransfrom().Position;
        var floor = Physics.Ray(at + new Vector2(0, ALittle), -Vector2.UnitY, DeepestFall, groundLayer);
        if (!floor.IsHit || floor.Point.Y - Object.Position.Y < DeepBelow) return false;   // the target may be in the air
        var way = at.X - Object.Position.X;
        var side = way < 0 ? -1 : 1;
        if (!HasStepAt(side))
        {
            if (Math.Abs(way) >= WidestPit || !HasStepAt(-side)) return false;
            side = -side;
        }
        Moving(Object.Position.X + WidestPit * side);
        return true;
    }

    /// <summary>Whether there is a wall on that side that the enemy can jump onto.</summary>
    bool HasStepAt(int way)
    {
        var wall = Physics.Ray(Object.Position + new Vector2(0, 0.5f), new Vector2(way, 0), WidestPit, groundLayer);
        if (!wall.IsHit) return false;
        var top = Physics.Ray(new Vector2(wall.Point.X + ToTheStep * way, Object.Position.Y + HighestHop), -Vector2.UnitY, HighestHop, groundLayer);
        return top.IsHit && top.Distance > 0;
    }

    void HopUp()
    {
        var wall = Physics.Ray(Object.Position + new Vector2(0, 0.5f), new Vector2(direction, 0), Shoulder, groundLayer);
        var ahead = wall.IsHit ? Math.Max(ToTheStep, wall.Distance + OnTheStep) : ToTheStep;
        var above = Object.Position + new Vector2(ahead * direction, HighestHop);
        var step = Physics.Ray(above, -Vector2.UnitY, HighestHop, groundLayer);
        if (!step.IsHit || step.Distance == 0) return;   // no ground, or a wall that is too high
        JumpOff(HighestHop - step.Distance);
    }

    void JumpOff(float height)
    {
        rb.Velocity = rb.Velocity with { Y = MathF.Sqrt(2 * (height + OverTheEdge) * rb.GravityScale * Physics.Gravity.Length()) };
        EffectManager.Instance?.Get(EffectName.Landing).Active(Object.Position);
    }

    // To other floors

    /// <summary>
    /// Whether an attack can reach a target at that position: within the height of the hitbox for melee enemies, with a clear
    /// line of fire for archers and the like.
    /// </summary>
    bool CanGetAt(Vector2 feet)
    {
        if (blockedShots.AreSureAt(Object.Position)) return false;
        var from = GetMidPos();
        var way = feet + chest - from;
        var barrier = Physics.Ray(from, way, way.Length(), groundLayer);
        if (isRanger || barrier.IsHit && !barrier.Collider!.IsOneWay) return !barrier.IsHit;
        var blade = hitBox.Bounds;
        return feet.Y < blade.Max.Y - ALittle && feet.Y > blade.Min.Y - HunterHeight;
    }

    /// <summary>Tells a ranged enemy where its shot ended. If shots keep missing, the enemy looks for another place.</summary>
    public void OnShotEnded(Vector2 at)
    {
        if (isRanger && !isBoss && Controller.Target is { } target) blockedShots.See(Object.Position, target.GetTransfrom().Position, at);
    }

    /// <summary>Takes one step, leap or fall toward the target. Returns false if there is no way, or no need.</summary>
    bool FollowWay()
    {
        if (!Pathfinder.Next(Object.Position, out var place, out var dropsThrough)) return false;
        if (dropsThrough || place.Y < Object.Position.Y - HighStep && HangsOnBoard) Drop();
        else if (place.Y > Object.Position.Y + HighStep) LeapTo(place);
        else Moving(place.X);
        return true;
    }

    /// <summary>
    /// Whether a wide enemy rests on the very end of a platform, with no ground below its middle. It would never fall off by
    /// itself.
    /// </summary>
    bool HangsOnBoard => Math.Abs(rb.Velocity.Y) < 0.1f && !Sole(0).IsHit
        && (Sole(-ToTheStep) is { IsHit: true, Collider.IsOneWay: true } || Sole(ToTheStep) is { IsHit: true, Collider.IsOneWay: true });

    RayHit Sole(float aside) => Physics.Ray(Object.Position + new Vector2(aside, ALittle), -Vector2.UnitY, 2 * ALittle, groundLayer);

    void Drop()
    {
        if (rb.DropsThrough) return;
        (rb.DropsThrough, droppedFrom, rb.Velocity) = (true, Object.Position.Y, new Vector2(0, -1));
    }

    void LeapTo(Vector2 place)
    {
        if (!IsGroundBelow(ALittle)) return;
        if (Math.Abs(place.X - Object.Position.X) > ALittle) FaceCheck(place.X);
        Run();
        JumpOff(place.Y - Object.Position.Y);
        (isMoving, isAirborne, leapGoal, leapFor) = (true, true, place.X, LongestLeap);
    }

    /// <summary>Steers a leap: up along the wall of a step, then over its edge.</summary>
    void Fly(float seconds)
    {
        leapFor -= seconds;
        if (isCC || isDead || rb.Velocity.Y <= 0 && IsGroundBelow(ALittle)) leapFor = 0;
        if (IsLeaping) rb.Velocity = rb.Velocity with { X = Math.Clamp((leapGoal - Object.Position.X) * Steering, -FastestSteering, FastestSteering) };
        else isAirborne = isCC && isAirborne;
    }

    // Back into the fight

    bool IsLost(ITarget target)
    {
        if (isDead || isFreezeUpdate) return false;
        var (at, (left, right)) = (Object.Position, Crowd.Fence);
        return at.Y < target.GetTransfrom().Position.Y - DeepestFall || at.X < left - BehindTheWall || at.X > right + BehindTheWall;
    }

    /// <summary>Drops the enemy in above its target: a fight only ends when all enemies are defeated.</summary>
    void ComeBack(ITarget target)
    {
        rb.Velocity = Vector2.Zero;
        Object.Position = target.GetTransfrom().Position + new Vector2(0, 2);
        EffectManager.Instance?.Get(EffectName.Appear).Active(Object.Position);
    }
}
