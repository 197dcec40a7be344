/*
 * Checks what the interface draws by inspecting the DrawList that World.Draw fills. Most tests
 * place images with the Image helper and compare the bounds that Paint computes from the vertices;
 * others look at the last thing drawn, at clip rectangles and vertex colours, or at allocated
 * memory. The list is shared by all draws of a test, so it describes the latest one. No real
 * texture content is needed, because only geometry and commands are examined.
 */
using System.Numerics;
using Engine.Drawing;
using Engine.Interface;
using Engine.Objects;

namespace Engine.Tests.Interface;

public sealed class PaintTests : IDisposable
{
    static readonly Texture Page = new("page", 100, 100, static () => new Pixels([]));

    /// <summary>A sprite of 60 x 20 with margins of 10 on each side; its outer 10 are not stretched.</summary>
    static readonly Sprite Strip = new()
    {
        Name = "strip", Texture = Page, Size = new Vector2(80, 40), TrimSize = new Vector2(80, 40),
        Slice = new Vector4(20, 10, 20, 10), Room = new Vector4(10),
    };

    static readonly Sprite Sign = new() { Name = "sign", Texture = Page, Size = new Vector2(40), TrimSize = new Vector2(40) };

    readonly InterfaceWorld world = new();
    readonly DrawList list = new();

    public void Dispose() => world.Dispose();

    Image Image(Sprite sprite, float width, float height, GameObject? parent = null)
    {
        var image = world.Rect("Image", parent, width: width, height: height).Object.Add<Image>();
        image.Sprite = sprite;
        return image;
    }

    /// <summary>Returns left, top, right and bottom of everything drawn, relative to the window's centre.</summary>
    (float, float, float, float) Paint()
    {
        World.Current.Draw(list, 1920, 1080);
        // Without vertices the bounds would stay at their extreme start values, so an empty
        // drawing gives four zeros, which tests use to mean that nothing was drawn.
        if (list.Vertices.Length == 0) return default;
        var (min, max) = (new Vector2(float.MaxValue), new Vector2(float.MinValue));
        foreach (var vertex in list.Vertices) (min, max) = (Vector2.Min(min, vertex.Position), Vector2.Max(max, vertex.Position));
        (min, max) = (min - new Vector2(960, 540), max - new Vector2(960, 540));
        return (MathF.Round(min.X), MathF.Round(min.Y), MathF.Round(max.X), MathF.Round(max.Y));
    }

    [Fact]
    public void Drawn_object_fills_its_rectangle_and_its_margins_extend_beyond()
    {
        Image(Strip, 300, 60);
        // The image reaches 150 and 30 from the centre, and the sprite's margin of 10 adds 15 on
        // each side at the scale it is drawn.
        Assert.Equal((-165, -45, 165, 45), Paint());
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void Selection_ring_is_drawn_behind_notices_and_pointing_hands(bool isHand)
    {
        var button = world.Button("Shop").Object;
        var sheet = world.Rect("Guide").Object;
        // The two cases differ in where the notice sits: on the selected button itself, or on a
        // separate sheet with its own order that points at the button.
        sheet.Add<OwnOrder>();
        var notice = Image(Sign, 40, 40, isHand ? sheet : button);
        notice.Object.Add<OverRing>().pointsElsewhere = isHand;
        ((Rect)notice.Object.Placement!).At = new Vector2(50, 50);
        // This image comes later in the tree, so without OverRing it would be drawn after the
        // notice.
        Image(Sign, 40, 40);
        Selection.Select(button);
        Paint();
        Assert.Equal(notice.Id, list.Things[^1].Renderer);
    }

    [Fact]
    public void Selection_ring_surrounds_only_the_text_field_while_the_player_types()
    {
        var field = world.Rect("Name").Object.Add<TextField>();
        Selection.Select(world.Button("Rename").Object);
        // Neither the button nor the field has an image or text, so whatever is drawn here is the
        // ring.
        Assert.NotEqual(default, Paint());
        field.Edit();
        // Typing goes to the field while the button is still selected, so a ring around the button
        // would mislead.
        Assert.Equal(default, Paint());
        Selection.Select(field.Object);
        Assert.NotEqual(default, Paint());
    }

    [Theory]
    [InlineData(0.5f, FillWay.Right, -165, 15)]
    [InlineData(0.5f, FillWay.Left, -15, 165)]
    [InlineData(float.NaN, FillWay.Right, 0, 0)]
    public void Bar_is_as_long_as_its_value(float value, FillWay way, float left, float right)
    {
        var image = Image(Strip, 300, 60);
        (image.Fill, image.fillWay) = (value, way);

        var (from, _, to, _) = Paint();
        Assert.Equal((left, right), (from, to));
    }

    [Fact]
    public void Image_keeps_its_proportions_and_fills_clockwise()
    {
        var image = Image(Sign, 300, 100);
        // The square sprite fits into 300 x 100 as 100 x 100, centred.
        Assert.Equal((-50, -50, 50, 50), Paint());

        (image.Fill, image.fillWay) = (0.25f, FillWay.Clockwise);
        // A quarter turn from the top covers the upper right quadrant; y grows downwards here, so
        // its top is -50.
        Assert.Equal((0, -50, 50, 0), Paint());
    }

    [Fact]
    public void Fades_multiply_and_clip_windows_cut_everything_below()
    {
        var group = world.Rect("Group", width: 100, height: 80).Object;
        group.Add<ClipWindow>();
        group.Add<FadeGroup>().alpha = 0.5f;
        Image(Sign, 400, 400, group).color = Color.White.WithAlpha(0.5f);

        Paint();

        // Left, top, width and height in pixels: 960 - 50 = 910 and 540 - 40 = 500. The image of
        // 400 x 400 is cut to the group.
        Assert.Equal((910, 500, 100, 80), list.Commands[0].Clip);
        // The top byte is the alpha: 0.5 * 0.5 * 255 = 63.75, rounded to 64.
        Assert.Equal(64u, list.Vertices[0].Color >> 24);
    }

    [Fact]
    public void Resting_screen_allocates_nothing()
    {
        for (var i = 0; i < 100; i++)
        {
            Image(Sign, 40, 40);
            world.Rect($"Label {i}").Object.Add<Label>().Text = $"{i}";
            world.Button($"Button {i}");
        }
        // The first frames may allocate while layouts, glyphs and buffers are set up; only the
        // resting state is measured.
        for (var i = 0; i < 10; i++) Draw();

        // The smallest of three runs counts, so a single disturbance does not fail the test,
        // whereas an allocation in each frame shows in all three.
        Assert.Equal(0, Enumerable.Range(0, 3).Min(_ => Allocated()));   // a garbage collection in between would count as an allocation

        long Allocated()
        {
            var before = GC.GetAllocatedBytesForCurrentThread();
            for (var i = 0; i < 10; i++) Draw();
            return GC.GetAllocatedBytesForCurrentThread() - before;
        }

        void Draw()
        {
            World.Current.Frame();
            World.Current.Draw(list, 1920, 1080);
        }
    }
}
