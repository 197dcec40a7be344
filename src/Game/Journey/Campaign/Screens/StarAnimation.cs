using System.Numerics;
using Engine.Interface;
using Engine.Time;

namespace Game.Journey.Campaign.Screens;

/// <summary>Lets an earned star appear large and shrink to its size.</summary>
static class StarAnimation
{
    const float AnglePerFrame = MathF.PI / 30;   // radians per frame; the size follows the sine of an angle for 15 frames
    const int Interval = 400;   // milliseconds between two stars

    /// <param name="place">Counted from 0: later stars wait for those before them.</param>
    /// <param name="onDown">Called when the star has shrunk to its size.</param>
    public static async Task Show(Image star, int place, CancellationToken lifespan, Action? onDown = null)
    {
        Set(0);
        await Tasks.RealDelay(place * Interval, lifespan);
        for (var angle = 0f; angle < MathF.PI / 2; angle += AnglePerFrame)
        {
            Set(MathF.Sin(angle));
            await Tasks.NextFrame(lifespan);
        }
        Set(1);
        onDown?.Invoke();

        void Set(float part)
        {
            star.Object.Scale = new Vector2(2 - part);
            star.color = star.color.WithAlpha(part);
        }
    }
}
