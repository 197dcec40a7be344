using System.Numerics;
using Engine.Objects;

namespace Engine.Interface;

/// <summary>
/// Shows which part of a scroll view is visible, and scrolls it by dragging the thumb or pressing beside it. Hidden while
/// everything fits.
/// </summary>
public sealed class ScrollBar : Component, IFrame, IPointerDown, IDragged
{
    const float ShortestThumb = 66;   // canvas units

    public ScrollView? view;
    public Rect? thumb;
    public bool horizontal;

    float grabbedAt;   // canvas units from the start of the thumb to the pointer that drags it

    public void Frame()
    {
        if (view?.Content is not { } content || thumb is null) return;

        var (whole, seen) = (Along(content.Size * content.Object.Scale), Along(((Rect)view.Object.Placement!).Size));
        var fits = whole <= seen + 0.5f;
        thumb.Object.Shown = !fits;
        if (Get<Graphic>() is { } track) track.IsOn = !fits;
        if (fits) return;

        var length = Along(Track.Size);
        var size = Math.Clamp(length * seen / whole, Math.Min(ShortestThumb, length), length);
        var start = Math.Clamp(Along(view.ScrollPosition), 0, 1) * (length - size);
        thumb.AnchorMin = thumb.AnchorMax = thumb.Pivot = Vector2.Zero;
        thumb.SizeDelta = horizontal ? new Vector2(size, Track.Height) : new Vector2(Track.Width, size);
        thumb.At = horizontal ? new Vector2(start, 0) : new Vector2(0, start);
    }

    public void OnPointerDown(Pointer pointer)
    {
        if (thumb is null) return;
        var place = Along(pointer.In(thumb) - thumb.Min);
        var isOnThumb = place >= 0 && place <= Along(thumb.Size);
        grabbedAt = isOnThumb ? place : Along(thumb.Size) / 2;
        if (!isOnThumb) OnDrag(pointer);
    }

    public void OnDrag(Pointer pointer)
    {
        if (view is null || thumb is null) return;
        var free = Along(Track.Size) - Along(thumb.Size);
        if (free <= 0) return;

        var part = Math.Clamp((Along(pointer.In(Track) - Track.Min) - grabbedAt) / free, 0, 1);
        view.Stop();
        view.ScrollPosition = horizontal ? view.ScrollPosition with { X = part } : view.ScrollPosition with { Y = part };
    }

    Rect Track => (Rect)Object.Placement!;

    /// <summary>The part of a size or position in the direction of the bar.</summary>
    float Along(Vector2 size) => horizontal ? size.X : size.Y;
}
