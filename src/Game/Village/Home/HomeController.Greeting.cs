using Engine.Objects;
using Engine.Storage;
using Game.Core;
using Game.Core.Data.Remote;
using Game.Core.Data.Saves;
using Game.Core.Registry;
using Game.Shell.Features;
using Game.Shell.Kit;
using Game.Shell.Overlays;
using Game.Shell.Panels;
using Game.Shell.Services;
using Game.Shell.Sound;
using Game.Village.Shop.Holidays;
using Game.Village.Shop.Offers;

namespace Game.Village.Home;

// What appears by itself when the player returns to the village: offers, holidays and greetings.
partial class HomeController
{
    const string LastHolidayKey = "CurrentEvent";   // of a preference: the last holiday that was shown, as a number
    const string FarewellShownKey = "TutExit4";   // of a preference: 1 once the farewell after the lessons was shown
    const string GreetedKeyPrefix = "Greeted";   // followed by a popup's name: the day on which it last opened by itself
    const int ReminderId = 5;   // of the notification that invites the player back after two days
    const float HolidayDelay = 2;   // seconds until the decorations of a new holiday appear
    const float GreetingDelay = 0.2f;   // seconds until a popup opens by itself
    const float SecondsBetweenHolidayChecks = 60;

    public GameObject? offerBtn;   // the medal of the first offers
    public GameObject? growPack2;   // the medal of the second growth fund
    public GameObject? eventBtn;   // the current holiday's medal
    public NativeAdBanner? news;   // the card with news
    public Countdown? untilEventEnds;   // time until the holiday ends

    /// <summary>
    /// The cords with medals. The first one appears after the lessons, the others once the player returns to the village.
    /// </summary>
    public List<GameObject> cords = [];

    /// <summary>The current holiday is shown for the first time on this machine.</summary>
    bool isFirstEvent;

    /// <summary>All lessons are over, so popups and banners may appear by themselves.</summary>
    public static bool IsSettled => IsTutorialFinished && User.Lesson == VillageLesson.Over;

    /// <summary>
    /// Updates the offers' medals, and shows the news and the cords after the lessons. Called when the player returns to the village
    /// or closes the first offers.
    /// </summary>
    public void CheckOffers()
    {
        var isFirstVisit = Preferences.GetInt(FarewellShownKey) == 0;   // the lessons have just ended: not everything should appear at once
        news?.Object.Shown = IsSettled && !isFirstVisit;
        foreach (var (place, cord) in cords.Index()) cord.Shown = IsSettled && (place == 0 || !isFirstVisit);
        offerBtn?.Shown = !FirstOffers.IsOver;
        CheckGrowPack2Available();
    }

    /// <summary>Shows the medal of the second growth fund if that is available.</summary>
    public void CheckGrowPack2Available() => growPack2?.Shown = DataManager.Instance.growPackSaveData.IsSecondOpen;

    // Popups

    /// <summary>
    /// Opens at most one popup by itself: the farewell after the lessons, or else a greeting that is due and has not come today.
    /// </summary>
    void Greet()
    {
        if (!IsSettled || FeatureRegistry.IsLeaving) return;
        if (Preferences.GetInt(FarewellShownKey) == 0)
        {
            OpenSoon(ShowFarewell);
            return;
        }
        if (!Greets) return;
        var today = GameDay.StartOf(TimeManager.GetCurrentTime()).ToString("yyyy-MM-dd");
        bool IsNext(FeatureRegistry.Greeting greeting) => Preferences.GetText(GreetedKeyPrefix + greeting.Name) != today && greeting.IsDue();
        if (FeatureRegistry.Greetings.FirstOrDefault(IsNext) is not { } next) return;
        OpenSoon(() =>
        {
            Preferences.Set(GreetedKeyPrefix + next.Name, today);
            next.Show();
        });
    }

    /// <summary>
    /// Opens a popup after a moment, unless the player has opened something by then or is leaving: then it comes on the next
    /// visit.
    /// </summary>
    void OpenSoon(Action open) => CallLater(() =>
    {
        if (!isLoadingGame && PanelManager.Instance is { HasNoOpenPanels: true }) open();
    }, GreetingDelay);

    /// <summary>Shows the farewell after the lessons, and notes that it was shown.</summary>
    static void ShowFarewell()
    {
        Preferences.Set(FarewellShownKey, 1);
        ExitTutPanel.Create(static panel => panel.SetUp());
    }

    /// <summary>Schedules a notification that invites the player back in two days. Replaces the last one.</summary>
    static void ScheduleReminder() => NotificationService.Instance?.Set(ReminderId, TimeSpan.FromDays(2), "Noti/Day2Title", "Noti/Day2Message");

    // Holidays

    static HolidayEventType CurrentHoliday => HolidayCalendar.Current;

    /// <summary>The current holiday at the last <see cref="CheckHoliday"/>, to notice a change.</summary>
    HolidayEventType lastCheckedHoliday;

    /// <summary>
    /// Shows the current holiday's medal, decorations and music, or removes those of the last one. None during the lessons.
    /// </summary>
    void CheckHoliday()
    {
        lastCheckedHoliday = CurrentHoliday;
        var isOn = lastCheckedHoliday != HolidayEventType.Default && IsSettled;
        eventBtn?.Shown = isOn;
        CancelCall(ChangeTheme);
        EventCountDown();
        HolidayEventController.ChangeEvent(HolidayEventType.Default, isFirst: false);
        if (!isOn)
        {
            if (IsSettled) Preferences.Set(LastHolidayKey, 0);
            PlayMusic();
            return;
        }

        isFirstEvent = Preferences.GetInt(LastHolidayKey) != (int)lastCheckedHoliday;
        if (!isFirstEvent)
        {
            ChangeTheme();
            return;
        }
        Preferences.Set(LastHolidayKey, (int)lastCheckedHoliday);
        if (SoundManager.Instance?.IsMusicPlaying() == false) PlayMusic();   // until the holiday's own music begins
        CallLater(ChangeTheme, HolidayDelay);
    }

    /// <summary>
    /// Decorates the village for the current holiday and plays its music. The first time, waits until no panel covers the
    /// village.
    /// </summary>
    public void ChangeTheme()
    {
        if (isFirstEvent && (PanelManager.Instance is { HasNoOpenPanels: false } || LevelLoading.Instance is { IsShown: true }))
        {
            CallLater(ChangeTheme, 1);
            return;
        }
        if (SoundManager.Instance is { } sound)
            Ambience.ChangeMusicOutside(sound.soundPrefab.menuEventThemes.ElementAtOrDefault((int)CurrentHoliday - 1), MusicVolume);
        HolidayEventController.ChangeEvent(CurrentHoliday, isFirstEvent);
        isFirstEvent = false;
    }

    /// <summary>
    /// Updates the holiday's remaining time once a minute while the village is shown, and notices when a holiday begins or ends.
    /// </summary>
    public void EventCountDown()
    {
        CancelCall(EventCountDown);
        if (!Object.IsActive) return;
        if (HolidayCalendar.End is { } end) untilEventEnds?.Until(end, EventCountDown);
        if (CurrentHoliday == lastCheckedHoliday)
        {
            CallLater(EventCountDown, SecondsBetweenHolidayChecks);
            return;
        }
        CheckHoliday();
        ShowProgress();   // a run of the old holiday cannot be continued
    }
}
