using System.Numerics;
using Engine.Drawing;
using Engine.Text;

namespace Engine.Interface;

/// <summary>Paints a strip with cut corners round a rectangle.</summary>
static class SelectionRing
{
    const float CutPerUnit = 0.45f;   // how much longer the cut is for each pixel between rectangle and strip
    const float CutAtElement = 10;   // cut of the corners at the rectangle itself, in canvas units

    /// <summary>The strip lies between two distances from the rectangle; all in window pixels.</summary>
    public static void Paint(DrawList list, Vector2 min, Vector2 max, float from, float to, Color color)
    {
        var (texture, uv) = GlyphAtlas.Shared.Solid;
        var rgba = color.Premultiplied();
        for (var i = 0; i < 8; i++)
        {
            var corners = list.AddQuad(texture);
            corners[0] = Corner(Point(min, max, from, i));
            corners[1] = Corner(Point(min, max, to, i));
            corners[2] = Corner(Point(min, max, to, i + 1));
            corners[3] = Corner(Point(min, max, from, i + 1));
        }
        Vertex Corner(Vector2 position) => new() { Position = position, Uv = uv, Color = rgba };
    }

    /// <summary>One of the eight corners of a rectangle with cut corners, counted clockwise from the upper left.</summary>
    /// <param name="distance">How much larger it is than min to max on each side, in window pixels.</param>
    static Vector2 Point(Vector2 min, Vector2 max, float distance, int index)
    {
        min -= new Vector2(distance);
        max += new Vector2(distance);
        var cut = Math.Min(CutAtElement * Canvas.PixelsPerUnit + distance * CutPerUnit, Math.Min(max.X - min.X, max.Y - min.Y) / 2);
        return (index % 8) switch
        {
            0 => new Vector2(min.X + cut, min.Y),
            1 => new Vector2(max.X - cut, min.Y),
            2 => new Vector2(max.X, min.Y + cut),
            3 => new Vector2(max.X, max.Y - cut),
            4 => new Vector2(max.X - cut, max.Y),
            5 => new Vector2(min.X + cut, max.Y),
            6 => new Vector2(min.X, max.Y - cut),
            _ => new Vector2(min.X, min.Y + cut),
        };
    }
}
