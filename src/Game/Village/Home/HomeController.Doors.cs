using Engine.Objects;
using Game.Core.Data;
using Game.Core.Registry;
using Game.Journey.Campaign.Screens;
using Game.Shell.Features;
using Game.Shell.Popups;
using Game.Shell.Settings;
using Game.Shell.Sound;

namespace Game.Village.Home;

// Where each button of the village leads. Locks are the village's matter, what stands behind a door the feature's.
partial class HomeController
{
    bool IsFree => !isLoadingGame && User.functionTutStep == TutorialDone;

    /// <summary>Straight to the stage that comes next, without the ride.</summary>
    public void OnClickStage()
    {
        var progress = DataManager.Instance.campaignSaveData;
        if (!IsFree || SheetDataManager.Instance.chapterData.Find($"{progress.chapter}-{progress.episode}-{progress.level}") is not { } next) return;
        LevelInfoPanel.Create(panel => panel.SetUp(next));
    }

    public void OnClickSetting() => SettingPanel.Create(static panel => panel.SetUp());
    public void OnClickExit() => ConfirmExitPanel.Create(static panel => panel.SetUp());

    public void OnClickInventory() => Open(Door.Inventory, FunctionType.Inventory, User.functionTutStep == 7);
    public void OnClickBlackSmith() => Open(Door.BlackSmith, FunctionType.BlackSmith, User.functionTutStep is >= 2 and <= 6);
    public void OnClickShop() => Open(Door.Shop, FunctionType.Shop);
    public void OnClickDiduzaClan() => Open(Door.DiduzaClan, FunctionType.DiduzaClan);
    public void OnClickGacha() { if (!isLoadingGame) FeatureBook.Open(Door.Gacha); }

    public void OnClickAvatar() => Open(Door.Profile);
    public void OnClickName() => Open(Door.NameEditor);
    public void OnClickDailyReward() => Open(Door.DailyReward);
    public void OnClickInbox() => Open(Door.Inbox);
    public void OnClickHalloweenEvent() => Open(Door.HolidayEvent);
    public void OnClickConquest() => Open(Door.Conquest);
    public void OnClickOfflineReward() => Open(Door.OfflineReward);
    public void OnClickLuckyWheel() => Open(Door.LuckyWheel);
    public void OnClickBattlePassFree() => Open(Door.BattlePassFree);
    public void OnClickBattlePassPremium() => Open(Door.BattlePassPremium);
    public void OnClickGrowPack1() => Open(Door.GrowPack1);
    public void OnClickGrowPack2() => Open(Door.GrowPack2);
    public void OnClickPurchasePack() => Open(Door.PurchasePack);

    /// <summary>The goal strip leads on; newcomers have one way only.</summary>
    public void OnClickGoal()
    {
        if (IsFree) goal?.Go();
        else OnClickPlayGame();
    }

    /// <summary>Lessons and the ride into the adventure are not to be interrupted.</summary>
    void Open(Door door)
    {
        if (IsFree) FeatureBook.Open(door);
    }

    /// <param name="isTaught">The present lesson leads through this door, locked or not.</param>
    void Open(Door door, FunctionType function, bool isTaught = false)
    {
        if (isLoadingGame) return;
        if (isTaught || User.functionTutStep == TutorialDone && IsUnlocked(function)) FeatureBook.Open(door);
        else LockMessagePopUp.Say(LockText(function));
    }

    static readonly Action ShowTutExit = static () => ExitTutPanel.Create(static panel => panel.SetUp());

    /// <summary>The button to which the present lesson leads.</summary>
    [NotAuthored] public GameObject? TaughtDoor { get; private set; }

    /// <summary>Unlocks a door to which a lesson leads.</summary>
    public void PointAt(FunctionType door)
    {
        if (Array.IndexOf(Lockable, door) is >= 0 and var place) ShowLock(place, isOpen: true);
        TaughtDoor = Object.Find($"Dock/{door}");
    }

    /// <summary>Where the play board leads.</summary>
    static void OpenAdventure()
    {
        SoundManager.Instance?.PlayMusic(SFX.selectChapterTheme, 0.2f);
        OverworldMapPanel.Create(static panel => panel.SetUp());
    }
}
