using System.Numerics;
using Engine.Drawing;
using Engine.Physics;

namespace Game.Campaign.Maps;

/// <summary>A piece of solid ground: one outline gives both the way that feet walk on and the picture in the map's theme.</summary>
public sealed class StageGround : Renderer
{
    /// <summary>Corners relative to the object, y up.</summary>
    public Vector2[] outline = [];

    StripMesh[] meshes = [];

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
        layout.Add(ClockwiseOnScreen());
        meshes = layout.Meshes;
    }

    /// <summary>Drawings count down the screen, and their strips keep to one raster through the whole map.</summary>
    List<Vector2> ClockwiseOnScreen()
    {
        var corners = outline.Select(corner => Object.ToWorld(corner) * new Vector2(1, -1) * StageArt.UnitsPerWorldUnit).ToList();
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
