using Engine.Storage;

namespace Game.Core.Services;

/// <summary>Wants to know where players come from.</summary>
public interface IAttribution
{
    void FirstStart(string version, string source);
    void TrackRevenue(ImpressionData impression);
}

/// <summary>Tells once where a player has come from. Unless a tracker is put in, only the local notes hear it.</summary>
public static class AttributionHandler
{
    const string FirstVersion = "FirstVersion";

    public static IAttribution Tracker { get; set; } = new NotedAttribution();

    /// <summary>What has led to the game: a shop, a friend. Whoever starts the program may say it.</summary>
    public static string Source { get; set; } = "";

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

/// <summary>Keeps it in the notes on the player's machine. Impressions stand there already.</summary>
sealed class NotedAttribution : IAttribution
{
    public void FirstStart(string version, string source) => AnalyticsController.LogEvent("first_start", ("version", version), ("source", source));
    public void TrackRevenue(ImpressionData impression) { }
}
