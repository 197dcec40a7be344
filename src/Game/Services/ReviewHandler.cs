namespace Game.Services;

/// <summary>Asks players what they think of the game.</summary>
public static class ReviewHandler
{
    /// <summary>Answers whether the player was asked. There is no store to ask in unless one is put in here.</summary>
    public static Func<Task<bool>> Service { get; set; } = static () => Task.FromResult(false);

    public static Task<bool> Request() => Service();
}
