namespace Engine;

public enum LogLevel { Message, Warning, Error }

/// <summary>The game's log. Writes to the console and raises <see cref="Written"/>. May be called from any thread.</summary>
public static class Log
{
    /// <summary>Raised for every entry with its level, text and, for an exception, its trace. May be raised on another thread.</summary>
    public static event Action<LogLevel, string, string?>? Written;

    public static void Info(string text) => Write(LogLevel.Message, text, null);
    public static void Warning(string text) => Write(LogLevel.Warning, text, null);
    public static void Error(string text) => Write(LogLevel.Error, text, null);

    /// <summary>Logs an exception with its trace; <paramref name="during"/> says what failed.</summary>
    public static void Error(Exception error, string during) =>
        Write(LogLevel.Error, $"{during}: {error.GetType().Name}: {error.Message}", error.ToString());

    static void Write(LogLevel level, string text, string? trace)
    {
        var line = level == LogLevel.Message ? text : $"{level}: {text}";
        if (trace != null) line += Environment.NewLine + trace;
        Console.Error.WriteLine(line);
        Written?.Invoke(level, text, trace);
    }
}
