using nkast.Aether.Physics2D.Collision;
using nkast.Aether.Physics2D.Collision.Shapes;
using nkast.Aether.Physics2D.Common;
using nkast.Aether.Physics2D.Dynamics;
using Rigid = nkast.Aether.Physics2D.Dynamics.Body;
using RigidWorld = nkast.Aether.Physics2D.Dynamics.World;
using SolverContact = nkast.Aether.Physics2D.Dynamics.Contacts.Contact;
using SolverVector = nkast.Aether.Physics2D.Common.Vector2;
using Vector2 = System.Numerics.Vector2;

namespace Engine.Physics;

/// <summary>Moves bodies and keeps solid colliders apart, using the physics library. Does not handle triggers and queries.</summary>
sealed class Solver
{
    /// <summary>
    /// Solver units per world unit. The library moves nothing further than 2 of its units per step: at half size, 200
    /// world units per second stay possible.
    /// </summary>
    public const float Scale = 0.5f;

    const float GroundWidth = 32;
    const float MostSunk = 0.05f;
    const float StandingFriction = 1;   // of bodies that stand: holds them on slopes up to 45 degrees

    /// <summary>How much a surface must face upward to be stood on: 1 = level ground.</summary>
    public const float LeastSlope = 0.5f;

    readonly RigidWorld world = new(SolverVector.Zero);
    readonly Dictionary<int, Rigid> grounds = [];
    readonly Action<Collider, Collider> touched;

    /// <param name="touched">Called in each step for every pair that blocks each other.</param>
    public Solver(Action<Collider, Collider> touched)
    {
        this.touched = touched;
        // The library's own continuous collision detection allocates memory in every step; see Brake.
        nkast.Aether.Physics2D.Settings.ContinuousPhysics = false;
        world.ContactManager.PreSolve = BeforeSolving;
    }

    public static SolverVector Convert(Vector2 vector) => new(vector.X, vector.Y);
    public static Vector2 Convert(SolverVector vector) => new(vector.X, vector.Y);
    public static SolverVector ToSolver(Vector2 vector) => new(vector.X * Scale, vector.Y * Scale);
    public static Vector2 ToWorld(SolverVector vector) => new(vector.X / Scale, vector.Y / Scale);

    /// <summary>Adds a body that never sleeps. The solver gives it no gravity: <see cref="Body"/> adds that itself.</summary>
    public Rigid Add(BodyType type = BodyType.Dynamic)
    {
        var rigid = new Rigid { BodyType = type, IgnoreGravity = true, SleepingAllowed = false };
        world.Add(rigid);
        return rigid;
    }

    public void Remove(Rigid rigid) => world.Remove(rigid);

    /// <summary>
    /// Returns the static body that all fixed colliders in one stretch of the stage share, so that a large stage costs
    /// nothing per step.
    /// </summary>
    public Rigid Ground(Vector2 at)
    {
        var stretch = (int)MathF.Floor(at.X / GroundWidth);
        if (!grounds.TryGetValue(stretch, out var ground)) grounds[stretch] = ground = Add(BodyType.Static);
        return ground;
    }

    public void Step(float seconds) => world.Step(seconds);

    void BeforeSolving(SolverContact contact, ref Manifold oldManifold)
    {
        // The library also reports pairs that are merely close.
        if (!contact.IsTouching) return;

        var (a, b) = ((Collider)contact.FixtureA.Tag, (Collider)contact.FixtureB.Tag);
        var passesA = a.IsOneWay && LetsThrough(contact, contact.FixtureB, b, 1);
        if (passesA || b.IsOneWay && LetsThrough(contact, contact.FixtureA, a, -1))
        {
            contact.Enabled = false;
            return;
        }
        if (a is { IsOneWay: true, Body: { } platformA }) b.Body?.Platform = platformA;
        else if (b is { IsOneWay: true, Body: { } platformB }) a.Body?.Platform = platformB;
        SetFriction(contact, a.Body, b.Body);
        touched(a, b);
    }

    /// <summary>Lets a walking body slide, and holds a standing one on slopes.</summary>
    static void SetFriction(SolverContact contact, Body? a, Body? b)
    {
        contact.ResetFriction();
        var isAnyWalking = a is { IsWalking: true } || b is { IsWalking: true };
        var isAnyStanding = a is { IsStanding: true } || b is { IsStanding: true };
        if (isAnyWalking) contact.Friction = 0;
        else if (isAnyStanding && contact.Friction > 0) contact.Friction = StandingFriction;
    }

    /// <summary>True if a one-way platform lets the collider pass: it carries only what stands on top, or has sunk in very slightly.</summary>
    static bool LetsThrough(SolverContact contact, Fixture visitor, Collider collider, int side)
    {
        if (collider.Body is { DropsThrough: true }) return true;

        contact.GetWorldManifold(out var normal, out var points);
        var up = Convert(normal) * side;
        if (up.Y < LeastSlope) return true;

        // The reported point lies halfway between both surfaces.
        var lowest = Lowest(visitor, up);
        var sunk = 2 * (Vector2.Dot(Convert(points[0]), up) - lowest);
        return sunk > MostSunk;
    }

    static float Lowest(Fixture fixture, Vector2 up)
    {
        fixture.Body.GetTransform(out var place);
        if (fixture.Shape is CircleShape circle)
            return Vector2.Dot(Convert(Transform.Multiply(circle.Position, ref place)), up) - circle.Radius;

        var lowest = float.MaxValue;
        foreach (var corner in ((PolygonShape)fixture.Shape).Vertices)
            lowest = Math.Min(lowest, Vector2.Dot(Convert(Transform.Multiply(corner, ref place)), up));
        return lowest - fixture.Shape.Radius;
    }
}
