/*
 * Checks the sizes and positions that docking, margins, rows, columns and grids produce. Each test
 * builds a small tree below a shared canvas with the static Rect helper, changes one property or
 * the window, and reads the result back, mostly without running a frame, so layout has to be
 * current whenever it is read. Sizes are in canvas units, while Object.Position is in world units
 * of 100 canvas units each.
 */
using System.Numerics;
using Engine.Interface;
using Engine.Objects;

namespace Engine.Tests.Interface;

public sealed class LayoutTests : IDisposable
{
    readonly TestWorld world = new();
    readonly GameObject canvas = new("Canvas");

    public LayoutTests()
    {
        // The window is smaller than the 1920 x 1080 units that the canvas has at this size, so a
        // mix-up of pixels and units shows in the numbers.
        World.Current.Resize(1280, 720);
        canvas.Add<Canvas>();
    }

    public void Dispose() => world.Dispose();

    static Rect Rect(string name, GameObject parent, Dock dock = Dock.Centre, float width = 100, float height = 100)
    {
        var rect = new GameObject(name, parent).Add<Rect>();
        rect.Dock = dock;
        rect.SizeDelta = new Vector2(width, height);
        return rect;
    }

    /// <summary>
    /// The canvas never gets less than 1920 x 1080 units here, and the longer side grows: 1024 x
    /// 768 is scaled by 1920 / 1024 = 1.875, which makes the height 768 * 1.875 = 1440.
    /// </summary>
    [Theory]
    [InlineData(1280, 720, 1920, 1080)]
    [InlineData(1024, 768, 1920, 1440)]
    [InlineData(2560, 1080, 2560, 1080)]
    public void Canvas_keeps_its_units_in_every_window_size(int width, int height, float wide, float high)
    {
        var corner = Rect("Corner", canvas, Dock.TopRight, 50, 40);
        var sheet = Rect("Sheet", canvas, Dock.Fill, -200, -100);
        var before = corner.Object.Position;

        World.Current.Resize(width, height);

        Assert.Equal(new Vector2(wide, high), Canvas.Size);
        Assert.Equal(new Vector2(wide - 200, high - 100), sheet.Size);
        // The top right corner lies half a canvas from the centre, and 100 units are one world
        // unit, hence the division by 200.
        Assert.Equal(new Vector2(wide, high) / 200, corner.Object.Position, new Near());
        // Reads as (before == position) == (width == 1280): the corner may stay in place only in
        // the case that keeps the window size.
        Assert.True(before == corner.Object.Position == (width == 1280));
    }

    [Fact]
    public void Sizes_are_correct_while_hidden_and_in_the_enabled_hook()
    {
        var panel = Rect("Panel", canvas, Dock.Fill, -400, -100);
        panel.Object.Hide();
        var list = Rect("List", panel.Object, Dock.Fill, -20, 0);
        var seen = Vector2.Zero;
        // The probe joins while its panel is hidden, so its enabled hook runs on Show and records
        // the size that a component sees at that moment.
        list.Object.Add(new Probe { Diary = [], On = what => { if (what == "enabled") seen = list.Size; } });

        // 1920 - 400 - 20 = 1500 and 1080 - 100 = 980, although the panel is hidden.
        Assert.Equal(new Vector2(1500, 980), list.Size);
        panel.SizeDelta = new Vector2(-900, -80);
        panel.Object.Show();

        // The change made while hidden must have arrived by then: 1920 - 900 - 20 = 1000 and 1080
        // - 80 = 1000.
        Assert.Equal(new Vector2(1000, 1000), seen);
    }

    [Fact]
    public void Position_size_and_offsets_stay_consistent()
    {
        var panel = Rect("Panel", canvas, Dock.TopLeft, 400, 200);
        panel.At = new Vector2(10, -20);
        var inner = Rect("Inner", panel.Object, Dock.Fill);
        // The order is left, top, right, bottom: the width is 400 - 10 - 30 and the height 200 -
        // 20 - 40. OffsetMin holds left and bottom, OffsetMax the negated right and top.
        inner.Margin = new Vector4(10, 20, 30, 40);

        Assert.Equal(new Vector2(360, 140), inner.Size);
        Assert.Equal(new Vector2(10, 40), inner.OffsetMin);
        Assert.Equal(new Vector2(-30, -20), inner.OffsetMax);
        // Starts at the canvas's top left corner (-960, 540), adds the panel's offset, then goes
        // to the inner centre: 10 + 360 / 2 = 190 right and 20 + 140 / 2 = 90 down.
        Assert.Equal(new Vector2(-960 + 10 + 190, 540 - 20 - 90) / 100, inner.Object.Position, new Near());

        inner.Width = 100;
        inner.Object.Position = Vector2.Zero;
        Assert.Equal(new Vector2(100, 140), inner.Size);
        Assert.Equal(Vector2.Zero, inner.Object.Position, new Near());
    }

