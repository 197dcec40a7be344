using System.Numerics;
using Engine.Drawing;

namespace Engine.Tests.Drawing;

public sealed class InBetweensTests
{
    static readonly Texture Page = new("page", 100, 100, static () => new Pixels([]));

    static DrawList Picture(params (int Painter, float X, float Width, float Uv)[] quads)
    {
        var list = new DrawList();
        list.Begin(1280, 720);
        foreach (var (painter, x, width, uv) in quads)
        {
            list.Painter = painter;
            list.AddQuad(Page, new Vector2(x, 0), new Vector2(x + width, 10), new Vector2(uv), new Vector2(uv + 0.1f), Matrix3x2.Identity, Color.White);
        }
        return list;
    }

    [Fact]
    public void What_both_frames_show_is_halfway()
    {
        var from = Picture((1, 0, 10, 0), (1, 100, 10, 0), (1, 200, 10, 0), (2, 0, 10, 0), (3, 0, 10, 0), (4, 0, 10, 0));
        var to = Picture((1, 92, 10, 0), (1, 192, 10, 0), (4, 100, 10, 0), (3, 10, -10, 0), (2, 8, 14, 0.5f), (5, 9, 10, 0));

        var halfway = new InBetweens().Paint(from, to, 0.5f).Vertices.ToArray();

        // The first stone of the ground is out of sight; one jumped, one turned round, one is a clip's next picture, one is new.
        Assert.Equal([96, 196, 100, 10, 4, 9], halfway.Chunk(4).Select(static quad => quad[0].Position.X));
    }
}
