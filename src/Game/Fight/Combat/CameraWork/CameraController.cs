using System.Numerics;
using Engine.Drawing;
using Engine.Objects;
using Engine.Physics;
using Engine.Time;
using Game.Fight.Combat.Effects;
using Game.Fight.Combat.Fighters;

namespace Game.Fight.Combat.CameraWork;

/// <summary>
/// The battle's camera: it follows the hunter without haste, stays inside the map, trembles at impacts, steps back for
/// large fights and darkens the world for great moments. Sits on the camera's object.
/// </summary>
public sealed class CameraController : Component, ICameraRig, IFixedStep
{
    /// <summary>How far the hunter may stray from the picture's middle before the camera goes along.</summary>
    static readonly Vector2 play = new(0.6f, 1.1f);

    /// <summary>Only a jump that comes this near to the picture's upper edge takes the camera from the ground on which it will end.</summary>
    const float RoomAboveJumps = 3.9f;

    /// <summary>A wider view shows more sky, not more earth: the hunters keep their distance to its lower edge.</summary>
    const float SkyOfWideViews = 6;

    /// <summary>Who falls wants to see where: so many units for each unit per second.</summary>
    const float LookDown = 0.12f, MostLookDown = 4;

    /// <summary>Share of the remaining way per frame.</summary>
    const float Chase = 0.12f, ChaseOfJump = 0.22f;

    /// <summary>Up and down, in units: about as fast as the deepest fall ends. A ledge that passes below a jump moves the picture no faster.</summary>
    const float MostPerFrame = 0.7f;

    /// <summary>The hunter is shown a little behind the middle: what it looks at matters more.</summary>
    const float LookAhead = 1.6f;
    const float ZoomPerStep = 0.03f;
    const float CloseUpPerFrame = 0.12f;
    const float BelowAll = 10;

    /// <summary>What is left of a push in the next frame.</summary>
    const float Springback = 0.78f;
    const float DarkestAlpha = 0.8f;
    const float FlashAlpha = 0.9f, FlashSeconds = 0.12f;

    public static CameraController? Instance { get; private set; }

    /// <summary>A dark sheet over the world, below what shall stay bright.</summary>
    public ColorSheet? darkRenderer;

    /// <summary>Whom the camera follows, unless something else is to be seen. Whoever shows something else gives it back to the hunter.</summary>
    [NotAuthored] public GameObject? Hunter { get; set => field = Target = value; }

    /// <summary>What it follows just now.</summary>
    [NotAuthored] public GameObject? Target { get; set; }

    Collider? bound;
    Vector2 focus;
    float ahead;
    float zoom = 1, zoomGoal = 1;
    float closeUp = 1, closeUpGoal = 1;
    float shakePower, shakeSeconds, shakeTime;
    Vector2 push;
    float darkGoal;
    bool isPlaced;
    readonly AirView airView = new();
    Camera? camera;
    ColorSheet flash = null!;
    Backlight backlight = null!;

    Camera Camera => camera ??= Get<Camera>()!;

    protected override void OnCreated()
    {
        Instance = this;
        Object.Add<SlowMotion>();
        flash = new GameObject("Flash", Object).Add(new ColorSheet { color = new Color(1, 0.97f, 0.88f, 0), order = 100 });
        backlight = Backlight.Make(Object);
    }

    /// <summary>The view never leaves this area. Null lets it go anywhere.</summary>
    public void SetUp(Collider? cameraBound) => bound = cameraBound;

    /// <summary>The part of the stage that can come into the picture.</summary>
    public Collider? Stage => bound;

    public Vector2 GetPos() => Object.Position;

    /// <summary>Nothing of the stage is so deep.</summary>
    public bool IsFarBelow(Vector2 point) => bound is { } stage && point.Y < stage.Bounds.Min.Y - BelowAll;

    /// <summary>Jumps to the target and to the size wanted instead of gliding there.</summary>
    public void Snap() => (isPlaced, zoom) = (false, zoomGoal);

    /// <summary>Shows a place instead of somebody, at once and in that size, until it has a target again.</summary>
    public void LookAt(Vector2 place, float size) =>
        (Target, focus, ahead, isPlaced, zoom, zoomGoal) = (null, place, 0, true, size, size);

    // Shaking and zooming

    /// <summary>Trembles with that power, less and less. A new shake replaces the old one; 0 and 0 end it.</summary>
    public void ShakeCam(float power, float seconds) => (shakePower, shakeSeconds, shakeTime) = (power, seconds, 0);

    /// <summary>A blow is felt: the picture jumps by that way and springs back. The strongest push counts.</summary>
    public void Push(Vector2 way) { if (way.LengthSquared() > push.LengthSquared()) push = way; }

    float Shake => shakeTime < shakeSeconds ? shakePower * (1 - shakeTime / shakeSeconds) : 0;

    /// <summary>1 is the usual view, above shows more.</summary>
    public void SetCameraSize(float size) => zoomGoal = size;

