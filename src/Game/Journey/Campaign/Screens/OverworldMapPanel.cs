using Engine.Objects;
using Game.Core.Data;
using Game.Core.Data.Saves;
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

    static UserData User => DataManager.Instance.userSaveData;

    /// <summary>Shows the map, and announces a game mode or tower season that is new to the player.</summary>
    public void SetUp()
    {
        User.onLevelUp -= OnLevelUp;
        User.onLevelUp += OnLevelUp;
        Show();
        if (ModeNews.Next() is { } news) news.Tell(goes => { if (goes) news.Door.Open(); });
    }

    public override void Refresh()
    {
        var levels = SheetDataManager.Instance.functionUnlockData;
        icons[0].SetUp(0, static () => CampaignModePanel.Create(static panel => panel.SetUp()), WaitingRun.InDungeons);
        icons[1].SetUp(levels.LevelOf(FunctionType.Challenges), DungeonModesFeature.Challenges.Open, WaitingRun.InChallenges);
        icons[2].SetUp(levels.LevelOf(FunctionType.Tower), DungeonModesFeature.Tower.Open);
        icons[3].SetUp(OverworldPlaceIcon.NotAvailable, FeatureRegistry.ComingSoon);
    }

    /// <summary>Updates the locks when the account level rises, such as by the rewards of a raid.</summary>
    void OnLevelUp(UserData user, int level) => Refresh();

    /// <summary>Returns to the village.</summary>
    public override void Close()
    {
        if (Scenes.ActiveName == SceneKey.MENU) Door.Parse("Village").Open();
        Hide();
    }

    protected override void OnDisabled()
    {
        if (DataManager.Instance is { isInit: true }) User.onLevelUp -= OnLevelUp;
        base.OnDisabled();
    }
}
