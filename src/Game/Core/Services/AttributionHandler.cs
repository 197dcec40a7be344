using Engine.Storage;

namespace Game.Core.Services;

/// <summary>A service that records where players got the game, and the revenue from advertisements they see.</summary>
public interface IAttribution
{
    /// <summary>Called once per machine, at the first start of the game.</summary>
    void FirstStart(string version, string source);
    void TrackRevenue(ImpressionData impression);
}

/// <summary>Reports the first start of the game, and later advertising revenue, to the attribution service.</summary>
public static class AttributionHandler
{
    const string FirstVersion = "FirstVersion";   // this preference holds the version that was started first

    /// <summary>The attribution service in use.</summary>
    public static IAttribution Tracker { get; set; } = new LoggedAttribution();

    /// <summary>Where the player got the game, such as the name of a shop. It comes from the program's command line.</summary>
    public static string Source { get; set; } = "";

    /// <summary>Reports the first start ever on this machine, and from now on all advertising revenue.</summary>
    public static void Init()
    {
        AdRevenueTracker.sendRevenueEvent -= Track;
        AdRevenueTracker.sendRevenueEvent += Track;
        if (Preferences.Has(FirstVersion)) return;
        Preferences.Set(FirstVersion, CrashReports.Version);
        Tracker.FirstStart(CrashReports.Version, Source);
    }

    static void Track(ImpressionData impression) => Tracker.TrackRevenue(impression);
}

/// <summary>The default: reports the first start as an analytics event. Advertisements are reported as events anyway.</summary>
sealed class LoggedAttribution : IAttribution
{
    public void FirstStart(string version, string source) => AnalyticsController.LogEvent("first_start", ("version", version), ("source", source));
    public void TrackRevenue(ImpressionData impression) { }
}
