/*
 * Shows the world map and gives its four place icons a level and an action each. The first icon,
 * at level 0, leads to the campaign chapters; the other three only bring up a short notice.
 */
using Engine.Objects;
using Game.Data;
using Game.Data.Localization;
using Game.Registry;
using Game.Shell.Home;
using Game.Shell.Panels;
using Game.Shell.Popups;
using Game.Shell.Start;

namespace Game.Campaign.Screens;

/// <summary>The map of the world: four places, each open from some account level on.</summary>
public sealed class OverworldMapPanel : SinglePanel<OverworldMapPanel>
{
    /// <summary>
    /// Positions in unlockLevels, equal to the numbers of Challenges and Tower in FunctionType.
    /// </summary>
    const int ChallengeTiers = 11, Tower = 10;

    public List<OverworldPlaceIcon> icons = [];

    public void SetUp()
    {
        Show();
        var levels = SheetDataManager.Instance.functionUnlockData.unlockLevels;
        icons[0].SetUp(0, static () => CampaignModePanel.Create(static panel => panel.SetUp(CampaignModePanel.Chapters)));
        icons[1].SetUp(levels[ChallengeTiers], ComingSoon);
        icons[2].SetUp(levels[Tower], ComingSoon);
        icons[3].SetUp(OverworldPlaceIcon.Never, ComingSoon);
    }

    static void ComingSoon() => QuickMessagePopup.Instance?.SetUp(LocalizationHandler.GetText("Adventure/ComingSoon"));

    public override void Close()
    {
        // Home is set up again only over the menu scene; elsewhere closing just hides the map.
        if (Scenes.ActiveName == SceneKey.MENU) HomeController.Instance?.SetUp();
        Hide();
    }
}
