/*
 * Holds the lists of textures, sprites, effects and props in memory and moves them to and from one
 * binary file. The file has no field names or offsets, so Write and Read must handle the same
 * fields in the same order and width; a field added to one must be added to the other at the same
 * place. An int count precedes each of the four lists, and a ushort count precedes each array
 * inside an entry. Sprites refer to pages by position, effects refer to sprites by name.
 */
using System.Numerics;

namespace Engine.Drawing;

/// <summary>The table of contents of packed drawings: written by the content builder, read by <see cref="SpriteLibrary"/>.</summary>
public sealed class SpriteIndex
{
    public const string FileName = "index.bin";

    /// <summary>Increase it when the format of the index or the pages changes.</summary>
    public const int Version = 0x5a520003;

    /// <summary>A texture. Shrinks is true if it is also drawn much smaller than packed, as figures and icons are; a backdrop is not.</summary>
    public sealed record Page(string File, int Width, int Height, bool Repeats, bool Opaque, bool Shrinks = true);

    /// <summary>A rectangle of a page in pixels, and where it lies in the drawing, in drawing units.</summary>
    public readonly record struct Part(int Page, int X, int Y, int Width, int Height, Vector2 Offset, Vector2 Size);

    /// <summary>
    /// Parts may be empty. SpriteLibrary then builds the sprite from a default part, which has no
    /// size and lies on page 0, so even such an entry needs at least one page.
    /// </summary>
    public sealed record Entry(string Name, Vector2 Size, Vector2 Pivot, Vector4 Slice, Vector4 Room, Part[] Parts);

    /// <summary>
    /// Sprites are names, which SpriteLibrary looks up after it has loaded the sprites; an unknown
    /// name gives its placeholder.
    /// </summary>
    public sealed record Effect(string Name, string[] Sprites, float Seconds, bool Loops, bool Additive);

    /// <summary>
    /// A piece's sprite is looked up as the prop's name, # and the piece's name; a piece with a
    /// negative Order gets none.
    /// </summary>
    public sealed record Prop(string Name, PropPiece[] Pieces);

    /// <summary>
    /// Part.Page is a position in this list, so inserting or sorting pages after parts were made
    /// would point them at the wrong texture.
    /// </summary>
    public List<Page> Pages { get; } = [];
    public List<Entry> Sprites { get; } = [];
    public List<Effect> Effects { get; } = [];

    /// <summary>Their pieces' sprites are found by name when the index is opened.</summary>
    public List<Prop> Props { get; } = [];

    public void Write(string path)
    {
        using var writer = new BinaryWriter(File.Create(path));
        // Comes first, so that Read can reject another format before it interprets anything else.
        writer.Write(Version);
        writer.Write(Pages.Count);
        foreach (var page in Pages)
        {
            writer.Write(page.File);
            writer.Write(page.Width);
            writer.Write(page.Height);
            writer.Write(page.Repeats);
            writer.Write(page.Opaque);
            writer.Write(page.Shrinks);
        }
        writer.Write(Sprites.Count);
        foreach (var sprite in Sprites)
        {
            writer.Write(sprite.Name);
            Write(writer, sprite.Size);
            Write(writer, sprite.Pivot);
            Write(writer, sprite.Slice);
            Write(writer, sprite.Room);
            writer.Write((ushort)sprite.Parts.Length);
            foreach (var part in sprite.Parts)
            {
                // Page, position and size take two bytes each, so all five must lie within 0 to
                // 65535. With the two vectors a part takes 5 * 2 + 2 * 8 = 26 bytes.
                writer.Write((ushort)part.Page);
                writer.Write((ushort)part.X);
                writer.Write((ushort)part.Y);
                writer.Write((ushort)part.Width);
                writer.Write((ushort)part.Height);
                Write(writer, part.Offset);
                Write(writer, part.Size);
            }
        }
        writer.Write(Effects.Count);
        foreach (var effect in Effects)
        {
            writer.Write(effect.Name);
            writer.Write(effect.Seconds);
            writer.Write(effect.Loops);
            writer.Write(effect.Additive);
            writer.Write((ushort)effect.Sprites.Length);
            foreach (var sprite in effect.Sprites) writer.Write(sprite);
        }
        writer.Write(Props.Count);
        foreach (var prop in Props)
        {
            writer.Write(prop.Name);
            writer.Write((ushort)prop.Pieces.Length);
            foreach (var piece in prop.Pieces) Write(writer, piece);
        }
    }

