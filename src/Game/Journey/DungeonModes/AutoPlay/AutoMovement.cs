using System.Numerics;
using Engine.Physics;
using Engine.Time;
using Game.Fight.Combat.CameraWork;
using Game.Fight.Combat.Hunters;
using Game.Journey.Battlefield.Maps;
using Game.Journey.Battlefield.Props;

namespace Game.Journey.DungeonModes.AutoPlay;

/// <summary>
/// Moves the hunter to a position by using the controls: runs, jumps, and waits for moving platforms and swinging blades.
/// If the hunter gets stuck, it tries something else.
/// </summary>
public sealed class AutoMovement(AutoControls controls)
{
    const float Near = 0.35f, Gravity = DoubleJump.Gravity, EasyLeap = 6, ShortLeap = 0.45f, Deep = 1.5f, FarthestPast = 1.5f;
    const float Patience = 2.5f, StuckSeconds = 1.5f, Pause = 0.25f, LongestRide = 10;

    const float LongestDetour = 10, Straight = 3, SameAim = 3, Step = 1;   // seconds, then units

    readonly PathFinder paths = new();
    readonly DangerSensor dangers = new();
    Collider? stage;
    StageSet? set;
    PathFinder.Spot? goal;
    PathFinder.Move? taken;
    double asked, leapt, waitsSince = double.MaxValue, stoodSince, struggles;
    float lastX, leapX;
    int struggleWay, leapWay;

    // The target, the shortest distance to it so far and its time, and until when the hunter ignores the path and runs straight
    Vector2 aim;
    float nearest;
    double gained, straightUntil;

    static PlayerController Hunter => PlayerController.Instance!;
    internal DangerSensor Dangers => dangers;

    /// <summary>The hunter is jumping to another floor.</summary>
    public bool IsLeaping => goal != null;

    /// <summary>How often the hunter got stuck.</summary>
    public int TimesStuck { get; private set; }

    /// <summary>
    /// Looks for dangers, scans the floors of a new stage, and continues a jump. Called once a frame, before the tasks.
    /// </summary>
    public void Begin()
    {
        dangers.Look();
        if (CameraController.Instance?.Stage is { } open && (open != stage || StageSet.Current != set || paths.IsEmpty))
        {
            (stage, set) = (open, StageSet.Current);
            (goal, taken) = (null, null);
            var root = open.Object;
            while (root.Parent is { } parent && root.Find("Ground") is null) root = parent;
            paths.Read(open.Bounds, root);
        }
        if (goal is { } spot) Fly(spot);
    }

    public void Stop() => (goal, struggles) = (null, 0);

    /// <summary>Moves on toward a position and returns whether the hunter has reached it. Call it in every frame.</summary>
    public bool Go(Vector2 to, float near = Near)
    {
        var feet = Hunter.Position;
        if (!paths.IsEmpty && paths.At(to).Place is var firm && firm.Y - to.Y > Deep) to = firm;   // the position lies in a pit
        if (Math.Abs(to.X - feet.X) <= near && Math.Abs(to.Y - feet.Y) < 2.5f && !Hunter.isAirborne) return true;
        var isNew = Clock.Now > asked + Pause || asked > Clock.Now;   // a new walk
        if (isNew) Rest();
        asked = Clock.Now;
        if (GoesStraight(to, feet, isNew) || IsLeaping) return false;
        LearnFromLeap(feet);
        if (Struggles(feet)) return false;
        if (Hunter.isAirborne || paths.IsEmpty || paths.Next(feet, to) is not { } move) Hold(to.X, near);
        else if (!move.IsLeap) Walk(to.X, near);
        else Leave(move, feet);
        return false;
    }

    /// <summary>
    /// If the hunter has come no nearer for ten seconds, the known path does not work. For a moment it then simply runs and
    /// jumps toward the target.
    /// </summary>
    bool GoesStraight(Vector2 to, Vector2 feet, bool isNew)
    {
        var far = Vector2.Distance(to, feet);
        if (isNew || Vector2.Distance(to, aim) > SameAim || far < nearest - Step) (aim, nearest, gained) = (to, far, Clock.Now);
        if (Clock.Now > gained + LongestDetour) (nearest, gained, straightUntil) = (far, Clock.Now, Clock.Now + Straight);
        if (isNew || Clock.Now > straightUntil) straightUntil = 0;
        if (straightUntil == 0) return false;

        (goal, taken) = (null, null);
        Hold(to.X);
        if (Hunter.rb.Velocity is { X: > -1 and < 1, Y: <= 0 }) controls.Jump();
        return true;
    }

    /// <summary>The nearest position where a hunter can stand.</summary>
    public Vector2 Floor(Vector2 place) => paths.IsEmpty ? place : paths.At(place).Place;

    void Hold(float x, float near = 0.2f)
    {
        var way = x - Hunter.Position.X;
        if (Math.Abs(way) > near) controls.Direction = Math.Sign(way);
    }

