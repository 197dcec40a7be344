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
using Game.Village.Blacksmith;
using Game.Village.DressingRoom;
using Game.Village.Progression.Days;

namespace Game.Village.Home;

// Where the buttons of the village lead. Its template names the door; what stands behind it and what it needs is the feature's matter.
partial class HomeController
{
    bool IsFree => !isLoadingGame && User.Lesson == VillageLesson.Over;

    /// <summary>Straight to the stage that comes next, without the ride.</summary>
    public void OnClickStage()
    {
        if (IsFree && DataManager.Instance.campaignSaveData.GoesOnAt is { } next) LevelInfoPanel.Create(panel => panel.SetUp(next));
    }

    /// <summary>Back into the run that waits.</summary>
    public void OnClickRun()
    {
        if (!IsFree || Waiting is not { } run) return;
        isLoadingGame = true;
        run.GoOn();
    }

    public void OnClickSetting() => SettingPanel.Create(static panel => panel.SetUp());
    public void OnClickExit() => ConfirmExitPanel.Create(static panel => panel.SetUp());

    /// <summary>Lessons and the ride into the adventure are not to be interrupted.</summary>
    public void Enter(Door door)
    {
        if (isLoadingGame) return;
        if (IsTaught(door) || IsFree && door.IsUnlocked) door.Open();
        else LockMessagePopUp.Say(door.Needs is { } missing ? FeatureBook.LockText(missing) : LocalizationHandler.GetText("UnlockLevel/Lessons"));
    }

    /// <summary>A lesson leads through this door, locked or not. Wishes are open from the first one on, letters always.</summary>
    static bool IsTaught(Door door) => door == DaysFeature.Inbox
        || door == BlacksmithFeature.Gacha && User.Lesson != VillageLesson.FirstRun
        || door == BlacksmithFeature.BlackSmith && User.Lesson is >= VillageLesson.Wish and <= VillageLesson.Enhance
        || door == DressingRoomFeature.Inventory && User.Lesson == VillageLesson.Equip;

    /// <summary>The goal strip leads on; newcomers have one way only.</summary>
    public void OnClickGoal()
    {
        if (IsFree) goal?.Go();
        else OnClickPlayGame();
    }

    /// <summary>The button to which the present lesson leads.</summary>
    public GameObject? TaughtDoor { get; private set; }

    /// <summary>Unlocks a door to which a lesson leads.</summary>
    public void PointAt(FunctionType door)
    {
        if (Array.IndexOf(Lockable, door) is >= 0 and var place) ShowLock(place, isOpen: true);
        TaughtDoor = Object.Find($"Dock/{door}");

        // Whoever still hurries through the talk with a key does not mean to play.
        if (Devices.LastUsed != Device.Touch && PanelManager.Instance?.Top == this) Selection.Select(TaughtDoor);
    }

    /// <summary>Where the play board leads: newcomers straight to the dungeon that it names.</summary>
    static void OpenAdventure()
    {
        SoundManager.Instance?.PlayMusic(SFX.selectChapterTheme, 0.2f);
        if (CampaignModePanel.IsLearningDungeons) CampaignModePanel.Create(static panel => panel.SetUp());
        else OverworldMapPanel.Create(static panel => panel.SetUp());
    }
}
