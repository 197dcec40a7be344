using System.Globalization;
using Engine;
using Engine.Storage;
using Engine.Time;
using Game.Core;
using Game.Core.Data.Localization;
using Game.Shell.Services;

namespace Game.Shell.Popups;

/// <summary>Asks the player for a review, and remembers when. The callers decide how often.</summary>
public static class ReviewRequest
{
    const string LastRequestKey = "LastRateTime";   // a preference

    /// <summary>Hours since the player was last asked; null if never.</summary>
    public static double? HoursSinceLast =>
        DateTime.TryParseExact(Preferences.GetText(LastRequestKey), "o", CultureInfo.InvariantCulture, DateTimeStyles.RoundtripKind, out var last)
            ? (TimeManager.GetCurrentTime() - last).TotalHours : null;

    /// <summary>
    /// Asks for a review, stores the time and thanks players who gave one. Then calls back, even if asking has failed.
    /// </summary>
    public static async Task Ask(Action then)
    {
        var began = Clock.RealNow;
        var hasReviewed = false;
        try { hasReviewed = await ReviewHandler.Request(); }
        catch (Exception error) { Log.Error(error, "asking for a review"); }
        Preferences.Set(LastRequestKey, TimeManager.GetCurrentTime().ToString("o", CultureInfo.InvariantCulture));

        // A request that ends within a second has shown nothing.
        if (hasReviewed && Clock.RealNow - began >= 1) await MessagePanel.Say(LocalizationHandler.GetText("Common/ThankForRate", "Thanks for reviewing"));
        then();
    }
}