    /// <summary>Walks on one floor. Waits for a blade in the way, jumps over it, or finally dashes through.</summary>
    void Walk(float x, float near)
    {
        Hold(x, near);
        if (controls.Direction == 0) return;
        var danger = dangers.Ahead(controls.Direction, 0.35f);
        if (danger.IsNone)
        {
            waitsSince = double.MaxValue;
            return;
        }
        waitsSince = Math.Min(waitsSince, Clock.Now);
        if (danger.Top < 1.6f && danger.Seconds < 0.2f) controls.Jump();
        else if (Clock.Now - waitsSince > Patience && Hunter.IsCooldDownDash()) controls.Dash(controls.Direction);
        else if (Clock.Now - waitsSince < 2 * Patience && dangers.Ahead(0).IsNone) controls.Direction = 0;
    }

    // To another floor

    void Leave(in PathFinder.Move move, Vector2 feet)
    {
        var step = move.To.Place - move.From.Place;
        if (move.From.Platform is { } under)
        {
            // The hunter stands on a moving platform.
            var to = move.To.Platform?.Position ?? move.To.Place;
            if (IsNear(under, move.From.Place, to) && paths.CanLeap(feet, to)) Leap(move);
            else Hold(under.Position.X, 0.7f);
            return;
        }
        if (Math.Abs(feet.X - move.From.Place.X) > Near)
        {
            Walk(move.From.Place.X, Near);
            return;
        }
        if (move.To.Platform is { } platform && !(IsNear(platform, move.To.Place, platform.Position) && paths.CanLeap(feet, platform.Position)))
        {
            waitsSince = Math.Min(waitsSince, Clock.Now);
            return;
        }
        if (Math.Abs(step.X) <= 1 && Math.Abs(step.Y) <= 0.8f) Hold(move.To.Place.X, 0);
        else if (dangers.Ahead(Math.Sign(step.X)).IsNone || Clock.Now - waitsSince > Patience) Leap(move);
        else waitsSince = Math.Min(waitsSince, Clock.Now);

        // Jump when the distance is easy, or when the platform comes no nearer.
        bool IsNear(MovingPlatform platform, Vector2 nearest, Vector2 to) =>
            Math.Abs(to.X - feet.X) <= EasyLeap || Vector2.Distance(platform.Position, nearest) < 1;
    }

    void Leap(in PathFinder.Move move)
    {
        var to = move.To;
        var way = to.Place - Hunter.Position;
        (goal, leapt, leapX, leapWay, waitsSince) = (to, Clock.Now, Hunter.Position.X, Math.Sign(way.X), double.MaxValue);
        if ((way.Y > -0.8f || Math.Abs(way.X) > 2) && controls.Jump()) taken = move;   // otherwise the hunter steps over the edge
        Fly(to);
    }

    /// <summary>Marks a jump as failed if the hunter has landed on the floor where it began.</summary>
    void LearnFromLeap(Vector2 feet)
    {
        if (Hunter.isAirborne || taken is not { } leap) return;
        if (paths.At(feet).Floor == leap.From.Floor) paths.ReportFailure(leap);
        taken = null;
    }

    void Fly(in PathFinder.Spot spot)
    {
        var (feet, speed) = (Hunter.Position, Hunter.rb.Velocity);
        if (Clock.Now > leapt + (Hunter.isAirborne ? 3 : ShortLeap))
        {
            goal = null;
            return;
        }
        var place = spot.Platform?.Position ?? spot.Place;
        var way = place - feet;
        var fall = speed.Y * speed.Y / (2 * Gravity) - way.Y;
        var reach = fall < 0 ? 0 : (speed.Y + MathF.Sqrt(2 * Gravity * fall)) / Gravity * Hunter.cInfo.movementSpeed;

        // First up, then across. A hunter that has flown past the target turns back late, since it cannot stop in the air.
        if (PathFinder.IsBelowEdge(feet, place)) Hold(leapX, 0.25f);
        else Hold(place.X, speed.X * way.X < 0 ? Math.Clamp(reach, 0.25f, FarthestPast) : 0.25f);
        if (!Hunter.isAirborne && way.Y < -0.8f) controls.Direction = leapWay;        // still on the edge
        if (Hunter is not { isAirborne: true, isDashing: false } || speed.Y > 3) return;

        // The second jump follows when the first has lost its speed, a dash when both were not enough.
        if ((way.Y > 0.2f || Math.Abs(way.X) > reach + 0.5f) && !controls.Jump() && Math.Abs(way.X) is > 1.5f and < 11 && way.Y < 1) controls.Dash(Math.Sign(way.X));
    }

    // Stuck

    bool Struggles(Vector2 feet)
    {
        if (Clock.Now < struggles)
        {
            controls.Direction = struggleWay;
            if (!Hunter.isAirborne || Hunter.rb.Velocity.Y < 0) controls.Jump();
            return true;
        }
        if (Math.Abs(feet.X - lastX) > 0.5f || waitsSince < double.MaxValue && Clock.Now - waitsSince < 2 * Patience)
        {
            (lastX, stoodSince) = (feet.X, Clock.Now);
            return false;
        }
        if (paths.IsEmpty) return false;
        var patience = paths.At(feet).Platform != null ? LongestRide : StuckSeconds * (1 + TimesStuck % 3);
        if (Clock.Now - stoodSince < patience) return false;
        TimesStuck++;
        struggleWay = TimesStuck % 2 == 0 ? -1 : 1;
        (struggles, stoodSince) = (Clock.Now + 0.6f, Clock.Now);
        return true;
    }

    /// <summary>The hunter stands still on purpose, so it is not stuck.</summary>
    public void Rest() => stoodSince = Clock.Now;
}
