using Engine.Objects;
using Game.Core.Data.Saves;
using Game.Core.Registry;
using Game.Journey.DungeonModes.Select;
using Game.Shell.Features;
using Game.Shell.Panels;
using Game.Shell.Start;

namespace Game.Journey.Campaign.Screens;

/// <summary>A screen with two modes: the dungeons, and the chapters of the campaign.</summary>
[Template("ChapterSelect")]
public sealed class CampaignModePanel : SinglePanel<CampaignModePanel>
{
    public const int Dungeons = 0, Chapters = 1;   // the two modes

    public List<Panel> panels = [];   // one for each mode
    public List<GameObject> modeBtns = [], titles = [];   // for each mode: the button that opens it, and its title

    public GameObject village = null!;   // the background of the dungeons
    public GameObject backBtn = null!;

    int current = -1;   // the open mode; -1 for none

    public override void PostInit()
    {
        base.PostInit();
        foreach (var panel in panels) panel.PostInit();
    }

    /// <summary>Opens the screen in the mode in which the player continues.</summary>
    public void SetUp() => SetUp(ContinuesInDungeons ? Dungeons : Chapters);

    /// <summary>Opens the screen in a mode: <see cref="Dungeons"/> or <see cref="Chapters"/>.</summary>
    public void SetUp(int mode)
    {
        Show();
        if (mode == current) current = -1;
        SetMode(mode);
    }

    /// <summary>Switches to the panel of a mode.</summary>
    public void SetMode(int mode)
    {
        if (current >= 0) panels[current].Close();
        current = mode;
        for (var i = 0; i < modeBtns.Count; i++) (modeBtns[i].Shown, titles[i].Shown) = (i != mode && !IsLearningDungeons, i == mode);
        village.Shown = mode == Dungeons;
        backBtn.Shown = !IsLearningDungeons;
        if (panels[mode] is ChapterSelectPanel chapters) chapters.SetUp(DataManager.Instance.campaignSaveData.chapter - 1);
        else if (panels[mode] is DungeonModeSelectPanel dungeons) dungeons.SetUp();
    }

    /// <summary>Only the dungeons are open: the first one is the next lesson.</summary>
    public static bool IsLearningDungeons =>
        DataManager.Instance is { campaignSaveData.isTutorialFinished: true, userSaveData.Lesson: VillageLesson.FirstRun, dungeonSave.currentDungeon: 0 };

    /// <summary>The player continues with a dungeon: it is the next lesson, or the campaign has been won.</summary>
    public static bool ContinuesInDungeons => IsLearningDungeons || DataManager.Instance.campaignSaveData.IsWon;

    /// <summary>
    /// Returns to the overworld map, or to the village if the map is not open. Ignored while only the dungeons are open.
    /// </summary>
    public override void Close()
    {
        if (IsLearningDungeons) return;
        base.Close();
        if (Scenes.ActiveName == SceneKey.MENU && OverworldMapPanel.Instance is not { Object.Shown: true }) Door.Parse("Village").Open();
    }
}
