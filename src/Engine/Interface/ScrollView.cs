using System.Numerics;
using Engine.Objects;
using Engine.Time;

namespace Engine.Interface;

/// <summary>
/// Shows a part of a larger content, and scrolls it by dragging, by the wheel and by code. After a fast drag it glides on;
/// dragged past an end, it returns. It uses real time, so that it also works while the game is paused.
/// </summary>
public sealed class ScrollView : Component, IFrame, IDragged, IWheeled
{
    const float KeptPerSecond = 0.08f;    // part of the speed that is left after a second of gliding
    const float ReturnPerSecond = 14;     // part of the way back from beyond an end
    const float WheelStep = 170;          // canvas units in one notch
    const float SlowestGlide = 12;

    Rect? content;
    Vector2 home;   // the content's position as long as it fits
    Vector2 velocity, dragged, wheelRest;
    bool isDragging;
    (Vector2 From, Vector2 To, float Seconds, float At)? journey;

    public bool horizontal, vertical = true;

    /// <summary>The content that is scrolled; a direct child.</summary>
    public Rect? Content
    {
        get => content;
        set
        {
            if (!ReferenceEquals(content, value)) home = value?.At ?? Vector2.Zero;
            content = value;
            Stop();
        }
    }

    /// <summary>The visible part: 0 is the left and lower end, 1 the right and upper one. If everything fits, X is 0 and Y is 1.</summary>
    [NotAuthored]
    public Vector2 ScrollPosition
    {
        get
        {
            var hidden = Hidden;
            var offset = -Edge();
            return new Vector2(hidden.X > 0 ? offset.X / hidden.X : 0, hidden.Y > 0 ? offset.Y / hidden.Y : 1);
        }
        set
        {
            var hidden = Hidden;
            var way = -Edge() - value * hidden;
            var back = Beyond();
            Shift(new Vector2(hidden.X > 0 ? way.X : back.X, hidden.Y > 0 ? way.Y : back.Y));
        }
    }

    /// <summary>Scrolls to a position in real seconds, slowing down; 0 jumps there. A press or <see cref="Stop"/> ends it.</summary>
    public void TravelTo(Vector2 position, float seconds)
    {
        Stop();
        if (seconds <= 0) ScrollPosition = position;
        else journey = (ScrollPosition, position, seconds, 0);
    }

    /// <summary>Scrolls just as far as needed to show the whole item.</summary>
    public void Reveal(Rect item)
    {
        if (content is null) return;
        var (min, max) = (Object.ToLocal(item.Object.ToWorld(item.Min)), Object.ToLocal(item.Object.ToWorld(item.Max)));
        var room = new Vector2(24);
        var way = Vector2.Max(Vector2.Zero, View.Min + room - min) - Vector2.Max(Vector2.Zero, max + room - View.Max);
        Stop();
        wheelRest = new Vector2(horizontal && Hidden.X > 0 ? way.X : 0, vertical && Hidden.Y > 0 ? way.Y : 0);
    }

    public void Stop()
    {
        (velocity, wheelRest, journey) = (Vector2.Zero, Vector2.Zero, null);
    }

    // Input

    public bool CanDrag(Vector2 direction) => horizontal && Hidden.X > 0 || vertical && Hidden.Y > 0;

    public void OnDragBegin(Pointer pointer)
    {
        Stop();
        (isDragging, dragged) = (true, Vector2.Zero);
    }

    public void OnDrag(Pointer pointer)
    {
        var hidden = Hidden;
        var way = new Vector2(horizontal && hidden.X > 0 ? pointer.Delta.X : 0, vertical && hidden.Y > 0 ? pointer.Delta.Y : 0);
        var beyond = Beyond();
        if (beyond.X * way.X < 0) way.X *= 0.4f;   // beyond an end it moves less than the finger
        if (beyond.Y * way.Y < 0) way.Y *= 0.4f;
        dragged += way;
        Shift(way);
    }

    public void OnDragEnd(Pointer pointer) => isDragging = false;

    public void OnWheel(float notches)
    {
        (velocity, journey) = (Vector2.Zero, null);
        wheelRest += vertical ? new Vector2(0, -notches * WheelStep) : new Vector2(notches * WheelStep, 0);
    }

    protected internal override void OnDisabled()
    {
        isDragging = false;
        Stop();
    }

    // Motion

    public void Frame()
    {
        if (content is null) return;
        const float Seconds = Clock.RealFrameSeconds;

        if (isDragging)
        {
            velocity = Vector2.Lerp(velocity, dragged / Seconds, 0.3f);
            dragged = Vector2.Zero;
        }
        else if (journey is { } way) Travel(way, Seconds);
        else Glide(Seconds);
    }

    void Travel((Vector2 From, Vector2 To, float Seconds, float At) way, float seconds)
    {
        way.At = Math.Min(1, way.At + seconds / way.Seconds);
        journey = way.At < 1 ? way : null;
        ScrollPosition = way.To + (way.From - way.To) * (1 - way.At) * (1 - way.At);
    }

    void Glide(float seconds)
    {
        if (wheelRest != Vector2.Zero)
        {
            var step = wheelRest.LengthSquared() < 1 ? wheelRest : wheelRest * 0.25f;
            wheelRest -= step;
            Shift(step);
            if (Beyond() is var over && over != Vector2.Zero) (wheelRest, _) = (Vector2.Zero, Shift(over));
            return;
        }

        var beyond = Beyond();
        if (beyond != Vector2.Zero)
        {
            velocity = Vector2.Zero;
            Shift(beyond.LengthSquared() < 0.25f ? beyond : beyond * Math.Min(1, ReturnPerSecond * seconds));
        }
        else if (velocity != Vector2.Zero)
        {
            velocity *= MathF.Pow(KeptPerSecond, seconds);
            if (velocity.LengthSquared() < SlowestGlide * SlowestGlide) velocity = Vector2.Zero;
            Shift(velocity * seconds);
        }
    }

    bool Shift(Vector2 way)
    {
        if (content is null || way == Vector2.Zero) return false;
        content.At += way;
        return true;
    }

    // Measures, in the view's own space

    internal Rect View => (Rect)Object.Placement!;

    Vector2 ContentSize => content is null ? Vector2.Zero : content.Size * content.Object.Scale;

    /// <summary>How much of the content does not fit.</summary>
    internal Vector2 Hidden => content is null ? Vector2.Zero : ContentSize - View.Size;

    /// <summary>From the view's lower left corner to the content's.</summary>
    Vector2 Edge() => content is null ? Vector2.Zero : content.Object.LocalPosition + content.Min * content.Object.Scale - View.Min;

    /// <summary>The way back to the nearest allowed position; zero unless the content is beyond an end.</summary>
    Vector2 Beyond()
    {
        if (content is null) return Vector2.Zero;
        var (edge, hidden, back) = (Edge(), Hidden, home - content.At);
        return new Vector2(
            !horizontal ? 0 : hidden.X <= 0 ? back.X : edge.X > 0 ? -edge.X : Math.Max(0, -hidden.X - edge.X),
            !vertical ? 0 : hidden.Y <= 0 ? back.Y : edge.Y > 0 ? -edge.Y : Math.Max(0, -hidden.Y - edge.Y));
    }
}
