using System.Numerics;
using Engine.Physics;

namespace Game.Fight.Combat.Attacks;

/// <summary>Turns a shot a little toward its target: an enemy on a slope or platform, or a chest on the ground.</summary>
static class Aim
{
    const float Range = 16;   // how far away targets may be, also above and below, in units

    /// <summary>Most degrees by which a shot is turned.</summary>
    const float MaxTurn = 45;

    /// <summary>Share of a target's height, at its top and again at its bottom, that is not aimed at.</summary>
    const float Margin = 0.25f;

    /// <summary>
    /// Returns the direction to the best target, which is near, almost straight ahead and not behind ground, and its distance,
    /// which counts as longer the more the shot must turn. Without a target the direction stays straight, and the distance is
    /// infinite.
    /// </summary>
    /// <param name="straight">Direction of the shot without a target; its length is 1.</param>
    public static (Vector2 Direction, float Distance) At(Vector2 bow, Vector2 straight, LayerMask targets, LayerMask ground)
    {
        var (best, least) = (straight, float.PositiveInfinity);
        var most = MathF.Cos(float.DegreesToRadians(MaxTurn));
        var far = new Vector2(straight.X > 0 ? Range : -Range, Range);
        foreach (var target in Physics.OverlapBox(bow with { Y = bow.Y - Range }, bow + far, targets))
        {
            var body = target.Bounds;
            var margin = body.Size.Y * Margin;
            var (low, high) = (body.Min.Y + margin, body.Max.Y - margin);
            var level = bow.Y + (body.Centre.X - bow.X) * straight.Y / straight.X;
            // If something covers the part nearest to the straight line of fire, the lower or upper part may still be in sight.
            foreach (var height in (ReadOnlySpan<float>)[Math.Clamp(level, low, high), low, high])
            {
                var direction = body.Centre with { Y = height } - bow;
                var length = direction.Length();
                if (length < 0.1f) continue;
                direction /= length;
                var cosine = Vector2.Dot(direction, straight);
                var cost = length * (2 - cosine);
                if (cosine < most || cost >= least) continue;
                if (Physics.Ray(bow, direction, length, ground) is { IsHit: true } cover && !body.Contains(cover.Point)) continue;
                (best, least) = (direction, cost);
            }
        }
        return (best, least);
    }

    /// <summary>Whether solid ground is between two points. One-way platforms don't count.</summary>
    public static bool IsBlocked(Vector2 from, Vector2 to, LayerMask ground)
    {
        foreach (var hit in Physics.RayAll(from, to - from, Vector2.Distance(from, to), ground))
            if (!hit.Collider!.IsOneWay) return true;
        return false;
    }
}
