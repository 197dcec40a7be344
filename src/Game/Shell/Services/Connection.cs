using System.Net.NetworkInformation;
using Game.Core.Data.Localization;
using Game.Shell.Popups;

namespace Game.Shell.Services;

/// <summary>Whether the game can reach the world outside this machine, and what the player hears if it cannot.</summary>
public static class Connection
{
    static bool hasToldOffline;

    /// <summary>Some service outside this machine is used, such as a real store or a leaderboard. It says so itself.</summary>
    public static bool NeedsNetwork { get; set; }

    /// <summary>Always true while nothing outside this machine is needed.</summary>
    public static bool IsOnline => !NeedsNetwork || NetworkInterface.GetIsNetworkAvailable();

    /// <summary>For what cannot go on without a network: answers each time, and tells the player if there is none.</summary>
    public static bool RequireInternet()
    {
        if (IsOnline) return true;
        Tell("Loading/NoConnection", "Please turn on your internet connection");
        return false;
    }

    /// <summary>Tells the player once that there is no network, and again after it has been there.</summary>
    public static void CheckInternet()
    {
        if (IsOnline) hasToldOffline = false;
        else if (!hasToldOffline)
        {
            hasToldOffline = true;
            Tell("Common/NoInternet", "No connection. Please try again");
        }
    }

    static void Tell(string key, string english) => MessagePanel.Create(panel => panel.SetUp(LocalizationHandler.GetText(key, english)));
}
