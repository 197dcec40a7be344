/*
 * Steers the player towards a place by pressing and releasing A, D and Space, one decision per
 * call of GoTo, which has to be called every frame. On the ground it asks FloorMap for the next
 * floor on the way, and LeaveFor runs to a take-off point and jumps; in the air Land steers to the
 * floor chosen before. The fields carry the current step, its start and the steps that failed from
 * frame to frame. If no progress is made for long, RunsAside takes over for a moment.
 */
using System.Numerics;
using Engine.Input;
using Engine.Physics;
using Engine.Time;
using Game.Core;
using Game.Fight.Hunters;
using Game.Journey.Battlefield.Props;
using Floor = Game.Tests.Journey.Campaign.FloorMap.Floor;

namespace Game.Tests.Journey.Campaign;

/// <summary>Walks over the current map with keys: runs, jumps from floor to floor and waits for moving platforms.</summary>
sealed class MapWalker
{
    const float DistanceFromEdge = 0.8f, ArrivalDistance = 0.4f, ProgressDistance = 12;
    const double SecondsPerJump = 9, SecondsUntilSidestep = 15;
    /// <summary>
    /// JumpReach is multiplied by seconds of flight in LeaveFor, so it is a horizontal speed;
    /// HighestJump is the limit for the rise between two floors.
    /// </summary>
    const float JumpReach = 8.5f, HighestJump = 9.4f;

    static readonly LayerMask traps = LayerMask.Of(Layers.Projectile, Layers.Default);

    readonly FloorMap floors = new();
    /// <summary>
    /// Steps are kept with their direction, and never forgotten by this walker: a failed way up
    /// leaves the way down open.
    /// </summary>
    readonly HashSet<(Floor, Floor)> failed = [];
    Floor? next;
    double triedSince, lastJump, atLastPlaceSince;
    Vector2 lastPlace;

    static PlayerController Player => PlayerController.Instance!;
    static Vector2 Feet => Player.Position;

    /// <summary>Continues towards a place for one frame.</summary>
    public void GoTo(Vector2 place)
    {
        if (RunsAside()) return;
        if (Player.isAirborne)
        {
            // In the air the chosen floor is kept, as the floor below the feet changes during a
            // jump. Once the step's time is over, only the place itself is steered for.
            if (next != null && Clock.SceneSeconds < triedSince + SecondsPerJump) Land(next);
            else Walk(place.X);
            return;
        }
        // Without a floor here or at the goal, on the same floor, or with no way left, it walks
        // straight towards the place.
        if (floors.Under(Feet) is not { } here || floors.Below(place) is not { } goal || here == goal || floors.Next(here, goal, failed) is not { } step)
        {
            next = null;
            Walk(place.X);
            return;
        }
        // The time restarts only when the step changes, so waiting for a platform counts towards
        // the same attempt.
        if (next != step) (next, triedSince) = (step, Clock.SceneSeconds);
        if (Clock.SceneSeconds > triedSince + SecondsPerJump)
        {
            failed.Add((here, step));
            triedSince = Clock.SceneSeconds;
        }
        LeaveFor(step, here);
    }

    /// <summary>After a long time without progress, runs aside for 2 s, alternately to the left and right, and tries again.</summary>
    bool RunsAside()
    {
        if (Vector2.Distance(Feet, lastPlace) > ProgressDistance) (lastPlace, atLastPlaceSince) = (Feet, Clock.SceneSeconds);
        var waits = Clock.SceneSeconds - atLastPlaceSince;
        // The first run, from 15 to 17 s, goes right, since 15 % 30 is not below 15; the one from
        // 30 to 32 s goes left, since 30 % 30 is 0.
        if (waits < SecondsUntilSidestep || waits % SecondsUntilSidestep > 2) return false;
        Steer(Feet.X + (waits % (2 * SecondsUntilSidestep) < SecondsUntilSidestep ? -1 : 1));
        Hold(Key.Space, false);
        return true;
    }

    public static void ReleaseKeys()
    {
        Hold(Key.A, false);
        Hold(Key.D, false);
        Hold(Key.Space, false);
    }

    public void Walk(float x)
    {
        Steer(x);
        if (!Player.isAirborne && IsInTheWay(Math.Sign(x - Feet.X))) Jump();
        else Hold(Key.Space, false);
    }

    // From floor to floor

