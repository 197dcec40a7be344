namespace ContentBuilder;

/// <summary>
/// Shows the progress of a job that takes more than a second. It writes directly to the terminal that ./play, ./test and
/// the others pass on, because a build hides all output.
/// </summary>
/// <param name="all">The effort of the whole job, in any unit.</param>
sealed class ProgressLine(string job, long all) : IDisposable
{
    readonly StreamWriter? terminal = OpenTerminal();   // null: no progress is shown
    readonly long start = Environment.TickCount64;   // time in milliseconds
    long done;   // effort so far, of "all"
    long shown = -1;   // the last percentage on the terminal; -1 before the first

    public void Add(long effort)
    {
        if (terminal == null) return;
        lock (terminal)
        {
            done += effort;
            var percent = 100 * done / all;
            if (percent == shown || Environment.TickCount64 - start < 1000) return;
            shown = percent;
            terminal.Write($"\r{job} {percent} %");
        }
    }

    public void Dispose()
    {
        if (shown >= 0) terminal?.Write("\r\e[K");   // clears the line
        terminal?.Dispose();
    }

    static StreamWriter? OpenTerminal()
    {
        if (Environment.GetEnvironmentVariable("PROGRESS_TERMINAL") is not { Length: > 0 } name) return null;
        try { return new StreamWriter(new FileStream(name, FileMode.Open, FileAccess.Write)) { AutoFlush = true }; }
        catch (Exception error) when (error is IOException or UnauthorizedAccessException) { return null; }
    }
}
