namespace Engine.Objects;

/// <summary>
/// What can be destroyed: objects and their components. Once destroyed, every reference left over compares equal
/// to null, in static members and lists too. Use == null for that; "is null" and "?." see the bare reference.
/// </summary>
public abstract class Thing
{
    static int lastId;

    /// <summary>Different for every object and component of this run.</summary>
    public int Id { get; } = ++lastId;

    /// <summary>Its destroy hook has run: the reference reads as null.</summary>
    public bool IsDestroyed { get; internal set; }

    internal bool IsDoomed { get; set; }

    /// <summary>Destroys it at the end of this frame. Until then it works and its data stay readable.</summary>
    public void Destroy()
    {
        if (IsDoomed || IsDestroyed) return;
        IsDoomed = true;
        World.Current.Doom(this);
    }

    public static bool operator ==(Thing? a, Thing? b) => ReferenceEquals(Living(a), Living(b));
    public static bool operator !=(Thing? a, Thing? b) => !(a == b);

    public override bool Equals(object? other) => ReferenceEquals(this, other);
    public override int GetHashCode() => Id;

    static Thing? Living(Thing? thing) => thing is { IsDestroyed: false } ? thing : null;
}
