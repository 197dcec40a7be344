namespace Engine.Input;

/// <summary>What was copied, here or in another program. Without a window it stays within the game.</summary>
public static class Clipboard
{
    static string own = "";

    /// <summary>How the program reaches the system's clipboard.</summary>
    public static Func<string> Read { get; set; } = static () => own;
    public static Action<string> Write { get; set; } = static text => own = text;

    public static string Text
    {
        get => Read();
        set => Write(value);
    }
}
