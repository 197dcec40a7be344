/*
 * Runs the real art build on small drawings in a temporary folder and looks at the result through
 * SpriteLibrary. The constructor writes the tables and two drawings that the tests share; a test
 * adds its own with Write, calls Pack, opens the output and checks sizes, pivots, pixels or
 * messages. Pack answers the list of reported mistakes, so an empty list means success. Input lies
 * in content/art and output in out/art below the same root, which Dispose deletes.
 */
using System.Numerics;
using ContentBuilder.Art;
using Engine.Drawing;
using Engine.Objects;

namespace Game.Tests.Content;

/// <summary>Packs a few small drawings and loads them as the game does.</summary>
public sealed class ArtPackingTests : IDisposable
{
    readonly string root = Directory.CreateTempSubdirectory("zeduz-art-").FullName;

    public ArtPackingTests()
    {
        // Drawings under figures also match the last row, yet they must be packed as pieces: the
        // narrower row decides, and the star takes what is left, such as panel.
        Write("packing.csv", "drawings,page,scale,kind\nfigures/*,figures,2,pieces\nwide/*,wide,1,layer\nprops/*,props,1,both\n*,rest,1,picture\n");
        Write("edges.csv", "drawings,slice,room\npanel,8 6 8 6,4\n");
        Write("skins/effects.csv", "effect,seconds,loops,blend,use\n");
        Write("panel.svg", Drawing("0 0 40 30", """<rect x="4" y="4" width="32" height="22" fill="#ff0000"/>"""));
        // The body has a shape before the arm and a circle after it. These cannot share one
        // picture, because the arm is drawn between them.
        Write("figures/imp.svg", Drawing("-50 -100 100 100", """
            <g id="imp-root" data-pivot="0,0" transform="translate(0,0)"><g id="imp-body" data-pivot="0,-40" transform="translate(0,-40)">
            <rect x="-10" y="-30" width="20" height="40"/>
            <g id="imp-arm" data-pivot="5,-20" data-rest="30" transform="translate(5,-20) rotate(30)">
            <rect x="-3" y="0" width="6" height="25" fill="#00ff00"/></g>
            <circle r="4"/>
            </g></g>
            """));
    }

    [Fact]
    public void Figure_is_packed_piece_by_piece_with_its_joints_as_pivots()
    {
        Assert.Empty(Pack());
        SpriteLibrary.Open(Path.Combine(root, "out/art"));

        // Hence two pieces for the body. The root has no shape of its own and yields none.
        Assert.Equal(["figures/imp#arm", "figures/imp#body", "figures/imp#body.2"], SpriteLibrary.Names("figures/"));
        var arm = SpriteLibrary.Get("figures/imp#arm");
        // The size is that of the unrotated rectangle in drawing units: neither the page's scale
        // of 2 nor the rest angle of 30 enters it. Turned by 30 degrees, the arm would be about 18
        // wide.
        Near(new Vector2(6, 25), arm.Size);
        // The rectangle begins 3 to the left of the joint and at its height, so the joint lies at
        // 3, 0 within the piece.
        Near(new Vector2(3, 0), arm.Pivot);
        Assert.Equal(0xff00ff00, PixelAt(arm, arm.Size / 2));

        var panel = SpriteLibrary.Get("panel");
        // The size is that of the whole drawing, although the empty border of 4 around the red
        // rectangle is cut off; TrimOffset keeps where the rest begins.
        Assert.Equal((new Vector2(40, 30), new Vector4(8, 6, 8, 6), new Vector4(4)), (panel.Size, panel.Slice, panel.Room));
        Near(new Vector2(4), panel.TrimOffset);
    }

    [Fact]
    public void Wide_layer_is_packed_in_parts_that_cover_the_whole_drawing()
    {
        Write("wide/hills.svg", Drawing("0 0 320 100", """<path d="M0 90L160 10L320 90V100H0Z" fill="#0000ff"/>"""));
        Assert.Empty(Pack());
        SpriteLibrary.Open(Path.Combine(root, "out/art"));

        var hills = SpriteLibrary.Get("wide/hills");
        // The widths add up to the whole, so the parts leave out no column and share none.
        Assert.Equal(hills.Size.X, hills.Parts.Sum(part => part.TrimSize.X));
        // Looks at the last pixel of each part, which lies in the filled strip along the bottom.
        // Blue reads 0xffff0000 because red is the lowest byte.
        Assert.All(hills.Parts, part => Assert.Equal(0xffff0000, PixelAt(part, part.TrimOffset + part.TrimSize - Vector2.One)));
        // The hill fills half of the drawing: 12800 for the triangle and 3200 for the strip, out
        // of 32000. Staying below 0.7 requires that each part is trimmed to its own height.
        Assert.True(hills.Parts.Sum(part => part.TrimSize.X * part.TrimSize.Y) < 0.7f * hills.Size.X * hills.Size.Y);
    }

