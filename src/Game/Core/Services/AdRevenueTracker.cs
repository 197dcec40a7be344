using System.Globalization;

namespace Game.Core.Services;

/// <summary>An advertisement that was shown, and what it has earned.</summary>
/// <param name="platform">The service that showed it; <paramref name="adNetwork"/> is the network that supplied it.</param>
public readonly record struct ImpressionData(double revenue, string platform, string currencyCode, string adFormat,
    string? adNetwork = null, string? adUnit = null)
{
    public override string ToString() => string.Create(CultureInfo.InvariantCulture,
        $"Revenue:{revenue}\tPlatform:{platform}\tCode:{currencyCode}\tNetwork:{adNetwork}\tUnit:{adUnit}\tFormat:{adFormat}");
}

/// <summary>All advertising services report here what they have shown; analytics and attribution listen.</summary>
public static class AdRevenueTracker
{
    /// <summary>Raised after each advertisement that was shown.</summary>
    public static event Action<ImpressionData>? sendRevenueEvent;

    public static void Send(ImpressionData impression) => sendRevenueEvent?.Invoke(impression);
}
