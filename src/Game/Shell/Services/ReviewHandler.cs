using Game.Shell.Popups;

namespace Game.Shell.Services;

/// <summary>Asks players for a review.</summary>
public static class ReviewHandler
{
    /// <summary>Asks for a review and returns whether the player has just given one. The game's own panel, unless a store replaces it.</summary>
    public static Func<Task<bool>> Service { get; set; } = ReviewPanel.Ask;

    public static Task<bool> Request() => Service();
}
