using System.Numerics;
using Engine.Drawing;
using Engine.Input;
using Engine.Interface;
using Engine.Objects;

namespace Game.Shell.Widgets;

/// <summary>Moves a layer of scenery a little against the pointer, which adds depth.</summary>
public sealed class Parallax : Component, IFrame
{
    const float Ease = 0.08f;   // part of the remaining way per frame

    /// <summary>The largest movement in canvas units.</summary>
    public float depth = 4;

    Vector2 origin;   // the place in the template
    Vector2 shift;   // the present distance from it

    protected override void OnCreated() => origin = Rect.At;

    public void Frame()
    {
        var half = new Vector2(Screen.Width, Screen.Height) * 0.5f;
        var pointer = Vector2.Clamp((Devices.Pointer - half) / half, -Vector2.One, Vector2.One);
        shift = Vector2.Lerp(shift, new Vector2(-pointer.X, pointer.Y * 0.5f) * depth, Ease);
        Rect.At = origin + shift;
    }

    Rect Rect => (Rect)Object.Placement!;
}
