using System.Numerics;
using Engine.Objects;

namespace Engine.Interface;

/// <summary>
/// Moves the button's label or picture down and darkens it while the button is pressed, lightens it under the mouse, and
/// makes it grey while the button is not clickable. For buttons with a single drawing.
/// </summary>
public sealed class PressEffect : Component
{
    const float HoverLight = 0.06f;   // share of white that is mixed in under the mouse
    const float Shade = 0.85f;   // brightness while pressed

    public Rect? part;   // the label or picture; it loses its own colour
    public float drop = 5;   // how far it moves down, in canvas units

    Vector2 restPosition;

    protected internal override void OnCreated()
    {
        restPosition = part?.At ?? Vector2.Zero;
        if (Get<Button>() is { } button) button.StateChanged += Refresh;
    }

    protected internal override void OnEnabled() => Refresh();

    void Refresh()
    {
        if (part is null || Get<Button>() is not { } button) return;
        part.At = restPosition - new Vector2(0, button.IsPressed ? drop : 0);
        if (part.Get<Graphic>() is not { } graphic) return;

        var light = button.IsPressed ? Shade : 1;
        graphic.color = new Drawing.Color(light, light, light, graphic.color.A);
        graphic.Look = graphic.Look with { Flash = button is { IsHovered: true, IsPressed: false } ? HoverLight : 0, Grey = button.Clickable ? 0 : 1 };
    }
}
