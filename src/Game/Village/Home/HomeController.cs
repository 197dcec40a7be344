using Engine.Input;
using Engine.Interface;
using Engine.Motion;
using Engine.Objects;
using Engine.Storage;
using Engine.Templates;
using Engine.Time;
using Game.Core;
using Game.Core.Data;
using Game.Core.Data.Localization;
using Game.Core.Data.Remote;
using Game.Core.Data.Saves;
using Game.Core.Registry;
using Game.Journey.Campaign.Screens;
using Game.Journey.Dungeon;
using Game.Journey.DungeonModes;
using Game.Journey.DungeonModes.Raids;
using Game.Journey.DungeonModes.Select;
using Game.Shell.Features;
using Game.Shell.Overlays;
using Game.Shell.Panels;
using Game.Shell.Services;
using Game.Shell.Sound;
using Game.Shell.Start;
using Game.Shell.Widgets;

namespace Game.Village.Home;

/// <summary>
/// The village: the play button, and the buttons of all features with their locks. What these open is in
/// HomeController.Doors.cs, what appears when the player returns in HomeController.Greeting.cs, the way to the adventure in
/// HomeController.Play.cs.
/// </summary>
public sealed partial class HomeController : SinglePanel<HomeController>, IShowsRaidResult
{
    const float MusicVolume = 0.25f;   // from 0 to 1
    const string ArrivingState = "Arrive";   // of the stage's animation
    const string LeavingState = "Leave";   // of the stage's animation

    /// <summary>The features that can be locked, in the order of <see cref="lockIcons"/>.</summary>
    static readonly FunctionType[] Lockable = [FunctionType.Inventory, FunctionType.BlackSmith, FunctionType.Shop, FunctionType.DiduzaClan, FunctionType.Gacha];

    public PanelLoading panelLoading = null!;   // covers the screen on the way to the adventure

    public List<GameObject> lockIcons = [];   // one for each lockable feature
    public List<ImageStateHandler> buttons = [];   // show by a picture if the feature is locked; in the order of Lockable

    /// <summary>The pointer hand on the play button during the first lessons.</summary>
    public GameObject? homeTutObj;

    /// <summary>Where the adventure continues, on the play button.</summary>
    public Label? chapterText;

    /// <summary>The next level, on the small button below the play button.</summary>
    public Label? stageText;

    /// <summary>The text of the button that continues a waiting dungeon run.</summary>
    public Label? runText;
    public GoalStrip? goal;

    /// <summary>Moves buttons and scenery in and out.</summary>
    public AnimationController? stage;

    /// <summary>The village teaches new players. False skips all lessons, for developers and tests.</summary>
    public static bool Teaches { get; set; } = true;

    /// <summary>Popups may open by themselves. False is for developers and tests.</summary>
    public static bool Greets { get; set; } = true;

    /// <summary>The player is leaving the village.</summary>
    public bool isLoadingGame { get; private set; }

    Action? onGameLoaded;   // opens the next screen after the player has left the village

    static UserData User => DataManager.Instance.userSaveData;

    /// <summary>The player has finished the first lesson, which is a level. The village's lessons come later.</summary>
    static bool IsTutorialFinished => DataManager.Instance.campaignSaveData.isTutorialFinished;

    public override PanelLayer Layer => PanelLayer.Ground;

    /// <summary>If the village is hidden at first, shows it a moment later. The loading screen stays until then.</summary>
    public override void PostInit()
    {
        base.PostInit();
        if (Object.Shown) return;
        LevelLoading.Instance?.RegisterTriggerClose();
        CallLater(SetUp, 0.3f);
    }

    /// <summary>
    /// Shows the village with its current lesson, offers and holiday, and lets a popup greet the player. Called each time the
    /// player comes to it.
    /// </summary>
    public void SetUp()
    {
        Clock.Scale = 1;
        TimeManager.Instance.Checking();
        isLoadingGame = false;
        if (!Teaches) SkipFirstLesson();
        if (!Teaches && IsTutorialFinished && User.Lesson != VillageLesson.Over) SkipVillageLessons();
        Show();
        LevelLoading.Instance?.TriggerClose();
        if (stage?.StateName == LeavingState) stage.Play(ArrivingState);

        RegisterPlayGameEvent(OpenAdventure);
        if (!IsTutorialFinished) Welcome.SetUp(this);
        else if (User.Lesson > VillageLesson.FirstRun) Assets.Data<HomeTutDataSO>(nameof(HomeTutDataSO)).SetUp();
        if (CampaignModePanel.IsLearningDungeons) ShowHomeTut();
        User.onLevelUp -= OnLevelUp;
        User.onLevelUp += OnLevelUp;
        CheckOffers();
        CheckHoliday();
        Greet();
        Connection.CheckInternet();
        ScheduleReminder();
        NoticeIcon.RecheckState();
    }

    /// <summary>Called when the lessons are over: shows what was hidden until then, and selects the play button.</summary>
    public void WakeUp()
    {
        SetUp();
        stage?.Play(ArrivingState);
        SelectPlay();
    }

    /// <summary>Waits until no loading screen covers the village.</summary>
    public static TaskWait UntilVisible() => Tasks.Until(static () => LoadingScreen.Instance is null && !LevelLoading.Instance.IsShown);

