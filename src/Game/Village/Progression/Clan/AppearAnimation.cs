using System.Numerics;
using Engine.Drawing;
using Engine.Interface;
using Engine.Objects;
using Engine.Time;

namespace Game.Village.Progression.Clan;

/// <summary>Animates how an element appears: a row slides in like a dealt card, a poster is pinned to the board.</summary>
sealed class AppearAnimation : Component, IFrame, IPaintScope
{
    const float Seconds = 0.24f, Between = 0.07f, Way = 160, Raised = 0.25f;

    float age = Seconds, from, raised;

    /// <param name="turn">Delays the card, so that several come one after the other.</param>
    public static void Deal(GameObject card, int turn = 0) => Begin(card, -turn * Between, Way, 0);

    public static void Pin(GameObject poster) => Begin(poster, 0, 0, Raised);

    static void Begin(GameObject what, float age, float from, float raised)
    {
        var animation = what.Get<AppearAnimation>() ?? what.Add<AppearAnimation>();
        (animation.age, animation.from, animation.raised) = (age, from, raised);
    }

    public void Frame()
    {
        if (age < Seconds) age += Clock.RealFrameSeconds;
    }

    void IPaintScope.Enter(ref PaintState state)
    {
        if (age >= Seconds || Object.Placement is not Rect rect) return;
        var left = 1 - Math.Clamp(age / Seconds, 0, 1);
        left *= left;
        state.Tint = state.Tint.WithAlpha(state.Tint.A * (1 - left));
        var centre = Object.ToWorld(rect.Centre);
        state.ToWindow = Matrix3x2.CreateScale(1 + raised * left, centre) * Matrix3x2.CreateTranslation(from * left, 0) * state.ToWindow;
    }

    protected override void OnDisabled() => age = Seconds;
}