    [Fact]
    public void Row_skips_hidden_children_and_fits_its_content()
    {
        var row = Rect("Row", canvas);
        row.Fit = Fit.Both;
        var order = row.Object.Add<Row>();
        order.Spacing = new Vector2(10);
        order.Padding = new Vector4(5);
        var children = Enumerable.Range(0, 3).Select(i => Rect($"{i}", row.Object, width: 50 + i * 10, height: 30)).ToArray();
        // Distance from the row's left edge to the child's left edge, whatever the pivots are.
        float Left(int i) => children[i].Object.LocalPosition.X + children[i].Min.X - row.Min.X;

        // Padding, widths and gaps add up to 5 + 50 + 10 + 60 + 10 + 70 + 5 = 210; the height is
        // 30 + 2 * 5.
        Assert.Equal((new Vector2(210, 40), 5f, 65f, 135f), (row.Size, Left(0), Left(1), Left(2)));

        children[1].Object.Hide();
        Assert.Equal((new Vector2(140, 40), 65f), (row.Size, Left(2)));

        children[2].Object.SiblingIndex = 0;
        // Child 2 now leads, so child 0 starts at 5 + 70 + 10 = 85.
        Assert.Equal((5f, 85f), (Left(2), Left(0)));

        children[1].Object.Show();
        children[0].Object.Destroy();
        // The frame lets the destruction finish; child 1 then follows child 2 and takes the place
        // at 85.
        world.Run(frames: 1);
        Assert.Equal(85f, Left(1));
    }

    [Fact]
    public void Growing_child_fills_the_rest_of_a_column()
    {
        var column = Rect("Column", canvas, width: 300, height: 500);
        column.Object.Add<Column>().Stretches = true;
        var head = Rect("Head", column.Object, height: 80);
        var body = Rect("Body", column.Object, height: 0);
        body.Grow = 1;

        // The head keeps its height, the body takes the remaining 500 - 80 = 420, and both are
        // stretched from 100 to the column's width.
        Assert.Equal((new Vector2(300, 80), new Vector2(300, 420)), (head.Size, body.Size));
        head.Height = 100;
        Assert.Equal(400, body.Height);
    }

    [Fact]
    public void Narrow_row_shrinks_its_texts_first()
    {
        var row = Rect("Row", canvas, width: 300);
        row.Object.Add<Row>();
        var (sign, text) = (Rect("Sign", row.Object), Rect("Text", row.Object));
        text.Fit = Fit.Width;
        text.Object.Add<Label>().Text = "Not enough energy for another adventure";

        // The text wants more than the row has left, so it alone gives way: 300 - 100 = 200.
        Assert.Equal((100, 200), (sign.Size.X, text.Size.X));
    }

    [Fact]
    public void Grid_wraps_at_its_width()
    {
        var list = Rect("List", canvas, Dock.Top, 350, 0);
        list.Fit = Fit.Height;
        var grid = list.Object.Add<Grid>();
        (grid.Cell, grid.Spacing) = (new Vector2(100), new Vector2(20));
        var cells = Enumerable.Range(0, 7).Select(i => Rect($"{i}", list.Object)).ToArray();

        // Three cells need 3 * 100 + 2 * 20 = 340 of the 350 units and a fourth would not fit, so
        // seven cells make three rows, again 340 high.
        Assert.Equal(340, list.Height);
        Assert.Equal(cells[0].Object.LocalPosition - new Vector2(0, 120), cells[3].Object.LocalPosition);

        list.Width = 480;
        // Four cells need 460 of 480 units, which leaves two rows: 2 * 100 + 20 = 220.
        Assert.Equal(220, list.Height);
        Assert.Equal(cells[0].Object.LocalPosition.Y, cells[3].Object.LocalPosition.Y);
    }

    sealed class Near : IEqualityComparer<Vector2>
    {
        public bool Equals(Vector2 a, Vector2 b) => Vector2.Distance(a, b) < 0.001f;
        /// <summary>
        /// Values within the tolerance must share a hash code, and a constant is the simple way to
        /// ensure that.
        /// </summary>
        public int GetHashCode(Vector2 value) => 0;
    }
}