    void LeaveFor(Floor to, Floor from)
    {
        var (landing, start) = (Inside(to, Feet.X), 0f);
        var rise = to.HeightAt(landing) - from.HeightAt(Feet.X);
        var isBeside = Math.Abs(to.Left - from.Right) < 0.1f || Math.Abs(from.Left - to.Right) < 0.1f;
        // No jump is needed onto a floor that joins this one at nearly the same height, or onto a
        // lower one that overlaps it or almost does.
        if (isBeside && Math.Abs(to.HeightAt(landing) - from.HeightAt(landing)) < 0.3f || rise < -0.5f && Touch(to, from))
        {
            Walk(to.Right > from.Right + 0.4f ? from.Right + 1.5f : from.Left - 1.5f);   // walk on, or off the edge and down
            return;
        }
        if (to.IsGround && rise > 0.5f)
        {
            // With this floor from 0 to 10 and the ledge from 8 to 20, left is -8 and right is 10:
            // the jump starts at 6.8 beside the left end and lands at 8.8. If this floor sticks
            // out on both sides, the nearer end is taken.
            var (left, right) = (from.Left - to.Left, to.Right - from.Right);   // how far the ledge reaches beyond this floor
            var isLeft = left < 0 && right < 0 ? Feet.X - to.Left < to.Right - Feet.X : left < right;   // beside the ledge, not below it
            (landing, start) = isLeft ? (to.Left + DistanceFromEdge, to.Left - 1.2f) : (to.Right - DistanceFromEdge, to.Right + 1.2f);
        }
        else start = landing;
        // Math.Clamp throws if its limits cross, so the floor must be at least 0.6 wide.
        start = Math.Clamp(start, from.Left + 0.3f, from.Right - 0.3f);
        if (Math.Abs(Feet.X - start) > ArrivalDistance)
        {
            Walk(start);
            return;
        }
        Steer(landing);
        // Time in the air: a fixed 0.76 s plus the free fall from 11 units above this floor down
        // to the landing. The higher the landing, the shorter the fall and the reach.
        var seconds = 0.76f + MathF.Sqrt(2 * Math.Max(0, HighestJump + 1.6f - rise) / DoubleJump.Gravity);
        if (rise < HighestJump && Math.Abs(landing - start) < 1 + JumpReach * seconds) Jump();
        else ReleaseKeys();   // the platform comes back
    }

    static bool Touch(Floor a, Floor b) => a.Left < b.Right + 0.2f && a.Right > b.Left - 0.2f;
    /// <summary>
    /// Keeps 0.8 from both edges; a floor narrower than 1.6 gives its middle, so the limits never
    /// cross.
    /// </summary>
    static float Inside(Floor floor, float x) =>
        Math.Clamp(x, floor.Left + Math.Min(DistanceFromEdge, Half(floor)), floor.Right - Math.Min(DistanceFromEdge, Half(floor)));
    static float Half(Floor floor) => (floor.Right - floor.Left) / 2;

    void Land(Floor floor)
    {
        var x = Inside(floor, Feet.X);
        var top = floor.HeightAt(x);
        if (floor.IsGround && Feet.Y < top - 0.1f)   // up beside the ledge first
            if (Feet.X < floor.Left + 2) x = Math.Min(Feet.X, floor.Left - DistanceFromEdge);
            else if (Feet.X > floor.Right - 2) x = Math.Max(Feet.X, floor.Right + DistanceFromEdge);
        Steer(x);
        // Too low, or still more than 1.5 to the side with less than 3 units of height left.
        var isShort = Feet.Y < top - 0.1f || Math.Abs(x - Feet.X) > 1.5f && Feet.Y < top + 3;
        // Waits until the rise is almost over, so that the next jump adds its full height.
        if (isShort && Player.rb.Velocity.Y < 1) Jump();
        else Hold(Key.Space, false);
    }

    /// <summary>Whether a wall, a blade or a flame is ahead.</summary>
    static bool IsInTheWay(int side)
    {
        if (Physics.Ray(Feet + Vector2.UnitY, new Vector2(side, 0), 1.1f, LayerMask.Of(Layers.Platform)).IsHit) return true;
        // Other things share these layers, so only colliders with TouchDamage or a FlameThrower
        // count.
        foreach (var collider in Physics.OverlapBox(Feet + new Vector2(side * 0.6f, 0.1f), Feet + new Vector2(side * 2.6f, 2.6f), traps))
            if (collider.Object.Get<TouchDamage>() != null || collider.Object.Get<FlameThrower>() != null) return true;
        return false;
    }

    // Keys

    static void Steer(float x)
    {
        // Within 0.2 of the target neither key is held, which prevents trembling around it.
        Hold(Key.D, x > Feet.X + 0.2f);
        Hold(Key.A, x < Feet.X - 0.2f);
    }

    void Jump()
    {
        // Calls on successive frames make taps: Space is down for 0.06 s, then up until 0.12 s
        // have passed, so a jump in the air gets a new press.
        if (Clock.SceneSeconds > lastJump + 0.12) lastJump = Clock.SceneSeconds;
        Hold(Key.Space, Clock.SceneSeconds < lastJump + 0.06);
    }

    public static void Hold(Key key, bool down)
    {
        if (down) DeviceFeed.Press(key);
        else DeviceFeed.Release(key);
    }
}
