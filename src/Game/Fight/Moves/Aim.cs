using System.Numerics;
using Engine.Physics;

namespace Game.Fight.Moves;

/// <summary>Turns a shot a little to whom it is meant for: somebody on a slope, on a board, or a chest on the ground.</summary>
static class Aim
{
    const float Range = 16;

    /// <summary>Degrees by which an archer's arms follow.</summary>
    const float MostTurn = 45;

    /// <summary>Of a body's height, off its edges: there an arrow still meets it.</summary>
    const float Margin = 0.25f;

    /// <summary>
    /// Near ones first, and those who stand straight ahead; nobody behind a wall or a hill. The length is a little more off
    /// the straight line, and endless if a shot would meet nobody.
    /// </summary>
    public static (Vector2 Way, float Length) At(Vector2 bow, Vector2 straight, LayerMask targets, LayerMask ground)
    {
        var (best, least) = (straight, float.PositiveInfinity);
        var most = MathF.Cos(float.DegreesToRadians(MostTurn));
        var far = new Vector2(straight.X > 0 ? Range : -Range, Range);
        foreach (var target in Physics.OverlapBox(bow with { Y = bow.Y - Range }, bow + far, targets))
        {
            var way = PointOn(target.Bounds, bow, straight) - bow;
            var length = way.Length();
            if (length < 0.1f) continue;
            way /= length;
            var cosine = Vector2.Dot(way, straight);
            var cost = length * (2 - cosine);
            if (cosine < most || cost >= least || Physics.Ray(bow, way, length, ground).IsHit) continue;
            (best, least) = (way, cost);
        }
        return (best, least);
    }

    /// <summary>Where the straight shot would meet the body, or the place nearest to that.</summary>
    static Vector2 PointOn(in Bounds body, Vector2 bow, Vector2 straight)
    {
        var x = body.Centre.X;
        var margin = body.Size.Y * Margin;
        var height = bow.Y + (x - bow.X) * straight.Y / straight.X;
        return new Vector2(x, Math.Clamp(height, body.Min.Y + margin, body.Max.Y - margin));
    }
}
