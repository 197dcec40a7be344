using Engine.Objects;
using Engine.Time;
using Game.Core.Data.Saves;
using Game.Core.Registry;
using Game.Journey.DungeonModes.Select;
using Game.Shell.Features;
using Game.Shell.Panels;
using Game.Shell.Start;

namespace Game.Journey.Campaign.Screens;

/// <summary>Holds the dungeons and the chapters of the campaign, and switches between them.</summary>
[Template("ChapterSelect")]
public sealed class CampaignModePanel : SinglePanel<CampaignModePanel>
{
    public const int Dungeons = 0, Chapters = 1;
    const double Pause = 1;   // seconds between two switches

    /// <summary>The screen of each mode, and the button that leads to it.</summary>
    public List<Panel> panels = [];
    public List<GameObject> modeBtns = [], titles = [];

    /// <summary>Behind the dungeons; and the arrow that leads home.</summary>
    public GameObject village = null!, backBtn = null!;

    int current = -1;
    double last = double.MinValue;

    public override void PostInit()
    {
        base.PostInit();
        foreach (var panel in panels) panel.PostInit();
    }

    /// <summary>Where the player goes on, as the play board says. A run that waits has a sign of its own.</summary>
    public void SetUp() => SetUp(GoesOnInDungeons ? Dungeons : Chapters);

    public void SetUp(int mode)
    {
        Show();
        if (mode == current) current = -1;
        SetMode(mode);
    }

    public void SetMode(int mode)
    {
        if (Clock.SceneSeconds - last < Pause) return;
        last = Clock.SceneSeconds;
        if (current >= 0) panels[current].Close();
        current = mode;
        for (var i = 0; i < modeBtns.Count; i++) (modeBtns[i].Shown, titles[i].Shown) = (i != mode && !IsLearningDungeons, i == mode);
        village.Shown = mode == Dungeons;
        backBtn.Shown = !IsLearningDungeons;
        if (panels[mode] is ChapterSelectPanel chapters) chapters.SetUp(DataManager.Instance.campaignSaveData.chapter - 1);
        else if (panels[mode] is DungeonModeSelectPanel dungeons) dungeons.SetUp();
    }

    /// <summary>The first lessons lead to the dungeons and nowhere else.</summary>
    public static bool IsLearningDungeons =>
        DataManager.Instance is { campaignSaveData.isTutorialFinished: true, userSaveData.Lesson: VillageLesson.FirstRun, dungeonSave.currentDungeon: 0 };

    /// <summary>What comes next is a dungeon: the lessons lead there, or all chapters are won.</summary>
    public static bool GoesOnInDungeons => IsLearningDungeons || DataManager.Instance.campaignSaveData.IsWon;

    /// <summary>Back to the map of the world, or to the village if the player came straight from there. Newcomers have one way.</summary>
    public override void Close()
    {
        if (IsLearningDungeons) return;
        base.Close();
        if (Scenes.ActiveName == SceneKey.MENU && OverworldMapPanel.Instance is not { Object.Shown: true }) Door.Parse("Village").Open();
    }
}
