using System.Numerics;
using Engine.Drawing;
using Engine.Interface;
using Engine.Objects;
using Engine.Time;

namespace Game.Village.Progression.Clan;

/// <summary>Animates how an element appears: a row slides in from the right, a poster shrinks to its size.</summary>
sealed class AppearAnimation : Component, IFrame, IPaintScope
{
    const float Seconds = 0.24f;   // duration of the animation
    const float SecondsBetweenRows = 0.07f;   // from the start of one row to that of the next
    const float SlideDistance = 160;   // of a row, in canvas units
    const float ExtraScale = 0.25f;   // a poster starts a quarter too large

    float age = Seconds;   // seconds since the start; below 0 while the element waits for its turn
    float slideFrom;   // distance from the final place at the start, in canvas units to the right
    float extraScale;   // scale at the start, beyond 1

    /// <summary>Slides a row in from the right.</summary>
    /// <param name="turn">How many rows slide in before this one.</param>
    public static void SlideIn(GameObject row, int turn = 0) => StartAnimation(row, -turn * SecondsBetweenRows, SlideDistance, 0);

    /// <summary>Shows a poster a little too large and shrinks it to its size.</summary>
    public static void ShrinkIntoPlace(GameObject poster) => StartAnimation(poster, 0, 0, ExtraScale);

    /// <summary>Starts the animation.</summary>
    /// <param name="age">Negative to start later, in seconds.</param>
    static void StartAnimation(GameObject element, float age, float slideFrom, float extraScale)
    {
        var animation = element.Get<AppearAnimation>() ?? element.Add<AppearAnimation>();
        (animation.age, animation.slideFrom, animation.extraScale) = (age, slideFrom, extraScale);
    }

    public void Frame()
    {
        if (age < Seconds) age += Clock.RealFrameSeconds;
    }

    /// <summary>Draws the element partly transparent, moved and enlarged, less so the longer the animation has run.</summary>
    void IPaintScope.Enter(ref PaintState state)
    {
        if (age >= Seconds || Object.Placement is not Rect rect) return;
        var remaining = 1 - Math.Clamp(age / Seconds, 0, 1);
        remaining *= remaining;
        state.Tint = state.Tint.WithAlpha(state.Tint.A * (1 - remaining));
        var centre = Object.ToWorld(rect.Centre);
        state.ToWindow = Matrix3x2.CreateScale(1 + extraScale * remaining, centre) * Matrix3x2.CreateTranslation(slideFrom * remaining, 0) * state.ToWindow;
    }

    /// <summary>Ends the animation, so that it does not continue when the element is shown again.</summary>
    protected override void OnDisabled() => age = Seconds;
}
