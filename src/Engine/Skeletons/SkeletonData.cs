using System.Numerics;

namespace Engine.Skeletons;

/// <summary>A joint. Its pivot is in the parent's space, y down; its turn is in radians, clockwise.</summary>
readonly record struct Bone(string Name, int Parent, Vector2 Pivot, float Turn)
{
    /// <summary>The bit of a <see cref="ShowStep"/> that shows this bone and all below it; -1: always shown.</summary>
    public int ShowBit { get; init; } = -1;

    /// <summary>True for cloth, hair and dangling parts, which blend into another animation more slowly than the body.</summary>
    public bool IsLoose { get; init; }
}

/// <summary>A named place on a bone; its direction is up, turned clockwise by <paramref name="Turn"/>.</summary>
readonly record struct Marker(string Name, int Bone, Vector2 Place, float Turn);

/// <summary>A drawing on a bone, like one sheet of a paper puppet. Sheets are listed from back to front.</summary>
readonly record struct Sheet(string Name, int Bone);

/// <summary>Sheets whose drawings are exchanged together: a blade, a bow with its limbs. The first one decides whether all are shown.</summary>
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

    /// <summary>
    /// The bones that any clip turns. Their angles come first in a clip's rows, followed by x and y of the
    /// <see cref="MovedBones"/>.
    /// </summary>
    internal int[] TurnedBones { get; init; } = [];
    internal int[] MovedBones { get; init; } = [];
    internal Dictionary<string, Clip> Clips { get; init; } = [];

    /// <summary>Which exchangeable pieces are shown while no animation plays.</summary>
    internal ulong ShownAtRest { get; init; }

    internal int RowWidth => TurnedBones.Length + 2 * MovedBones.Length;

    public IEnumerable<string> ClipNames => Clips.Keys;
    public IEnumerable<string> SkinNames => Skins.Keys;

    internal Clip? FindClip(string name) => Clips.GetValueOrDefault(name);

    /// <summary>Returns a marker's index, or -1 if there is none.</summary>
    public int FindMarker(string name) => Array.FindIndex(Markers, marker => marker.Name == name);
}
