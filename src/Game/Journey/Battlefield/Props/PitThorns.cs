using System.Numerics;
using Engine.Drawing;
using Game.Journey.Battlefield.Maps;

namespace Game.Journey.Battlefield.Props;

/// <summary>Draws the inside of a pit: thorns, and below them the theme's depth, such as water, embers or mist.</summary>
public sealed class PitThorns : Renderer
{
    // In drawing units
    const float PieceWidth = 320;   // of each piece of the drawing
    const float DepthPixels = 219;   // from the pit's upper edge to the lower end of the depth's drawing
    const float DarkPixels = 900;   // from the pit's upper edge to the lower end of the dark area below that drawing

    /// <summary>Size of the pit in world units, with the object in its middle. The drawing begins at the upper edge.</summary>
    public Vector2 size = new(4, 1);

    /// <summary>Fills the pit below its drawing, which ends in the same colour.</summary>
    static readonly Color darkColor = Color.Parse("#120c2a");

    readonly StripMesh pieces = new();

    public PitThorns() => (layer, order) = (SortingLayer.Ground, -101);   // behind the ground's edges

    /// <summary>Returns true for a position in the pit.</summary>
    public bool Contains(Vector2 place)
    {
        var reach = size / 2 + new Vector2(0.05f);
        var away = Vector2.Abs(place - Object.ToWorld(Vector2.Zero));
        return away.X <= reach.X && away.Y <= reach.Y;
    }

    protected override void OnStart()
    {
        var edge = StageTheme.Prop("pit-edge");
        var half = size.X / 2 * StageArt.UnitsPerWorldUnit;
        foreach (var name in (string[])["haze", "thorns", "depth"])
            for (var x = -half; x < half; x += PieceWidth)
                pieces.Add(SpriteLibrary.Get($"{edge}#{name}"), new Vector2(x, 0),
                    new Vector2(0, float.MinValue), new Vector2(Math.Min(half - x, PieceWidth), float.MaxValue));
    }

    protected override void Paint(DrawList list, in PaintState state)
    {
        var top = Object.ToWorld(new Vector2(0, size.Y / 2));
        var toWindow = Matrix3x2.CreateScale(1 / StageArt.UnitsPerWorldUnit, -1 / StageArt.UnitsPerWorldUnit)
            * Matrix3x2.CreateTranslation(top) * state.ToWindow;
        var half = size.X / 2 * StageArt.UnitsPerWorldUnit;
        list.AddRectangle(new Vector2(-half, DepthPixels), new Vector2(half, DarkPixels), toWindow, darkColor * color * state.Tint);
        pieces.Paint(list, toWindow, color * state.Tint);
    }
}
