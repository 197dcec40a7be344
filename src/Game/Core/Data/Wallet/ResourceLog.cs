namespace Game.Core.Data.Wallet;

/// <summary>
/// Receives everything that players earn, spend and buy, and their new levels and ranks. A service sets itself as
/// <see cref="ResourceLog.Current"/>; by default nothing is recorded.
/// </summary>
public interface IResourceLog
{
    /// <param name="remainingValue">The amount before the change.</param>
    void LogItemEarn(string id, int amount, Place place, int remainingValue, int totalEarn, Place adLocation) { }

    /// <param name="remainingValue">The amount before the change.</param>
    void LogItemSpend(string id, int amount, Place place, int remainingValue, int totalSpend) { }
    void LogBuyResource(string productId, string id, int quantity, Place source) { }
    void LogLevelUp(int level) { }
    void LogRankUp(int rank) { }
}

/// <summary>Reports what players earn, spend and buy to the current <see cref="IResourceLog"/>.</summary>
public static class ResourceLog
{
    public static IResourceLog Current { get; set; } = new NoLog();

    /// <summary>Reports a change of an amount as earned, spent or, with a product, as bought.</summary>
    /// <param name="change">Below 0 for spending.</param>
    /// <param name="before">The amount before the change.</param>
    public static void LogChange(string id, int change, Place place, int before,
        int totalSpent = 0, int totalEarned = 0, Place adLocation = Place.None, string? productId = null)
    {
        if (change < 0) Current.LogItemSpend(id, -change, place, before, totalSpent);
        else if (change > 0 && productId != null) Current.LogBuyResource(productId, id, change, place);
        else if (change > 0) Current.LogItemEarn(id, change, place, before, totalEarned, adLocation);
    }

    sealed class NoLog : IResourceLog;
}
