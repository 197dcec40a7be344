namespace Game.Core.Data.Wallet;

/// <summary>
/// Receives everything that players earn, spend and buy, and their new levels and ranks. A service sets itself as
/// <see cref="ResourceLog.Current"/>; by default nothing is recorded.
/// </summary>
public interface IResourceLog
{
    void LogItemEarn(string id, int amount, Place place, int remainingValue, int totalEarn, Place adLocation) { }
    void LogItemSpend(string id, int amount, Place place, int remainingValue, int totalSpend) { }
    void LogBuyResource(string productId, string id, int quantity, Place source) { }
    void LogLevelUp(int level) { }
    void LogRankUp(int rank) { }
}

public static class ResourceLog
{
    public static IResourceLog Current { get; set; } = new NoLog();

    sealed class NoLog : IResourceLog;
}
