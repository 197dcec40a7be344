using System.Numerics;
using Engine.Drawing;
using Engine.Input;
using Engine.Objects;
using Engine.Time;

namespace Engine.Interface;

/// <summary>
/// Menus without a mouse: arrow keys or the gamepad's cross select an element, Enter, Space or the gamepad's lower button
/// chooses it. While a popup is open, only its elements can be selected; when it closes, the selection returns to where it was.
/// </summary>
public static class Selection
{
    const int FramesBetweenSearches = 8;   // for a better element, while the present one is active
    const int MaxCoveredSelections = 8;   // selections behind popups that are remembered
    const float RingReach = 17;   // canvas units from the element to the outer edge of the ring

    static readonly List<Candidate> candidates = [];

    /// <summary>Elements that were selected when something covered them, the latest one last. Weak, because they must not keep their scene.</summary>
    static readonly List<WeakReference<GameObject>> coveredSelections = [];

    static bool usesKeys;   // rather than mouse or touch: the selection is visible

    /// <summary>
    /// The selected element is only the best one so far: the screen's main action may still appear, and is then selected
    /// instead. The next key press makes it the player's own choice.
    /// </summary>
    static bool isProvisional;

    /// <summary>
    /// A held direction may move the selection again and again: when it was pressed, there was something to select. A stick held
    /// since before a pause moves nothing in its menu.
    /// </summary>
    static bool mayRepeat;

    /// <summary>The element that Enter would choose now; null while the pointer is used.</summary>
    public static GameObject? Current { get; private set; }

    /// <summary>The element to which a lesson points. It is selected before the main action.</summary>
    public static GameObject? Suggested { get; set; }

    /// <summary>Selects an element as if by keys, and scrolls its list to it. Null hides the selection until keys are used again.</summary>
    public static void Select(GameObject? element)
    {
        Current = element;
        usesKeys = element is not null;
        isProvisional = false;
        if (element?.Parent?.Owner<ScrollView>() is { } list) list.Reveal((Rect)element.Placement!);
    }

    /// <summary>Whether the key press that chose the element is still held, for buttons that repeat while held.</summary>
    public static bool Holds(GameObject element) => ReferenceEquals(element, Current) && PressFilter.IsClicked(element) && ChoosingKey.IsDown;

    /// <summary>
    /// Selects the main action of what is open, within some frames. For screens that open while keys or gamepad are used.
    /// </summary>
    public static void UseKeys() => usesKeys = true;

    /// <summary>Selects nothing, and forgets what was selected before.</summary>
    internal static void Reset()
    {
        (Current, usesKeys) = (null, false);
        candidates.Clear();
        coveredSelections.Clear();
    }

    /// <summary>
    /// Called once per frame. Moves the selection or chooses the selected element, as keys and gamepad say. A touch ends
    /// the selection, and so does the mouse wheel, which may scroll the element away.
    /// </summary>
    internal static void Frame()
    {
        if (Devices.Touches.Count > 0 || Devices.Wheel != 0) Reset();
        if (Devices.Touches.Count > 0 || Devices.IsTyping) return;

        var (step, isPressed) = (PressedDirection(repeats: false), ChoosingKey.WentDown);
        var isNewStep = step != Vector2.Zero;
        if (mayRepeat && !isNewStep) step = PressedDirection(repeats: true);
        if (step != Vector2.Zero || isPressed)
        {
            usesKeys = true;   // also if nothing can be selected yet, since a popup is closing
            Pointers.ClearHover();
        }
        else if (!usesKeys || !IsTimeToSearch) return;

        Candidates.Find(candidates);
        if (isNewStep) mayRepeat = candidates.Count > 0;
        var at = candidates.FindIndex(static candidate => ReferenceEquals(candidate.Element, Current));
        if (at < 0) Reselect(isPressed);
        else if (step != Vector2.Zero) Move(candidates[at], step);
        else if (isPressed) Press(candidates[at]);
        else ReplaceProvisional(candidates[at]);
    }

