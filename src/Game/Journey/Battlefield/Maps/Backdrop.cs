using System.Numerics;
using Engine.Drawing;

namespace Game.Journey.Battlefield.Maps;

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
        var left = -(camera - start) * StageArt.UnitsPerWorldUnit * speed;
        for (var sheet = (int)MathF.Floor((-Beyond - left) / Width); left + sheet * Width < shown + Beyond; sheet++)
        {
            var place = new Vector2(left + sheet * Width, 0) * scale;
            list.BeginThing(Id, place, sheet);
            list.AddSprite(sprite, Matrix3x2.CreateScale(scale) * Matrix3x2.CreateTranslation(place), color * state.Tint, Look);
        }
    }
}
