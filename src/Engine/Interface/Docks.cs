/*
 * Maps each dock to fixed fractions by a pure switch, with one helper for docks whose anchors and
 * pivot coincide.
 */
using System.Numerics;

namespace Engine.Interface;

/// <summary>Translates a <see cref="Dock"/> into anchors and pivot.</summary>
static class Docks
{
    /// <summary>
    /// Fractions run from 0 to 1 with y up, so Top has y 1. The two anchors differ only along a
    /// stretched axis: FillLeft gives (0, 0) and (0, 1), full height at the left edge, with pivot
    /// (0, 0.5). A value without its own case is centred instead of throwing.
    /// </summary>
    public static (Vector2 Min, Vector2 Max, Vector2 Pivot) Anchors(Dock dock) => dock switch
    {
        Dock.Left => Point(0, 0.5f),
        Dock.Right => Point(1, 0.5f),
        Dock.Top => Point(0.5f, 1),
        Dock.Bottom => Point(0.5f, 0),
        Dock.TopLeft => Point(0, 1),
        Dock.TopRight => Point(1, 1),
        Dock.BottomLeft => Point(0, 0),
        Dock.BottomRight => Point(1, 0),
        Dock.Fill => (Vector2.Zero, Vector2.One, new Vector2(0.5f)),
        Dock.FillLeft => (Vector2.Zero, new Vector2(0, 1), new Vector2(0, 0.5f)),
        Dock.FillRight => (new Vector2(1, 0), Vector2.One, new Vector2(1, 0.5f)),
        Dock.FillTop => (new Vector2(0, 1), Vector2.One, new Vector2(0.5f, 1)),
        Dock.FillBottom => (Vector2.Zero, new Vector2(1, 0), new Vector2(0.5f, 0)),
        _ => Point(0.5f, 0.5f),
    };

    /// <summary>Both anchors and the pivot at the same point.</summary>
    static (Vector2, Vector2, Vector2) Point(float x, float y) => (new(x, y), new(x, y), new(x, y));
}
