namespace Engine.Input;

/// <summary>Keys by their place on a US keyboard, and mouse buttons.</summary>
public enum Key : byte
{
    None,
    A, B, C, D, E, F, G, H, I, J, K, L, M, N, O, P, Q, R, S, T, U, V, W, X, Y, Z,
    Digit0, Digit1, Digit2, Digit3, Digit4, Digit5, Digit6, Digit7, Digit8, Digit9,
    F1, F2, F3, F4, F5, F6, F7, F8, F9, F10, F11, F12,
    Left, Right, Up, Down, PageUp, PageDown, Home, End,
    Space, Enter, Escape, Tab, Backspace, Insert, Delete,
    Minus, Equal, Comma, Period, Slash, Semicolon, Apostrophe, LeftBracket, RightBracket, Backslash, Grave,
    LeftShift, RightShift, LeftControl, RightControl, LeftAlt, RightAlt,
    MouseLeft, MouseRight, MouseMiddle, MouseBack, MouseForward,
}

/// <summary>Makes of pads, for the symbols on their buttons.</summary>
public enum PadMake : byte { Xbox, PlayStation, Nintendo }

/// <summary>Buttons of a pad by their place; the stick counts as four more.</summary>
public enum PadButton : byte
{
    None,
    Left, Right, Up, Down,
    FaceDown, FaceRight, FaceLeft, FaceUp,
    LeftShoulder, RightShoulder, LeftTrigger, RightTrigger,
    Select, Start, LeftThumb, RightThumb,
    StickLeft, StickRight, StickUp, StickDown,
}