    [Fact]
    public void Prop_shows_the_pieces_of_its_state_and_keeps_moving()
    {
        Write("props/door.svg", Drawing("0 0 50 50", """
            <rect width="50" height="50"/>
            <g id="wheel" data-pivot="25,25" transform="translate(25,25)" data-spin="90"><rect width="9" height="3"/></g>
            <g id="light" data-pivot="0,0" data-choice="open" display="none"><rect width="9" height="9"/></g>
            """));
        Assert.Empty(Pack());
        SpriteLibrary.Open(Path.Combine(root, "out/art"));

        using var world = new Engine.World();
        var door = new GameObject("door").Add(new PropRenderer { prop = "props/door" });
        var picture = new DrawList();
        world.Draw(picture, 100, 100);
        // Four corners for each visible piece: the square and the wheel. The light belongs to the
        // state "open" and is not drawn yet.
        Assert.Equal(2 * 4, picture.Vertices.Length);
        // The first corner of the second piece, the wheel.
        var wheel = picture.Vertices[4].Position;

        door.state = "open";
        for (var i = 0; i < 30; i++) world.Frame();
        world.Draw(picture, 100, 100);
        // Twelve, not twenty: drawing into the same list again replaces what it held.
        Assert.Equal(3 * 4, picture.Vertices.Length);
        Assert.NotEqual(wheel, picture.Vertices[4].Position);
    }

    [Fact]
    public void Changed_drawing_is_reloaded_in_the_running_game_and_other_pages_are_kept()
    {
        Pack();
        SpriteLibrary.Open(Path.Combine(root, "out/art"));
        // Both sprites are fetched before the change and not again afterwards, since running code
        // keeps such references: Reload must update these very objects.
        var (panel, arm) = (SpriteLibrary.Get("panel"), SpriteLibrary.Get("figures/imp#arm"));
        var page = arm.Texture;

        Write("panel.svg", Drawing("0 0 60 30", """<rect width="60" height="30" fill="#0000ff"/>"""));
        Assert.Empty(Pack());
        SpriteLibrary.Reload();

        Assert.Equal(60, panel.Size.X);
        Assert.Equal(0xffff0000, PixelAt(panel, panel.Size / 2));
        // The arm lies on the page "figures" and the panel on "rest", so the arm keeps its texture
        // object.
        Assert.Same(page, arm.Texture);
    }

    [Theory]
    [InlineData("<rect width/>", "art/bad.svg(2): error: ")]
    [InlineData("""<use href="#gone"/>""", "art/bad.svg(2): error: \"#gone\" is used")]
    [InlineData("""<g id="a"/><g id="a"/>""", "art/bad.svg(2): error: the id \"a\" appears twice")]
    [InlineData("<path d=\"M0 0L9 9x5\"/>", "art/bad.svg(2): error: this path is invalid")]
    [InlineData("", "art/bad.svg(1): error: a drawing can be at most 4096 units", "0 0 900000 9")]
    public void Mistake_in_a_drawing_is_reported_with_its_line(string drawing, string answer, string box = "0 0 9 9")
    {
        // The helper puts the content on the second line of the file, so mistakes there are
        // reported at 2 and one in the viewBox at 1.
        Write("bad.svg", Drawing(box, drawing));
        Assert.Contains(answer, Assert.Single(Pack()));
        Assert.Single(Pack());   // the next build reports it again
    }

    [Fact]
    public void Unknown_drawing_is_replaced_by_a_placeholder()
    {
        Pack();
        SpriteLibrary.Open(Path.Combine(root, "out/art"));

        Assert.False(SpriteLibrary.Has("gone"));
        Assert.True(SpriteLibrary.Get("gone").Size.X > 0);
        Assert.Same(SpriteLibrary.Get("gone"), SpriteLibrary.Get("gone"));
        // Asking for an unknown drawing gives the same placeholder each time, but must not make
        // its name count as known.
        Assert.False(SpriteLibrary.Has("gone"));
        Assert.Single(SpriteLibrary.Effect("gone").Sprites);
    }

    public void Dispose() => Directory.Delete(root, recursive: true);

    IReadOnlyList<string> Pack() => ContentBuilder.Program.Pack(Path.Combine(root, "content"), Path.Combine(root, "out"), [new ArtStep()]);

    /// <summary>
    /// The name may contain folders, which are created. An existing file is overwritten, which the
    /// reload test relies on.
    /// </summary>
    void Write(string name, string text)
    {
        var file = Path.Combine(root, "content/art", name);
        Directory.CreateDirectory(Path.GetDirectoryName(file)!);
        File.WriteAllText(file, text);
    }

    static string Drawing(string box, string inner) => $"<svg xmlns=\"http://www.w3.org/2000/svg\" viewBox=\"{box}\">\n{inner}\n</svg>";

    /// <summary>The colour at a place in the drawing, as 0xAABBGGRR.</summary>
    static uint PixelAt(Sprite sprite, Vector2 place)
    {
        // Turns a place in drawing units into a place on the page: the offset of the trimmed
        // border is taken off, then the share of the trimmed size is carried over to the UV range.
        // The place must lie within the trimmed area, before its far edge.
        var uv = sprite.UvMin + (sprite.UvMax - sprite.UvMin) * (place - sprite.TrimOffset) / sprite.TrimSize;
        var (x, y) = ((int)(uv.X * sprite.Texture.Width), (int)(uv.Y * sprite.Texture.Height));
        // Four bytes per pixel, row by row.
        return BitConverter.ToUInt32(sprite.Texture.ReadPixels(), (y * sprite.Texture.Width + x) * 4);
    }

    /// <summary>
    /// Allows 1.5 units, because measured edges may shift a little through rounding and soft
    /// borders.
    /// </summary>
    static void Near(Vector2 expected, Vector2 actual) => Assert.InRange(Vector2.Distance(expected, actual), 0, 1.5f);
}
