using System.Numerics;
using Engine.Drawing;
using Engine.Interface;
using Engine.Objects;
using Engine.Time;

namespace Game.Shell.Overlays;

/// <summary>The transition from the village to the adventure: scenery scrolls by, then a picture fades in.</summary>
public sealed class PanelLoading : Component
{
    const float UnitsPerSpeed = 900;   // canvas units per second of the fastest layer at speed 1

    /// <summary>Leaves that fly past while the scenery scrolls.</summary>
    public ParticleEffect? ps;

    /// <summary>The layers of scenery that scroll, from the slowest to the fastest.</summary>
    public List<Image> backRenderers = [];

    /// <summary>The picture that fades in over the scenery. Its first part also grows.</summary>
    public List<Graphic> frontRenderers = [];

    float speed;   // of the scrolling, see UnitsPerSpeed

    /// <summary>
    /// Plays the transition. Calls back when the picture covers the screen, and hides once that task has ended.
    /// </summary>
    public void Active(Func<Task> onLoaded, FastForward fastForward)
    {
        Object.Show();
        Play(onLoaded, fastForward).Forget();
    }

    async Task Play(Func<Task> onLoaded, FastForward fastForward)
    {
        foreach (var front in frontRenderers) front.color = front.color.WithAlpha(0);
        ps?.Play();
        (speed, var alpha) = (0, 0f);

        // The scenery fades in and speeds up, scrolls evenly, then slows down. The factors are changes per second.
        await ScrollFor(0.25f, () => (alpha, speed) = (alpha + 2.4f * Clock.FrameSeconds, Math.Min(3, speed + 3 * Clock.FrameSeconds)));
        await ScrollFor(0.5f, () => alpha += 3 * Clock.FrameSeconds);
        ps?.Stop();
        await ScrollFor(0.25f, () => speed = Math.Max(0.1f, speed - 2.5f * Clock.FrameSeconds));

        await FadeInPicture(fastForward);
        if (!fastForward.IsOn) await Tasks.RealDelay(500);
        await onLoaded();
        Object.Hide();

        async Task ScrollFor(float seconds, Action change)
        {
            for (var left = seconds; left > 0; left -= Clock.FrameSeconds)
            {
                foreach (var back in backRenderers) back.color = back.color.WithAlpha(Math.Min(1, alpha));
                change();
                Scroll();
                await fastForward.NextStep();
            }
        }
    }

    /// <summary>Fades in the picture, whose first part grows meanwhile, while the scenery comes to rest.</summary>
    async Task FadeInPicture(FastForward fastForward)
    {
        for (var alpha = 0f; ; alpha = Math.Min(1, alpha + 2.2f * Clock.FrameSeconds))
        {
            speed = Math.Max(0, speed - Clock.FrameSeconds);
            Scroll();
            foreach (var front in frontRenderers) front.color = front.color.WithAlpha(alpha);
            if (frontRenderers.Count > 0) frontRenderers[0].Object.Scale = new Vector2(0.9f + alpha / 10);
            if (alpha >= 1) return;
            await fastForward.NextStep();
        }
    }

    /// <summary>Moves the scenery by one frame. Each layer is faster than the one before.</summary>
    void Scroll()
    {
        var distance = speed * Clock.FrameSeconds * UnitsPerSpeed;
        for (var i = 0; i < backRenderers.Count; i++) backRenderers[i].shift.X -= distance * (i + 1) / backRenderers.Count;
    }
}
