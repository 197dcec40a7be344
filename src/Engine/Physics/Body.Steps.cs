using System.Numerics;
using nkast.Aether.Physics2D.Dynamics;
using Rigid = nkast.Aether.Physics2D.Dynamics.Body;

namespace Engine.Physics;

// A body's part in each step: passes what game code has set to the solver, and the result to the object.
public sealed partial class Body
{
    const float Degrees = MathF.PI / 180;
    const float LongMove = 0.3f;
    const float LeastSupport = 0.1f;   // how much a surface that holds a body faces upward; also counts the steep sides of a notch
    const float JumpSpeed = 0.5f;   // upward, in units per second; a faster body leaves its platform
    const float StandingSpeed = 0.5f;   // sideways, in units per second; a slower body stands

    Vector2 lastPosition, lastUp;   // as last passed on to the solver, or read from it
    bool isHeld;   // during this step, see Hold

    internal List<Collider> Colliders { get; } = [];

    /// <summary>Its counterpart in the solver, from when the body is first shown until it is destroyed.</summary>
    internal Rigid? Rigid { get; private set; }

    /// <summary>True if game code has set a horizontal velocity since the last step.</summary>
    internal bool IsWalking { get; private set; }

    /// <summary>Whether the body hardly moves and cannot roll. Slopes hold such a body better than one that slides.</summary>
    internal bool IsStanding => FixedRotation && !IsKinematic && MathF.Abs(velocity.X) < StandingSpeed;

    /// <summary>Whether something holds the body from below, if only at an edge.</summary>
    public bool IsSupported
    {
        get
        {
            if (Object.Position != lastPosition) return false;   // moved since the last step
            for (var edge = Rigid!.ContactList; edge != null; edge = edge.Next)
            {
                if (edge.Contact is not { IsTouching: true, Enabled: true } contact) continue;
                contact.GetWorldManifold(out var normal, out _);   // points from fixture A to fixture B
                if ((contact.FixtureB.Body == Rigid ? normal.Y : -normal.Y) > LeastSupport) return true;
            }
            return false;
        }
    }

    /// <summary>The moving platform that carried the body in the last step, if there was one.</summary>
    public Body? Platform { get; internal set; }

    /// <summary>How the platform moves where the body stands.</summary>
    Vector2 PlatformVelocity
    {
        get
        {
            if (Platform is null) return Vector2.Zero;
            var arm = Object.Position - Platform.Object.Position;
            return Platform.velocity + new Vector2(-arm.Y, arm.X) * (Platform.AngularVelocity * Degrees);
        }
    }

    /// <summary>Movement of a kinematic body in this step, by its velocity. Zero for other bodies.</summary>
    internal Vector2 KinematicMove { get; private set; }

    /// <summary>Movement in the last step.</summary>
    internal Vector2 LastMove { get; private set; }

    /// <summary>The same if it was long enough to jump over something, else zero.</summary>
    internal Vector2 LongMovement => LastMove.LengthSquared() > LongMove * LongMove ? LastMove : Vector2.Zero;

    /// <summary>In radians, 0 = upright.</summary>
    internal float Angle => MathF.Atan2(-Object.Up.X, Object.Up.Y);

    protected internal override void OnCreated() => Rigid = World.Current.Physics.Solver.Add();

    protected internal override void OnEnabled()
    {
        Rigid!.Enabled = true;
        Place();
        World.Current.Physics.Join(this);
    }

    protected internal override void OnDisabled()
    {
        // A body taken from a pool starts at rest, unless it is given a velocity while still hidden.
        (Velocity, AngularVelocity, held, Platform) = (Vector2.Zero, 0, 0, null);
        LastMove = KinematicMove = Object.DrawOffset = Vector2.Zero;
        Rigid!.Enabled = false;
        World.Current.Physics.Leave(this);
    }

    protected internal override void OnDestroyed()
    {
        foreach (var collider in Colliders) collider.Solid.Remove();
        World.Current.Physics.Solver.Remove(Rigid!);
        Rigid = null;
    }

    /// <summary>Passes the object's position on to the solver.</summary>
    internal void Place()
    {
        var (position, up) = (Object.Position, Object.Up);
        if (position == lastPosition && up == lastUp) return;
        if (Vector2.DistanceSquared(position, lastPosition) > LongMove * LongMove) Platform = null;   // put somewhere else
        (lastPosition, lastUp) = (position, up);
        Rigid!.SetTransform(Solver.ToSolver(position), Angle);
    }

    internal void BeforeStep(float seconds)
    {
        Place();
        var rigid = Rigid!;
        SetKind(rigid);
        isHeld = held > 0 && !IsKinematic;
        held -= seconds;
        KinematicMove = IsKinematic ? velocity * seconds : Vector2.Zero;
        if (!IsKinematic && !isHeld) velocity = (velocity + Physics.Gravity * (GravityScale * seconds)) / (1 + Damping * seconds);
        if (velocity.Y > JumpSpeed)
        {
            velocity.X += PlatformVelocity.X;   // a jump keeps the platform's speed
            Platform = null;
        }
        rigid.LinearVelocity = Solver.ToSolver(isHeld ? PlatformVelocity : velocity + PlatformVelocity);
        Platform = null;   // the solver sets it again
        rigid.AngularVelocity = FixedRotation ? 0 : AngularVelocity * Degrees;
    }

    /// <summary>Passes on to the solver how the body can move.</summary>
    void SetKind(Rigid rigid)
    {
        var type = IsKinematic ? BodyType.Kinematic : BodyType.Dynamic;
        if (rigid.BodyType != type) rigid.BodyType = type;
        if (rigid.FixedRotation != FixedRotation) rigid.FixedRotation = FixedRotation;
        if (!IsKinematic && rigid.Mass != Mass) SetMass(rigid);
    }

    void SetMass(Rigid rigid)
    {
        var perMass = rigid.Mass > 0 ? rigid.Inertia / rigid.Mass : 0;
        rigid.Mass = Mass;
        if (!FixedRotation && perMass > 0) rigid.Inertia = perMass * Mass;
    }

    internal void AfterStep(Brake brake)
    {
        var rigid = Rigid!;
        var position = Solver.ToWorld(rigid.Position);
        var wanted = IsKinematic ? position : lastPosition + brake.FreeMovement(this, position - lastPosition);
        if (Vector2.DistanceSquared(wanted, position) > 1e-8f)
        {
            position = wanted;
            rigid.SetTransform(Solver.ToSolver(position), rigid.Rotation);
        }

        var absolute = Solver.ToWorld(rigid.LinearVelocity);
        if (absolute.Y > PlatformVelocity.Y + JumpSpeed) Platform = null;
        if (!isHeld) velocity = absolute - PlatformVelocity;
        IsWalking = false;
        if (!FixedRotation) AngularVelocity = rigid.AngularVelocity / Degrees;

        var wasMoving = LastMove != Vector2.Zero;
        LastMove = position - lastPosition;
        if (LastMove != Vector2.Zero) Object.Position = position;
        else if (wasMoving) foreach (var collider in Colliders) World.Current.Physics.Moved(collider);

        if (!FixedRotation && rigid.AngularVelocity != 0) Object.WorldRotation = rigid.Rotation / Degrees;
        (lastPosition, lastUp) = (Object.Position, Object.Up);
    }

    internal void Blend(float part) => Object.DrawOffset = LastMove * (part - 1);
}
