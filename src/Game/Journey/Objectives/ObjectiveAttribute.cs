namespace Game.Journey.Objectives;

/// <summary>Makes a class an objective that tables and saves can name.</summary>
/// <param name="id">Its number in tables and saves: never change it. Its title has it too.</param>
/// <param name="sign">The drawing that stands for it in lists.</param>
[AttributeUsage(AttributeTargets.Class)]
public sealed class ObjectiveAttribute(int id, string sign) : Attribute
{
    public int Id => id;
    public string Sign => sign;

    /// <summary>The figure on its posters, if it is about enemies.</summary>
    public string? Figure { get; init; }

    /// <summary>Behind this door it can be done.</summary>
    public string Door { get; init; } = "Campaign";
}
