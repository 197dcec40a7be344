namespace Game.Core.Services;

/// <summary>Takes notes of what players do. Whoever wants to know more than the local notes puts a service of his own in its place.</summary>
public interface IAnalytics
{
    void Log(string eventName, ReadOnlySpan<(string Name, object Value)> parameters);
}

/// <summary>The events that the game reports, by name.</summary>
public static class AnalyticsController
{
    /// <summary>None until the program has chosen one. Events before that, or before services can be used, are dropped.</summary>
    public static IAnalytics? Service { get; set; }

    /// <summary>A service that fails must not disturb the game.</summary>
    public static void LogEvent(string eventName, params ReadOnlySpan<(string Name, object Value)> parameters)
    {
        if (!CloudServicesManager.isReady) return;
        try { Service?.Log(eventName, parameters); }
        catch (Exception error) { Engine.Log.Error(error, $"reporting {eventName}"); }
    }

    /// <summary>An advertisement was seen.</summary>
    public static void SendRevenue(ImpressionData seen)
    {
        var parameters = new List<(string, object)>();
        var texts = new[] { ("ad_platform", seen.platform), ("ad_source", seen.adNetwork), ("ad_unit_name", seen.adUnit), ("ad_format", seen.adFormat) };
        foreach (var (name, value) in texts)
            if (!string.IsNullOrEmpty(value)) parameters.Add((name, value));
        LogEvent("ad_impression", [.. parameters, ("currency", seen.currencyCode), ("value", seen.revenue)]);
    }
}
