using System.Numerics;
using Engine.Drawing;
using Engine.Physics;
using Game.Core;
using Game.Journey.Battlefield.Props;

namespace Game.Journey.Battlefield.Maps;

/// <summary>Solid ground. Its outline defines both the collider and the drawing in the map's theme.</summary>
public sealed class StageGround : Renderer
{
    /// <summary>Corners relative to the object, in units, y up.</summary>
    public Vector2[] outline = [];

    StripMesh[] meshes = [];

    public float Width => outline.Max(static corner => corner.X) - outline.Min(static corner => corner.X);   // in units

    public StageGround() => (layer, order) = (SortingLayer.Ground, -100);

    protected override void OnCreated()
    {
        Object.Layer = Layers.Platform;
        Object.Tag = "Platform";
        Object.Add(new PolygonCollider { Points = outline });
    }

    protected override void OnStart()
    {
        if (Owner<StageTheme>() is not { } theme) return;
        var layout = new GroundLayout(theme);
        layout.Add(ClockwiseOnScreen(theme.AllBelow<PitThorns>()));
        meshes = layout.Meshes;
    }

    /// <summary>
    /// The outline in drawing units, y down and clockwise. The floor of a pit is drawn far below its collider, so that the
    /// pit's own drawing is visible above it.
    /// </summary>
    List<Vector2> ClockwiseOnScreen(List<PitThorns> pits)
    {
        var places = outline.Select(corner => Object.ToWorld(corner)).ToList();
        var deep = places.Min(place => place.Y) + 1;
        var corners = places.Select(place => pits.Any(pit => pit.Contains(place)) ? place with { Y = deep } : place)
            .Select(place => place * new Vector2(1, -1) * StageArt.UnitsPerWorldUnit).ToList();
        var area = 0f;
        for (var i = 0; i < corners.Count; i++)
        {
            var (a, b) = (corners[i], corners[(i + 1) % corners.Count]);
            area += a.X * b.Y - b.X * a.Y;
        }
        if (area < 0) corners.Reverse();
        return corners;
    }

    protected override void Paint(DrawList list, in PaintState state)
    {
        var toWindow = Matrix3x2.CreateScale(1 / StageArt.UnitsPerWorldUnit, -1 / StageArt.UnitsPerWorldUnit) * state.ToWindow;
        foreach (var mesh in meshes) mesh.Paint(list, toWindow, color * state.Tint);
    }
}
