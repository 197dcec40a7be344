using System.Numerics;
using Engine.Objects;

namespace Engine.Interface;

/// <summary>A finger on the interface, or the mouse while its button is down.</summary>
public sealed class Pointer
{
    public int Id { get; internal set; }   // 0 for the mouse

    /// <summary>Window pixels, y down.</summary>
    public Vector2 Position { get; internal set; }

    /// <summary>Movement since the last frame, in canvas units, y up.</summary>
    public Vector2 Delta { get; internal set; }

    /// <summary>Where the press began, in window pixels.</summary>
    public Vector2 Start { get; internal set; }

    /// <summary>The element on which the press began.</summary>
    public GameObject? Pressed { get; internal set; }

    /// <summary>The element being dragged; null until the pointer has moved far enough to drag something.</summary>
    public GameObject? Dragged { get; internal set; }

    /// <summary>The pointer is on the element that it has pressed.</summary>
    internal bool IsInside { get; set; }

    /// <summary>Lifting the pointer clicks nothing, for example because it drags a list.</summary>
    internal bool CannotClick { get; set; }

    /// <summary>Another finger has clicked while this one was down.</summary>
    internal bool HasOtherClicked { get; set; }

    /// <summary>Lets an element take over the press, as if it had begun there. Lifting the pointer clicks nothing.</summary>
    public void PassTo(GameObject element) => (Pressed, CannotClick) = (element, true);

    /// <summary>The pointer's position in a rectangle's own space.</summary>
    public Vector2 In(Rect rect) => rect.FromWindow(Position);
}

/// <summary>An element that can be pressed: it has one of the interfaces below, and keeps the pointer from everything behind it.</summary>
public interface IPointerTarget;

/// <summary>The element was pressed, or the pointer came back onto it while still down.</summary>
public interface IPointerEnter : IPointerTarget { void OnPointerEnter(Pointer pointer); }

/// <summary>The pointer that pressed the element was lifted or has moved off it.</summary>
public interface IPointerExit : IPointerTarget { void OnPointerExit(Pointer pointer); }

/// <summary>The element was pressed. Not called again when the pointer comes back onto it.</summary>
public interface IPointerDown : IPointerTarget { void OnPointerDown(Pointer pointer); }

/// <summary>The pointer that pressed the element was lifted, wherever it was then.</summary>
public interface IPointerUp : IPointerTarget { void OnPointerUp(Pointer pointer); }

/// <summary>
/// The element was clicked: pressed and released, without dragging a list that contains it. Called before
/// <see cref="IPointerExit"/>. The pointer is null for a click by key.
/// </summary>
public interface IPointerClick : IPointerTarget { void OnPointerClick(Pointer? pointer); }

/// <summary>An element that can be dragged, also by a press on something below its object.</summary>
public interface IDragged : IPointerTarget
{
    /// <summary>Whether the element accepts a drag that begins in this direction.</summary>
    bool CanDrag(Vector2 direction) => true;
    void OnDragBegin(Pointer pointer) { }

    /// <summary>Called in every frame in which the pointer has moved.</summary>
    void OnDrag(Pointer pointer);
    void OnDragEnd(Pointer pointer) { }
}

/// <summary>The mouse wheel was turned over the element, or over something below its object. In notches, up is positive.</summary>
public interface IWheeled : IPointerTarget { void OnWheel(float notches); }

/// <summary>The mouse moved onto or off the element. A press ends hovering. For highlights only: fingers do not hover.</summary>
public interface IHovered : IPointerTarget { void OnHover(bool over); }
