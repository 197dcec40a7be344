using Engine.Objects;
using Engine.Time;

namespace Game.Fight.Combat.Effects;

/// <summary>Stretches a great moment: game time almost stands still, then picks up speed. Pausing goes before.</summary>
public sealed class SlowMotion : Component, IFrame
{
    static SlowMotion? current;

    float slowest, seconds, passed;

    /// <param name="scale">Of game time at its slowest.</param>
    /// <param name="seconds">Of real time until all is as before.</param>
    public static void Begin(float scale, float seconds)
    {
        if (current is { } moment) (moment.slowest, moment.seconds, moment.passed) = (scale, seconds, 0);
    }

    protected override void OnEnabled() => current = this;

    protected override void OnDisabled()
    {
        if (passed < seconds && Clock.Scale > 0) Clock.Scale = 1;
        seconds = 0;
        if (current == this) current = null;
    }

    public void Frame()
    {
        if (passed >= seconds || Clock.Scale == 0) return;
        passed += Clock.RealFrameSeconds;
        var way = Math.Min(1, passed / seconds);
        Clock.Scale = slowest + (1 - slowest) * way * way * way;
    }
}
