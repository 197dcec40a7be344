using System.Net.NetworkInformation;
using Game.Data.Localization;
using Game.Shell.Popups;

namespace Game;

partial class GameUtility
{
    static bool hasToldOffline;

    /// <summary>Tells the player once that there is no network, and again after it has been there.</summary>
    public static void CheckInternet()
    {
        if (NetworkInterface.GetIsNetworkAvailable()) hasToldOffline = false;
        else if (!hasToldOffline)
        {
            hasToldOffline = true;
            MessagePanel.Create(static panel => panel.SetUp(LocalizationHandler.GetText("Common/NoInternet", "No connection. Please try again")));
        }
    }
}
