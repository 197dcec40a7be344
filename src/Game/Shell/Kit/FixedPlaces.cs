using Engine.Objects;

namespace Game.Shell.Kit;

/// <summary>Fills the elements that a template has for a short list. For longer lists, use a <see cref="CellList"/>.</summary>
static class FixedPlaces
{
    /// <summary>
    /// Shows the items on the first elements and hides the others. Items for which there is no element are left out.
    /// </summary>
    public static void Fill<TPlace, TItem>(this IReadOnlyList<TPlace> places, IEnumerable<TItem> items, Action<TPlace, TItem> setUp) where TPlace : Component
    {
        using var next = items.GetEnumerator();
        foreach (var place in places)
        {
            var isTaken = next.MoveNext();
            place.Object.Shown = isTaken;
            if (isTaken) setUp(place, next.Current);
        }
    }
}
