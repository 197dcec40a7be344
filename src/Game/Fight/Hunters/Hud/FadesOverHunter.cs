using System.Numerics;
using Engine.Drawing;
using Engine.Interface;
using Engine.Objects;
using Engine.Time;
using Game.Fight.Combat;

namespace Game.Fight.Hunters.Hud;

/// <summary>Makes its part of the HUD translucent while the hunter is behind it, after a high jump or on a high platform.</summary>
public sealed class FadesOverHunter : Component, IFrame
{
    const float LeastAlpha = 0.3f;
    const float FadeSeconds = 0.15f;

    /// <summary>Half the width of a hunter, and the height, in units.</summary>
    const float HalfWidth = 0.9f, Height = 3.6f;

    FadeGroup fade = null!;

    protected override void OnCreated() => fade = Object.Add<FadeGroup>();

    public void Frame() =>
        fade.alpha = Interpolation.MoveToward(fade.alpha, IsOverHunter() ? LeastAlpha : 1, Clock.RealFrameSeconds / FadeSeconds);

    bool IsOverHunter()
    {
        if (Camera.Main is not { } camera || PlayerController.Instance is not { } hunter) return false;
        var toWindow = camera.ToWindow(Screen.Width, Screen.Height);
        var area = Get<Rect>()!;
        var low = area.FromWindow(Vector2.Transform(hunter.Position - new Vector2(HalfWidth, 0), toWindow));
        var high = area.FromWindow(Vector2.Transform(hunter.Position + new Vector2(HalfWidth, Height), toWindow));
        return low.X < area.Max.X && low.Y < area.Max.Y && high.X > area.Min.X && high.Y > area.Min.Y;
    }
}
