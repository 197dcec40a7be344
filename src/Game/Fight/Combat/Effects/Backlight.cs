using System.Numerics;
using Engine.Drawing;
using Engine.Objects;
using Engine.Time;

namespace Game.Fight.Combat.Effects;

/// <summary>
/// Lights the stage from behind for the moment of a strong attack: ground and fighters are dark shapes in front of rays of light,
/// and only the effects of the attack stay bright.
/// </summary>
public sealed class Backlight : Component, IFrame
{
    const float LightSeconds = 0.34f;
    const float FlareSeconds = 0.12f;   // duration of the pale flare at its beginning
    const int BehindGround = -900;   // draw order between backdrop and ground
    const int InFrontOfFighters = 19;   // draw order between fighters and effects

    static readonly Color Shadow = new(0.2f, 0.18f, 0.36f), Flare = new(1, 0.98f, 0.9f);

    ColorSheet sheet = null!;   // fills the background with the light
    GameObject rays = null!;
    Color light;
    float left;   // seconds until the light ends

    /// <summary>Creates the hidden light below the camera's object.</summary>
    public static Backlight Make(GameObject camera)
    {
        var home = new GameObject("Backlight", camera, shown: false);
        var made = home.Add<Backlight>();
        made.sheet = home.Add(new ColorSheet { layer = SortingLayer.Ground, order = BehindGround });
        made.rays = new GameObject("Rays", home) { Scale = new Vector2(4) };
        made.rays.Add(new SpriteRenderer { sprite = SpriteLibrary.Get("skins/effects/rays-power/01"), layer = SortingLayer.Ground, order = BehindGround + 1 });
        home.Add(new Tone { color = Shadow, layer = SortingLayer.Ground, order = BehindGround + 2 });
        home.Add(new Tone { order = InFrontOfFighters });
        return made;
    }

    /// <summary>Shows rays of a colour behind a place for a third of a second.</summary>
    public void Shine(Color light, Vector2 from)
    {
        (this.light, left) = (light, LightSeconds);
        rays.Position = from;
        sheet.color = Flare;
        Object.Show();
    }

    public void Frame()
    {
        left -= Clock.RealFrameSeconds;
        sheet.color = Color.Lerp(light, Flare, Math.Clamp(1 - (LightSeconds - left) / FlareSeconds, 0, 1));
        if (left <= 0) Object.Hide();
    }
}
