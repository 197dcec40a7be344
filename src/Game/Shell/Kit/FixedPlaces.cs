using Engine.Objects;

namespace Game.Shell.Kit;

/// <summary>The places that a template has for a short list. Longer ones are for a <see cref="CellList"/>.</summary>
static class FixedPlaces
{
    /// <summary>Shows an item on each, from the first on, and hides the places that are left over.</summary>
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
