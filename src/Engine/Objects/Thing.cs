namespace Engine.Objects;

/// <summary>
/// Base class of objects and components. A destroyed one compares equal to null, even where a reference to it is left.
/// Test with == null: "is null" and "?." see only the bare reference.
/// </summary>
public abstract class Thing
{
    static int lastId;

    /// <summary>Unique among all objects and components of this run.</summary>
    public int Id { get; } = Interlocked.Increment(ref lastId);

    /// <summary>True once the last hook has run; from then on the reference compares equal to null.</summary>
    public bool IsDestroyed { get; internal set; }

    internal bool IsBeingDestroyed { get; set; }

    /// <summary>Destroys the object or component at the end of this frame. Until then it works as before.</summary>
    public void Destroy()
    {
        if (IsBeingDestroyed || IsDestroyed) return;
        IsBeingDestroyed = true;
        World.Current.DestroyLater(this);
    }

    public static bool operator ==(Thing? a, Thing? b) => ReferenceEquals(Living(a), Living(b));
    public static bool operator !=(Thing? a, Thing? b) => !(a == b);

    public override bool Equals(object? other) => ReferenceEquals(this, other);
    public override int GetHashCode() => Id;

    static Thing? Living(Thing? thing) => thing is { IsDestroyed: false } ? thing : null;
}
