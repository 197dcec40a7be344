using System.Numerics;
using Engine.Drawing;
using Engine.Time;

namespace Engine.Interface;

/// <summary>How a picture fills its rectangle.</summary>
public enum ImageFit : byte
{
    /// <summary>Sliced sprites are stretched between their edges, all others are scaled evenly to fit in.</summary>
    Even,

    /// <summary>
    /// Sliced sprites are scaled evenly to the height, then stretched in width: ribbons, bars. Others are stretched.
    /// </summary>
    Strip,

    /// <summary>Stretched in width and height until it fills the rectangle, also if it is sliced.</summary>
    Stretched,

    /// <summary>Scaled evenly until it covers the whole rectangle.</summary>
    Covering,

    /// <summary>Repeated at its real size.</summary>
    Tiled,

    /// <summary>As high as the rectangle and repeated sideways: passing scenery.</summary>
    Panorama,
}

/// <summary>The direction in which a partly filled picture grows. Clockwise: like a clock hand, from the top.</summary>
public enum FillWay : byte { Right, Left, Up, Down, Clockwise }

/// <summary>
/// A sprite in its rectangle. The drawn object fits the rectangle, its shadows and ornaments extend beyond it. Without a
/// sprite nothing is shown.
/// </summary>
public sealed class Image : Graphic, IMeasured
{
    /// <summary>Canvas units in one drawing unit.</summary>
    public const float Scale = 1.5f;

    static readonly Vector2[] OutlineDirections = [.. Enumerable.Range(0, 12)
        .Select(i => new Vector2(MathF.Cos(i * MathF.Tau / 12), MathF.Sin(i * MathF.Tau / 12)))];

    Sprite? sprite;
    float fill = 1;

    public ImageFit fit;
    public FillWay fillWay;

    /// <summary>The colour of an outline round the drawing; none at alpha 0.</summary>
    public Color outline = Color.Clear;
    public float outlineWidth = 4;   // canvas units

    /// <summary>How far a repeated picture is shifted, in canvas units.</summary>
    public Vector2 shift;

    /// <summary>How far a repeated picture moves each second of real time, in canvas units.</summary>
    public Vector2 drift;

    /// <summary>0 in colour, 1 grey.</summary>
    public float grey;

    /// <summary>0 whole, 1 gone.</summary>
    public float dissolve;

    public Sprite? Sprite
    {
        get => sprite;
        set
        {
            if (sprite == value) return;
            sprite = value;
            ContentChanged();
        }
    }

    /// <summary>The share of the picture that is shown, from 0 to 1. NaN counts as 0.</summary>
    public float Fill
    {
        get => fill;
        set => fill = float.IsNaN(value) ? 0 : Math.Clamp(value, 0, 1);
    }

    /// <summary>The size of the drawn object in canvas units, without shadows and ornaments.</summary>
    public Vector2 NativeSize => sprite == null ? Vector2.Zero : DrawnSize(sprite) * Scale;

    public void SetNativeSize() => Rect.Size = NativeSize;

    Vector2 IMeasured.Measure(Vector2 room) => NativeSize;

    protected internal override void Paint(DrawList list, in PaintState state)
    {
        if (sprite == null || fill <= 0) return;

        var corner = FromCorner(state);
        var tint = color * state.Tint;
        var look = Look with { Grey = Math.Max(Look.Grey, grey), Dissolve = Math.Max(Look.Dissolve, dissolve) };
        if (outline.A > 0)
            foreach (var side in OutlineDirections)
                Draw(list, Matrix3x2.CreateTranslation(side * outlineWidth) * corner, outline * state.Tint, look with { Flash = 1 });
        Draw(list, corner, tint, look);
    }

    void Draw(DrawList list, in Matrix3x2 corner, Color tint, Look look)
    {
        var size = Rect.Size;
        var sprite = this.sprite!;
        if (fit == ImageFit.Tiled) DrawTiles(list, sprite, size, corner, tint, look);
        else if (fit == ImageFit.Panorama) DrawPanorama(list, sprite, size, corner, tint, look);
        else if (fit <= ImageFit.Strip && sprite.Slice != Vector4.Zero)
            SpriteParts.DrawSliced(list, sprite, size, fit == ImageFit.Strip ? size.Y / DrawnSize(sprite).Y : Scale, fill, fillWay, corner, tint, look);
        else DrawWhole(list, sprite, size, corner, tint, look);
    }

    void DrawWhole(DrawList list, Sprite sprite, Vector2 size, in Matrix3x2 corner, Color tint, Look look)
    {
        var drawnSize = DrawnSize(sprite);
        var scale = size / drawnSize;
        if (fit == ImageFit.Even) scale = new Vector2(Math.Min(scale.X, scale.Y));
        if (fit == ImageFit.Covering) scale = new Vector2(Math.Max(scale.X, scale.Y));
        var start = (size - drawnSize * scale) / 2 - new Vector2(sprite.Room.X, sprite.Room.Y) * scale;

        var placed = Matrix3x2.CreateScale(scale) * Matrix3x2.CreateTranslation(start) * corner;
        if (fill >= 1) list.AddSprite(sprite, Matrix3x2.CreateTranslation(sprite.Pivot) * placed, tint, look);
        else if (fillWay == FillWay.Clockwise) SpriteParts.DrawSector(list, sprite, fill, placed, tint, look);
        else SpriteParts.DrawPart(list, sprite, fill, fillWay, placed, tint, look);
    }

    void DrawTiles(DrawList list, Sprite tile, Vector2 size, in Matrix3x2 corner, Color tint, Look look)
    {
        var moved = shift + drift * (float)(Clock.Frames * Clock.RealFrameSeconds % 3600);
        var tileSize = tile.Size * Scale;
        list.AddQuad(tile.Texture, Vector2.Zero, size, -moved / tileSize, (size - moved) / tileSize, corner, tint, look);
    }

    void DrawPanorama(DrawList list, Sprite sprite, Vector2 size, in Matrix3x2 corner, Color tint, Look look)
    {
        var scale = size.Y / sprite.Size.Y;
        var width = sprite.Size.X * scale;
        var left = shift.X + drift.X * (float)(Clock.Frames * Clock.RealFrameSeconds % 3600);
        var beyond = size.Y * InBetweens.Leap;
        for (var copy = (int)MathF.Floor((-beyond - left) / width); left + copy * width < size.X + beyond; copy++)
        {
            var placed = Matrix3x2.CreateTranslation(left + copy * width, 0) * corner;
            list.BeginThing(Id, placed.Translation, copy);
            list.AddSprite(sprite, Matrix3x2.CreateTranslation(sprite.Pivot) * Matrix3x2.CreateScale(scale) * placed, tint, look);
        }
    }

    /// <summary>The size of the drawn object in drawing units, without shadows and ornaments.</summary>
    static Vector2 DrawnSize(Sprite sprite) => sprite.Size - new Vector2(sprite.Room.X + sprite.Room.Z, sprite.Room.Y + sprite.Room.W);
}
