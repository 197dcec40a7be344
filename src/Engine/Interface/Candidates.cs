using System.Numerics;
using Engine.Drawing;
using Engine.Objects;

namespace Engine.Interface;

/// <summary>An element that keys and pad can select.</summary>
/// <param name="Order">Grows towards the front, see <see cref="HitTest.OrderOf"/>; within the same one, <paramref name="Place"/> does.</param>
/// <param name="IsAside">It stands <see cref="Aside"/>.</param>
readonly record struct Candidate(GameObject Element, ISelectable Target, int Order, int Place, bool IsAside);

/// <summary>Finds what keys and pad can select now. Only what lies above the topmost cover takes part.</summary>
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
        // A curtain also covers what still slides in from beyond the window's edge.
        var centre = Vector2.Clamp(Selection.Centre(one.Element), Vector2.One, new Vector2(Screen.Width - 1, Screen.Height - 1));
        foreach (var cover in covers)
            if ((cover.Order, cover.Place).CompareTo((one.Order, one.Place)) > 0 && HitTest.Covers(cover.Element, centre)) return true;
        return false;
    }
}
