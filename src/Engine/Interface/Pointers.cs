using System.Numerics;
using Engine.Input;
using Engine.Objects;
using Engine.Time;

namespace Engine.Interface;

/// <summary>Reports presses of fingers and mouse to the elements of the interface, once per frame.</summary>
public static class Pointers
{
    const float DragStartsAfter = 15;   // canvas units; a press that moves less is still a click
    const int FramesToOpen = 1;   // from a click until what it opens is there; other fingers click nothing meanwhile

    static readonly List<Pointer> down = [];
    static readonly Stack<Pointer> pool = new();
    static Vector2 lastPosition;   // of the mouse in the last frame, in window pixels
    static long lastClickFrame;   // in which a click may have opened something
    static int restingFrames;   // since the mouse moved or was pressed
    static bool isHoverCleared;   // keys are used: nothing is hovered until the mouse moves

    /// <summary>Pointers that are down, for code that reads them itself.</summary>
    public static IReadOnlyList<Pointer> Down => down;

    /// <summary>The element under the mouse; null while something is pressed, or while keys are used instead.</summary>
    public static GameObject? Hovered { get; private set; }

    /// <summary>The element that a press at a window pixel would meet.</summary>
    public static GameObject? At(Vector2 pixel) => HitTest.At(pixel);

    /// <summary>The element with such a component at a window pixel, unless something that can be pressed is in front of it.</summary>
    public static GameObject? At<T>(Vector2 pixel) where T : class
    {
        var found = HitTest.At(pixel, static element => element.Get<T>() is not null || element.Get<IPointerTarget>() is not null);
        return found?.Get<T>() is not null ? found : null;
    }

    /// <summary>Called when keys are used: nothing is hovered until the mouse moves again.</summary>
    internal static void ClearHover() => isHoverCleared = true;

    /// <summary>Forgets all pointers and earlier clicks, without notifying the elements.</summary>
    internal static void Reset()
    {
        (isHoverCleared, lastClickFrame) = (false, 0);
        down.Clear();
        Hovered = null;
        PressFilter.Reset();
    }

    /// <summary>Called once per frame. Reports presses, drags, clicks, hovering and the wheel.</summary>
    internal static void Frame()
    {
        var touches = Devices.Touches;
        for (var i = 0; i < touches.Count; i++) Update(touches[i]);
        UpdateHovered(touches.Count > 0);
        if (Devices.Wheel != 0 && HitTest.At(Devices.Pointer) is { } under)
            Notify<IWheeled>(NearestWith<IWheeled>(under), static (wheeled, _) => wheeled.OnWheel(Devices.Wheel), null!);
    }

    /// <summary>Passes a change of a touch on to the pointer that stands for it.</summary>
    static void Update(in Touch touch)
    {
        var pointer = Find(touch.Id);
        if (touch.Phase == TouchPhase.Began)
        {
            if (pointer != null) Release(pointer);
            Press(touch);
            return;
        }
        if (pointer == null) return;

        pointer.Position = touch.Position;
        pointer.Delta = touch.Delta * new Vector2(1, -1) / Canvas.PixelsPerUnit;
        if (touch.Delta != Vector2.Zero) Move(pointer);
        pointer.CannotClick |= touch.Phase == TouchPhase.Cancelled;
        if (touch.IsOver) Release(pointer);
    }

    static Pointer? Find(int id)
    {
        foreach (var pointer in down)
            if (pointer.Id == id) return pointer;
        return null;
    }

    /// <summary>Begins a press on the element under a touch.</summary>
    static void Press(in Touch touch)
    {
        var pointer = pool.Count > 0 ? pool.Pop() : new Pointer();
        (pointer.Id, pointer.Position, pointer.Start, pointer.Delta) = (touch.Id, touch.Position, touch.Position, Vector2.Zero);
        pointer.Pressed = HitTest.At(touch.Position);
        (pointer.Dragged, pointer.CannotClick, pointer.HasOtherClicked) = (null, !PressFilter.Press(pointer.Pressed, pointer.Start), false);
        pointer.IsInside = pointer.Pressed != null;
        down.Add(pointer);

        Notify<IPointerEnter>(pointer.Pressed, static (target, pointer) => target.OnPointerEnter(pointer), pointer);
        Notify<IPointerDown>(pointer.Pressed, static (target, pointer) => target.OnPointerDown(pointer), pointer);
    }

    /// <summary>Pointers that are down on the element will not click it.</summary>
    internal static void CancelClicks(GameObject element)
    {
        foreach (var pointer in down) pointer.CannotClick |= ReferenceEquals(pointer.Pressed, element);
    }

    /// <summary>Reports a drag, and whether the pointer has left the pressed element or come back onto it.</summary>
    static void Move(Pointer pointer)
    {
        if (pointer.Dragged == null) TryDrag(pointer);
        Notify<IDragged>(pointer.Dragged, static (target, pointer) => target.OnDrag(pointer), pointer);

        if (pointer.Pressed is not { IsActive: true } pressed || pointer.CannotClick) return;
        var inside = HitTest.Covers(pressed, pointer.Position);
        if (inside == pointer.IsInside) return;
        if (inside)
        {
            pointer.IsInside = true;
            Notify<IPointerEnter>(pressed, static (target, pointer) => target.OnPointerEnter(pointer), pointer);
        }
        else Leave(pointer);
    }

