namespace Engine.Physics;

/// <summary>The layers of objects, and which of them touch and block each other. Each game sets its own.</summary>
public static class LayerTable
{
    static IReadOnlyDictionary<string, int> numbers = new Dictionary<string, int>();
    static LayerMask[] meeting = [], blocking = [];

    static LayerTable() => Open(new Dictionary<string, int> { ["Default"] = 0 }, "Default #");

    /// <param name="layers">Layer numbers, 0 to 31, by name. Objects are on layer 0 by default.</param>
    /// <param name="pairs">
    /// A row for each layer: its name, then a sign for each pair, with columns in the order of the rows.
    /// # they touch, and solid colliders block each other;
    /// o they touch, but do not block each other;
    /// . they ignore each other, though queries find them.
    /// </param>
    public static void Open(IReadOnlyDictionary<string, int> layers, string pairs)
    {
        numbers = layers;
        var rows = pairs.Split('\n').Select(row => row.Split(' ', StringSplitOptions.TrimEntries | StringSplitOptions.RemoveEmptyEntries)).ToArray();
        (meeting, blocking) = (Read(rows, "#o"), Read(rows, "#"));
    }

    /// <summary>The number of a layer; an unknown name is reported and gives 0.</summary>
    public static int Number(string name, Action<string>? problem = null)
    {
        if (numbers.TryGetValue(name, out var number)) return number;
        (problem ?? Log.Error)($"there is no layer \"{name}\"");
        return 0;
    }

    /// <summary>The layers whose colliders touch those of this one.</summary>
    public static LayerMask MetBy(int layer) => meeting[layer];

    /// <summary>The layers whose solid colliders block those of this one.</summary>
    public static LayerMask BlockedBy(int layer) => blocking[layer];

    static LayerMask[] Read(string[][] rows, string signs)
    {
        var masks = new LayerMask[32];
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
