namespace Trials;

/// <summary>
/// Files are read and saves written beside the game, for as long as that takes. Here a frame waits for them: the same
/// seed always plays the same run.
/// </summary>
sealed class RepeatableGame : HeadlessGame
{
    public override void Frame()
    {
        while (IsWorkingBeside) Thread.Yield();
        base.Frame();
    }

    static bool IsWorkingBeside
    {
        get
        {
            ThreadPool.GetMaxThreads(out var all, out _);
            ThreadPool.GetAvailableThreads(out var free, out _);
            return free < all || ThreadPool.PendingWorkItemCount > 0;
        }
    }
}
