using Engine.Input;
using Engine.Interface;
using Engine.Objects;
using Game.Core.Data;
using Game.Core.Data.Localization;
using Game.Core.Data.Saves;
using Game.Core.Registry;
using Game.Journey.Campaign.Screens;
using Game.Shell.Features;
using Game.Shell.Panels;
using Game.Shell.Popups;
using Game.Shell.Settings;
using Game.Shell.Sound;
using Game.Village.Progression.Days;

namespace Game.Village.Home;

// What the village's buttons do. Its template names a door for each; the feature decides what the door opens and requires.
partial class HomeController
{
    /// <summary>No lesson is running, and the player is not leaving the village.</summary>
    bool IsFree => !isLoadingGame && User.Lesson == VillageLesson.Over;

    /// <summary>Opens the popup of the next campaign level, without the map before it. Does nothing during the lessons.</summary>
    public void OnClickStage()
    {
        if (IsFree && DataManager.Instance.campaignSaveData.LevelToPlay is { } next) LevelInfoPanel.Create(panel => panel.SetUp(next));
    }

    /// <summary>Continues the waiting dungeon run. Does nothing during the lessons.</summary>
    public void OnClickRun()
    {
        if (!IsFree || RunToContinue is not { } run) return;
        isLoadingGame = true;
        run.GoOn();
    }

    public void OnClickSetting() => SettingPanel.Create(static panel => panel.SetUp());

    /// <summary>Asks whether to close the game.</summary>
    public void OnClickExit() => ConfirmExitPanel.Create(static panel => panel.SetUp());

    /// <summary>Called when a feature's button is pressed.</summary>
    public void Expect(Door door) => door.Expect();

    /// <summary>Opens a feature, or says why it is locked. Does nothing while the player leaves the village.</summary>
    public void Enter(Door door)
    {
        if (isLoadingGame) return;
        if (door.Needs is { } feature ? IsUnlocked(feature) : User.Lesson == VillageLesson.Over || door == DaysFeature.Inbox) door.Open();
        else LockMessagePopUp.Say(door.Needs is { } missing ? FeatureRegistry.LockText(missing) : LocalizationHandler.GetText("UnlockLevel/Lessons"));
    }

    /// <summary>Opens the next goal, or claims its reward. During the lessons, starts the adventure instead.</summary>
    public void OnClickGoal()
    {
        if (IsFree) goal?.Go();
        else OnClickPlayGame();
    }

    /// <summary>The button that the current lesson points at. Null until a lesson has begun.</summary>
    public GameObject? TaughtDoor { get; private set; }

    /// <summary>
    /// Updates the locks, and makes a feature's button the <see cref="TaughtDoor"/>, at which the lesson's hand points. Selects
    /// it for players who use keys.
    /// </summary>
    public void PointAt(FunctionType feature)
    {
        CheckLockIcon();
        TaughtDoor = Object.Find($"Dock/{feature}");

        // Otherwise a player who hurries through the dialogue by keys would press Play by accident.
        if (Devices.LastUsed != Device.Touch && PanelManager.Instance?.Top == this) Selection.Select(TaughtDoor);
    }

    /// <summary>Opens the adventure map with its music. In the dungeon lesson, opens the dungeons instead.</summary>
    static void OpenAdventure()
    {
        SoundManager.Instance?.PlayMusic(SFX.selectChapterTheme, 0.2f);
        if (CampaignModePanel.IsLearningDungeons) CampaignModePanel.Create(static panel => panel.SetUp());
        else OverworldMapPanel.Create(static panel => panel.SetUp());
    }
}
