/*
 * Pairs the two key enums once at start, for Hands to walk through or search by code.
 */
using Engine.Input;
using Raylib_cs;

namespace Desktop.Devices;

/// <summary>Which of the library's keys is which of the game's.</summary>
static class KeyMap
{
    public static readonly (KeyboardKey Code, Key Key)[] All = [.. Enum.GetValues<Key>()
        .Select(key => (Code(key), key))
        .Where(pair => pair.Item1 != KeyboardKey.Null)];

    /// <summary>
    /// Must stand below All, because static fields are filled in textual order. Two keys with one
    /// code would throw here.
    /// </summary>
    static readonly Dictionary<KeyboardKey, Key> byCode = All.ToDictionary(pair => pair.Code, pair => pair.Key);

    public static Key Find(KeyboardKey code) => byCode.GetValueOrDefault(code);

    /// <summary>
    /// Digit3, for example, becomes Zero + 3. Mouse keys get Null, which All leaves out.
    /// </summary>
    static KeyboardKey Code(Key key) => key switch
    {
        >= Key.A and <= Key.Z => KeyboardKey.A + (key - Key.A),
        >= Key.Digit0 and <= Key.Digit9 => KeyboardKey.Zero + (key - Key.Digit0),
        >= Key.MouseLeft => KeyboardKey.Null,
        _ => Enum.TryParse<KeyboardKey>(key.ToString(), out var same) ? same : KeyboardKey.Null,   // the rest bears the same names
    };
}
