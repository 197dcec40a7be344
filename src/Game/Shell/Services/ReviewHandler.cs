using Game.Shell.Popups;

namespace Game.Shell.Services;

/// <summary>Asks players what they think of the game.</summary>
public static class ReviewHandler
{
    /// <summary>Answers whether the player has said something: to the game's own panel, unless a store is put in here.</summary>
    public static Func<Task<bool>> Service { get; set; } = ReviewPanel.Ask;

    public static Task<bool> Request() => Service();
}
