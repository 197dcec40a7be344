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
    const float SpeedKeptPerSecond = 0.08f;   // part of the speed that is left after a second of gliding
    const float ReturnPerSecond = 14;   // speed of the return from beyond an end, as a multiple of the way left
    const float WheelStep = 170;   // canvas units in one notch
    const float MinGlideSpeed = 12;   // canvas units per second; slower content stops

    Rect? content;
    Vector2 restingPosition;   // the content's position as long as it fits
    Vector2 velocity;   // canvas units per second
    Vector2 dragged;   // movement of the content by the pointer since the last frame
    Vector2 remainingScroll;   // movement still to come from the wheel or Reveal
    bool isDragging;
    (Vector2 From, Vector2 To, float Seconds, float At)? travel;   // of TravelTo; At: the share of the time that has passed

    public bool horizontal, vertical = true;   // the directions in which it scrolls

    /// <summary>The content that is scrolled; a direct child.</summary>
    public Rect? Content
    {
        get => content;
        set
        {
            if (!ReferenceEquals(content, value)) restingPosition = value?.At ?? Vector2.Zero;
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
            var overflow = Overflow;
            var offset = -ContentCorner();
            return new Vector2(overflow.X > 0 ? offset.X / overflow.X : 0, overflow.Y > 0 ? offset.Y / overflow.Y : 1);
        }
        set
        {
            var overflow = Overflow;
            var movement = -ContentCorner() - value * overflow;
            var toRest = WayBack();
            MoveContent(new Vector2(overflow.X > 0 ? movement.X : toRest.X, overflow.Y > 0 ? movement.Y : toRest.Y));
        }
    }

    /// <summary>
    /// Scrolls to a <see cref="ScrollPosition"/> in real seconds, slowing down; 0 jumps there. A drag, the wheel or
    /// <see cref="Stop"/> ends it.
    /// </summary>
    public void TravelTo(Vector2 position, float seconds)
    {
        Stop();
        if (seconds <= 0) ScrollPosition = position;
        else travel = (ScrollPosition, position, seconds, 0);
    }

    /// <summary>Scrolls gradually, and just as far as needed to show the whole item.</summary>
    public void Reveal(Rect item)
    {
        if (content is null) return;
        var (min, max) = (Object.ToLocal(item.Object.ToWorld(item.Min)), Object.ToLocal(item.Object.ToWorld(item.Max)));
        var room = new Vector2(24);
        var movement = Vector2.Max(Vector2.Zero, View.Min + room - min) - Vector2.Max(Vector2.Zero, max + room - View.Max);
        Stop();
        remainingScroll = new Vector2(ScrollsAcross ? movement.X : 0, ScrollsDown ? movement.Y : 0);
    }

    /// <summary>Ends all scrolling except by the finger that drags now.</summary>
    public void Stop()
    {
        (velocity, remainingScroll, travel) = (Vector2.Zero, Vector2.Zero, null);
    }

    // Input

    /// <summary>Whether there is anything to scroll. The direction does not matter.</summary>
    public bool CanDrag(Vector2 direction) => ScrollsAcross || ScrollsDown;

    bool ScrollsAcross => horizontal && Overflow.X > 0;
    bool ScrollsDown => vertical && Overflow.Y > 0;

    public void OnDragBegin(Pointer pointer)
    {
        Stop();
        (isDragging, dragged) = (true, Vector2.Zero);
    }

    public void OnDrag(Pointer pointer)
    {
        var movement = new Vector2(ScrollsAcross ? pointer.Delta.X : 0, ScrollsDown ? pointer.Delta.Y : 0);
        var wayBack = WayBack();
        if (wayBack.X * movement.X < 0) movement.X *= 0.4f;   // beyond an end it moves less than the finger
        if (wayBack.Y * movement.Y < 0) movement.Y *= 0.4f;
        dragged += movement;
        MoveContent(movement);
    }

    public void OnDragEnd(Pointer pointer) => isDragging = false;

    public void OnWheel(float notches)
    {
        if (isDragging) return;
        (velocity, travel) = (Vector2.Zero, null);
        remainingScroll += vertical ? new Vector2(0, -notches * WheelStep) : new Vector2(notches * WheelStep, 0);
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
        else if (travel is { } present) Travel(present, Seconds);
        else Glide(Seconds);
    }

    /// <summary>Moves the content a step further towards the goal of <see cref="TravelTo"/>.</summary>
    void Travel((Vector2 From, Vector2 To, float Seconds, float At) present, float seconds)
    {
        present.At = Math.Min(1, present.At + seconds / present.Seconds);
        travel = present.At < 1 ? present : null;
        ScrollPosition = present.To + (present.From - present.To) * (1 - present.At) * (1 - present.At);
    }

    /// <summary>
    /// Moves the content while it is not dragged: by the wheel, to a revealed item, back from beyond an end, or on after a
    /// drag.
    /// </summary>
    void Glide(float seconds)
    {
        if (remainingScroll != Vector2.Zero)
        {
            var step = remainingScroll.LengthSquared() < 1 ? remainingScroll : remainingScroll * 0.25f;
            remainingScroll -= step;
            MoveContent(step);
            if (MoveContent(WayBack())) remainingScroll = Vector2.Zero;   // an end was reached
            return;
        }

        var wayBack = WayBack();
        if (wayBack != Vector2.Zero)
        {
            velocity = Vector2.Zero;
            MoveContent(wayBack.LengthSquared() < 0.25f ? wayBack : wayBack * Math.Min(1, ReturnPerSecond * seconds));
        }
        else if (velocity != Vector2.Zero)
        {
            velocity *= MathF.Pow(SpeedKeptPerSecond, seconds);
            if (velocity.LengthSquared() < MinGlideSpeed * MinGlideSpeed) velocity = Vector2.Zero;
            MoveContent(velocity * seconds);
        }
    }

    /// <summary>Returns false if there is nothing to move.</summary>
    bool MoveContent(Vector2 movement)
    {
        if (content is null || movement == Vector2.Zero) return false;
        content.At += movement;
        return true;
    }

    // Measures, in the view's own space

    internal Rect View => (Rect)Object.Placement!;

    Vector2 ContentSize => content is null ? Vector2.Zero : content.Size * content.Object.Scale;

    /// <summary>How much of the content does not fit. Below 0 if there is room left.</summary>
    internal Vector2 Overflow => content is null ? Vector2.Zero : ContentSize - View.Size;

    /// <summary>From the view's lower left corner to the content's.</summary>
    Vector2 ContentCorner() => content is null ? Vector2.Zero : content.Object.LocalPosition + content.Min * content.Object.Scale - View.Min;

    /// <summary>The way back to the nearest allowed position; zero unless the content is beyond an end.</summary>
    Vector2 WayBack()
    {
        if (content is null) return Vector2.Zero;
        var (corner, overflow, toRest) = (ContentCorner(), Overflow, restingPosition - content.At);
        return new Vector2(
            horizontal ? WayBack(corner.X, overflow.X, toRest.X) : 0,
            vertical ? WayBack(corner.Y, overflow.Y, toRest.Y) : 0);
    }

    /// <summary>The way back along one axis.</summary>
    static float WayBack(float corner, float overflow, float toRest)
    {
        if (overflow <= 0) return toRest;   // everything fits
        if (corner > 0) return -corner;   // beyond the left or lower end
        return Math.Max(0, -overflow - corner);   // beyond the right or upper end, or between the ends
    }
}
