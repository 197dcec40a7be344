using System.Numerics;
using Engine.Drawing;
using Engine.Objects;

namespace Engine.Interface;

/// <summary>An element that keys and gamepad can select.</summary>
/// <param name="Order">Higher is further in front, see <see cref="HitTest.OrderOf"/>. Within the same order, <paramref name="Place"/> decides.</param>
/// <param name="IsAside">An ancestor has an <see cref="Aside"/>.</param>
readonly record struct Candidate(GameObject Element, ISelectable Target, int Order, int Place, bool IsAside);

/// <summary>Finds the elements that keys and gamepad can select now: all that are not behind a <see cref="Cover"/>.</summary>
static class Candidates
{
    readonly record struct Sheet(GameObject Element, int Order, int Place);

    static readonly List<Sheet> covers = [];

    public static void Find(List<Candidate> found)
    {
        found.Clear();
        foreach (var root in World.Current.RootList) Look(root, 0, isAside: false, found);
        found.RemoveAll(static one => IsCovered(one));
        covers.Clear();
    }

    static void Look(GameObject from, int order, bool isAside, List<Candidate> found)
    {
        if (!from.IsActive) return;
        order = HitTest.OrderOf(from, order);
        isAside |= from.Get<Aside>() is { IsOn: true };
        foreach (var component in from.ComponentList)
        {
            if (!component.IsOn) continue;
            var place = found.Count + covers.Count;
            if (component is OwnKeys or FadeGroup { untouchable: true }) return;
            if (component is Cover or Deaf) covers.Add(new Sheet(from, order, place));
            else if (component is ISelectable { Selectable: true } target) found.Add(new Candidate(from, target, order, place, isAside));
            if (component is Deaf) return;
        }
        foreach (var child in from.ChildList) Look(child, order, isAside, found);
    }

    static bool IsCovered(in Candidate one)
    {
        // A cover of the whole window also covers elements that are still sliding in from outside.
        var centre = Vector2.Clamp(Selection.Centre(one.Element), Vector2.One, new Vector2(Screen.Width - 1, Screen.Height - 1));
        foreach (var cover in covers)
            if ((cover.Order, cover.Place).CompareTo((one.Order, one.Place)) > 0 && HitTest.Covers(cover.Element, centre)) return true;
        return false;
    }
}
