using Engine.Drawing;
using Engine.Objects;
using Engine.Physics;
using Engine.Time;
using Game.Shell.Sound;

namespace Game.Journey.Battlefield.Props;

/// <summary>Spikes that rise and sink. Their tips appear first, as a warning.</summary>
public sealed class SpikeDelay : Component
{
    const float WarningSeconds = 0.45f;   // for which only the tips are visible
    const float WarningHeight = 0.18f;   // height of the visible tips; 1 is the spikes' full height
    const float RiseSeconds = 0.08f, FallSeconds = 0.35f;

    public PropRenderer spikes = null!;
    public Collider col = null!;   // hurts fighters while it is on
    public float delayUp = 2;   // seconds for which the spikes are hidden, until their tips appear
    public float delayDown = 2;   // seconds for which the spikes stay up, until they sink

    /// <summary>Seconds to wait first, so that neighbours take turns.</summary>
    public float offset;

    protected override void OnEnabled() => StartRoutine(Cycle());

    IEnumerator<Wait> Cycle()
    {
        Set(0, false);
        yield return Wait.Seconds(offset);
        while (true)
        {
            yield return Wait.Seconds(delayUp);
            Set(WarningHeight, false);
            yield return Wait.Seconds(WarningSeconds);
            Get<SoundHandler>()?.PlayIfVisible("SpikeDelay.upSFX");
            for (var t = 0f; t < RiseSeconds; t += Clock.FrameSeconds)
            {
                Set(WarningHeight + (1 - WarningHeight) * t / RiseSeconds, true);
                yield return Wait.Frame;
            }
            Set(1, true);
            yield return Wait.Seconds(delayDown);
            for (var t = 0f; t < FallSeconds; t += Clock.FrameSeconds)
            {
                Set(1 - t / FallSeconds, false);
                yield return Wait.Frame;
            }
            Set(0, false);
        }
    }

    /// <summary>Sets how far the spikes stick out, from 0 to 1, and whether they hurt.</summary>
    void Set(float height, bool isSharp)
    {
        spikes.appeared = height;
        col.IsOn = isSharp;
    }
}
