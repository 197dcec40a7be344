using System.Numerics;
using Engine.Drawing;

namespace Game.Journey.Battlefield.Maps;

/// <summary>
/// One layer of a theme's background. It is scaled to the window's height, repeats sideways, and scrolls at a share of the
/// camera's speed.
/// </summary>
public sealed class Backdrop : Renderer
{
    const float Width = 2560;   // of the drawing, in drawing units
    const float Margin = StageArt.ScreenHeight * InBetweens.Leap;   // drawn beyond the window's sides, in drawing units

    public Sprite? sprite;

    /// <summary>Share of the camera's speed; 1 moves with the ground.</summary>
    public float speed = 0.5f;

    /// <summary>X of the camera at which the layer's left edge is at the window's left edge.</summary>
    public float start;

    protected override void Paint(DrawList list, in PaintState state)
    {
        if (sprite == null) return;
        var scale = list.Height / StageArt.ScreenHeight;
        var camera = Camera.Main is { } main ? main.Object.Position.X : 0;
        var shown = list.Width / scale;
        var left = -(camera - start) * StageArt.UnitsPerWorldUnit * speed;
        for (var copy = (int)MathF.Floor((-Margin - left) / Width); left + copy * Width < shown + Margin; copy++)
        {
            var place = new Vector2(left + copy * Width, 0) * scale;
            list.BeginThing(Id, place, copy);
            list.AddSprite(sprite, Matrix3x2.CreateScale(scale) * Matrix3x2.CreateTranslation(place), color * state.Tint, Look);
        }
    }
}
