using Engine.Drawing;
using Engine.Motion;
using Engine.Objects;
using Engine.Time;

namespace Engine.Interface;

/// <summary>Marks a screen that fills the window. Once it has opened, the screens behind it are no longer painted.</summary>
public sealed class FillsWindow : Component, IPaintScope
{
    const double OpensWithin = 0.3;   // seconds after which a shown screen counts as opened; the opening motion is shorter

    double enabledSince;   // real time in seconds

    /// <summary>The real time at which the screen appeared: once its textures were loaded.</summary>
    double ShownSince => Math.Max(enabledSince, Get<AnimationController>()?.AppearedAt ?? double.NegativeInfinity);

    /// <summary>The opening motion has ended, and the closing motion has not begun.</summary>
    bool HasOpened => Object.Shown && Clock.RealNow - ShownSince > OpensWithin && Get<AnimationController>()?.StateName is null or "Open";

    protected internal override void OnEnabled() => enabledSince = Clock.RealNow;

    /// <summary>Hides this screen while a screen in front of it has opened.</summary>
    public void Enter(ref PaintState state)
    {
        if (Object.Parent is not { } parent) return;
        for (var i = parent.Children.Count - 1; !ReferenceEquals(parent.Child(i), Object); i--)
        {
            if (parent.Child(i).Get<FillsWindow>() is not { HasOpened: true }) continue;
            state.Tint = state.Tint.WithAlpha(0);
            return;
        }
    }
}
