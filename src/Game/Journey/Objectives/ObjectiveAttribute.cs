namespace Game.Journey.Objectives;

/// <summary>Registers a class as an objective, which tables and saves refer to by its id.</summary>
/// <param name="id">Never change it: tables, saves and the key of its title contain it.</param>
/// <param name="icon">The icon in lists.</param>
[AttributeUsage(AttributeTargets.Class)]
public sealed class ObjectiveAttribute(int id, string icon) : Attribute
{
    public int Id => id;
    public string Icon => icon;

    /// <summary>The figure on its posters, if it is about enemies.</summary>
    public string? Figure { get; init; }

    /// <summary>The door that leads to where it can be done.</summary>
    public string Door { get; init; } = "Campaign";
}
