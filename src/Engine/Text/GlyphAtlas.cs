using System.Numerics;
using Engine.Drawing;
using SkiaSharp;

namespace Engine.Text;

/// <summary>A letter's picture in the atlas. Offset leads from the letter's origin on the baseline to the picture's upper left corner.</summary>
readonly record struct GlyphImage(Texture? Texture, Vector2 UvMin, Vector2 UvMax, Vector2 Offset, Vector2 Size);

/// <summary>
/// Caches every letter that was drawn, at its size in pixels and in white, so that it can be tinted. Letters are drawn
/// into the texture only when the graphics card needs it, so never in a game without a window.
/// </summary>
sealed class GlyphAtlas
{
    public static readonly GlyphAtlas Shared = new();

    const int LargestAtlas = 6;
    const int FillsTooSoon = 300;   // pictures; an atlas that fills up again within this time grows

    readonly Dictionary<ulong, GlyphImage> images = [];
    readonly List<AtlasPage> pages = [new()];
    readonly SKFont font = new() { Subpixel = true, Hinting = SKFontHinting.None, LinearMetrics = true };

    int page;
    int mostPages = 2;
    (DrawList? List, int Number) picture;
    int picturesSinceClear;

    /// <summary>Call it before a text adds its letters. Clears a full atlas, but never within one picture.</summary>
    public void Begin(DrawList list)
    {
        if (picture == (list, list.Number)) return;
        picture = (list, list.Number);
        picturesSinceClear++;
        if (page < mostPages) return;

        if (picturesSinceClear < FillsTooSoon && mostPages < LargestAtlas) mostPages++;
        Clear();
    }

    /// <summary>A solid pixel, for lines and rectangles.</summary>
    public (Texture Texture, Vector2 Uv) Solid => (pages[0].Texture, AtlasPage.SolidUv);

    /// <param name="size">In pixels, rounded to quarters.</param>
    /// <param name="outline">Width around the letter in pixels, rounded to quarters; 0 gives the letter itself.</param>
    /// <param name="phase">How far the letter is to the right of a whole pixel, in quarters.</param>
    public GlyphImage Find(FontFace face, ushort glyph, float size, float outline, int phase)
    {
        var (sizeQuarters, outlineQuarters) = ((uint)(size * 4 + 0.5f), (uint)(outline * 4 + 0.5f));
        var key = (ulong)face.Number << 48 | (ulong)glyph << 32 | sizeQuarters << 16 | outlineQuarters << 2 | (uint)phase;
        if (images.TryGetValue(key, out var known)) return known;
        return images[key] = Make(face, glyph, sizeQuarters / 4f, outlineQuarters / 4f, phase / 4f);
    }

    GlyphImage Make(FontFace face, ushort glyph, float size, float outline, float shift)
    {
        font.Typeface = face.Typeface;
        font.Size = size;
        var path = font.GetGlyphPath(glyph);
        if (path == null || path.IsEmpty) return default;

        var stroke = 2 * outline + face.ExtraWeight * size;
        var bounds = path.TightBounds;
        bounds.Inflate(stroke / 2, stroke / 2);
        var (left, top) = ((int)MathF.Floor(bounds.Left + shift) - 1, (int)MathF.Floor(bounds.Top) - 1);
        var (width, height) = ((int)MathF.Ceiling(bounds.Right + shift) + 1 - left, (int)MathF.Ceiling(bounds.Bottom) + 1 - top);
        if (width > AtlasPage.Width || height > AtlasPage.Height) return default;

        var paint = new GlyphPaint(path, stroke, shift - left, -top, width, height);
        if (!pages[page].TryAdd(paint, out var place))
        {
            if (++page == pages.Count) pages.Add(new AtlasPage());
            pages[page].TryAdd(paint, out place);
        }
        var pixel = new Vector2(1f / AtlasPage.Width, 1f / AtlasPage.Height);
        var room = new Vector2(width, height);
        return new GlyphImage(pages[page].Texture, place * pixel, (place + room) * pixel, new Vector2(left, top), room);
    }

    void Clear()
    {
        images.Clear();
        foreach (var full in pages) full.Clear();
        page = 0;
        picturesSinceClear = 0;
    }
}
