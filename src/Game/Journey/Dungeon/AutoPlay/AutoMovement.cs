using System.Numerics;
using Engine.Physics;
using Engine.Time;
using Game.Fight.Combat.CameraWork;
using Game.Fight.Hunters;
using Game.Journey.Battlefield.Maps;
using Game.Journey.Battlefield.Props;

namespace Game.Journey.Dungeon.AutoPlay;

/// <summary>
/// Moves the hunter to a position by using the controls: runs, jumps, and waits for moving platforms and swinging blades.
/// If the hunter gets stuck, it tries something else.
/// </summary>
public sealed class AutoMovement(AutoControls controls)
{
    const float Gravity = DoubleJump.Gravity;   // of a jumping hunter, in units per s²
    const float ReachedDistance = 0.35f;   // horizontal distance at which a position counts as reached, in units
    const float EasyJumpDistance = 6;   // for wider jumps, the hunter waits until a moving platform is nearest, in units
    const float PitDepth = 1.5f;   // a target farther below firm ground lies in a pit, in units
    const float MaxOvershoot = 1.5f;   // how far a jump may pass its target before the hunter turns back, in units
    const float SameTargetDistance = 3;   // a target that has moved less counts as the same, in units
    const float MinProgress = 1;   // the hunter must come this much nearer for it to count as progress, in units

    const float StepOffSeconds = 0.45f;   // this long after its start, a jump is over if the hunter is on the ground
    const float MaxWaitSeconds = 2.5f;   // longest wait for a trap or projectile in the way
    const float StuckSeconds = 1.5f;   // a hunter that has not moved on for this long is stuck
    const float MaxRideSeconds = 10;   // a hunter that has stood on a moving platform for this long is stuck
    const float MaxDetourSeconds = 10;   // longest time without coming nearer to the target
    const float StraightRunSeconds = 3;   // how long the hunter ignores a path that has not worked, and runs straight
    const float Pause = 0.25f;   // seconds without a call after which a new walk begins

    readonly PathFinder paths = new();
    readonly DangerSensor dangers = new();
    Collider? stage;   // the bounds of the scanned stage
    StageSet? set;   // the platforms of the scanned stage, if it is in a dungeon
    PathFinder.Spot? leapGoal;   // where the current jump leads; null if the hunter is not jumping to another floor
    PathFinder.Move? lastLeap;   // the last jump, until the hunter has landed
    double lastMoved;   // game time of the last frame of a walk
    double leapStart;   // game time at which the jump began
    double waitsSince = double.MaxValue;   // game time at which the hunter began to wait; MaxValue if it does not wait
    double stoodSince;   // game time at which the hunter last moved on, or stood still on purpose
    double struggleUntil;   // until this game time, a stuck hunter jumps to one side to get free

    float progressX;   // X position at which the hunter last moved on
    float leapX;   // X position at which the jump began
    int struggleDirection;   // direction in which a stuck hunter jumps, -1 or 1
    int leapDirection;   // direction of the jump, -1 or 1

    Vector2 target;   // the position to reach
    float nearestDistance;   // shortest distance to the target so far
    double nearestTime;   // game time at which the hunter was that near
    double straightUntil;   // until this game time, the hunter ignores the path and runs straight; 0 if it follows the path

    static PlayerController Hunter => PlayerController.Instance!;
    internal DangerSensor Dangers => dangers;

    /// <summary>The hunter is jumping to another floor.</summary>
    public bool IsLeaping => leapGoal != null;

    /// <summary>How often the hunter got stuck.</summary>
    public int TimesStuck { get; private set; }

    /// <summary>
    /// Looks for dangers, scans the floors of a new stage, and continues a jump. Called once a frame, before the tasks.
    /// </summary>
    public void BeginFrame()
    {
        dangers.FindHazards();
        if (CameraController.Instance?.Stage is { } open)
        {
            var isNew = open != stage || StageSet.Current != set;
            if (isNew || paths.IsEmpty) Scan(open);
        }
        if (leapGoal is { } spot) SteerLeap(spot);
    }

    /// <summary>Gives up the current jump and scans the floors of a stage, given by its bounds.</summary>
    void Scan(Collider bounds)
    {
        (stage, set) = (bounds, StageSet.Current);
        (leapGoal, lastLeap) = (null, null);
        var root = bounds.Object;
        while (root.Parent is { } parent && root.Find("Ground") is null) root = parent;
        paths.Read(bounds.Bounds, root);
    }

    /// <summary>Gives up the current jump. Does not stop the hunter: the controls do.</summary>
    public void Stop() => (leapGoal, struggleUntil) = (null, 0);

