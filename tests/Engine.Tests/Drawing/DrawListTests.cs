/*
 * Puts three layers into a window of 100 x 60 and checks which commands remain once those hidden
 * behind the middle layer are left out. Each case after the first spoils one condition for
 * covering the window.
 */
using System.Numerics;
using Engine.Drawing;

namespace Engine.Tests.Drawing;

public sealed class DrawListTests
{
    static readonly Texture scenery = NewTexture(opaque: false), sky = NewTexture(opaque: true), words = NewTexture(opaque: false);

    static Texture NewTexture(bool opaque) => new("page", 4, 4, static () => new Pixels(64)) { Opaque = opaque };

    [Theory]
    [InlineData(0, 1, 0, true, true)]
    [InlineData(0, 1, 0, false, false)]   // its picture is still loading
    [InlineData(0, 0.99f, 0, true, false)]   // fading in
    [InlineData(1, 1, 0, true, false)]   // moving in
    [InlineData(0, 1, 0.5f, true, false)]
    public void Loading_screen_covers_everything_behind_it_once_it_is_opaque_and_fills_the_window(
        float left, float alpha, float turn, bool isLoaded, bool covers)
    {
        // The textures are shared by all cases, so this is set anew in each.
        sky.IsHeld = isLoaded;
        var picture = new DrawList();
        picture.Begin(100, 60);
        Add(scenery, Vector2.Zero, Matrix3x2.Identity, 1);
        // With left = 1 the first column of pixels stays free. Turned by 0.5 around the origin,
        // the quad misses the corner at (100, 0).
        Add(sky, new Vector2(left, 0), Matrix3x2.CreateRotation(turn), alpha);
        Add(words, Vector2.Zero, Matrix3x2.Identity, 1);

        Assert.Equal(covers ? [sky, words] : [scenery, sky, words], picture.UncoveredCommands.ToArray().Select(static command => command.Texture));

        void Add(Texture texture, Vector2 from, Matrix3x2 toWindow, float alpha) =>
            picture.AddQuad(texture, from, new Vector2(200, 120), Vector2.Zero, Vector2.One, toWindow, new Color(1, 1, 1, alpha));
    }
}