    /// <summary>Searches now and then without a key press: a popup may have covered the current element, or a screen has opened.</summary>
    static bool IsTimeToSearch => Current is { IsActive: false } || Clock.Frames % FramesBetweenSearches == 0;

    /// <summary>
    /// Called when the current element can no longer be selected. Returns to the one that was selected before a popup covered it, or
    /// else selects the best element now.
    /// </summary>
    static void Reselect(bool isPressed)
    {
        if (!isProvisional && Current != null) RememberCovered(Current);
        var covered = TakeCovered();
        if (isPressed && candidates.Count + coveredSelections.Count == 0) PressFilter.PlayKey();   // no panel is open

        if (covered != null && ReturnTo(covered))
        {
            if (isPressed) PressFilter.PressKey(null, isExpected: true);   // meant for what was there before, so it chooses nothing
            return;
        }
        SelectBest(near: covered is null ? null : Centre(covered));
        if (covered != null && isProvisional) PressFilter.LoseKeyTarget();
        if (isPressed) PressIfExpected();
    }

    /// <summary>Selects an element again, or its sibling in the same place if it has disappeared. Returns false if there is neither.</summary>
    static bool ReturnTo(GameObject covered)
    {
        var isThere = IsCandidate(covered);
        if ((isThere ? covered : SiblingAt(Centre(covered), covered)) is not { } element) return false;
        Select(element);
        if (!isThere) PressFilter.LoseKeyTarget();
        return true;
    }

    /// <summary>Selects the best visible element. It stays provisional until the main action appears.</summary>
    static void SelectBest(Vector2? near)
    {
        if (BestVisible(near) is { } best) Select(best);
        else Current = null;
        isProvisional = !HasMain;
    }

    /// <summary>Handles a press in the frame in which another element was selected: chooses that only if the player expects it there.</summary>
    static void PressIfExpected()
    {
        var at = candidates.FindIndex(static one => ReferenceEquals(one.Element, Current) && IsExpected(one));
        var isMeant = PressFilter.PressKey(at >= 0 ? Current : null, isExpected: true);
        if (isMeant && at >= 0) Choose(candidates[at]);
    }

    /// <summary>Selects something better than the present element, if that has appeared meanwhile.</summary>
    static void ReplaceProvisional(in Candidate present)
    {
        if (!isProvisional) return;
        var hasBetter = HasMain || present.IsSelectedLast && candidates.Exists(static candidate => !candidate.IsSelectedLast);
        if (hasBetter) SelectBest(near: null);
    }

    /// <summary>Selects the next element in that direction. Elements such as sliders handle left and right themselves.</summary>
    static void Move(in Candidate from, Vector2 step)
    {
        isProvisional = false;
        PressFilter.Reset();
        if (step.X != 0 && from.Target.Turn((int)step.X)) return;
        if (Next(from.Element, step) is { } next) Select(next);
    }

    /// <summary>Chooses the element, unless the press was meant for something else.</summary>
    static void Press(in Candidate pressed)
    {
        isProvisional = false;
        if (PressFilter.PressKey(pressed.Element, IsExpected(pressed))) Choose(pressed);
    }

    static void Choose(in Candidate candidate)
    {
        PressFilter.ClickByKey(candidate.Element);
        candidate.Target.Choose();
    }

    /// <summary>The direction pressed in this frame, y up; zero if there is none.</summary>
    /// <param name="repeats">Also one that repeats because it is held.</param>
    static Vector2 PressedDirection(bool repeats)
    {
        if (IsPressed(Key.Left, PadButton.Left, PadButton.StickLeft)) return new Vector2(-1, 0);
        if (IsPressed(Key.Right, PadButton.Right, PadButton.StickRight)) return new Vector2(1, 0);
        if (IsPressed(Key.Up, PadButton.Up, PadButton.StickUp)) return new Vector2(0, 1);
        return IsPressed(Key.Down, PadButton.Down, PadButton.StickDown) ? new Vector2(0, -1) : Vector2.Zero;

        bool IsPressed(Key key, PadButton cross, PadButton stick) => repeats
            ? Devices.PressedOrRepeated(key) || Devices.PressedOrRepeated(cross) || Devices.PressedOrRepeated(stick)
            : Devices.WentDown(key) || Devices.WentDown(cross) || Devices.WentDown(stick);
    }

