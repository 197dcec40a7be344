using System.Diagnostics;
using Engine.Drawing;

namespace Desktop;

/// <summary>Measures how many pictures are drawn per second, for --no-limit and ./bench.</summary>
sealed class Tally
{
    const double WarmUpSeconds = 2;   // after the first picture: textures are uploaded and code is compiled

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

    /// <summary>Starts counting again from now.</summary>
    public void Restart()
    {
        counted = 0;
        watch.Restart();
    }

    public override string ToString() => FormattableString.Invariant(
        $"first picture after {firstMilliseconds:0} ms, then {counted / Math.Max(0.001, watch.Elapsed.TotalSeconds - WarmUpSeconds):0.0} pictures per second");
}
