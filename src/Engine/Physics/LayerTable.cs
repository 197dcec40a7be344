namespace Engine.Physics;

/// <summary>The layers that objects lie on, and what happens where two of them meet. Each game brings its own.</summary>
public static class LayerTable
{
    static IReadOnlyDictionary<string, int> numbers = new Dictionary<string, int>();
    static LayerMask[] meeting = [], blocking = [];

    static LayerTable() => Open(new Dictionary<string, int> { ["Default"] = 0 }, "Default #");

    /// <param name="layers">Their numbers, 0 to 31, by name. Objects lie on layer 0 unless they are told otherwise.</param>
    /// <param name="pairs">
    /// A row for each layer, begun by its name, with a sign for each pair; columns run in the order of the rows.
    /// # they touch and solid ones block each other;
    /// o they touch, but nobody is held up;
    /// . they don't notice each other, though queries find them.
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

    /// <summary>The layers whose colliders are told about those of this one.</summary>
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
