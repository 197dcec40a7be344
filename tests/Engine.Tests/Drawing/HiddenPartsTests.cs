/*
 * Checks on random pictures that HiddenParts takes away only what could not be seen. Each round
 * fills a DrawList with quads, paints it in memory, lets HiddenParts reduce the list and paints it
 * again; both results must be equal pixel by pixel. Draw also counts the pixels it paints, which
 * shows at the end whether enough was removed.
 */
using System.Numerics;
using Engine.Drawing;

namespace Engine.Tests.Drawing;

/// <summary>Draws random pictures pixel by pixel, with and without their hidden parts.</summary>
public sealed class HiddenPartsTests
{
    const int Width = 210, Height = 130, Page = 96;

    /// <summary>A texture that is one third solid, one third clear, one third mixed.</summary>
    static readonly byte[] alphas =
        [.. Enumerable.Range(0, Page * Page).Select(static i => i % Page < 40 ? (byte)255 : i % Page < 70 ? (byte)0 : (byte)(i * 7))];

    [Fact]
    public void Removed_parts_were_never_visible()
    {
        // The fixed seed gives the same pictures in each run. One HiddenParts serves all rounds,
        // so remains of an earlier list could show up as a difference.
        var (random, hidden, painted, left) = (new Random(3), new HiddenParts(), 0, 0);
        var (texture, late) = (Read(isHeld: true), Read(isHeld: false));
        for (var round = 0; round < 60; round++)
        {
            var list = new DrawList();
            list.Begin(Width, Height);
            for (var quad = 0; quad < 25; quad++)
            {
                // A default clip has a width of 0, which Draw takes as no clip.
                list.Clip = random.Next(4) == 0 ? (random.Next(60), random.Next(40), 20 + random.Next(120), 20 + random.Next(80)) : default;
                var (min, uv) = (new Vector2(random.Next(-80, 160), random.Next(-60, 90)), new Vector2(random.NextSingle(), random.NextSingle()) * 0.5f);
                var color = new Color(random.NextSingle(), random.NextSingle(), random.NextSingle(), random.Next(3) == 0 ? 0.5f : 1);
                var paper = random.Next(6) == 0 ? late : texture;
                var size = new Vector2(random.Next(10, 240), random.Next(10, 160));
                var part = new Vector2(random.NextSingle(), random.NextSingle()) * 0.5f;
                list.AddQuad(paper, min, min + size, uv, uv + part, Matrix3x2.Identity, color);
            }
            var whole = Draw(list, ref painted);
            Assert.Equal(whole, Draw(hidden.RemoveFrom(list), ref left));
        }
        // At least a quarter of the painting must be saved, and some must remain.
        Assert.InRange(left, 1, painted * 0.75);
    }

    static Texture Read(bool isHeld)
    {
        var texture = new Texture("page", Page, Page, static () =>
        {
            var pixels = new Pixels(Page * Page * 4);
            // The same value in all four channels is white already multiplied by its alpha, which
            // is how Draw blends it.
            for (var i = 0; i < alphas.Length; i++) pixels.Span.Slice(i * 4, 4).Fill(alphas[i]);
            return pixels;
        })
        { IsHeld = isHeld };
        // Both textures are read here, so they differ only in IsHeld.
        texture.Read().Dispose();
        return texture;
    }

    /// <summary>Without the textures that are not loaded yet.</summary>
    static Vector4[] Draw(DrawList list, ref int painted)
    {
        var picture = new Vector4[Width * Height];
        foreach (var command in list.Commands)
            for (var quad = command.FirstQuad; quad < command.FirstQuad + command.QuadCount && command.Texture.IsHeld; quad++)
            {
                // A quad has four corners, the first and third opposite each other. These two
                // describe it fully because the test turns no quad.
                var corners = list.Vertices.Slice(quad * 4, 4);
                var (min, max) = (corners[0].Position, corners[2].Position);
                for (var y = 0; y < Height; y++)
                    for (var x = 0; x < Width; x++)
                    {
                        if (command.Clip is { Width: > 0 } clip
                            && (x < clip.X || y < clip.Y || x >= clip.X + clip.Width || y >= clip.Y + clip.Height))
                            continue;
                        // A pixel belongs to a quad if its centre lies inside. The far edges are
                        // left out, so quads side by side share no pixel.
                        var at = new Vector2(x + 0.5f, y + 0.5f);
                        if (at.X < min.X || at.Y < min.Y || at.X >= max.X || at.Y >= max.Y) continue;
                        painted++;
                        var uv = (corners[0].Uv + (corners[2].Uv - corners[0].Uv) * (at - min) / (max - min)) * Page;
                        // Taking off a half and rounding gives the texel that holds the point: 1.2
                        // becomes 0.7 and then 1.
                        var paint = Unpack(corners[0].Color) * alphas[(int)MathF.Round(uv.Y - 0.5f) * Page + (int)MathF.Round(uv.X - 0.5f)] / 255f;
                        ref var pixel = ref picture[y * Width + x];
                        // With an alpha of 1 nothing of the old pixel is left. Rounding to 1/4096
                        // evens out tiny differences of the float arithmetic, which would fail the
                        // exact comparison.
                        pixel = Vector4.Round((paint + pixel * (1 - paint.W)) * 4096) / 4096;
                    }
            }
        return picture;
    }

    /// <summary>
    /// The lowest byte becomes X and the highest W, the alpha that Draw blends with.
    /// </summary>
    static Vector4 Unpack(uint color) => new Vector4(color & 255, color >> 8 & 255, color >> 16 & 255, color >> 24) / 255;
}
