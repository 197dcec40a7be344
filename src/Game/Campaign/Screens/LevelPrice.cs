/*
 * Looks up a level's energy price in the game's data, one for sub-levels and one for the rest, and
 * charges it; when the purchase fails, the player gets a message and the caller gets false.
 */
using Game.Data;
using Game.Data.Localization;
using Game.Data.Wallet;
using Game.Shell.Popups;

namespace Game.Campaign.Screens;

/// <summary>What a level costs, and paying it.</summary>
static class LevelPrice
{
    public static int Of(CampaignLevel.LevelInfo level) =>
        level.IsSubLevel() ? SheetDataManager.Instance.gameInfo.energyChallengeRequire : SheetDataManager.Instance.gameInfo.energyCampaignRequire;

    /// <summary>Says so if the player cannot.</summary>
    public static bool Pay(CampaignLevel.LevelInfo level)
    {
        if (PurchaseHandler.Purchase(Of(level), CurrencyType.energy, Place.Adventure)) return true;
        MessagePanel.Create(static panel => panel.SetUp(LocalizationHandler.GetText("Common/NoEnergy")));
        return false;
    }
}
