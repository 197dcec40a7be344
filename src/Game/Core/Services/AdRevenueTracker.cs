using System.Globalization;

namespace Game.Core.Services;

/// <summary>One advertisement that was seen, and what it has earned.</summary>
/// <param name="platform">The service that showed it, and of its networks the one that filled it.</param>
public readonly record struct ImpressionData(double revenue, string platform, string currencyCode, string adFormat,
    string? adNetwork = null, string? adUnit = null)
{
    public override string ToString() => string.Create(CultureInfo.InvariantCulture,
        $"Revenue:{revenue}\tPlatform:{platform}\tCode:{currencyCode}\tNetwork:{adNetwork}\tUnit:{adUnit}\tFormat:{adFormat}");
}

/// <summary>Networks report here what they have shown, whatever they are; those who want to know listen.</summary>
public static class AdRevenueTracker
{
    public static event Action<ImpressionData>? sendRevenueEvent;

    public static void Send(ImpressionData impression) => sendRevenueEvent?.Invoke(impression);
}
