using System.Globalization;
using Engine;
using Engine.Storage;
using Engine.Time;
using Game.Core;
using Game.Core.Data.Localization;
using Game.Shell.Services;

namespace Game.Shell.Popups;

/// <summary>Now and then, after a success, players are asked what they think of the game.</summary>
public static class Opinion
{
    const string LastAsked = "LastRateTime";

    /// <summary>Null if the player was never asked.</summary>
    public static double? HoursSinceLast =>
        DateTime.TryParseExact(Preferences.GetText(LastAsked), "o", CultureInfo.InvariantCulture, DateTimeStyles.RoundtripKind, out var last)
            ? (TimeManager.GetCurrentTime() - last).TotalHours : null;

    /// <summary>Asks, thanks, and goes on whatever comes of it.</summary>
    public static async Task Ask(Action then)
    {
        var began = Clock.RealNow;
        var wasAsked = false;
        try { wasAsked = await ReviewHandler.Request(); }
        catch (Exception error) { Log.Error(error, "asking for a review"); }
        Preferences.Set(LastAsked, TimeManager.GetCurrentTime().ToString("o", CultureInfo.InvariantCulture));

        // An answer within a second: nothing was shown.
        if (wasAsked && Clock.RealNow - began >= 1) await MessagePanel.Say(LocalizationHandler.GetText("Common/ThankForRate", "Thanks for reviewing"));
        then();
    }
}
