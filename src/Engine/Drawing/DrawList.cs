using System.Numerics;
using System.Runtime.InteropServices;
using Engine.Text;

namespace Engine.Drawing;

/// <summary>One corner of a quad, as the graphics card reads it.</summary>
[StructLayout(LayoutKind.Sequential)]
public struct Vertex
{
    /// <summary>In window pixels; (0, 0) is the upper left corner.</summary>
    public Vector2 Position;
    public Vector2 Uv;

    /// <summary>See <see cref="Color.Premultiplied"/>.</summary>
    public uint Color;

    /// <summary>See <see cref="Look.Packed"/>.</summary>
    public uint Look;
}

/// <summary>Effects on a quad's colours. The default has none.</summary>
public record struct Look(float Flash = 0, float Grey = 0, float Dissolve = 0, bool Additive = false)
{
    public readonly bool IsPlain => Flash <= 0 && Grey <= 0 && Dissolve <= 0;

    /// <summary>Returns four bytes: flash towards white, grey-out, dissolved part, and 255 for additive blending.</summary>
    public readonly uint Packed() =>
        Byte(Flash) | Byte(Grey) << 8 | Byte(Dissolve) << 16 | (Additive ? 255u << 24 : 0);

    static uint Byte(float value) => (uint)(Math.Clamp(value, 0, 1) * 255 + 0.5f);
}

public enum MaskMode : byte { None, Write, Inside, Outside }

/// <summary>Quads that share texture, mask and clipping, and are drawn in one call.</summary>
public record struct DrawCommand
{
    public Texture Texture;
    public int FirstQuad;
    public int QuadCount;

    /// <summary>Some quads use flash, grey or dissolve: draw with the full shader.</summary>
    public bool HasLook;

    public MaskMode Mask;

    /// <summary>Draws only inside this rectangle of window pixels: x, y, width, height. Width 0: no clipping.</summary>
    public (int X, int Y, int Width, int Height) Clip;
}

/// <summary>Quads that move as one: a figure, a text, a particle. Renderer and number identify them in the next picture.</summary>
/// <param name="Place">Its position in window pixels.</param>
public readonly record struct PaintedThing(int Renderer, int Number, Vector2 Place, int FirstQuad);

/// <summary>
/// One picture as quads in drawing order, four vertices each (upper left, upper right, lower right, lower left),
/// batched into as few commands as the order allows. Its memory is reused for each picture.
/// </summary>
public sealed class DrawList
{
    Vertex[] vertices = new Vertex[4096 * 4];
    DrawCommand[] commands = new DrawCommand[256];
    readonly List<PaintedThing> things = [];
    int quads;
    int commandCount;

    /// <summary>Increases with each picture.</summary>
    public int Number { get; private set; }

    public int Width { get; private set; }
    public int Height { get; private set; }
    public Color Background { get; set; } = Color.Black;

    /// <summary>Applies to all quads added from now on, as does <see cref="Clip"/>.</summary>
    public MaskMode Mask { get; set; }
    public (int X, int Y, int Width, int Height) Clip { get; set; }

    /// <summary>Tints all renderers painted from now on; see <see cref="Drawing.Tone"/>.</summary>
    public Color Tone { get; set; } = Color.White;

    public ReadOnlySpan<Vertex> Vertices => vertices.AsSpan(0, quads * 4);
    public ReadOnlySpan<DrawCommand> Commands => commands.AsSpan(0, commandCount);

    /// <summary>The commands without those behind an opaque picture that fills the window, like a loading screen's.</summary>
    public ReadOnlySpan<DrawCommand> UncoveredCommands
    {
        get
        {
            var first = commandCount;
            while (--first > 0 && !FillsWindow(commands[first])) { }
            return Commands[Math.Max(0, first)..];
        }
    }

    public ReadOnlySpan<PaintedThing> Things => CollectionsMarshal.AsSpan(things);

    public void Begin(int width, int height)
    {
        Number++;
        Width = width;
        Height = height;
        quads = 0;
        commandCount = 0;
        Mask = MaskMode.None;
        Clip = default;
        Tone = Color.White;
        things.Clear();
    }

    /// <summary>Replaces this picture by a copy of another.</summary>
    public void Copy(DrawList other)
    {
        Begin(other.Width, other.Height);
        Background = other.Background;
        (quads, commandCount) = (other.quads, other.commandCount);
        if (vertices.Length < other.vertices.Length) vertices = new Vertex[other.vertices.Length];
        if (commands.Length < other.commands.Length) commands = new DrawCommand[other.commands.Length];
        other.Vertices.CopyTo(vertices);
        other.Commands.CopyTo(commands);
        things.AddRange(other.things);
    }

    /// <summary>Starts a group of quads that move as one, up to the next call.</summary>
    public void BeginThing(int renderer, Vector2 place, int number = 0) => things.Add(new PaintedThing(renderer, number, place, quads));

