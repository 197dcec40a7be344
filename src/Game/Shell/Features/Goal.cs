using Game.Core;

namespace Game.Shell.Features;

/// <summary>Something that the player can work towards. The village shows the most important one.</summary>
/// <param name="Icon">The name of its drawing.</param>
/// <param name="Title">What to do, in the current language.</param>
/// <param name="Progress">The progress, from 0 to 1.</param>
/// <param name="Detail">The progress as a short text, such as 3/4.</param>
/// <param name="Go">Opens the place where the goal can be reached, or claims the reward.</param>
/// <param name="IsReady">The reward can be claimed.</param>
public sealed record Goal(string Icon, string Title, float Progress, string Detail, Action Go, bool IsReady = false)
{
    /// <summary>A goal whose progress is a number of steps, shown as 3/4.</summary>
    public Goal(string icon, string title, (int Done, int Of) progress, Action go, bool isReady = false)
        : this(icon, title, progress.Done / (float)Math.Max(1, progress.Of), StepsText(progress), go, isReady) { }

    static string StepsText((int Done, int Of) progress) => $"{GameUtility.Amount(progress.Done)}/{GameUtility.Amount(progress.Of)}";
}
