using Engine.Objects;
using Game.Core.Data;
using Game.Core.Registry;
using Game.Journey.DungeonModes;
using Game.Shell.Features;
using Game.Shell.Panels;
using Game.Shell.Start;

namespace Game.Journey.Campaign.Screens;

/// <summary>The overworld map with four places, each open from an account level on.</summary>
public sealed class OverworldMapPanel : SinglePanel<OverworldMapPanel>
{
    public List<OverworldPlaceIcon> icons = [];   // campaign and dungeons, challenges, tower, and one that is not available yet

    /// <summary>Shows the map, and announces a game mode or tower season that is new to the player.</summary>
    public void SetUp()
    {
        Show();
        var levels = SheetDataManager.Instance.functionUnlockData;
        icons[0].SetUp(0, static () => CampaignModePanel.Create(static panel => panel.SetUp()), WaitingRun.InDungeons);
        icons[1].SetUp(levels.LevelOf(FunctionType.Challenges), DungeonModesFeature.Challenges.Open, WaitingRun.InChallenges);
        icons[2].SetUp(levels.LevelOf(FunctionType.Tower), DungeonModesFeature.Tower.Open);
        icons[3].SetUp(OverworldPlaceIcon.NotAvailable, FeatureRegistry.ComingSoon);
        if (ModeNews.Next() is { } news) news.Tell(goes => { if (goes) news.Door.Open(); });
    }

    /// <summary>Returns to the village.</summary>
    public override void Close()
    {
        if (Scenes.ActiveName == SceneKey.MENU) Door.Parse("Village").Open();
        Hide();
    }
}
