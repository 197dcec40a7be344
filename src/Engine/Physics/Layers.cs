namespace Engine.Physics;

/// <summary>The layers that objects lie on, by name.</summary>
public static class Layers
{
    public const int Default = 0;
    public const int Interface = 5;
    public const int Player = 11;
    public const int Enemy = 12;
    public const int HitBox = 13;
    public const int Platform = 14;
    public const int Wall = 15;
    public const int BoundingBox = 16;

    /// <summary>Enemy shots: auto-play dodges them.</summary>
    public const int Projectile = 17;

    static readonly Dictionary<string, int> numbers = new()
    {
        ["Default"] = Default, ["Interface"] = Interface, ["Player"] = Player, ["Enemy"] = Enemy, ["HitBox"] = HitBox,
        ["Platform"] = Platform, ["Wall"] = Wall, ["BoundingBox"] = BoundingBox, ["Projectile"] = Projectile,
    };

    public static IReadOnlyDictionary<string, int> All => numbers;

    /// <summary>The number of a layer; an unknown name is reported and gives <see cref="Default"/>.</summary>
    public static int Number(string name, Action<string>? problem = null)
    {
        if (numbers.TryGetValue(name, out var number)) return number;
        (problem ?? Log.Error)($"there is no layer \"{name}\"");
        return Default;
    }
}
