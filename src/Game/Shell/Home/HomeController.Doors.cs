/*
 * Click handlers pass through up to three gates: loading, the tutorial step and the unlock of the
 * feature. OpenUnlocked checks loading and picks between opening and a lock message, while its
 * callers work out whether the door is open. Handlers without a gate answer even during loading.
 * PointAt works from the other side: it shows a door as open and puts the hand on its button.
 */
using Game.Campaign.Lessons;
using Game.Campaign.Screens;
using Game.Data;
using Game.Data.Localization;
using Game.Shell.Popups;
using Game.Shell.Settings;
using Game.Shell.Sound;

namespace Game.Shell.Home;

// What each button of the village opens. Features that are not in the game yet say so.
partial class HomeController
{
    bool IsFree => !isLoadingGame && User.functionTutStep == TutorialDone;

    public void OnClickSetting() => SettingPanel.Instance?.SetUp();
    public void OnClickExit() => ConfirmExitPanel.Create(static panel => panel.SetUp());

    public void OnClickInventory()
    {
        if (isLoadingGame) return;
        // The pattern binds before &&, so step 7 also needs the unlock. At any other unfinished
        // step the lock text appears, even if the feature is unlocked.
        if (User.functionTutStep is 7 or TutorialDone && IsUnlocked(FunctionType.Inventory)) ComingSoon();
        else QuickMessagePopup.Instance?.SetUp(LockText(FunctionType.Inventory));
    }

    public void OnClickShop() => OpenUnlocked(FunctionType.Shop, IsUnlocked(FunctionType.Shop), ComingSoon);
    /// <summary>
    /// Steps 2 to 6 or a finished tutorial, and in both cases the unlock: at step 7 an unlocked
    /// smith still shows the lock message.
    /// </summary>
    public void OnClickBlackSmith() =>
        OpenUnlocked(FunctionType.BlackSmith, User.functionTutStep is >= 2 and <= 6 or TutorialDone && IsUnlocked(FunctionType.BlackSmith), ComingSoon);
    public void OnClickDiduzaClan() => OpenUnlocked(FunctionType.DiduzaClan, IsUnlocked(FunctionType.DiduzaClan), ComingSoon);

    public void OnClickGacha() { if (!isLoadingGame) ComingSoon(); }
    public void OnClickAvatar() { if (IsFree) ComingSoon(); }
    public void OnClickDailyReward() { if (IsFree) ComingSoon(); }
    public void OnClickInbox() => ComingSoon();
    public void OnClickHalloweenEvent() => ComingSoon();
    public void OnClickConquest() => ComingSoon();
    public void OnClickOfflineReward() => ComingSoon();
    public void OnClickLuckyWheel() => ComingSoon();
    public void OnClickBattlePassFree() => ComingSoon();
    public void OnClickBattlePassPremium() => ComingSoon();
    public void OnClickGrowPack1() => ComingSoon();
    public void OnClickGrowPack2() => ComingSoon();
    public void OnClickPurchasePack() => ComingSoon();

    static void ComingSoon() => QuickMessagePopup.Instance?.SetUp(LocalizationHandler.GetText("Adventure/ComingSoon", "Coming soon"));

    /// <summary>
    /// The caller computes isOpen before the call, so it is evaluated even while loading, when the
    /// click is then dropped.
    /// </summary>
    void OpenUnlocked(FunctionType function, bool isOpen, Action open)
    {
        if (isLoadingGame) return;
        if (isOpen) open();
        else LockMessagePopUp.Instance?.SetUp(LockText(function));
    }

    // What greets the player by itself, in this order. Null as long as the feature is not in the game.

    static readonly Action? ShowDailyReward = null, ShowFirstPurchase = null;

    static readonly Action ShowTutExit = static () => ExitTutPanel.Create(static panel => panel.SetUp());

    /// <summary>Unlocks a door and shows it to the player; none takes the hand away.</summary>
    public void PointAt(FunctionType? door)
    {
        if (door is not { } feature)
        {
            HandTut.Instance?.Deactive();
            return;
        }
        // IndexOf gives -1 for a feature outside Lockable; then no lock changes, but the hand can
        // still move.
        if (Array.IndexOf(Lockable, feature) is >= 0 and var place) ShowLock(place, isOpen: true);
        // The button is found by the enum member's name, such as Dock/Shop, so both must be
        // renamed together. If none is found, the hand stays as it was.
        if (Object.Find($"Dock/{feature}") is { } button) HandTut.Instance?.SetUp(button);
    }

    /// <summary>Where the play board leads.</summary>
    static void OpenAdventure()
    {
        SoundManager.Instance?.PlayMusic(SFX.selectChapterTheme, 0.2f);
        OverworldMapPanel.Create(static panel => panel.SetUp());
    }
}
