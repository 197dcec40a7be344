using Engine.Input;
using SDL;
using static SDL.SDL3;

namespace Desktop.Input;

/// <summary>Maps the library's keys to the game's. Both are named by their place on the keyboard, not by the letter printed on them.</summary>
static class KeyMap
{
    static readonly Dictionary<SDL_Scancode, Key> byCode = Enum.GetValues<Key>()
        .Where(static key => key is not Key.None and < Key.MouseLeft)
        .ToDictionary(static key => Enum.Parse<SDL_Scancode>("SDL_SCANCODE_" + NameOf(key), ignoreCase: true));

    public static Key Find(SDL_Scancode code) => byCode.GetValueOrDefault(code);

    /// <summary>Returns the Latin letter on a key in the current keyboard layout, or the key's name if it has none.</summary>
    public static string Printed(Key key)
    {
        var letter = (uint)SDL_GetKeyFromScancode(byCode.FirstOrDefault(one => one.Value == key).Key, SDL_Keymod.SDL_KMOD_NONE, true);
        return letter is >= 'a' and <= 'z' ? ((char)letter).ToString().ToUpperInvariant() : key.ToString();
    }

    static string NameOf(Key key) => key switch
    {
        >= Key.Digit0 and <= Key.Digit9 => key.ToString()[^1..],
        Key.Enter => "Return",
        Key.Equal => "Equals",
        Key.LeftShift => "LShift",
        Key.RightShift => "RShift",
        Key.LeftControl => "LCtrl",
        Key.RightControl => "RCtrl",
        Key.LeftAlt => "LAlt",
        Key.RightAlt => "RAlt",
        _ => key.ToString(),   // all others have the same names
    };
}
