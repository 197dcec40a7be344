using System.Numerics;
using Engine.Drawing;
using Engine.Objects;
using Engine.Physics;
using Engine.Time;
using Game.Fight.Combat.Effects;
using Game.Fight.Combat.Fighters;

namespace Game.Fight.Combat.CameraWork;

/// <summary>
/// The camera of a fight: it follows the hunter smoothly, stays inside the map, shakes, zooms, and darkens the stage for
/// ultimates. Belongs on the camera's object.
/// </summary>
public sealed class CameraController : Component, ICameraRig, IFixedStep
{
    /// <summary>How far the hunter may move from the middle of the picture before the camera follows, in units.</summary>
    static readonly Vector2 deadZone = new(0.6f, 1.1f);

    /// <summary>
    /// While the hunter jumps, the camera stays with the ground until the hunter is this near to the upper edge of the picture,
    /// in units.
    /// </summary>
    const float MarginAboveJumps = 3.9f;

    /// <summary>How much the camera rises per unit of additional zoom, to show more sky instead of more ground.</summary>
    const float RisePerZoom = 6;

    /// <summary>How far the camera looks below a falling hunter, in units for each unit per second of its speed.</summary>
    const float LookDown = 0.12f;
    const float MaxLookDown = 4;   // most units that the camera looks below a falling hunter
    const float FollowShare = 0.12f;   // share of the remaining way that the camera covers per frame
    const float FollowShareInJumps = 0.22f;   // the same for the vertical way while the hunter is in the air

    /// <summary>Most units that the camera moves up or down per frame. The deepest fall is about as fast.</summary>
    const float MaxVerticalStep = 0.7f;

    /// <summary>How far the camera is ahead of the hunter, in the direction that the hunter faces, in units.</summary>
    const float LookAhead = 1.6f;
    const float ZoomPerStep = 0.03f;   // share of the zoom's remaining change per physics step
    const float CloseUpPerFrame = 0.12f;   // share of a close-up's remaining change per frame
    const float FarBelowStage = 10;   // units below the stage at which only fallen objects can be

    /// <summary>Share of a push that is left in the next frame.</summary>
    const float PushLeftPerFrame = 0.78f;
    const float DarkestAlpha = 0.8f;   // opacity of the dark sheet
    const float FlashAlpha = 0.9f;   // opacity of a flash at its beginning
    const float FlashSeconds = 0.12f;

    public static CameraController? Instance { get; private set; }

    /// <summary>A dark sheet over the stage, behind everything that stays bright.</summary>
    public ColorSheet? darkRenderer;

    /// <summary>
    /// What the camera normally follows. Setting it also makes it the target. Code that sets another target must set it
    /// back to this one.
    /// </summary>
    [NotAuthored] public GameObject? Hunter { get; set => field = Target = value; }

    /// <summary>What the camera follows now. Null: it stands still.</summary>
    [NotAuthored] public GameObject? Target { get; set; }

    Collider? viewLimit;   // the area that limits the view; null if there is none
    Vector2 focus;   // what the camera looks at, before the stage limits the view
    float top;   // the upper end of the view's limit, in units: that of the stage, or higher above a jumping hunter
    float ahead;   // how far the camera is to the right of the hunter now, in units; negative to the left
    float zoom = 1;   // 1 is the normal view, larger values show more
    float zoomGoal = 1;   // the zoom that the camera approaches
    float closeUp = 1;   // factor on the zoom
    float closeUpGoal = 1;   // the factor that the close-up approaches
    Action? endCloseUp;
    float shakePower;   // of the last shake, at its beginning
    float shakeSeconds;   // length of the last shake
    float shakeTime;   // seconds since the last shake began
    Vector2 push;   // current displacement of the picture, in units
    float darkGoal;   // opacity that the dark sheet approaches
    bool isPlaced;   // false: the next frame jumps to the target instead of gliding
    readonly AirborneZoom airborneZoom = new();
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

