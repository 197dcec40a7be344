using System.Numerics;
using Engine.Physics;
using Engine.Time;
using Game.Fight.Combat.CameraWork;
using Game.Fight.Combat.Hunters;
using Game.Journey.Battlefield.Maps;
using Game.Journey.Battlefield.Props;

namespace Game.Journey.DungeonModes.AutoPlay;

/// <summary>
/// Brings the hunter somewhere with the controls: runs, jumps, waits for boards and for blades that swing across the way.
/// Who gets nowhere for a while tries something else.
/// </summary>
public sealed class Legs(Hands hands)
{
    const float Near = 0.35f, Gravity = DoubleJump.Gravity, EasyLeap = 6, ShortLeap = 0.45f, Deep = 1.5f, FarthestPast = 1.5f;
    const float Patience = 2.5f, StuckSeconds = 1.5f, Pause = 0.25f, LongestRide = 10;

    const float LongestDetour = 10, Straight = 3, SameAim = 3, Step = 1;   // seconds, then units

    readonly WayFinder ways = new();
    readonly Lookout lookout = new();
    Collider? stage;
    StageSet? set;
    WayFinder.Spot? goal;
    WayFinder.Move? taken;
    double asked, leapt, waitsSince = double.MaxValue, stoodSince, struggles;
    float lastX, leapX;
    int struggleWay, leapWay;

    // The place where it goes, how near it has come, when that was, and until when it goes straight there
    Vector2 aim;
    float nearest;
    double gained, straightUntil;

    static PlayerController Hunter => PlayerController.Instance!;
    internal Lookout Eyes => lookout;

    /// <summary>In the middle of a jump to another place.</summary>
    public bool IsLeaping => goal != null;

    /// <summary>So often somebody got nowhere and had to try something else.</summary>
    public int TimesStuck { get; private set; }

    /// <summary>Once in a frame, before anybody moves.</summary>
    public void Begin()
    {
        lookout.Look();
        if (CameraController.Instance?.Stage is { } open && (open != stage || StageSet.Open != set || ways.IsEmpty))
        {
            (stage, set) = (open, StageSet.Open);
            (goal, taken) = (null, null);
            var root = open.Object;
            while (root.Parent is { } parent && root.Find("Ground") is null) root = parent;
            ways.Read(open.Bounds, root);
        }
        if (goal is { } spot) Fly(spot);
    }

    public void Stop() => (goal, struggles) = (null, 0);

    /// <summary>Answers whether the hunter is there. Ask in every frame.</summary>
    public bool Go(Vector2 to, float near = Near)
    {
        var feet = Hunter.Position;
        if (!ways.IsEmpty && ways.At(to).Place is var firm && firm.Y - to.Y > Deep) to = firm;   // nobody goes down there
        if (Math.Abs(to.X - feet.X) <= near && Math.Abs(to.Y - feet.Y) < 2.5f && !Hunter.isAirborne) return true;
        var isNew = Clock.Now > asked + Pause || asked > Clock.Now;   // it has just begun to go
        if (isNew) Rest();
        asked = Clock.Now;
        if (GoesStraight(to, feet, isNew) || IsLeaping) return false;
        LearnFromLeap(feet);
        if (Struggles(feet)) return false;
        if (Hunter.isAirborne || ways.IsEmpty || ways.Next(feet, to) is not { } move) Hold(to.X, near);
        else if (!move.IsLeap) Walk(to.X, near);
        else Leave(move, feet);
        return false;
    }

