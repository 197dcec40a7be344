using Engine.Objects;

namespace Game.Shell.Kit;

/// <summary>Fills the elements that a template has for a short list. For longer lists, use a <see cref="CellList"/>.</summary>
static class FixedElements
{
    /// <summary>
    /// Shows the items on the first elements and hides the others. Items for which there is no element are left out.
    /// </summary>
    public static void Fill<TElement, TItem>(this IReadOnlyList<TElement> elements, IEnumerable<TItem> items, Action<TElement, TItem> setUp)
        where TElement : Component
    {
        using var next = items.GetEnumerator();
        foreach (var element in elements)
        {
            var isUsed = next.MoveNext();
            element.Object.Shown = isUsed;
            if (isUsed) setUp(element, next.Current);
        }
    }
}
