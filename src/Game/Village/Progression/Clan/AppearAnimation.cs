using System.Numerics;
using Engine.Drawing;
using Engine.Interface;
using Engine.Objects;
using Engine.Time;

namespace Game.Village.Progression.Clan;

/// <summary>Animates how an element appears: a row slides in like a dealt card, a poster is pinned to the board.</summary>
sealed class AppearAnimation : Component, IFrame, IPaintScope
{
    // Distance in canvas units; 0.25 starts a quarter too large.
    const float Seconds = 0.24f, SecondsBetweenCards = 0.07f, SlideDistance = 160, ExtraScale = 0.25f;

    float age = Seconds, slideFrom, extraScale;   // age in seconds, below 0 while the element waits for its turn

    /// <summary>Slides a row in from the right.</summary>
    /// <param name="turn">Delays the card, so that several come one after the other.</param>
    public static void Deal(GameObject card, int turn = 0) => Begin(card, -turn * SecondsBetweenCards, SlideDistance, 0);

    /// <summary>Shows a poster a little too large and shrinks it to its size.</summary>
    public static void Pin(GameObject poster) => Begin(poster, 0, 0, ExtraScale);

    static void Begin(GameObject what, float age, float slideFrom, float extraScale)
    {
        var animation = what.Get<AppearAnimation>() ?? what.Add<AppearAnimation>();
        (animation.age, animation.slideFrom, animation.extraScale) = (age, slideFrom, extraScale);
    }

    public void Frame()
    {
        if (age < Seconds) age += Clock.RealFrameSeconds;
    }

    void IPaintScope.Enter(ref PaintState state)
    {
        if (age >= Seconds || Object.Placement is not Rect rect) return;
        var remaining = 1 - Math.Clamp(age / Seconds, 0, 1);
        remaining *= remaining;
        state.Tint = state.Tint.WithAlpha(state.Tint.A * (1 - remaining));
        var centre = Object.ToWorld(rect.Centre);
        state.ToWindow = Matrix3x2.CreateScale(1 + extraScale * remaining, centre) * Matrix3x2.CreateTranslation(slideFrom * remaining, 0) * state.ToWindow;
    }

    protected override void OnDisabled() => age = Seconds;
}
