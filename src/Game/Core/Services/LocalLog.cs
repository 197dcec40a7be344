using System.Globalization;
using System.Text;
using Engine;

namespace Game.Core.Services;

/// <summary>
/// Writes events and errors to a log file on the player's machine, which the player can attach to a bug report. The path
/// of the home folder is shortened to ~. Beyond 1 MB a new file begins, and one old file is kept.
/// </summary>
public sealed class LocalLog : IAnalytics
{
    const long MaxBytes = 1 << 20;   // of the file, before a new one begins

    static readonly string home = Environment.GetFolderPath(Environment.SpecialFolder.UserProfile);

    readonly string file;
    readonly Lock writing = new();

    /// <summary>The path of the log file in a folder.</summary>
    public static string FileIn(string folder) => Path.Combine(folder, "notes.log");

    /// <summary>Starts writing the errors of <see cref="Engine.Log"/>, too.</summary>
    public LocalLog(string folder)
    {
        file = FileIn(folder);
        Engine.Log.Written += OnWritten;
    }

    public void Log(string eventName, ReadOnlySpan<(string Name, object Value)> parameters)
    {
        var line = new StringBuilder(eventName);
        foreach (var (name, value) in parameters) line.Append(CultureInfo.InvariantCulture, $" {name}={value}");
        Write(line.ToString().ReplaceLineEndings(" "));
    }

    /// <summary>Writes errors to the file, and ignores everything else.</summary>
    void OnWritten(LogLevel level, string text, string? trace)
    {
        if (level == LogLevel.Error) Write($"ERROR {text}{(trace == null ? "" : Environment.NewLine + trace)}");
    }

    /// <summary>Appends a line with the current time to the file.</summary>
    void Write(string line)
    {
        if (home.Length > 1) line = line.Replace(home, "~");
        lock (writing)
            try
            {
                Directory.CreateDirectory(Path.GetDirectoryName(file)!);
                if (File.Exists(file) && new FileInfo(file).Length > MaxBytes) File.Move(file, file + ".old", overwrite: true);
                File.AppendAllText(file, $"{DateTime.UtcNow:yyyy-MM-ddTHH:mm:ssZ} {line}{Environment.NewLine}");
            }
            catch (Exception error) when (error is IOException or UnauthorizedAccessException) { }   // the game runs on without its log file
    }
}
