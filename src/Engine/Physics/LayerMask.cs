/*
 * Keeps a set of layers in one int, layer n at bit n, so union and membership are plain bit
 * operations.
 */
namespace Engine.Physics;

/// <summary>A set of layers. Templates write their names: hits="Enemy, HitBox".</summary>
public readonly record struct LayerMask(int Bits)
{
    public static LayerMask All => new(-1);

    public static LayerMask Of(params ReadOnlySpan<int> layers)
    {
        var bits = 0;
        // Layers 2 and 3 give 4 | 8 = 12. Shifts use the low five bits, so 32 would set layer 0.
        foreach (var layer in layers) bits |= 1 << layer;
        return new LayerMask(bits);
    }

    public static LayerMask Parse(string names)
    {
        var bits = 0;
        // Throwing on an unknown name keeps Number's fallback of 0 from adding layer 0.
        foreach (var name in names.Split([',', '|'], StringSplitOptions.TrimEntries | StringSplitOptions.RemoveEmptyEntries))
            bits |= name == "All" ? -1 : 1 << LayerTable.Number(name, problem => throw new FormatException(problem));
        return new LayerMask(bits);
    }

    public bool Has(int layer) => (Bits & 1 << layer) != 0;

    public static LayerMask operator |(LayerMask a, LayerMask b) => new(a.Bits | b.Bits);
}