    /// <summary>
    /// Begins a drag once the pointer has moved far enough: of the pressed element, or else of its nearest ancestor that
    /// can be dragged that way.
    /// </summary>
    static void TryDrag(Pointer pointer)
    {
        var movement = (pointer.Position - pointer.Start) / Canvas.PixelsPerUnit;
        if (movement.LengthSquared() < DragStartsAfter * DragStartsAfter) return;

        for (var at = pointer.Pressed; at is not null; at = at.Parent)
        {
            if (at.Get<IDragged>() is not { } dragged || !dragged.CanDrag(movement)) continue;
            pointer.Dragged = at;
            if (at != pointer.Pressed)   // dragging a list does not press a button in it
            {
                pointer.CannotClick = true;
                Leave(pointer);
            }
            Notify<IDragged>(at, static (target, pointer) => target.OnDragBegin(pointer), pointer);
            return;
        }
    }

    /// <summary>Ends a press and a drag. Clicks the element if the pointer is still on it.</summary>
    static void Release(Pointer pointer)
    {
        down.Remove(pointer);
        if (CanClick(pointer)) Click(pointer);
        Notify<IPointerUp>(pointer.Pressed, static (target, pointer) => target.OnPointerUp(pointer), pointer);
        Leave(pointer);
        Notify<IDragged>(pointer.Dragged, static (target, pointer) => target.OnDragEnd(pointer), pointer);
        pointer.Pressed = pointer.Dragged = null;
        pool.Push(pointer);
    }

    /// <summary>Whether a released pointer clicks the element that it has pressed.</summary>
    static bool CanClick(Pointer pointer)
    {
        if (!pointer.IsInside || pointer.CannotClick || IsCovered(pointer)) return false;
        if (Clock.Frames <= lastClickFrame + FramesToOpen) return false;
        return pointer.Pressed?.Owner<InputDisabled>() is not { IsOn: true };   // else a key has closed its panel meanwhile
    }

    /// <summary>Clicks the pressed element, and notes that for later presses and the other fingers.</summary>
    static void Click(Pointer pointer)
    {
        if (pointer.Pressed?.Get<IPointerClick>() is not (null or InputBlocker { tap: "" }))
        {
            PressFilter.Click(pointer.Pressed, pointer.Start);
            if (pointer.Pressed.Get<Button>() is not { TakesClicks: false }) lastClickFrame = Clock.Frames;
        }
        Notify<IPointerClick>(pointer.Pressed, static (target, pointer) => target.OnPointerClick(pointer), pointer);
        foreach (var other in down) other.HasOtherClicked = true;
    }

    /// <summary>Another finger has clicked and opened something in front of the pressed element: two fingers on a button click it once.</summary>
    static bool IsCovered(Pointer pointer) => pointer.HasOtherClicked && !ReferenceEquals(HitTest.At(pointer.Position), pointer.Pressed);

    /// <summary>Tells the pressed element that the pointer has left it or was lifted.</summary>
    static void Leave(Pointer pointer)
    {
        if (!pointer.IsInside) return;
        pointer.IsInside = false;
        Notify<IPointerExit>(pointer.Pressed, static (target, pointer) => target.OnPointerExit(pointer), pointer);
    }

    static void UpdateHovered(bool isAnythingPressed)
    {
        // Elements also move under a resting mouse, but looking every tenth frame is enough.
        var isResting = Devices.Pointer == lastPosition && !isAnythingPressed;
        restingFrames = isResting ? restingFrames + 1 : 0;
        lastPosition = Devices.Pointer;
        isHoverCleared &= isResting;
        if (restingFrames % 10 != 0) return;

        var now = isAnythingPressed || isHoverCleared ? null : HitTest.At(Devices.Pointer);
        if (ReferenceEquals(now, Hovered)) return;
        var before = Hovered;
        Hovered = now;
        Notify<IHovered>(before, static (target, _) => target.OnHover(false), null!);
        Notify<IHovered>(now, static (target, _) => target.OnHover(true), null!);
    }

    /// <summary>Returns the object or its nearest ancestor that has such a component.</summary>
    static GameObject? NearestWith<T>(GameObject from) where T : class
    {
        for (var at = from; at is not null; at = at.Parent)
            if (at.Get<T>() is not null) return at;
        return null;
    }

    /// <summary>Calls all components of that type on the element, as long as it is active.</summary>
    static void Notify<T>(GameObject? target, Action<T, Pointer> call, Pointer pointer) where T : class
    {
        if (target is not { IsActive: true }) return;
        var components = target.ComponentList;
        for (var i = 0; i < components.Count && target.IsActive; i++)
            if (components[i] is T listener && components[i].IsOn)
                try { call(listener, pointer); }
                catch (Exception error) { Log.Error(error, $"{typeof(T).Name} of {components[i]}"); }
    }
}