    // Choosing among the candidates

    /// <summary>Notes an element that something has covered, to select it again later.</summary>
    static void RememberCovered(GameObject element)
    {
        coveredSelections.Add(new WeakReference<GameObject>(element));
        if (coveredSelections.Count > MaxCoveredSelections) coveredSelections.RemoveAt(0);
    }

    /// <summary>
    /// Returns the element that was selected before a popup covered it, and forgets it. It may have disappeared meanwhile. Null
    /// if there is none, or if it is still covered.
    /// </summary>
    static GameObject? TakeCovered()
    {
        for (var i = coveredSelections.Count - 1; i >= 0; i--)
        {
            if (!coveredSelections[i].TryGetTarget(out var earlier) || PanelOf(earlier) is not { IsActive: true })
            {
                coveredSelections.RemoveAt(i);   // a panel that opens again starts with its main action
                continue;
            }
            if (!IsCandidate(earlier) && (earlier.IsActive || !HasCandidates(PanelOf(earlier)))) continue;
            coveredSelections.RemoveRange(i, coveredSelections.Count - i);
            return earlier;
        }
        return null;
    }

    /// <summary>Whether the main action of what is open can be selected now.</summary>
    static bool HasMain => candidates.Exists(static candidate => candidate.Target.IsMain);

    static bool IsCandidate(GameObject element) => candidates.Exists(one => ReferenceEquals(one.Element, element));

    /// <summary>The element with the same parent as another one that covers a place now, in window pixels.</summary>
    static GameObject? SiblingAt(Vector2 place, GameObject other) =>
        candidates.Find(one => ReferenceEquals(one.Element.Parent, other.Parent) && HitTest.Covers(one.Element, place)).Element;

    /// <summary>The popup or screen to which an element belongs.</summary>
    static GameObject? PanelOf(GameObject element)
    {
        var panel = element;
        while (panel != null && panel.Get<OwnOrder>() is null && panel.Get<Canvas>() is null) panel = panel.Parent;
        return panel;
    }

    /// <summary>Whether anything on a popup or screen can be selected now.</summary>
    static bool HasCandidates(GameObject? panel) =>
        panel is { IsActive: true } && candidates.Exists(one => ReferenceEquals(PanelOf(one.Element), panel));

    /// <summary>
    /// Returns the best visible element. Lists are not scrolled to find one, except for the main action. Also removes
    /// scrolled-away elements from the candidates.
    /// </summary>
    static GameObject? BestVisible(Vector2? near)
    {
        candidates.RemoveAll(static one => !one.Target.IsMain && ScrollViewOf(one.Element) is { } list && IsScrolledAway(one.Element, list));
        return Best(near);
    }

    /// <summary>The list that scrolls an element; null if there is none.</summary>
    static ScrollView? ScrollViewOf(GameObject element) => element.Parent?.Owner<ScrollView>();
    static bool IsScrolledAway(GameObject element, ScrollView list) => !HitTest.Covers(list.Object, Centre(element));

    /// <summary>The player knows without looking that Enter chooses this element.</summary>
    static bool IsExpected(in Candidate one) => one.Target.IsMain || ReferenceEquals(one.Element, Suggested);

    /// <summary>
    /// Returns the element to which a lesson points, else the main action, else the element nearest to a place, or the first
    /// in reading order. Elements below a <see cref="SelectedLast"/> come last.
    /// </summary>
    static GameObject? Best(Vector2? near)
    {
        if (Suggested != null && candidates.Exists(static one => ReferenceEquals(one.Element, Suggested))) return Suggested;
        Candidate? best = null;
        foreach (var one in candidates)
        {
            if (one.Target.IsMain) return one.Element;
            if (best is not { } other || IsBetter(one, other)) best = one;
        }
        return best?.Element;

        bool IsBetter(in Candidate one, in Candidate other) =>
            one.IsSelectedLast == other.IsSelectedLast ? IsBefore(Centre(one.Element), Centre(other.Element)) : other.IsSelectedLast;

        bool IsBefore(Vector2 a, Vector2 b) => near is { } place ? Vector2.Distance(a, place) < Vector2.Distance(b, place) : ReadsBefore(a, b);
    }

