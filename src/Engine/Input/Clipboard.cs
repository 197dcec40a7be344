namespace Engine.Input;

/// <summary>The clipboard's text, shared with other programs. Without a window it stays within the game.</summary>
public static class Clipboard
{
    static string own = "";

    /// <summary>The program sets these to use the system's clipboard.</summary>
    public static Func<string> Read { get; set; } = static () => own;
    public static Action<string> Write { get; set; } = static text => own = text;

    public static string Text
    {
        get => Read();
        set => Write(value);
    }
}
