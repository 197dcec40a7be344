using Game.Shell.Popups;

namespace Game.Shell.Services;

/// <summary>Asks players for a review.</summary>
public static class ReviewHandler
{
    /// <summary>Returns whether the player has answered. Shows the game's own panel unless a store replaces this function.</summary>
    public static Func<Task<bool>> Service { get; set; } = ReviewPanel.Ask;

    public static Task<bool> Request() => Service();
}
