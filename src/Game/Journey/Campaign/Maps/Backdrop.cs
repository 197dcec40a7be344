using System.Numerics;
using Engine.Drawing;

namespace Game.Journey.Campaign.Maps;

/// <summary>
/// One layer of a theme's scenery. It keeps to the height of the window, joins itself left to right, and moves with
/// a part of the camera's speed.
/// </summary>
public sealed class Backdrop : Renderer
{
    const float Width = 2560;
    const float Beyond = StageArt.ScreenHeight * InBetweens.Leap;

    public Sprite? sprite;

    /// <summary>1 moves like the ground.</summary>
    public float speed = 0.5f;

    /// <summary>The camera's place at which the layer's left edge lies on the window's left edge.</summary>
    public float start;

    protected override void Paint(DrawList list, in PaintState state)
    {
        if (sprite == null) return;
        var scale = list.Height / StageArt.ScreenHeight;
        var camera = Camera.Main is { } main ? main.Object.Position.X : 0;
        var shown = list.Width / scale;
        var offset = -(camera - start) * StageArt.UnitsPerWorldUnit * speed % Width;
        if (offset > -Beyond) offset -= Width;
        for (; offset < shown + Beyond; offset += Width)
            list.AddSprite(sprite, Matrix3x2.CreateTranslation(offset, 0) * Matrix3x2.CreateScale(scale), color * state.Tint, Look);
    }
}
