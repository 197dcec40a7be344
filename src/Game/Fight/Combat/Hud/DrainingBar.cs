using Engine.Drawing;
using Engine.Interface;
using Engine.Time;
using Game.Core;

namespace Game.Fight.Combat.Hud;

/// <summary>A bar that jumps to a new value. A pale strip behind it follows slowly, to make each loss visible.</summary>
sealed class DrainingBar(Image fill, Image trail, Label? text)
{
    /// <summary>Share of the whole bar that drains per second.</summary>
    const float DrainSpeed = 0.3f;

    int last = -1;   // the value shown last; -1 if there is none
    float goal = 1;   // the share of the bar to which the strip drains
    bool isDraining;
    Color color = trail.color.WithAlpha(0);   // of the strip
    float pulse;   // phase of the strip's pulsing opacity, in radians

    /// <summary>Lets the next value appear without draining.</summary>
    public void Clear() => (isDraining, last, goal) = (false, -1, 1);

    /// <summary>Sets the bar and its text at once. A loss then becomes visible through <see cref="Drain"/>.</summary>
    public void Show(int current, int max)
    {
        var value = Math.Max(0, current);
        if (current <= 0 && last == 0) return;

        var part = max > 0 ? (float)value / max : 0;
        if (value == last && part == goal) return;
        fill.Fill = part;
        if (value > (last == 0 ? max : last)) trail.Fill = part;
        (isDraining, last, goal) = (true, value, part);
        if (text is null) return;

        Span<char> shown = stackalloc char[32];
        var length = GameUtility.Write(value, shown);
        shown[length++] = '/';
        length += GameUtility.Write(max, shown[length..]);
        text.SetText(shown[..length]);
    }

    /// <summary>Moves the strip. Must be called in each frame; returns whether the strip still moves.</summary>
    public bool Drain()
    {
        if (!isDraining) return false;
        trail.color = color;
        color = color.WithAlpha(0.7f + 0.3f * MathF.Sin(pulse));
        pulse += MathF.PI / 15;
        if (trail.Fill == goal) return isDraining = false;

        trail.Fill = Interpolation.MoveToward(trail.Fill, goal, DrainSpeed * Clock.FrameSeconds);
        return true;
    }
}
