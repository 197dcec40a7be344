using System.Numerics;

namespace Engine.Input;

/// <summary>Cancelled: the system or another window has taken the touch over, so it clicks nothing.</summary>
public enum TouchPhase : byte { Began, Moved, Held, Ended, Cancelled }

/// <summary>A finger on the window, or the mouse with its left button down (number 0).</summary>
/// <param name="Position">Window pixels, (0, 0) in the upper left corner.</param>
/// <param name="Delta">Movement since the last frame.</param>
public readonly record struct Touch(int Id, TouchPhase Phase, Vector2 Position, Vector2 Delta)
{
    public bool IsOver => Phase is TouchPhase.Ended or TouchPhase.Cancelled;
}
