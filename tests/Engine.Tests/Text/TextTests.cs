/*
 * Lays out text blocks and compares their sizes, caret positions and drawn quads. Most layout
 * tests need no font measurements: they build a second block whose result is plain, with explicit
 * line breaks or without tags, and expect the same numbers. The drawing tests fill a DrawList and
 * read the texture behind its commands. All blocks start from one shared style and change only
 * what the case needs.
 */
using System.Numerics;
using Engine.Drawing;
using Engine.Text;

namespace Engine.Tests.Text;

public class TextTests
{
    static readonly TextStyle Plain = new() { Size = 30 };

    [Theory]
    [InlineData("<color=#FF1F1F>3</color>/5", true, "3/5")]
    [InlineData("Mer\u200Bchant\t\r", true, "Merchant")]
    [InlineData("<color=#FF1F1F>3</color>/5", false, "<color=#FF1F1F>3</color>/5")]
    [InlineData("2 < 3 </color> <color=red> <sprite=x> <", true, "2 < 3 </color> <color=red> <sprite=x> <")]
    public void Only_complete_and_known_tags_take_effect(string text, bool hasTags, string shown)
    {
        // Compares widths only: a tag that takes effect adds none, while one shown as text does.
        // Zero-width space, tab and carriage return must add none either. The last case keeps an
        // unmatched closing tag, an unknown colour, an unknown sprite and a lone bracket as text.
        var block = new TextBlock { Text = text, Style = Plain, HasTags = hasTags };
        var expected = new TextBlock { Text = shown, Style = Plain, HasTags = false };
        Assert.Equal(expected.Size.X, block.Size.X, 0.1f);
    }

    [Theory]
    [InlineData("Not enough |energy")]
    [InlineData("Lv 10-12, self-|made")]
    [InlineData("Lucky amulet ·| Rare")]
    [InlineData("Enhancement stone |× 30")]
    [InlineData("名誉を|（もっと）。|集めなさい")]
    [InlineData("新しい|アイテム")]
    [InlineData("연결이 |안 돼요")]
    [InlineData("พลังงาน|ไม่พอ")]
    [InlineData("ผู้เล่น|ชนะ")]
    [InlineData("ปลดล็อก|ที่เลเวล")]
    public void Lines_break_where_readers_expect_it(string text)
    {
        // Each bar marks an expected break. Here it becomes a real line break, below it is
        // removed, and wrapping must find it again. A break elsewhere shows as another width or
        // number of lines.
        var expected = new TextBlock { Text = text.Replace('|', '\n'), Style = Plain };
        var wrapped = new TextBlock { Text = text.Replace("|", ""), Style = Plain with { Wraps = true } };
        wrapped.Room = new Vector2(expected.Size.X + 12, 0);   // part of one more letter would fit

        Assert.Equal(expected.Size, wrapped.Size);
    }

    [Theory]
    [InlineData("倒すたび|攻撃力が上がる")]
    [InlineData("デイリーギフトを|受け取ってください")]
    [InlineData("全部そろうと、|お宝がもらえます")]
    [InlineData("無料まで |1日13時間")]
    public void Japanese_lines_break_after_phrases(string text)
    {
        // With the bar removed, its index is that of the first character after the break: 5 in
        // "無料まで |1日13時間", counting the space.
        var (end, words) = (text.IndexOf('|'), text.Replace("|", ""));
        // The room follows the wider line. In the first case the second line is the longer, so
        // more characters would fit after 倒すたび, and only the phrase keeps them off that line.
        var room = new TextBlock { Text = text.Replace('|', '\n'), Style = Plain }.Size.X + 12;
        var wrapped = new TextBlock { Text = words, Style = Plain with { Wraps = true }, Room = new Vector2(room, 0) };

        // A caret at the left edge, lower than the one before it, means that a new line starts
        // exactly here.
        Assert.Equal(0, wrapped.CaretBefore(end).X, 0.1f);
        Assert.True(wrapped.CaretBefore(end).Y > wrapped.CaretBefore(end - 1).Y);
    }

    [Fact]
    public void Marks_are_placed_on_their_letters()
    {
        var bare = new TextBlock { Text = "ทน", Style = Plain };
        var marked = new TextBlock { Text = "ที่นี่", Style = Plain };   // the same two letters, two marks on each
        var composed = new TextBlock { Text = "Miễn phí", Style = Plain };
        // The same words with two accents as separate characters, which must join their letters
        // and add no width.
        var apart = new TextBlock { Text = "Miê\u0303n phi\u0301", Style = Plain };

        Assert.Equal(bare.Size.X, marked.Size.X, 0.5f);
        Assert.Equal(composed.Size.X, apart.Size.X, 0.5f);
    }

