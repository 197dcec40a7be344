namespace Game.Core.Data.Items;

/// <summary>A stat of an item: what it raises and by how much.</summary>
public sealed class Stat
{
    public StatName name;

    /// <summary>Percentages can have one decimal.</summary>
    public float value;

    /// <summary>Inactive sub-stats have no effect yet. Main stats always count.</summary>
    public bool isActive;

    public Stat() { }

    public Stat(StatName name, float value, bool isActive) => (this.name, this.value, this.isActive) = (name, value, isActive);

    public Stat Clone() => new(name, value, isActive);

    /// <summary>Whether both are equal in kind, value and <see cref="isActive"/>.</summary>
    public bool CompareTo(Stat other) => (name, value, isActive) == (other.name, other.value, other.isActive);
}
