using System.Numerics;

namespace Engine.Input;

public enum TouchPhase : byte { Began, Moved, Held, Ended }

/// <summary>A finger on the window, or the mouse with its left button down (number 0).</summary>
/// <param name="Position">Window pixels, (0, 0) in the upper left corner.</param>
/// <param name="Delta">Movement since the last frame.</param>
public readonly record struct Touch(int Id, TouchPhase Phase, Vector2 Position, Vector2 Delta);