    /// <summary>Keeps the view inside an area; null removes that limit.</summary>
    public void SetUp(Collider? cameraBound) => viewLimit = cameraBound;

    /// <summary>The area that limits the view; null if there is none.</summary>
    public Collider? Stage => viewLimit;

    public Vector2 GetPos() => Object.Position;   // the middle of the view, without its shaking

    /// <summary>Whether a point is far below the stage, where only fallen objects can be.</summary>
    public bool IsFarBelow(Vector2 point) => viewLimit is { } stage && point.Y < stage.Bounds.Min.Y - FarBelowStage;

    /// <summary>Moves and zooms to the target at once instead of gliding there.</summary>
    public void Snap() => (isPlaced, zoom) = (false, zoomGoal);

    /// <summary>Shows a place at once, with the given zoom, until there is a target again.</summary>
    public void LookAt(Vector2 place, float size) =>
        (Target, focus, ahead, isPlaced, zoom, zoomGoal) = (null, place, 0, true, size, size);

    // Shaking and zooming

    /// <summary>Shakes the picture, less and less over some seconds. A new shake replaces the old one; 0 and 0 end it.</summary>
    /// <param name="power">At 8, the picture moves by about half a unit.</param>
    public void ShakeCam(float power, float seconds) => (shakePower, shakeSeconds, shakeTime) = (power, seconds, 0);

    /// <summary>Moves the picture by some units, from where it springs back. Only the strongest push counts.</summary>
    public void Push(Vector2 offset) { if (offset.LengthSquared() > push.LengthSquared()) push = offset; }

    /// <summary>Power of the running shake now; 0 if there is none.</summary>
    float CurrentShakePower => shakeTime < shakeSeconds ? shakePower * (1 - shakeTime / shakeSeconds) : 0;

    /// <summary>Zooms slowly. 1 is the normal view, larger values show more.</summary>
    public void SetCameraSize(float size) => zoomGoal = size;

    /// <summary>Zooms quickly, on top of the normal zoom: below 1 closer, 1 ends it.</summary>
    public void CloseUp(float size)
    {
        CancelCall(EndCloseUp);
        closeUpGoal = size;
    }

    /// <summary>Zooms quickly, and back after some seconds of game time.</summary>
    public void CloseUp(float size, float seconds)
    {
        CloseUp(size);
        CallLater(EndCloseUp, seconds);
    }

    Action EndCloseUp => endCloseUp ??= () => closeUpGoal = 1;   // one delegate for all delayed calls

    /// <summary>Advances only the shake and the slow zoom. The camera moves in <see cref="Place"/>.</summary>
    public void Step(float seconds)
    {
        shakeTime += seconds;
        if (Math.Abs(zoom - zoomGoal) > 0.02f / Camera.HalfHeight) zoom += (zoomGoal - zoom) * ZoomPerStep;
    }

    // Darkness

    /// <summary>Darkens the stage gradually, until <see cref="HideDark"/>.</summary>
    public void ShowDark() => darkGoal = DarkestAlpha;
    public void HideDark() => darkGoal = 0;   // brightens the stage gradually

    /// <summary>Ends the darkness at once instead of fading it.</summary>
    public void DeactiveDark()
    {
        darkGoal = 0;
        if (darkRenderer != null) darkRenderer.Alpha = 0;
    }

    /// <summary>Shows a short flash of light over everything but the interface.</summary>
    public void Flash() => flash.Alpha = FlashAlpha;

    /// <summary>Shows all fighters as dark shapes in front of a light, for the moment of a strong attack.</summary>
    public void Shine(Color light, Vector2 from) => backlight.Shine(light, from);

    /// <summary>Whether the stage is dark, or lit from behind, for an ultimate or a boss's roar.</summary>
    public bool IsStageDarkened => darkGoal > 0 || backlight.Object.Shown;

    // Each frame

