using System.Numerics;

namespace Engine.Interface;

/// <summary>Scrolls lists so that an item is in the middle.</summary>
public static class ScrollViewFocusFunctions
{
    /// <summary>Scrolls until the item is in the middle, in real seconds and slowing down; 0 jumps there.</summary>
    public static void FocusOnItem(this ScrollView scrollView, Rect item, float seconds = 0) =>
        scrollView.TravelTo(CalculateFocusedScrollPosition(scrollView, item), seconds);

    /// <summary>The scroll position that shows an item in the middle, or as near to it as the ends allow.</summary>
    public static Vector2 CalculateFocusedScrollPosition(this ScrollView scrollView, Rect item)
    {
        var now = scrollView.ScrollPosition;
        if (scrollView.Content is not { } content) return now;

        var overflow = scrollView.Overflow;
        var point = content.Object.ToLocal(item.Object.ToWorld(item.Centre)) - content.Min;
        var wanted = (point * content.Object.Scale - scrollView.View.Size / 2) / Vector2.Max(overflow, new Vector2(0.001f));
        return new Vector2(
            scrollView.horizontal && overflow.X > 0 ? Math.Clamp(wanted.X, 0, 1) : now.X,
            scrollView.vertical && overflow.Y > 0 ? Math.Clamp(wanted.Y, 0, 1) : now.Y);
    }
}