    public static SpriteIndex Read(string path)
    {
        // The whole file is read at once and closed before parsing, so the small reads below do
        // not touch the disk.
        using var reader = new BinaryReader(new MemoryStream(File.ReadAllBytes(path)));
        // SpriteLibrary catches this exception, logs it and returns before it changes any drawing
        // it already holds.
        if (reader.ReadInt32() != Version) throw new InvalidDataException($"{path} was written by another version of the game; pack the content again");

        var index = new SpriteIndex();
        // C# evaluates arguments from left to right, so the order of the reads here is the order
        // in the file. A count of 0 leaves the list empty.
        for (var left = reader.ReadInt32(); left > 0; left--)
            index.Pages.Add(new Page(reader.ReadString(), reader.ReadInt32(), reader.ReadInt32(),
                reader.ReadBoolean(), reader.ReadBoolean(), reader.ReadBoolean()));
        for (var left = reader.ReadInt32(); left > 0; left--)
        {
            var (name, size, pivot) = (reader.ReadString(), ReadVector2(reader), ReadVector2(reader));
            var (slice, room) = (ReadVector4(reader), ReadVector4(reader));
            var parts = new Part[reader.ReadUInt16()];
            for (var i = 0; i < parts.Length; i++)
                parts[i] = new Part(reader.ReadUInt16(), reader.ReadUInt16(), reader.ReadUInt16(), reader.ReadUInt16(), reader.ReadUInt16(),
                    ReadVector2(reader), ReadVector2(reader));
            index.Sprites.Add(new Entry(name, size, pivot, slice, room, parts));
        }
        for (var left = reader.ReadInt32(); left > 0; left--)
        {
            // The file has the sprite names last, but the record takes them second, so the other
            // values wait in locals.
            var (name, seconds, loops, additive) = (reader.ReadString(), reader.ReadSingle(), reader.ReadBoolean(), reader.ReadBoolean());
            var sprites = new string[reader.ReadUInt16()];
            for (var i = 0; i < sprites.Length; i++) sprites[i] = reader.ReadString();
            index.Effects.Add(new Effect(name, sprites, seconds, loops, additive));
        }
        for (var left = reader.ReadInt32(); left > 0; left--)
        {
            var name = reader.ReadString();
            var pieces = new PropPiece[reader.ReadUInt16()];
            for (var i = 0; i < pieces.Length; i++) pieces[i] = ReadPiece(reader);
            index.Props.Add(new Prop(name, pieces));
        }
        return index;
    }

    /// <summary>
    /// The piece's Sprite is not stored; SpriteLibrary fills it in when it loads the props.
    /// </summary>
    static void Write(BinaryWriter writer, PropPiece piece)
    {
        writer.Write(piece.Name);
        writer.Write(piece.Parent);
        Write(writer, piece.Pivot);
        writer.Write(piece.Angle);
        writer.Write(piece.Hidden);
        writer.Write(piece.Order);
        writer.Write(piece.State);
        writer.Write(piece.Spin);
        writer.Write(piece.Bob);
        Write(writer, piece.Slide);
        writer.Write(piece.Grows);
        writer.Write(piece.Flows);
    }

    /// <summary>
    /// The constructor's arguments are read first, then the initializers from top to bottom.
    /// Reordering these lines would change which bytes each property gets.
    /// </summary>
    static PropPiece ReadPiece(BinaryReader reader) =>
        new(reader.ReadString(), reader.ReadInt32(), ReadVector2(reader), reader.ReadSingle(), reader.ReadBoolean(), reader.ReadInt32())
        {
            State = reader.ReadString(),
            Spin = reader.ReadSingle(),
            Bob = reader.ReadSingle(),
            Slide = ReadVector2(reader),
            Grows = reader.ReadBoolean(),
            Flows = reader.ReadBoolean(),
        };

    static void Write(BinaryWriter writer, Vector2 value)
    {
        writer.Write(value.X);
        writer.Write(value.Y);
    }

    /// <summary>
    /// Four floats, 16 bytes; for Slice and Room they are left, top, right, bottom.
    /// </summary>
    static void Write(BinaryWriter writer, Vector4 value)
    {
        writer.Write(value.X);
        writer.Write(value.Y);
        writer.Write(value.Z);
        writer.Write(value.W);
    }

    static Vector2 ReadVector2(BinaryReader reader) => new(reader.ReadSingle(), reader.ReadSingle());

    static Vector4 ReadVector4(BinaryReader reader) =>
        new(reader.ReadSingle(), reader.ReadSingle(), reader.ReadSingle(), reader.ReadSingle());
}
