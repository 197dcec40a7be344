using System.Numerics;
using Engine.Objects;

namespace Engine.Physics;

/// <summary>
/// An outline that can be touched. It belongs to the nearest <see cref="Physics.Body"/> on its object or above, and
/// moves with it; without one it stays where its object was put. Solid ones hold bodies up, triggers only tell.
/// </summary>
public abstract class Collider : Component
{
    Vector2 offset;
    bool isTrigger;
    bool isOneWay;
    float friction = 0.4f;
    float bounce;
    Form? form;

    /// <summary>Where its centre lies on the object.</summary>
    public Vector2 Offset { get => offset; set => Change(ref offset, value); }

    /// <summary>Lets everything through and only tells who is inside.</summary>
    public bool IsTrigger { get => isTrigger; set => Change(ref isTrigger, value); }

    /// <summary>Carries what comes from above and lets through what comes from below or the side.</summary>
    public bool IsOneWay { get => isOneWay; set => Change(ref isOneWay, value); }

    /// <summary>0 is slippery. A body's own material goes before it.</summary>
    public float Friction { get => friction; set => Change(ref friction, value); }

    /// <summary>0 swallows a blow, 1 gives all of it back.</summary>
    public float Bounce { get => bounce; set => Change(ref bounce, value); }

    /// <summary>The body that carries it, or null.</summary>
    public Body? Body { get; internal set; }

    public int Layer => Object.Layer;
    public string Tag => Object.Tag;

    /// <summary>The upright rectangle around it at this moment.</summary>
    public Bounds Bounds => Placed().Bounds;

    /// <summary>Its nearest point to another one; that point itself if it lies inside.</summary>
    public Vector2 Nearest(Vector2 to) => Placed().Nearest(to);

    // What the physics world keeps about it

    internal Shape Shape { get; } = new();
    internal SolidPart Solid { get; }
    internal IContactHook[] Hooks { get; set; } = [];

    /// <summary>The layer as the tree knows it; right whenever the physics world has settled.</summary>
    internal int KnownLayer { get; set; }

    internal int Leaf { get; set; } = -1;
    internal bool IsMoved { get; set; }
    internal bool IsChanged { get; set; }
    internal int KnowsKin { get; set; } = -1;

    /// <summary>Grows each time it is switched on: contacts of an earlier showing are over.</summary>
    internal int Showing { get; private set; }

    /// <summary>It is active: it can be touched and found.</summary>
    internal bool IsShown { get; private set; }

    internal Form Form => form ??= Build();

    private protected Collider() => Solid = new SolidPart(this);

    private protected abstract Form Build();

    /// <summary>Reports a mistake in the outline; the game goes on with a single point.</summary>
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
        Showing++;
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
