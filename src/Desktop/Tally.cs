using System.Diagnostics;
using Engine.Drawing;

namespace Desktop;

/// <summary>How fast pictures come: told when the program runs without a limit, for ./bench.</summary>
sealed class Tally
{
    const double WarmUpSeconds = 2;   // after the first picture: textures are sent, code becomes fast

    readonly Stopwatch watch = new();
    double firstMilliseconds;
    int counted;

    public void Add(DrawList shown)
    {
        if (shown.Commands.IsEmpty) return;
        if (firstMilliseconds == 0)
        {
            firstMilliseconds = (DateTime.Now - Process.GetCurrentProcess().StartTime).TotalMilliseconds;
            watch.Start();
        }
        if (watch.Elapsed.TotalSeconds > WarmUpSeconds) counted++;
    }

    /// <summary>Only what comes from now on counts.</summary>
    public void Restart()
    {
        counted = 0;
        watch.Restart();
    }

    public override string ToString() => FormattableString.Invariant(
        $"first picture after {firstMilliseconds:0} ms, then {counted / Math.Max(0.001, watch.Elapsed.TotalSeconds - WarmUpSeconds):0.0} pictures per second");
}
