using System.Numerics;
using Engine.Drawing;
using Engine.Interface;
using Engine.Objects;
using Engine.Time;

namespace Game.Village.Shop.Wheel;

/// <summary>The lamps around the lucky wheel. Their light pulses slowly, and runs around the wheel while it spins.</summary>
public sealed class WheelLamps : Component, IFrame
{
    const int Lamps = 24;
    const int Runners = 3;   // points of light that run around the spinning wheel
    const float Size = 78;   // a lamp's width and height, in canvas units
    const float RoundsASecond = 0.8f;   // speed of the points of light around the spinning wheel
    const float BreathSeconds = 3;   // length of a slow pulse while the wheel rests

    static readonly Color LightColor = Color.Parse("#ffe2a0");

    readonly List<Image> lights = [];

    /// <summary>The distance of the lamps from the centre, in canvas units.</summary>
    public float radius = 390;

    [NotAuthored] public bool isRunning;   // the wheel spins, and the light runs around it

    protected override void OnCreated()
    {
        for (var i = 0; i < Lamps; i++)
        {
            var lamp = new GameObject("Lamp", Object);
            var angle = MathF.Tau * (i + 0.5f) / Lamps;
            var place = lamp.Add<Rect>();
            (place.Size, place.At) = (new Vector2(Size), radius * new Vector2(MathF.Sin(angle), MathF.Cos(angle)));
            lights.Add(lamp.Add(new Image { Sprite = SpriteLibrary.Get("ui/glow"), color = LightColor }));
        }
    }

    public void Frame()
    {
        var time = (float)Clock.RealNow;
        for (var i = 0; i < Lamps; i++) lights[i].color = LightColor.WithAlpha(isRunning ? BrightnessRunning(time, i) : BrightnessPulsing(time, i));
    }

    /// <summary>A lamp's brightness while three points of light run around the wheel, each with a fading tail.</summary>
    static float BrightnessRunning(float time, int lamp)
    {
        var behind = Runners * ((float)lamp / Lamps - time * RoundsASecond);
        return 1 - (behind - MathF.Floor(behind));
    }

    /// <summary>A lamp's brightness while the wheel rests: every other lamp grows brighter while the rest grow darker.</summary>
    static float BrightnessPulsing(float time, int lamp) => 0.4f + (lamp % 2 == 0 ? 0.25f : -0.25f) * MathF.Sin(MathF.Tau * time / BreathSeconds);
}