    /// <summary>Moves, zooms and shakes the view, and fades flash and darkness. Runs once per frame.</summary>
    public void Place(Camera camera)
    {
        closeUp += (closeUpGoal - closeUp) * CloseUpPerFrame;
        camera.Zoom = zoom * closeUp;
        airborneZoom.Update(Target?.Owner<Character>(), camera.HalfHeight);
        camera.Zoom *= airborneZoom.Zoom;
        flash.Alpha = Interpolation.MoveToward(flash.Alpha, 0, FlashAlpha / FlashSeconds * Clock.RealFrameSeconds);
        if (darkRenderer != null)
        {
            darkRenderer.Alpha = Interpolation.MoveToward(darkRenderer.Alpha, darkGoal, Clock.FrameSeconds);
            darkRenderer.Object.Shown = !backlight.Object.Shown;
        }
        if (Target != null) Follow(Target);
        Object.Position = Confine(focus, camera.HalfSize);
        push *= PushLeftPerFrame;
        // not during a pause, which would never end the shake
        Object.DrawOffset = push + (CurrentShakePower > 0 && Clock.Scale > 0 ? ShakeOffset() : Vector2.Zero);
    }

    /// <summary>Moves <see cref="focus"/> toward the target, by the part of the way for one frame.</summary>
    void Follow(GameObject target)
    {
        var place = target.Position + PictureOffset(target);
        place.Y += Math.Max(0, zoom - 1) * RisePerZoom;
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
        if (flies) place.Y += Math.Clamp(hunter!.rb.Velocity.Y * LookDown, -MaxLookDown, 0);
        var offset = place - focus;
        focus.X += Excess(offset.X, deadZone.X) * FollowShare;
        var freeHeight = flies && offset.Y > 0 ? Camera.HalfHeight - MarginAboveJumps : deadZone.Y;
        var goal = airborneZoom.KeepGroundInView(focus.Y + Excess(offset.Y, freeHeight), Camera.HalfHeight);
        var step = (goal - focus.Y) * (flies ? FollowShareInJumps : FollowShare);
        focus.Y += Math.Clamp(step, -MaxVerticalStep, MaxVerticalStep);
    }

    /// <summary>The part of a distance that exceeds the free range on either side; 0 within it.</summary>
    static float Excess(float distance, float free) => distance > free ? distance - free : distance < -free ? distance + free : 0;

    /// <summary>Where the target is drawn, relative to its physical position. Without it the picture would jitter.</summary>
    static Vector2 PictureOffset(GameObject target)
    {
        var offset = Vector2.Zero;
        for (var at = target; at is not null; at = at.Parent) offset += at.DrawOffset;
        return offset;
    }

    /// <summary>Keeps the view inside the stage, or below a hunter who jumps out of it. A stage smaller than the view is centred.</summary>
    Vector2 Confine(Vector2 place, Vector2 half)
    {
        if (viewLimit == null) return place;
        var area = viewLimit.Bounds;
        var above = Hunter is { } hunter ? hunter.Position.Y + MarginAboveJumps : area.Max.Y;
        top = Math.Max(area.Max.Y, Interpolation.MoveToward(top, above, MaxVerticalStep));   // gradually, because some moves leap to their target
        float Inside(float at, float min, float max, float reach) =>
            max - min <= 2 * reach ? (min + max) / 2 : Math.Clamp(at, min + reach, max - reach);
        return new Vector2(Inside(place.X, area.Min.X, area.Max.X, half.X), Inside(place.Y, area.Min.Y, top, half.Y));
    }

    /// <summary>Offset of the shaking picture: a smooth sum of waves, of about half a unit at power 8.</summary>
    Vector2 ShakeOffset()
    {
        var t = (float)Clock.RealNow * 60;
        return new Vector2(MathF.Sin(t * 1.13f) + MathF.Sin(t * 0.71f), MathF.Cos(t * 0.97f) + MathF.Sin(t * 1.61f)) * (CurrentShakePower * 0.035f);
    }
}
