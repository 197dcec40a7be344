using System.Net.NetworkInformation;
using Game.Core.Data.Localization;
using Game.Shell.Popups;

namespace Game.Shell.Services;

/// <summary>Checks the internet connection and tells the player if there is none.</summary>
public static class Connection
{
    static bool hasToldOffline;   // since the connection was last available

    /// <summary>Set by services that need the network, such as an online store or leaderboard.</summary>
    public static bool NeedsNetwork { get; set; }

    /// <summary>Always true as long as no service needs the network.</summary>
    public static bool IsOnline => !NeedsNetwork || NetworkInterface.GetIsNetworkAvailable();

    /// <summary>For actions that need the network. Returns whether there is a connection, and tells the player if not.</summary>
    public static bool RequireInternet()
    {
        if (IsOnline) return true;
        Tell("Loading/NoConnection", "Please turn on your internet connection");
        return false;
    }

    /// <summary>Tells the player that there is no connection: once, until it has been available again.</summary>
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
