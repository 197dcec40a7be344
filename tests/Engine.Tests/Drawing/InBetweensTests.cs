using System.Numerics;
using Engine.Drawing;

namespace Engine.Tests.Drawing;

public sealed class InBetweensTests
{
    static readonly Texture Page = new("page", 100, 100, static () => new Pixels([]));

    /// <summary>A thing of two quads, 10 wide and 20 apart. Another width grows or flips it, another uv shows another drawing.</summary>
    static DrawList Picture(params (int Thing, float X, float Width, float Uv)[] things)
    {
        var list = new DrawList();
        list.Begin(1280, 720);
        foreach (var (thing, x, width, uv) in things)
        {
            list.BeginThing(thing, new Vector2(x, 0));
            for (var i = 0; i < 2; i++)
                list.AddQuad(
                    Page, new Vector2(0, 0), new Vector2(width, 10), new Vector2(uv * i), new Vector2(uv * i + 0.1f),
                    Matrix3x2.CreateTranslation(x + i * 2 * width, 0), Color.White);
        }
        return list;
    }

    [Theory]
    [InlineData(8, 10, 0, 4, 24)]      // moved
    [InlineData(8, 14, 0, 4, 28)]      // and grown
    [InlineData(8, -10, 0, 4, -16)]    // turned round: it does so on the way
    [InlineData(8, 14, 0.5f, 4, 32)]   // another drawing stands where the old one was about to be, at its own size
    [InlineData(400, 10, 0, 400, 420)] // jumped
    public void Interpolated_thing_keeps_its_parts_together(float x, float width, float uv, float first, float second)
    {
        var from = Picture((7, 50, 10, 0), (1, 0, 10, 0));
        var to = Picture((1, x, width, uv), (2, 9, 10, 0));   // one thing has gone, one is new

        var halfway = new InBetweens().Paint(from, to, 0.5f).Vertices.ToArray();

        Assert.Equal([first, second, 9, 29], halfway.Chunk(4).Select(static quad => quad[0].Position.X));
    }
}
