using Game.Core;

namespace Game.Shell.Features;

/// <summary>Something that the player works towards; the village's strip names the one that matters most.</summary>
/// <param name="Icon">The name of its drawing.</param>
/// <param name="Share">How near its end is: 0 to 1.</param>
/// <param name="Detail">The same in short words, as 3/4.</param>
/// <param name="Go">Leads to where it goes on, or claims it.</param>
/// <param name="IsReady">Nothing is left to do but to claim it.</param>
public sealed record Goal(string Icon, string Title, float Share, string Detail, Action Go, bool IsReady = false)
{
    /// <summary>So many of so many.</summary>
    public Goal(string icon, string title, (int Done, int Of) progress, Action go, bool isReady = false)
        : this(icon, title, progress.Done / (float)Math.Max(1, progress.Of), Words(progress), go, isReady) { }

    static string Words((int Done, int Of) progress) => $"{GameUtility.Amount(progress.Done)}/{GameUtility.Amount(progress.Of)}";
}