    /// <summary>Skips the first lesson, and the farewell after the last one.</summary>
    static void SkipFirstLesson()
    {
        DataManager.Instance.campaignSaveData.isTutorialFinished = true;
        Preferences.Set(FarewellShownKey, 1);
    }

    /// <summary>Skips the village's lessons, and unlocks all features of the player's level.</summary>
    static void SkipVillageLessons()
    {
        User.Lesson = VillageLesson.Over;
        User.UnlockFunctions();
    }

    public override void Refresh()
    {
        ShowProgress();
        CheckLockIcon();
        news?.Refresh();
    }

    /// <summary>Shows the next goal, the next level and the waiting dungeon run on their buttons.</summary>
    void ShowProgress()
    {
        var campaign = DataManager.Instance.campaignSaveData;
        goal?.ShowNext();
        chapterText?.Text = !IsTutorialFinished ? LocalizationHandler.GetText($"Place/{(int)Core.Data.Place.Tut}")
            : CampaignModePanel.ContinuesInDungeons ? DungeonModeDataSO.NameOf(DungeonModeSelectPanel.Next)
            : LevelInfoPanel.Place(campaign.chapter, campaign.episode);
        stageText?.Text = campaign.LevelToPlay is { } next ? LevelInfoPanel.Name(next) : "";
        stageText?.Object.Parent!.Shown = IsSettled && !CampaignModePanel.ContinuesInDungeons;
        var run = RunToContinue;
        runText?.Text = run?.Text ?? "";
        runText?.Object.Parent!.Shown = IsSettled && run != null;
    }

    /// <summary>The dungeon run that the player can continue now, or null. Runs of past holidays cannot be continued.</summary>
    static WaitingRun? RunToContinue => WaitingRun.All.FirstOrDefault(static run => run.Holiday == HolidayEventType.Default || run.Holiday == CurrentHoliday);

    /// <summary>Plays the village's music, or the current holiday's.</summary>
    public static void PlayMusic()
    {
        if (SoundManager.Instance is not { } sound) return;
        var holiday = sound.soundPrefab.menuEventThemes.ElementAtOrDefault((int)HolidayEventController.currentEvent - 1);
        Ambience.ChangeMusicOutside(holiday ?? CharacterSoundDataSO.GetRandom(sound.soundPrefab.menuThemes), MusicVolume);
    }

    /// <summary>Shows the pointer hand on the play button. For players who use keys, also selects the button.</summary>
    public void ShowHomeTut()
    {
        homeTutObj?.Show();
        SelectPlay();
    }

    /// <summary>With keys or gamepad: selects the play button, or lets it be selected once no loading screen covers it.</summary>
    void SelectPlay()
    {
        if (Devices.LastUsed == Device.Touch) return;
        if (LevelLoading.Instance is { IsShown: true }) Selection.UseKeys();
        else Selection.Select(homeTutObj?.Parent);
    }

    // Locks

    /// <summary>
    /// Whether the player can enter a feature from the village. During the village's lessons, only wishes and the feature that
    /// the current lesson needs are open; before them, none.
    /// </summary>
    static bool IsUnlocked(FunctionType feature) => feature switch
    {
        FunctionType.Gacha => User.Lesson != VillageLesson.FirstRun,
        _ when User.Lesson == VillageLesson.Over => User.IsOpen(feature),
        FunctionType.BlackSmith => User.Lesson is >= VillageLesson.FindCraft and <= VillageLesson.Enhance,
        FunctionType.Inventory => User.Lesson == VillageLesson.Equip,
        _ => false,
    };

    /// <summary>Updates the locks of all features.</summary>
    public void CheckLockIcon()
    {
        for (var i = 0; i < Lockable.Length; i++) ShowLock(i, IsUnlocked(Lockable[i]));
    }

    /// <summary>Updates the locks when the account level rises.</summary>
    void OnLevelUp(UserData user, int level) => CheckLockIcon();

    /// <summary>Shows or hides a feature's lock, with the level that unlocks the feature.</summary>
    /// <param name="place">Index in <see cref="Lockable"/>.</param>
    void ShowLock(int place, bool isOpen)
    {
        lockIcons[place].Shown = !isOpen;
        if (lockIcons[place].AllBelow<Label>(includeHidden: true) is [var text, ..])
        {
            var level = FeatureRegistry.MissingLevel(Lockable[place]);
            text.Object.Shown = level != null;
            text.Text = GameUtility.Level(level ?? 0);
        }
        buttons[place].SetState(isOpen ? StatusState.Unlock : StatusState.Lock);
    }

    // The panel

    public override void Show() => Active();

    /// <summary>Only moves the buttons out, but does not hide the village: the next screen covers it.</summary>
    public override void Close() => stage?.SetTrigger("Close");

    /// <summary>Asks whether to close the game.</summary>
    public override void OnBack()
    {
        if (!isLoadingGame) OnClickExit();
    }

    /// <summary>When the player returns to the game's window: says if there is no internet connection.</summary>
    protected override void OnFocus(bool focused)
    {
        if (focused) Connection.CheckInternet();
    }

    protected override void OnDisabled()
    {
        if (DataManager.Instance is { isInit: true }) User.onLevelUp -= OnLevelUp;
        base.OnDisabled();
    }
}