    /// <summary>Returns the corners of all quads of a thing.</summary>
    public Span<Vertex> CornersOf(int thing)
    {
        var end = thing + 1 < things.Count ? things[thing + 1].FirstQuad : quads;
        return vertices.AsSpan(things[thing].FirstQuad * 4, (end - things[thing].FirstQuad) * 4);
    }

    /// <summary>Returns true if both lists draw the same picture.</summary>
    public bool LooksLike(DrawList other) =>
        MemoryMarshal.AsBytes(Vertices).SequenceEqual(MemoryMarshal.AsBytes(other.Vertices)) && Commands.SequenceEqual(other.Commands)
        && (Width, Height, Background) == (other.Width, other.Height, other.Background);

    /// <summary>True if no quad of a command is transparent or additive.</summary>
    public bool IsSolid(in DrawCommand command)
    {
        foreach (ref readonly var corner in vertices.AsSpan(command.FirstQuad * 4, command.QuadCount * 4))
            if (corner.Color >> 24 != 255 || corner.Look >> 24 != 0) return false;
        return true;
    }

    bool FillsWindow(in DrawCommand command)
    {
        if (command.Texture is not { Opaque: true, IsHeld: true } || !IsSolid(command)) return false;
        if (command.HasLook || command.Mask != MaskMode.None || command.Clip.Width > 0) return false;
        for (var number = command.FirstQuad; number < command.FirstQuad + command.QuadCount; number++)
        {
            var quad = vertices.AsSpan(number * 4, 4);
            var (from, to) = (quad[0].Position, quad[2].Position);
            if (from.X <= 0 && from.Y <= 0 && to.X >= Width && to.Y >= Height && HiddenParts.IsUpright(quad)) return true;
        }
        return false;
    }

    public Span<Vertex> LastQuad => vertices.AsSpan((quads - 1) * 4, 4);

    /// <summary>Adds a quad and returns its four corners. The caller must fill them before the next call.</summary>
    public Span<Vertex> AddQuad(Texture texture, bool hasLook = false)
    {
        if (commandCount == 0 || !Continues(ref commands[commandCount - 1], texture))
            Open(texture);

        ref var command = ref commands[commandCount - 1];
        command.HasLook |= hasLook;
        command.QuadCount++;

        if ((quads + 1) * 4 > vertices.Length) Array.Resize(ref vertices, vertices.Length * 2);
        return vertices.AsSpan(quads++ * 4, 4);
    }

    /// <summary>Adds a rectangle given in its own space (y down). The matrix transforms it to window pixels.</summary>
    public void AddQuad(Texture texture, Vector2 min, Vector2 max, Vector2 uvMin, Vector2 uvMax,
        in Matrix3x2 toWindow, Color color, Look look = default)
    {
        var corners = AddQuad(texture, !look.IsPlain);
        var (rgba, effects) = (color.Premultiplied(), look.Packed());
        corners[0] = new Vertex { Position = Vector2.Transform(min, toWindow), Uv = uvMin, Color = rgba, Look = effects };
        corners[1] = new Vertex { Position = Vector2.Transform(new(max.X, min.Y), toWindow), Uv = new(uvMax.X, uvMin.Y), Color = rgba, Look = effects };
        corners[2] = new Vertex { Position = Vector2.Transform(max, toWindow), Uv = uvMax, Color = rgba, Look = effects };
        corners[3] = new Vertex { Position = Vector2.Transform(new(min.X, max.Y), toWindow), Uv = new(uvMin.X, uvMax.Y), Color = rgba, Look = effects };
    }

    /// <summary>Adds a sprite with its pivot at the matrix's origin, in drawing units, y down.</summary>
    public void AddSprite(Sprite sprite, in Matrix3x2 toWindow, Color color, Look look = default)
    {
        if (sprite.Parts.Length > 0)
        {
            foreach (var part in sprite.Parts) AddSprite(part, toWindow, color, look);
            return;
        }
        var min = sprite.TrimOffset - sprite.Pivot;
        AddQuad(sprite.Texture, min, min + sprite.TrimSize, sprite.UvMin, sprite.UvMax, toWindow, color, look);
    }

    /// <summary>Adds a rectangle in one colour, given by two corners.</summary>
    public void AddRectangle(Vector2 min, Vector2 max, in Matrix3x2 toWindow, Color color)
    {
        var (texture, uv) = GlyphAtlas.Shared.Solid;
        AddQuad(texture, min, max, uv, uv, toWindow, color);
    }

    bool Continues(ref DrawCommand last, Texture texture) =>
        last.Texture == texture && last.Mask == Mask && last.Clip == Clip;

    void Open(Texture texture)
    {
        if (commandCount == commands.Length) Array.Resize(ref commands, commandCount * 2);
        commands[commandCount++] = new DrawCommand { Texture = texture, FirstQuad = quads, Mask = Mask, Clip = Clip };
    }
}
