using Engine.Drawing;
using Engine.Objects;
using Engine.Time;

namespace Game.Journey.Battlefield.Maps;

/// <summary>Lets the lightning on its layer of a theme's background flash every few seconds, and hides it meanwhile.</summary>
public sealed class Lightning : Component, IFrame
{
    // Two rhythms together look irregular, without the random numbers on which fights depend.
    const float Rhythm = 5.3f, OtherRhythm = 7.9f;   // seconds between flashes

    const float FirstEnd = 0.08f, SecondBegin = 0.16f;   // of its two strokes, in seconds from the start of a flash
    const float FadeSeconds = 0.4f;   // of the second stroke

    protected override void OnEnabled() => Frame();

    public void Frame()
    {
        var time = (float)Clock.SceneSeconds;
        Get<Backdrop>()!.color = Color.White.WithAlpha(Math.Max(Brightness(time % Rhythm), Brightness(time % OtherRhythm)));
    }

    /// <summary>The opacity that many seconds after the start of a flash.</summary>
    static float Brightness(float seconds) =>
        seconds < FirstEnd ? 1 : seconds < SecondBegin ? 0.3f : Math.Clamp(1 - (seconds - SecondBegin) / FadeSeconds, 0, 1);
}
