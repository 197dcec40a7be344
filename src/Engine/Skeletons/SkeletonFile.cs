/*
 * Turns a figure's data into one flat binary stream and back. Nothing in the stream names its
 * fields, so Write and Read must go through the same values in the same order and with the same
 * widths. Lists go through WriteAll and ReadAll, which put the item count first and call a lambda
 * for each item; these calls nest, as for the sheets inside a slot. The library reads each figure
 * from here and shows a placeholder when InvalidDataException or an IOException comes out.
 */
using System.Numerics;
using System.Runtime.InteropServices;

namespace Engine.Skeletons;

/// <summary>The packed form of a figure, written by the content builder and read by the game.</summary>
public static class SkeletonFile
{
    /// <summary>
    /// Raise this with every change to the order or type of a written value; Read accepts only an
    /// exact match.
    /// </summary>
    const int Version = 1;

    /// <summary>
    /// Disposing the writer also closes the caller's stream.
    /// </summary>
    public static void Write(SkeletonData data, Stream stream)
    {
        using var to = new BinaryWriter(stream);
        to.Write(Version);
        to.Write(data.Name);
        to.Write(data.Scale);
        to.Write(data.ShownAtRest);
        WriteAll(to, data.Bones, bone =>
        {
            to.Write(bone.Name);
            // Indices are stored in 16 signed bits, so they must not exceed 32767; the sign keeps
            // a root's parent of -1 intact.
            to.Write((short)bone.Parent);
            Write(to, bone.Pivot);
            to.Write(bone.Turn);
            to.Write((sbyte)bone.ShowBit);
            to.Write(bone.IsLoose);
        });
        WriteAll(to, data.Sheets, sheet => { to.Write(sheet.Name); to.Write((short)sheet.Bone); });
        WriteAll(to, data.Markers, marker => { to.Write(marker.Name); to.Write((short)marker.Bone); Write(to, marker.Place); to.Write(marker.Turn); });
        WriteAll(to, data.Slots, slot =>
        {
            to.Write(slot.Name);
            WriteAll(to, slot.Sheets, sheet => to.Write((short)sheet));
            WriteSprites(to, slot.Attachments);
        });
        // Only the sets are written, not their keys. Reading uses each set's Name as the key, so
        // names must be unique and equal to the keys; the same holds for clips.
        WriteSprites(to, data.Skins);
        // The order matters here: it decides which bone each column of a clip's rows belongs to.
        WriteAll(to, data.TurnedBones, bone => to.Write((short)bone));
        WriteAll(to, data.MovedBones, bone => to.Write((short)bone));
        WriteAll(to, [.. data.Clips.Values], clip => WriteClip(to, clip));
    }

    public static SkeletonData Read(Stream stream)
    {
        using var from = new BinaryReader(stream);
        if (from.ReadInt32() != Version) throw new InvalidDataException("packed by another version of the game; pack the content again");
        // C# runs initializers and arguments from left to right as written, so moving a line here
        // changes what is read into it.
        return new SkeletonData
        {
            Name = from.ReadString(),
            Scale = from.ReadSingle(),
            ShownAtRest = from.ReadUInt64(),
            Bones = ReadAll(from, () => new Bone(from.ReadString(), from.ReadInt16(), ReadVector(from), from.ReadSingle())
            {
                ShowBit = from.ReadSByte(), IsLoose = from.ReadBoolean(),
            }),
            Sheets = ReadAll(from, () => new Sheet(from.ReadString(), from.ReadInt16())),
            Markers = ReadAll(from, () => new Marker(from.ReadString(), from.ReadInt16(), ReadVector(from), from.ReadSingle())),
            Slots = ReadAll(from, () => new SlotData(from.ReadString(), ReadAll(from, () => (int)from.ReadInt16()), ReadSprites(from))),
            Skins = ReadSprites(from),
            TurnedBones = ReadAll(from, () => (int)from.ReadInt16()),
            MovedBones = ReadAll(from, () => (int)from.ReadInt16()),
            Clips = ReadAll(from, () => ReadClip(from)).ToDictionary(clip => clip.Name),
        };
    }

    static void WriteClip(BinaryWriter to, Clip clip)
    {
        to.Write(clip.Name);
        to.Write(clip.Duration);
        to.Write(clip.GroundSpeed);
        WriteAll(to, clip.Events, mark => { to.Write(mark.Time); to.Write(mark.Name); to.Write(mark.Text); to.Write(mark.Int); to.Write(mark.Float); });
        WriteAll(to, clip.Steps, step => { to.Write(step.Time); to.Write(step.Shown); });
        // Counts floats, not bytes: 600 values are followed by 2400 bytes, in the machine's own
        // byte order.
        to.Write(clip.Rows.Length);
        to.Write(MemoryMarshal.AsBytes(clip.Rows.AsSpan()));
    }

    static Clip ReadClip(BinaryReader from)
    {
        var clip = new Clip
        {
            Name = from.ReadString(),
            Duration = from.ReadSingle(),
            GroundSpeed = from.ReadSingle(),
            Events = ReadAll(from, () => new AnimationEvent(from.ReadSingle(), from.ReadString(), from.ReadString(), from.ReadInt32(), from.ReadSingle())),
            Steps = ReadAll(from, () => new ShowStep(from.ReadSingle(), from.ReadUInt64())),
            Rows = new float[from.ReadInt32()],
        };
        // Fills the array just allocated, bypassing the reader, which has consumed only the bytes
        // it returned. A stream that ends early throws EndOfStreamException.
        from.BaseStream.ReadExactly(MemoryMarshal.AsBytes(clip.Rows.AsSpan()));
        return clip;
    }

    static void WriteSprites(BinaryWriter to, Dictionary<string, SpriteSet> sets) =>
        WriteAll(to, [.. sets.Values], set => { to.Write(set.Name); WriteAll(to, set.SpriteNames, sprite => to.Write(sprite ?? "")); });

    /// <summary>
    /// A name of length zero becomes null again, so its sheet draws nothing while the names after
    /// it keep their positions.
    /// </summary>
    static Dictionary<string, SpriteSet> ReadSprites(BinaryReader from) =>
        ReadAll(from, () => new SpriteSet(from.ReadString(), ReadAll(from, () => from.ReadString() is { Length: > 0 } sprite ? sprite : null)))
            .ToDictionary(set => set.Name);

    static void Write(BinaryWriter to, Vector2 value)
    {
        to.Write(value.X);
        to.Write(value.Y);
    }

    static Vector2 ReadVector(BinaryReader from) => new(from.ReadSingle(), from.ReadSingle());

    static void WriteAll<T>(BinaryWriter to, T[] items, Action<T> write)
    {
        to.Write(items.Length);
        foreach (var item in items) write(item);
    }

    /// <summary>
    /// Each call of the lambda must consume exactly what one item wrote, or everything after it is
    /// misread.
    /// </summary>
    static T[] ReadAll<T>(BinaryReader from, Func<T> read)
    {
        var items = new T[from.ReadInt32()];
        for (var i = 0; i < items.Length; i++) items[i] = read();
        return items;
    }
}
