/*
 * Paints a row of thorn pieces over a dark fill, both centred on the object. OnStart lays the row
 * once, in art units with y down, and Paint places it on the upper edge of the box. A change of
 * size.X after the start therefore widens only the fill.
 */
using System.Numerics;
using Engine.Drawing;
using Game.Campaign.Maps;

namespace Game.Campaign.Props;

/// <summary>Thorns in the dark at the foot of a pit. They fill its width.</summary>
public sealed class PitThorns : Renderer
{
    const float Piece = 320;

    /// <summary>In world units; the thorns stand on its upper edge.</summary>
    public Vector2 size = new(4, 1);

    const float FootPixels = 4, DepthPixels = 900;

    static readonly Color dark = Color.Parse("#1c1634");

    readonly StripMesh thorns = new();

    public PitThorns() => (layer, order) = (SortingLayer.Ground, -101);   // behind the ground's edges

    protected override void OnStart()
    {
        var sprite = SpriteLibrary.Get(StageTheme.Prop("pit-edge") + "#thorns");
        var half = size.X / 2 * StageArt.UnitsPerWorldUnit;
        // The last argument limits a piece to the width that is left: with half = 400, pieces
        // start at -400, -80 and 240, and the last gets 160.
        for (var x = -half; x < half; x += Piece)
            thorns.Add(sprite, new Vector2(x, 0), new Vector2(float.MinValue), new Vector2(half - x, float.MaxValue));
    }

    protected override void Paint(DrawList list, in PaintState state)
    {
        var top = Object.ToWorld(new Vector2(0, size.Y / 2));
        // The order matters: scaling turns art units into world units and flips y, and only then
        // can the world position be added.
        var toWindow = Matrix3x2.CreateScale(1 / StageArt.UnitsPerWorldUnit, -1 / StageArt.UnitsPerWorldUnit)
            * Matrix3x2.CreateTranslation(top) * state.ToWindow;
        var half = size.X / 2 * StageArt.UnitsPerWorldUnit;
        ColorSheet.Fill(list, new Vector2(-half, FootPixels), new Vector2(half, DepthPixels), toWindow, dark * color * state.Tint);
        thorns.Paint(list, toWindow, color * state.Tint);
    }
}