    /// <summary>Whether a reader comes to window pixel a before b: line by line, each from left to right.</summary>
    static bool ReadsBefore(Vector2 a, Vector2 b) => MathF.Abs(a.Y - b.Y) > 24 ? a.Y < b.Y : a.X < b.X;

    /// <summary>Returns the nearest element in a direction. Elements scrolled out of view count only from within the same list.</summary>
    static GameObject? Next(GameObject from, Vector2 step)
    {
        var start = Centre(Ringed(from));
        var direction = new Vector2(step.X, -step.Y);   // pixels run down
        GameObject? best = null;
        var leastCost = float.MaxValue;
        foreach (var (element, _, _, _, _) in candidates)
        {
            var distance = Centre(Ringed(element)) - start;
            var along = Vector2.Dot(distance, direction);
            var across = MathF.Abs(distance.X * direction.Y - distance.Y * direction.X);
            if (ReferenceEquals(element, from) || along < 4 || across > along * 4) continue;
            if (along + across * 2.5f >= leastCost) continue;
            if (ScrollViewOf(element) is { } list && !ReferenceEquals(list, ScrollViewOf(from)) && IsScrolledAway(element, list)) continue;
            (leastCost, best) = (along + across * 2.5f, element);
        }
        return best;
    }

    /// <summary>Whether an element overlaps the selection ring.</summary>
    /// <param name="onAnyPanel">Also if the selected element is on another panel.</param>
    internal static bool TouchesRing(GameObject part, bool onAnyPanel)
    {
        if (!HasRing || Ringed(Current!).Placement is not Rect ringed || part.Placement is not Rect rect) return false;
        var reach = Canvas.PixelsPerUnit * RingReach;
        var away = Vector2.Abs(ringed.ToWindow(ringed.Centre) - rect.ToWindow(rect.Centre)) - (SizeInWindow(ringed) + SizeInWindow(rect)) / 2;
        return away.X < reach && away.Y < reach && (onAnyPanel || ReferenceEquals(PanelOf(part), PanelOf(Current!)));
    }

    static Vector2 SizeInWindow(Rect rect) => Vector2.Abs(rect.ToWindow(rect.Max) - rect.ToWindow(rect.Min));

    /// <summary>What the ring surrounds: the element itself, unless it names something else.</summary>
    static GameObject Ringed(GameObject element) => element.Get<ISelectable>()?.Ringed ?? element;

    /// <summary>The middle of an element, in window pixels.</summary>
    internal static Vector2 Centre(GameObject element)
    {
        var rect = (Rect)element.Placement!;
        return rect.ToWindow(rect.Centre);
    }

    // The ring

    /// <summary>Whether the ring is shown. While the player types, only round the text field: a popup may have covered other elements.</summary>
    static bool HasRing => usesKeys && Current is { IsActive: true } && (!Devices.IsTyping || Current.Get<TextField>() is { IsEditing: true });

    /// <summary>Draws the ring round the selected element, above everything.</summary>
    internal static void Paint(DrawList list)
    {
        if (!HasRing || Ringed(Current!) is not { IsActive: true, Placement: Rect rect }) return;

        var (a, b) = (rect.ToWindow(rect.Min), rect.ToWindow(rect.Max));
        var unit = Canvas.PixelsPerUnit;
        (list.Clip, list.Mask) = (default, MaskMode.None);
        list.BeginThing(rect.Id, a);
        SelectionRing.Paint(list, Vector2.Min(a, b), Vector2.Max(a, b), 6 * unit, 12 * unit, InterfaceColors.Ring);
        SelectionRing.Paint(list, Vector2.Min(a, b), Vector2.Max(a, b), 12 * unit, RingReach * unit, InterfaceColors.RingEdge);
    }
}