    /// <summary>Moves toward a position for one frame. Returns true if the hunter already stands there.</summary>
    /// <param name="near">Horizontal distance at which the position counts as reached.</param>
    public bool Go(Vector2 to, float near = ReachedDistance)
    {
        var feet = Hunter.Position;
        if (!paths.IsEmpty && paths.SpotAt(to).Place is var firm && firm.Y - to.Y > PitDepth) to = firm;   // the position lies in a pit
        if (Math.Abs(to.X - feet.X) <= near && Math.Abs(to.Y - feet.Y) < 2.5f && !Hunter.isAirborne) return true;
        var isNew = Clock.Now > lastMoved + Pause || lastMoved > Clock.Now;   // a new walk
        if (isNew) Rest();
        lastMoved = Clock.Now;
        if (GoesStraight(to, feet, isNew) || IsLeaping) return false;
        LearnFromLeap(feet);
        if (TriesToGetFree(feet)) return false;
        if (Hunter.isAirborne || paths.IsEmpty || paths.Next(feet, to) is not { } move) HoldToward(to.X, near);
        else if (!move.IsLeap) Walk(to.X, near);
        else ApproachLeap(move, feet);
        return false;
    }

    /// <summary>
    /// If the hunter has come no nearer for ten seconds, the known path does not work. For a moment it then simply runs and jumps
    /// toward the target, and this returns true.
    /// </summary>
    bool GoesStraight(Vector2 to, Vector2 feet, bool isNew)
    {
        var far = Vector2.Distance(to, feet);
        var isNewTarget = isNew || Vector2.Distance(to, target) > SameTargetDistance;
        var isNearer = far < nearestDistance - MinProgress;
        if (isNewTarget || isNearer) (target, nearestDistance, nearestTime) = (to, far, Clock.Now);

        var isPathUseless = Clock.Now > nearestTime + MaxDetourSeconds;
        if (isPathUseless) (nearestDistance, nearestTime, straightUntil) = (far, Clock.Now, Clock.Now + StraightRunSeconds);
        if (isNew || Clock.Now > straightUntil) straightUntil = 0;
        if (straightUntil == 0) return false;

        (leapGoal, lastLeap) = (null, null);
        HoldToward(to.X);
        if (Hunter.rb.Velocity is { X: > -1 and < 1, Y: <= 0 }) controls.Jump();
        return true;
    }

    /// <summary>The nearest position where a hunter can stand; the given one while no stage has been scanned.</summary>
    public Vector2 Floor(Vector2 place) => paths.IsEmpty ? place : paths.SpotAt(place).Place;

    /// <summary>Runs toward an X position, unless the hunter is already near it.</summary>
    void HoldToward(float x, float near = 0.2f)
    {
        var offset = x - Hunter.Position.X;
        if (Math.Abs(offset) > near) controls.Direction = Math.Sign(offset);
    }

    /// <summary>
    /// One frame of a walk on the same floor. Waits for a blade in the way, jumps over it, or finally dashes through.
    /// </summary>
    void Walk(float x, float near)
    {
        HoldToward(x, near);
        if (controls.Direction == 0) return;
        var danger = dangers.NextHazard(controls.Direction, 0.35f);
        if (danger.IsNone)
        {
            waitsSince = double.MaxValue;
            return;
        }
        NoteWait();
        if (danger.Top < 1.6f && danger.Seconds < 0.2f) controls.Jump();
        else if (SecondsWaited > MaxWaitSeconds && Hunter.IsCooldDownDash()) controls.Dash(controls.Direction);
        else if (SecondsWaited < 2 * MaxWaitSeconds && dangers.NextHazard(0).IsNone) controls.Direction = 0;
    }

    /// <summary>Remembers when the hunter began to wait. Called in every frame of a wait.</summary>
    void NoteWait() => waitsSince = Math.Min(waitsSince, Clock.Now);

    bool IsWaiting => waitsSince < double.MaxValue;
    double SecondsWaited => Clock.Now - waitsSince;   // negative if the hunter does not wait

    // To another floor

    /// <summary>Walks to the place where the jump begins, waits there until it is safe, then jumps.</summary>
    void ApproachLeap(in PathFinder.Move move, Vector2 feet)
    {
        var step = move.To.Place - move.From.Place;
        if (move.From.Platform is { } under)
        {
            // The hunter stands on a moving platform.
            var to = move.To.Platform?.Position ?? move.To.Place;
            if (IsNear(under, move.From.Place, to) && paths.CanLeap(feet, to)) Leap(move);
            else HoldToward(under.Position.X, 0.7f);
            return;
        }
        if (Math.Abs(feet.X - move.From.Place.X) > ReachedDistance)
        {
            Walk(move.From.Place.X, ReachedDistance);
            return;
        }
        var isOutOfReach = move.To.Platform is { } platform
            && !(IsNear(platform, move.To.Place, platform.Position) && paths.CanLeap(feet, platform.Position));
        if (isOutOfReach)
        {
            NoteWait();
            return;
        }
        var isWalkable = Math.Abs(step.X) <= 1 && Math.Abs(step.Y) <= 0.8f;
        if (isWalkable) HoldToward(move.To.Place.X, 0);
        else if (dangers.NextHazard(Math.Sign(step.X)).IsNone || SecondsWaited > MaxWaitSeconds) Leap(move);
        else NoteWait();

        // Jump when the distance is easy, or when the platform comes no nearer.
        bool IsNear(MovingPlatform platform, Vector2 nearest, Vector2 to) =>
            Math.Abs(to.X - feet.X) <= EasyJumpDistance || Vector2.Distance(platform.Position, nearest) < 1;
    }

