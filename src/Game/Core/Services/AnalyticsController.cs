namespace Game.Core.Services;

/// <summary>A service that records what players do. <see cref="LocalLog"/> writes it to a file on the player's machine.</summary>
public interface IAnalytics
{
    void Log(string eventName, ReadOnlySpan<(string Name, object Value)> parameters);
}

/// <summary>Reports events to the analytics service.</summary>
public static class AnalyticsController
{
    /// <summary>Set by the program. Events are dropped while there is no service, or outside services are not ready.</summary>
    public static IAnalytics? Service { get; set; }

    /// <summary>Reports an event. Errors of the service are only logged.</summary>
    public static void LogEvent(string eventName, params ReadOnlySpan<(string Name, object Value)> parameters)
    {
        if (!CloudServicesManager.isReady) return;
        try { Service?.Log(eventName, parameters); }
        catch (Exception error) { Engine.Log.Error(error, $"reporting {eventName}"); }
    }

    /// <summary>Reports an advertisement that was shown, and what it has earned, as an event.</summary>
    public static void SendRevenue(ImpressionData seen)
    {
        var parameters = new List<(string, object)>();
        var texts = new[] { ("ad_platform", seen.platform), ("ad_source", seen.adNetwork), ("ad_unit_name", seen.adUnit), ("ad_format", seen.adFormat) };
        foreach (var (name, value) in texts)
            if (!string.IsNullOrEmpty(value)) parameters.Add((name, value));
        LogEvent("ad_impression", [.. parameters, ("currency", seen.currencyCode), ("value", seen.revenue)]);
    }
}
