using System.Diagnostics;
using Engine.Drawing;

namespace Desktop;

/// <summary>Measures how many pictures are drawn per second, and how smoothly, for --no-limit and ./bench.</summary>
sealed class Tally
{
    const double WarmUpSeconds = 2;   // after the first picture: textures are uploaded and code is compiled

    readonly Stopwatch watch = new();
    double firstMilliseconds;
    int counted;
    double longestFrame;   // milliseconds
    readonly List<double> panels = [];   // milliseconds from the request of each panel until it has appeared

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

    /// <param name="milliseconds">For the frame and its picture.</param>
    public void AddFrame(double milliseconds) => longestFrame = Math.Max(longestFrame, milliseconds);

    public void AddPanel(double milliseconds) => panels.Add(milliseconds);

    /// <summary>Starts counting again from now.</summary>
    public void Restart()
    {
        (counted, longestFrame) = (0, 0);
        panels.Clear();
        watch.Restart();
    }

    public string Smoothness => FormattableString.Invariant(
        $"longest frame {longestFrame:0.0} ms, panels after {panels.Order().ElementAtOrDefault(panels.Count / 2):0} ms, at most {panels.Append(0).Max():0} ms");

    public override string ToString() => FormattableString.Invariant(
        $"first picture after {firstMilliseconds:0} ms, then {counted / Math.Max(0.001, watch.Elapsed.TotalSeconds - WarmUpSeconds):0.0} pictures per second");
}
