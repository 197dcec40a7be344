using System.Numerics;
using Engine.Drawing;
using Engine.Objects;
using Engine.Templates;
using Engine.Time;

namespace Game.Journey.Battlefield.Maps;

/// <summary>A decoration without a collider. Hanging ones can sway.</summary>
public sealed class StageDecoration : Renderer, IFrame
{
    /// <summary>A piece of the map's theme ("deco-fern") or any drawing ("props/cage").</summary>
    [NamesPiece] public string sprite = "";

    /// <summary>How far the decoration sways to either side, in degrees; 0 stands still.</summary>
    public float sway;
    public float size = 1;   // factor on the size of the drawing

    Sprite? drawing;
    float phase;   // of the swaying, in seconds

    public StageDecoration() => (layer, order) = (SortingLayer.Ground, -30);

    protected override void OnStart()
    {
        drawing = sprite.Contains('/') ? SpriteLibrary.Get(sprite) : Owner<StageTheme>()?.Piece(sprite);
        phase = Object.Position.X;   // neighbours don't sway in step
    }

    /// <summary>One frame of the swaying.</summary>
    public void Frame()
    {
        if (sway == 0) return;
        phase += Clock.FrameSeconds;
        Object.Rotation = sway * MathF.Sin(phase * 1.3f);
    }

    protected override void Paint(DrawList list, in PaintState state)
    {
        if (drawing == null) return;
        var scale = size / StageArt.UnitsPerWorldUnit;
        list.AddSprite(drawing, Matrix3x2.CreateScale(scale, -scale) * Object.WorldMatrix * state.ToWindow, color * state.Tint, Look);
    }
}

/// <summary>Marks a field that names a piece of the map's theme, or any drawing by its full name.</summary>
public sealed class NamesPieceAttribute : NamesDrawingAttribute
{
    public override string? Mistake(string name, object holder) =>
        name.Contains('/') ? base.Mistake(name, holder)
        : ((Component)holder).Owner<StageTheme>() is { } map ? Unless(SpriteLibrary.Has(map.PieceOf(name)), $"the theme \"{map.theme}\" has no \"{name}\"")
        : null;
}
