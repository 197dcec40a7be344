using Engine.Time;

namespace Trials;

/// <summary>
/// Files are read and saves written beside the game, for as long as that takes. Here a frame waits for them, and every
/// game begins at the same noon: the same seed always plays the same run.
/// </summary>
sealed class RepeatableGame : HeadlessGame
{
    static readonly DateTime noon = new(2025, 6, 4, 12, 0, 0);

    public RepeatableGame() => Clock.Calendar = static () => noon.AddSeconds(Clock.Frames / 60.0);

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