    [Fact]
    public void Long_text_wraps_then_shrinks_then_is_cut()
    {
        const string Long = "You need to reach the required level and earn more honour";
        var room = new Vector2(300, 80);
        var wrapped = new TextBlock { Text = Long, Style = Plain with { Wraps = true }, Room = room };
        var shrunk = new TextBlock { Text = Long, Style = Plain with { Wraps = true, LeastSize = 10 }, Room = room };
        var cut = new TextBlock { Text = Long, Style = Plain with { CutsOff = true }, Room = room };

        // Wrapping alone keeps the width but runs over the height, which shows that the text
        // really needs to shrink in the next case.
        Assert.True(wrapped.Size.X <= room.X && wrapped.Size.Y > room.Y);
        // More than 40 of the 80 units of height stay in use, so the text may not drop further
        // than it needs to.
        Assert.True(shrunk.Size.X <= room.X && shrunk.Size.Y <= room.Y && shrunk.Size.Y > 40);
        // The cut text must end within 30 units of the edge, so it may not lose much more than
        // necessary.
        Assert.InRange(cut.Size.X, room.X - 30, room.X);
    }

    [Fact]
    public void Full_atlas_is_cleared_without_losing_a_letter()
    {
        var list = new DrawList();
        var seen = new HashSet<Texture>();
        // Each of the 120 sizes needs its own ten letters, which is more than one texture holds.
        for (var size = 40; size < 160; size++)
        {
            list.Begin(1280, 720);
            new TextBlock { Text = "QWERTYUIOP", Style = Plain with { Size = size } }.Draw(list, Matrix3x2.Identity, Color.White);
            foreach (var command in list.Commands)
            {
                seen.Add(command.Texture);
                // Read within the same frame, before later sizes can clear the texture these quads
                // refer to.
                var pixels = command.Texture.ReadPixels();
                for (var quad = command.FirstQuad; quad < command.FirstQuad + command.QuadCount; quad++)
                    Assert.True(HasPaint(list.Vertices.Slice(quad * 4, 4), command.Texture, pixels), $"a letter of {size} pixels is empty");
            }
        }
        // At least two textures show that one did fill up; at most seven show that they are reused
        // and not added for each size.
        Assert.InRange(seen.Count, 2, 7);
    }

    /// <summary>True if a quad's part of the texture contains a letter.</summary>
    static bool HasPaint(ReadOnlySpan<Vertex> corners, Texture texture, byte[] pixels)
    {
        // Corners 0 and 2 are opposite ones; their texture coordinates from 0 to 1 are scaled to
        // pixels.
        var from = corners[0].Uv * new Vector2(texture.Width, texture.Height);
        var to = corners[2].Uv * new Vector2(texture.Width, texture.Height);
        // Halves the sum first, then multiplies by the width, so the index is the start of a whole
        // row: heights 10 and 21 give row 15. Each letter used here crosses its middle row.
        var row = (int)(from.Y + to.Y) / 2 * texture.Width;
        return pixels.AsSpan(row + (int)from.X, (int)(to.X - from.X)).ContainsAnyExcept((byte)0);
    }

    [Fact]
    public void Click_at_a_caret_returns_its_character()
    {
        var field = new TextBlock { Text = "Wanderer ", Style = Plain, HasTags = false };
        // One pixel right of a caret is still nearest to it. The loop includes Length, the caret
        // after the trailing space, where a click past the end must land.
        for (var i = 0; i <= field.Length; i++) Assert.Equal(i, field.CharacterAt(field.CaretBefore(i).X + 1));
    }

    [Fact]
    public void Resting_texts_allocate_nothing_and_share_one_command()
    {
        var list = new DrawList();
        var style = Plain with { OutlineWidth = 3 };
        // ToArray keeps the same blocks for every paint; a lazy sequence would build and lay out
        // new ones each time.
        var labels = new[] { "Daily", "Вход", "Miễn phí" }.Select(text => new TextBlock { Text = text, Style = style }).ToArray();
        void Paint()
        {
            list.Begin(1280, 720);
            foreach (var label in labels) label.Draw(list, Matrix3x2.CreateScale(0.667f), Color.White);
        }
        // The first paints may allocate for layout, letters and lists; only the sixth is measured.
        for (var i = 0; i < 5; i++) Paint();

        var before = GC.GetAllocatedBytesForCurrentThread();
        Paint();

        Assert.Equal(before, GC.GetAllocatedBytesForCurrentThread());
        Assert.Equal(1, list.Commands.Length);
        // Makes sure that the single command has real letters behind it and that the saving is not
        // due to an empty drawing.
        Assert.Contains(list.Commands[0].Texture.ReadPixels(), part => part == 255);
    }
}
