using System.Numerics;
using Engine.Objects;

namespace Engine.Interface;

/// <summary>A finger on the interface, or the mouse while its button is down.</summary>
public sealed class Pointer
{
    public int Id { get; internal set; }

    /// <summary>Window pixels, y down.</summary>
    public Vector2 Position { get; internal set; }

    /// <summary>Movement since the last frame, in canvas units, y up.</summary>
    public Vector2 Delta { get; internal set; }

    /// <summary>Where it came down, in window pixels.</summary>
    public Vector2 Start { get; internal set; }

    /// <summary>The element that it came down on.</summary>
    public GameObject? Pressed { get; internal set; }

    /// <summary>The element that it drags, if it has moved far enough to drag something.</summary>
    public GameObject? Dragged { get; internal set; }

    internal bool IsInside { get; set; }
    internal bool CannotClick { get; set; }

    /// <summary>Another finger has clicked while this one was down.</summary>
    internal bool HasOtherClicked { get; set; }

    /// <summary>Its position in a rectangle's own space.</summary>
    public Vector2 In(Rect rect) => rect.FromWindow(Position);
}

/// <summary>An element that can be pressed: it has one of the interfaces below, and keeps the pointer from everything behind it.</summary>
public interface IPointerTarget;

/// <summary>The pointer came down on it, or came back onto it while still down.</summary>
public interface IPointerEnter : IPointerTarget { void OnPointerEnter(Pointer pointer); }

/// <summary>The pointer was lifted or moved off.</summary>
public interface IPointerExit : IPointerTarget { void OnPointerExit(Pointer pointer); }

public interface IPointerDown : IPointerTarget { void OnPointerDown(Pointer pointer); }

/// <summary>The pointer that came down on it was lifted, wherever it is now.</summary>
public interface IPointerUp : IPointerTarget { void OnPointerUp(Pointer pointer); }

/// <summary>Pressed and lifted on it, without dragging anything meanwhile. Comes before the exit.</summary>
public interface IPointerClick : IPointerTarget { void OnPointerClick(Pointer? pointer); }

/// <summary>Can be dragged by a pointer that came down on it, or on something below its object, and has moved far enough.</summary>
public interface IDragged : IPointerTarget
{
    /// <summary>Whether it accepts a drag that begins in this direction.</summary>
    bool CanDrag(Vector2 direction) => true;
    void OnDragBegin(Pointer pointer);
    void OnDrag(Pointer pointer);
    void OnDragEnd(Pointer pointer);
}

/// <summary>The mouse wheel was turned over it, or over something below its object. In notches, up is positive.</summary>
public interface IWheeled : IPointerTarget { void OnWheel(float notches); }

/// <summary>The mouse came onto it or went off it without being pressed. Use it for highlights only: fingers do not hover.</summary>
public interface IHovered : IPointerTarget { void OnHover(bool over); }
