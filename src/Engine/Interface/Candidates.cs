using System.Numerics;
using Engine.Drawing;
using Engine.Objects;

namespace Engine.Interface;

/// <summary>An element that keys and gamepad can select.</summary>
/// <param name="Order">Higher is further in front, see <see cref="HitTest.OrderOf"/>.</param>
/// <param name="Place">Counted through the tree. Within the same order, higher is further in front.</param>
/// <param name="IsSelectedLast">An ancestor has a <see cref="SelectedLast"/>.</param>
readonly record struct Candidate(GameObject Element, ISelectable Target, int Order, int Place, bool IsSelectedLast);

/// <summary>Finds the elements that keys and gamepad can select now: all that are not behind an <see cref="InputBlocker"/>.</summary>
static class Candidates
{
    /// <summary>An element that keeps keys away from what is behind it.</summary>
    readonly record struct Blocker(GameObject Element, int Order, int Place);

    static readonly List<Blocker> blockers = [];

    /// <summary>Replaces the content of the list with all elements that can be selected now.</summary>
    public static void Find(List<Candidate> found)
    {
        found.Clear();
        foreach (var root in World.Current.RootList) Search(root, 0, isSelectedLast: false, found);
        found.RemoveAll(static one => IsBlocked(one));
        blockers.Clear();
    }

    /// <summary>Adds the selectable elements of an object and everything below it, and notes the blockers.</summary>
    static void Search(GameObject from, int order, bool isSelectedLast, List<Candidate> found)
    {
        if (!from.IsActive) return;
        order = HitTest.OrderOf(from, order);
        isSelectedLast |= from.Get<SelectedLast>() is { IsOn: true };
        foreach (var component in from.ComponentList)
        {
            if (!component.IsOn) continue;
            var place = found.Count + blockers.Count;
            if (component is NotSelectable or FadeGroup { ignoresPresses: true }) return;
            var ignoresInput = HitTest.IgnoresInput(component);
            if (component is InputBlocker || ignoresInput) blockers.Add(new Blocker(from, order, place));
            else if (component is ISelectable { Selectable: true } target) found.Add(new Candidate(from, target, order, place, isSelectedLast));
            if (ignoresInput) return;
        }
        foreach (var child in from.ChildList) Search(child, order, isSelectedLast, found);
    }

    /// <summary>Whether a blocker in front covers the middle of the element.</summary>
    static bool IsBlocked(in Candidate one)
    {
        // A blocker of the whole window also blocks elements that are still sliding in from outside.
        var centre = Vector2.Clamp(Selection.Centre(one.Element), Vector2.One, new Vector2(Screen.Width - 1, Screen.Height - 1));
        foreach (var blocker in blockers)
            if ((blocker.Order, blocker.Place).CompareTo((one.Order, one.Place)) > 0 && HitTest.Covers(blocker.Element, centre)) return true;
        return false;
    }
}
