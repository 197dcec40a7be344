using System.Globalization;
using Engine;
using Engine.Storage;
using Engine.Time;
using Game.Core;
using Game.Core.Data.Localization;
using Game.Shell.Services;

namespace Game.Shell.Popups;

/// <summary>Asks players for a review now and then, after a success.</summary>
public static class ReviewRequest
{
    const string LastRequestKey = "LastRateTime";

    /// <summary>Null if the player has never been asked.</summary>
    public static double? HoursSinceLast =>
        DateTime.TryParseExact(Preferences.GetText(LastRequestKey), "o", CultureInfo.InvariantCulture, DateTimeStyles.RoundtripKind, out var last)
            ? (TimeManager.GetCurrentTime() - last).TotalHours : null;

    /// <summary>Asks for a review, stores the time, thanks the player, and continues even if something fails.</summary>
    public static async Task Ask(Action then)
    {
        var began = Clock.RealNow;
        var wasAsked = false;
        try { wasAsked = await ReviewHandler.Request(); }
        catch (Exception error) { Log.Error(error, "asking for a review"); }
        Preferences.Set(LastRequestKey, TimeManager.GetCurrentTime().ToString("o", CultureInfo.InvariantCulture));

        // A request that ends within a second has shown nothing.
        if (wasAsked && Clock.RealNow - began >= 1) await MessagePanel.Say(LocalizationHandler.GetText("Common/ThankForRate", "Thanks for reviewing"));
        then();
    }
}