    /// <summary>
    /// Ten seconds without a step nearer: the way that it knows is none. For a moment it simply runs and jumps toward the place.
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
        if (Hunter.rb.Velocity is { X: > -1 and < 1, Y: <= 0 }) hands.Jump();
        return true;
    }

    /// <summary>The firm ground nearest to a place.</summary>
    public Vector2 Floor(Vector2 place) => ways.IsEmpty ? place : ways.At(place).Place;

    void Hold(float x, float near = 0.2f)
    {
        var way = x - Hunter.Position.X;
        if (Math.Abs(way) > near) hands.Way = Math.Sign(way);
    }

    /// <summary>On firm ground: who sees a blade on the way lets it pass, hops over it, or dashes through at last.</summary>
    void Walk(float x, float near)
    {
        Hold(x, near);
        if (hands.Way == 0) return;
        var harm = lookout.Ahead(hands.Way, 0.35f);
        if (harm.IsNone)
        {
            waitsSince = double.MaxValue;
            return;
        }
        waitsSince = Math.Min(waitsSince, Clock.Now);
        if (harm.Top < 1.6f && harm.Seconds < 0.2f) hands.Jump();
        else if (Clock.Now - waitsSince > Patience && Hunter.IsCooldDownDash()) hands.Dash(hands.Way);
        else if (Clock.Now - waitsSince < 2 * Patience && lookout.Ahead(0).IsNone) hands.Way = 0;
    }

    // To another floor

    void Leave(in WayFinder.Move move, Vector2 feet)
    {
        var step = move.To.Place - move.From.Place;
        if (move.From.Board is { } under)
        {
            // It carries the hunter.
            var to = move.To.Board?.Position ?? move.To.Place;
            if (IsNear(under, move.From.Place, to) && ways.CanLeap(feet, to)) Leap(move);
            else Hold(under.Position.X, 0.7f);
            return;
        }
        if (Math.Abs(feet.X - move.From.Place.X) > Near)
        {
            Walk(move.From.Place.X, Near);
            return;
        }
        if (move.To.Board is { } board && !(IsNear(board, move.To.Place, board.Position) && ways.CanLeap(feet, board.Position)))
        {
            waitsSince = Math.Min(waitsSince, Clock.Now);
            return;
        }
        if (Math.Abs(step.X) <= 1 && Math.Abs(step.Y) <= 0.8f) Hold(move.To.Place.X, 0);
        else if (lookout.Ahead(Math.Sign(step.X)).IsNone || Clock.Now - waitsSince > Patience) Leap(move);
        else waitsSince = Math.Min(waitsSince, Clock.Now);

        // The leap comes when it is easy, or when the board comes no nearer.
        bool IsNear(MovingPlatform board, Vector2 nearest, Vector2 to) =>
            Math.Abs(to.X - feet.X) <= EasyLeap || Vector2.Distance(board.Position, nearest) < 1;
    }

    void Leap(in WayFinder.Move move)
    {
        var to = move.To;
        var way = to.Place - Hunter.Position;
        (goal, leapt, leapX, leapWay, waitsSince) = (to, Clock.Now, Hunter.Position.X, Math.Sign(way.X), double.MaxValue);
        if ((way.Y > -0.8f || Math.Abs(way.X) > 2) && hands.Jump()) taken = move;   // else one simply steps over the edge
        Fly(to);
    }

    /// <summary>Who has come down where the leap began does not rely on it again.</summary>
    void LearnFromLeap(Vector2 feet)
    {
        if (Hunter.isAirborne || taken is not { } leap) return;
        if (ways.At(feet).Floor == leap.From.Floor) ways.Distrust(leap);
        taken = null;
    }

    void Fly(in WayFinder.Spot spot)
    {
        var (feet, speed) = (Hunter.Position, Hunter.rb.Velocity);
        if (Clock.Now > leapt + (Hunter.isAirborne ? 3 : ShortLeap))
        {
            goal = null;
            return;
        }
        var place = spot.Board?.Position ?? spot.Place;
        var way = place - feet;
        var fall = speed.Y * speed.Y / (2 * Gravity) - way.Y;
        var reach = fall < 0 ? 0 : (speed.Y + MathF.Sqrt(2 * Gravity * fall)) / Gravity * Hunter.cInfo.movementSpeed;

        // First up, then over. Nobody stops in the air: who has flown past the place turns back just in time.
        if (WayFinder.IsBelowEdge(feet, place)) Hold(leapX, 0.25f);
        else Hold(place.X, speed.X * way.X < 0 ? Math.Clamp(reach, 0.25f, FarthestPast) : 0.25f);
        if (!Hunter.isAirborne && way.Y < -0.8f) hands.Way = leapWay;        // still on the edge
        if (Hunter is not { isAirborne: true, isDashing: false } || speed.Y > 3) return;

        // The second jump comes when the first has nothing left to give, a dash when both have not been enough.
        if ((way.Y > 0.2f || Math.Abs(way.X) > reach + 0.5f) && !hands.Jump() && Math.Abs(way.X) is > 1.5f and < 11 && way.Y < 1) hands.Dash(Math.Sign(way.X));
    }

    // Getting nowhere

    bool Struggles(Vector2 feet)
    {
        if (Clock.Now < struggles)
        {
            hands.Way = struggleWay;
            if (!Hunter.isAirborne || Hunter.rb.Velocity.Y < 0) hands.Jump();
            return true;
        }
        if (Math.Abs(feet.X - lastX) > 0.5f || waitsSince < double.MaxValue && Clock.Now - waitsSince < 2 * Patience)
        {
            (lastX, stoodSince) = (feet.X, Clock.Now);
            return false;
        }
        if (ways.IsEmpty) return false;
        var patience = ways.At(feet).Board != null ? LongestRide : StuckSeconds * (1 + TimesStuck % 3);
        if (Clock.Now - stoodSince < patience) return false;
        TimesStuck++;
        struggleWay = TimesStuck % 2 == 0 ? -1 : 1;
        (struggles, stoodSince) = (Clock.Now + 0.6f, Clock.Now);
        return true;
    }

    /// <summary>Somebody stands still because they want to.</summary>
    public void Rest() => stoodSince = Clock.Now;
}
