using Engine.Objects;
using Engine.Time;

namespace Game.Fight.Combat.Effects;

/// <summary>Slows game time down, then lets it return to its normal speed. Waits during a pause.</summary>
public sealed class SlowMotion : Component, IFrame
{
    static SlowMotion? current;   // the component of the present scene

    float slowest;   // speed of game time at the beginning; 1 is normal
    float seconds;   // duration, in real time
    float passed;   // real seconds since the beginning

    /// <summary>Slows game time down at once. It then returns to its normal speed.</summary>
    /// <param name="scale">Speed of game time at the beginning; 1 is normal.</param>
    /// <param name="seconds">Real seconds until game time has its normal speed again.</param>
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
        var done = Math.Min(1, passed / seconds);
        Clock.Scale = slowest + (1 - slowest) * done * done * done;
    }
}
