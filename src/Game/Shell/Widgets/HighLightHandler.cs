using System.Numerics;
using Engine.Interface;
using Engine.Objects;

namespace Game.Shell.Widgets;

/// <summary>A frame that draws attention to an element: it grows and shrinks by a tenth, once a second.</summary>
public sealed class HighLightHandler : Component, IFrame
{
    const float Step = MathF.PI / 30;   // angle per frame

    Vector2 defaultSize;
    float phase;   // angle; a full turn is one pulse

    Rect Rect => (Rect)Object.Placement!;

    protected override void OnCreated() => defaultSize = Rect.Size;
    protected override void OnEnabled() => phase = 0;

    public void Frame()
    {
        Rect.Size = defaultSize * (1 + MathF.Sin(phase) / 10);
        phase += Step;
    }
}
