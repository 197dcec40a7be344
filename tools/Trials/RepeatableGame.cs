namespace Trials;

/// <summary>
/// A game in which the same seed always gives the same run: each frame waits until all files are read and written, which
/// normally happens in the background.
/// </summary>
sealed class RepeatableGame : HeadlessGame
{
    public override void Frame()
    {
        while (HasBackgroundWork) Thread.Yield();
        base.Frame();
    }

    /// <summary>Whether other threads still work or wait for their turn.</summary>
    static bool HasBackgroundWork
    {
        get
        {
            ThreadPool.GetMaxThreads(out var all, out _);
            ThreadPool.GetAvailableThreads(out var free, out _);
            return free < all || ThreadPool.PendingWorkItemCount > 0;
        }
    }
}
