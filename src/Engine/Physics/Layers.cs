namespace Engine.Physics;

/// <summary>The layers that objects lie on, and what happens where two of them meet.</summary>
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

    /// <summary>The capsule that carries a hunter. It meets ground and walls alone, so a dash keeps its footing.</summary>
    public const int Footing = 18;

    /// <summary>What the hunters shoot and throw.</summary>
    public const int PlayerShot = 19;

    // # they touch and solid ones block each other
    // o they touch, but nobody is held up: fighters walk through each other
    // . they don't notice each other; queries find them all the same
    // Columns run in the order of the rows.
    const string Pairs = """
        Default      #
        Interface    . .
        Player       # . .
        Enemy        # . o .
        HitBox       . . o o .
        Platform     # . # # . .
        Wall         # . # # . . .
        BoundingBox  . . . . . . . .
        Projectile   . . o o o # # . .
        Footing      . . . . . # # . . .
        PlayerShot   o . . o o # # . . . .
        """;

    static readonly Dictionary<string, int> numbers = new()
    {
        ["Default"] = Default, ["Interface"] = Interface, ["Player"] = Player, ["Enemy"] = Enemy, ["HitBox"] = HitBox,
        ["Platform"] = Platform, ["Wall"] = Wall, ["BoundingBox"] = BoundingBox, ["Projectile"] = Projectile,
        ["Footing"] = Footing, ["PlayerShot"] = PlayerShot,
    };

    static readonly LayerMask[] meeting = Read("#o");
    static readonly LayerMask[] blocking = Read("#");

    public static IReadOnlyDictionary<string, int> All => numbers;

    /// <summary>The number of a layer; an unknown name is reported and gives <see cref="Default"/>.</summary>
    public static int Number(string name, Action<string>? problem = null)
    {
        if (numbers.TryGetValue(name, out var number)) return number;
        (problem ?? Log.Error)($"there is no layer \"{name}\"");
        return Default;
    }

    /// <summary>The layers whose colliders are told about those of this one.</summary>
    public static LayerMask MetBy(int layer) => meeting[layer];

    /// <summary>The layers whose solid colliders block those of this one.</summary>
    public static LayerMask BlockedBy(int layer) => blocking[layer];

    static LayerMask[] Read(string signs)
    {
        var masks = new LayerMask[32];
        var rows = Pairs.Split('\n').Select(row => row.Split(' ', StringSplitOptions.TrimEntries | StringSplitOptions.RemoveEmptyEntries)).ToArray();
        for (var row = 0; row < rows.Length; row++)
            for (var column = 0; column <= row; column++)
            {
                if (!signs.Contains(rows[row][column + 1])) continue;
                var (a, b) = (numbers[rows[row][0]], numbers[rows[column][0]]);
                masks[a] |= LayerMask.Of(b);
                masks[b] |= LayerMask.Of(a);
            }
        return masks;
    }
}
