namespace Game.Services;

/// <summary>Takes notes of what players do. Whoever wants to know more than the local notes puts a service of his own in its place.</summary>
public interface IAnalytics
{
    void Log(string eventName, ReadOnlySpan<(string Name, object Value)> parameters);
}

/// <summary>The events that the game reports, by name.</summary>
public static class AnalyticsController
{
    /// <summary>None until the program has chosen one: events before that are dropped.</summary>
    public static IAnalytics? Service { get; set; }

    /// <summary>A service that fails must not disturb the game.</summary>
    public static void LogEvent(string eventName, params ReadOnlySpan<(string Name, object Value)> parameters)
    {
        try { Service?.Log(eventName, parameters); }
        catch (Exception error) { Engine.Log.Error(error, $"reporting {eventName}"); }
    }
}