    /// <summary>Begins a jump, or steps over the edge if the goal lies just below.</summary>
    void Leap(in PathFinder.Move move)
    {
        var to = move.To;
        var offset = to.Place - Hunter.Position;
        (leapGoal, leapStart, leapX, leapDirection, waitsSince) = (to, Clock.Now, Hunter.Position.X, Math.Sign(offset.X), double.MaxValue);
        if ((offset.Y > -0.8f || Math.Abs(offset.X) > 2) && controls.Jump()) lastLeap = move;   // otherwise the hunter steps over the edge
        SteerLeap(to);
    }

    /// <summary>Marks a jump as failed if the hunter has landed on the floor where it began.</summary>
    void LearnFromLeap(Vector2 feet)
    {
        if (Hunter.isAirborne || lastLeap is not { } leap) return;
        if (paths.SpotAt(feet).Floor == leap.From.Floor) paths.ReportFailure(leap);
        lastLeap = null;
    }

    /// <summary>One frame of a running jump: steers it, with a second jump and a dash if they are needed.</summary>
    void SteerLeap(in PathFinder.Spot spot)
    {
        var (feet, speed) = (Hunter.Position, Hunter.rb.Velocity);
        if (Clock.Now > leapStart + (Hunter.isAirborne ? 3 : StepOffSeconds))
        {
            leapGoal = null;
            return;
        }
        var place = spot.Platform?.Position ?? spot.Place;
        var offset = place - feet;
        var fall = speed.Y * speed.Y / (2 * Gravity) - offset.Y;
        var reach = fall < 0 ? 0 : (speed.Y + MathF.Sqrt(2 * Gravity * fall)) / Gravity * Hunter.cInfo.movementSpeed;

        // First up, then across. A hunter that has flown past the target turns back late, since it cannot stop in the air.
        if (PathFinder.IsBelowEdge(feet, place)) HoldToward(leapX, 0.25f);
        else HoldToward(place.X, speed.X * offset.X < 0 ? Math.Clamp(reach, 0.25f, MaxOvershoot) : 0.25f);
        if (!Hunter.isAirborne && offset.Y < -0.8f) controls.Direction = leapDirection;   // still on the edge
        if (Hunter is not { isAirborne: true, isDashing: false } || speed.Y > 3) return;

        // The second jump follows when the first has lost its speed, a dash when both were not enough.
        var fallsShort = offset.Y > 0.2f || Math.Abs(offset.X) > reach + 0.5f;
        if (!fallsShort || controls.Jump()) return;
        if (Math.Abs(offset.X) is > 1.5f and < 11 && offset.Y < 1) controls.Dash(Math.Sign(offset.X));
    }

    // Stuck

    /// <summary>If the hunter is stuck, runs and jumps to one side for a moment. Returns false if it is not.</summary>
    bool TriesToGetFree(Vector2 feet)
    {
        if (Clock.Now < struggleUntil)
        {
            controls.Direction = struggleDirection;
            if (!Hunter.isAirborne || Hunter.rb.Velocity.Y < 0) controls.Jump();
            return true;
        }
        var hasMovedOn = Math.Abs(feet.X - progressX) > 0.5f;
        if (hasMovedOn || IsWaiting && SecondsWaited < 2 * MaxWaitSeconds)
        {
            (progressX, stoodSince) = (feet.X, Clock.Now);
            return false;
        }
        if (paths.IsEmpty) return false;
        var patience = paths.SpotAt(feet).Platform != null ? MaxRideSeconds : StuckSeconds * (1 + TimesStuck % 3);
        if (Clock.Now - stoodSince < patience) return false;
        TimesStuck++;
        struggleDirection = TimesStuck % 2 == 0 ? -1 : 1;
        (struggleUntil, stoodSince) = (Clock.Now + 0.6f, Clock.Now);
        return true;
    }

    /// <summary>Reports that the hunter stands still on purpose, so that it does not count as stuck.</summary>
    public void Rest() => stoodSince = Clock.Now;
}
