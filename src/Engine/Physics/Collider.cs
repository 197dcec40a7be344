using System.Numerics;
using Engine.Objects;

namespace Engine.Physics;

/// <summary>
/// Base class of outlines that can be touched. A collider belongs to the nearest <see cref="Engine.Physics.Body"/> on its
/// object or above, and moves with it; without one it stays where its object is. Solid colliders stop bodies, triggers
/// only report contacts.
/// </summary>
public abstract class Collider : Component
{
    Vector2 offset;
    bool isTrigger;
    bool isOneWay;
    float friction = 0.4f;
    float bounce;
    Form? form;

    /// <summary>Its centre, relative to the object.</summary>
    public Vector2 Offset { get => offset; set => Change(ref offset, value); }

    /// <summary>Blocks nothing, and only reports what overlaps it.</summary>
    public bool IsTrigger { get => isTrigger; set => Change(ref isTrigger, value); }

    /// <summary>Stops bodies that come from above; others pass through.</summary>
    public bool IsOneWay { get => isOneWay; set => Change(ref isOneWay, value); }

    /// <summary>0 is slippery. A body's own material overrides it.</summary>
    public float Friction { get => friction; set => Change(ref friction, value); }

    /// <summary>0 absorbs an impact, 1 returns all of it.</summary>
    public float Bounce { get => bounce; set => Change(ref bounce, value); }

    public Body? Body { get; internal set; }

    public int Layer => Object.Layer;
    public string Tag => Object.Tag;

    /// <summary>The axis-aligned rectangle around it at this moment.</summary>
    public Bounds Bounds => Placed().Bounds;

    /// <summary>Returns its nearest point to another one, or that point itself if it lies inside.</summary>
    public Vector2 Nearest(Vector2 to) => Placed().Nearest(to);

    // State kept by the physics world

    internal Shape Shape { get; } = new();
    internal SolidPart Solid { get; }
    internal IContactHook[] Hooks { get; set; } = [];

    /// <summary>Its layer in the collider tree; up to date after <see cref="PhysicsWorld.Settle"/>.</summary>
    internal int KnownLayer { get; set; }

    internal int Leaf { get; set; } = -1;
    internal bool IsMoved { get; set; }
    internal bool IsChanged { get; set; }
    internal int OwnersVersion { get; set; } = -1;

    /// <summary>Increases each time the collider is enabled: earlier contacts are then over.</summary>
    internal int EnableCount { get; private set; }

    /// <summary>True while it is active, so that it can be touched and found.</summary>
    internal bool IsShown { get; private set; }

    internal Form Form => form ??= Build();

    private protected Collider() => Solid = new SolidPart(this);

    private protected abstract Form Build();

    /// <summary>Logs a mistake in the outline and returns a single point in its place.</summary>
    private protected Form Unusable(string reason)
    {
        Log.Error($"the outline of {this} {reason}");
        return new Form([Offset], [1]);
    }

    private protected void Change<T>(ref T field, T value)
    {
        if (EqualityComparer<T>.Default.Equals(field, value)) return;
        field = value;
        form = null;
        Moved();
    }

    Shape Placed()
    {
        if (IsShown) World.Current.Physics.Settle();
        else Shape.Place(Form, Object.WorldMatrix);
        return Shape;
    }

    void Moved()
    {
        if (IsShown) World.Current.Physics.Moved(this);
    }

    protected internal override void OnCreated() => Object.Changed += Moved;

    protected internal override void OnEnabled()
    {
        EnableCount++;
        IsShown = true;
        World.Current.Physics.Join(this);
    }

    protected internal override void OnDisabled()
    {
        IsShown = false;
        World.Current.Physics.Leave(this);
    }

    protected internal override void OnDestroyed()
    {
        Object.Changed -= Moved;
        Solid.Remove();
        Body?.Colliders.Remove(this);
    }
}