    /// <summary>A quick view for a great moment, on top of the usual one: below 1 closer, 1 ends it.</summary>
    public void CloseUp(float size)
    {
        CancelCall(EndCloseUp);
        closeUpGoal = size;
    }

    /// <summary>One that ends by itself after some seconds of game time.</summary>
    public void CloseUp(float size, float seconds)
    {
        CloseUp(size);
        CallLater(EndCloseUp, seconds);
    }

    void EndCloseUp() => closeUpGoal = 1;

    public void Step(float seconds)
    {
        shakeTime += seconds;
        if (Math.Abs(zoom - zoomGoal) > 0.02f / Camera.HalfHeight) zoom += (zoomGoal - zoom) * ZoomPerStep;
    }

    // Darkness

    public void ShowDark() => darkGoal = DarkestAlpha;
    public void HideDark() => darkGoal = 0;

    public void DeactiveDark()
    {
        darkGoal = 0;
        if (darkRenderer != null) darkRenderer!.Alpha = 0;
    }

    /// <summary>One flash of light over everything but the interface.</summary>
    public void Flash() => flash.Alpha = FlashAlpha;

    /// <summary>For the moment of a great strike all fighters are shadows before a light of that colour.</summary>
    public void Shine(Color light, Vector2 from) => backlight.Shine(light, from);

    /// <summary>An ultimate, or a boss's great act, has the light to itself.</summary>
    public bool IsLitForOne => darkGoal > 0 || backlight.Object.Shown;

    // The road of one frame

    public void Place(Camera camera)
    {
        closeUp += (closeUpGoal - closeUp) * CloseUpPerFrame;
        camera.Zoom = zoom * closeUp;
        airView.Watch(Target?.Owner<Character>(), camera.HalfHeight);
        camera.Zoom *= airView.Zoom;
        flash.Alpha = Interpolation.MoveToward(flash.Alpha, 0, FlashAlpha / FlashSeconds * Clock.RealFrameSeconds);
        if (darkRenderer != null)
        {
            darkRenderer.Alpha = Interpolation.MoveToward(darkRenderer.Alpha, darkGoal, Clock.FrameSeconds);
            darkRenderer.Object.Shown = !backlight.Object.Shown;
        }
        if (Target != null) Follow(Target!);
        Object.Position = Confine(focus, camera.HalfSize);
        push *= Springback;
        Object.DrawOffset = push + (Shake > 0 && Clock.Scale > 0 ? Tremor() : Vector2.Zero);   // a pause would never end it
    }

    void Follow(GameObject target)
    {
        var place = target.Position + PictureOffset(target);
        place.Y += Math.Max(0, zoom - 1) * SkyOfWideViews;
        var hunter = target.Owner<Character>();
        var facing = hunter?.GetFacing() ?? 0;
        ahead += (facing * LookAhead - ahead) * 0.03f;
        place.X += ahead;
        if (!isPlaced)
        {
            (focus, ahead, isPlaced) = (place, facing * LookAhead, true);
            return;
        }
        var flies = hunter is { isAirborne: true };
        if (flies) place.Y += Math.Clamp(hunter!.rb.Velocity.Y * LookDown, -MostLookDown, 0);
        var way = place - focus;
        focus.X += Beyond(way.X, play.X) * Chase;
        var wanted = focus.Y + Beyond(way.Y, flies && way.Y > 0 ? Camera.HalfHeight - RoomAboveJumps : play.Y);
        focus.Y += Math.Clamp((airView.Lower(wanted, Camera.HalfHeight) - focus.Y) * (flies ? ChaseOfJump : Chase), -MostPerFrame, MostPerFrame);
    }

    static float Beyond(float way, float free) => way > free ? way - free : way < -free ? way + free : 0;

    /// <summary>Bodies are drawn between two steps: follow the picture, or it trembles.</summary>
    static Vector2 PictureOffset(GameObject target)
    {
        var offset = Vector2.Zero;
        for (var at = target; at is not null; at = at.Parent) offset += at.DrawOffset;
        return offset;
    }

    Vector2 Confine(Vector2 place, Vector2 half)
    {
        if (bound == null) return place;
        var area = bound!.Bounds;
        float Inside(float at, float min, float max, float reach) =>
            max - min <= 2 * reach ? (min + max) / 2 : Math.Clamp(at, min + reach, max - reach);
        return new Vector2(Inside(place.X, area.Min.X, area.Max.X, half.X), Inside(place.Y, area.Min.Y, area.Max.Y, half.Y));
    }

    /// <summary>Two waves that never meet: a tremor without jumps. Power 8 moves the picture by about half a unit.</summary>
    Vector2 Tremor()
    {
        var t = (float)Clock.RealNow * 60;
        return new Vector2(MathF.Sin(t * 1.13f) + MathF.Sin(t * 0.71f), MathF.Cos(t * 0.97f) + MathF.Sin(t * 1.61f)) * (Shake * 0.035f);
    }
}
