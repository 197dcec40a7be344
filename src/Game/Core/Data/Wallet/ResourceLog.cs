namespace Game.Core.Data.Wallet;

/// <summary>
/// Hears of everything that players earn, spend and buy, and of their levels. Nobody listens until a service puts
/// itself into <see cref="Current"/>.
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
    public static IResourceLog Current { get; set; } = new Silence();

    sealed class Silence : IResourceLog;
}
