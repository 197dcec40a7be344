using System.Numerics;

namespace Engine.Skeletons;

/// <summary>A joint. Its place lies in the parent's space, y down; the turn is in radians, clockwise.</summary>
readonly record struct Bone(string Name, int Parent, Vector2 Pivot, float Turn)
{
    /// <summary>Which bit of a <see cref="ShowStep"/> shows it with all that hangs on it; -1: it is always shown.</summary>
    public int ShowBit { get; init; } = -1;

    /// <summary>Cloth, hair and what dangles: it glides into another animation more slowly than the body.</summary>
    public bool IsLoose { get; init; }
}

/// <summary>A named place on a bone; its direction is up, turned clockwise by <paramref name="Turn"/>.</summary>
readonly record struct Marker(string Name, int Bone, Vector2 Place, float Turn);

/// <summary>One sheet of paper on a bone. Sheets stand in painting order.</summary>
readonly record struct Sheet(string Name, int Bone);

/// <summary>Sheets whose drawings are exchanged together: a blade, a bow with its limbs. The first one says whether it is shown.</summary>
readonly record struct SlotData(string Name, int[] Sheets, Dictionary<string, SpriteSet> Attachments);

/// <summary>Everything that figures of one kind share: joints, drawings by skin, exchangeable parts, animations.</summary>
public sealed class SkeletonData
{
    internal SkeletonData() { }

    public required string Name { get; init; }

    /// <summary>Size in the game, 1 = as drawn.</summary>
    public float Scale { get; init; } = 1;

    internal Bone[] Bones { get; init; } = [];
    internal Sheet[] Sheets { get; init; } = [];
    internal Marker[] Markers { get; init; } = [];
    internal SlotData[] Slots { get; init; } = [];
    internal Dictionary<string, SpriteSet> Skins { get; init; } = [];

    /// <summary>The bones that any animation turns, then those it moves: the order of values in a clip's rows, places as x, y.</summary>
    internal int[] TurnedBones { get; init; } = [];
    internal int[] MovedBones { get; init; } = [];
    internal Dictionary<string, Clip> Clips { get; init; } = [];

    /// <summary>Which exchangeable pieces are shown while no animation plays.</summary>
    internal ulong ShownAtRest { get; init; }

    internal int RowWidth => TurnedBones.Length + 2 * MovedBones.Length;

    public IEnumerable<string> ClipNames => Clips.Keys;
    public IEnumerable<string> SkinNames => Skins.Keys;

    internal Clip? FindClip(string name) => Clips.GetValueOrDefault(name);

    /// <summary>-1 if there is none.</summary>
    public int FindMarker(string name) => Array.FindIndex(Markers, marker => marker.Name == name);
}
