using System.Globalization;
using Engine.Objects;
using Engine.Storage;
using Engine.Time;
using Game.Core;
using Game.Core.Data.Localization;
using Game.Shell.Overlays;
using Game.Shell.Settings;
using Game.Shell.Start;

namespace Game.Shell.Services;

/// <summary>Shows notifications. By default they are toasts; a platform can replace them with its own.</summary>
public interface INotifications
{
    void Show(string title, string message);
}

/// <summary>
/// Reminders at a certain time, such as the end of a raid. They are stored, and shown while the game runs or at the next
/// start.
/// </summary>
public sealed class NotificationService : Component, IFrame
{
    const string StoreKey = "Reminders";   // the preference that stores them
    const char Field = '\u001f', Line = '\u001e';   // separators between the fields and lines of the stored text
    const int MorningHour = 8;   // reminders due between midnight and this hour wait until then
    const double SecondsBetweenChecks = 1;   // in real time, so that paused games show reminders, too

    readonly Dictionary<int, (DateTime Due, string Title, string Message)> reminders = [];
    double nextCheck;   // real time, in seconds

    public static NotificationService? Instance { get; private set; }

    /// <summary>Shows the reminders. A platform can replace it.</summary>
    public static INotifications Notifications { get; set; } = new ToastNotifications();

    protected override void OnCreated()
    {
        if (Instance != null) return;
        Instance = this;
        LoadReminders();
    }

    public void Frame()
    {
        if (Instance != this || Clock.RealNow < nextCheck) return;
        nextCheck = Clock.RealNow + SecondsBetweenChecks;
        ShowNextDue();
    }

    /// <summary>
    /// Adds a reminder or replaces the one with the same number. Reminders due at night are moved to the morning. Does
    /// nothing if the player does not want reminders.
    /// </summary>
    /// <param name="delay">The time from now until the reminder.</param>
    /// <param name="title">A text key, like the message: the language may change before the reminder is shown.</param>
    public void Set(int id, TimeSpan delay, string title, string message)
    {
        if (!SettingPanel.AllowsReminders) return;
        var due = TimeManager.GetCurrentTime() + delay;
        if (due.Hour < MorningHour) due = due.AddHours(MorningHour - due.Hour);
        reminders[id] = (due, title, message);
        SaveReminders();
    }

    public void Cancel(int id)
    {
        if (reminders.Remove(id)) SaveReminders();
    }

    /// <summary>Whether the player can see notifications. Reminders that are due during loading wait until it is over.</summary>
    static bool CanShow => Scenes.ActiveName is not (SceneKey.FIRST or SceneKey.LOADING) && LoadingScreen.Instance is null && !LevelLoading.Instance.IsShown;

    /// <summary>Shows one reminder that is due, if any, and removes it.</summary>
    void ShowNextDue()
    {
        if (reminders.Count == 0 || !CanShow) return;
        var now = TimeManager.GetCurrentTime();
        foreach (var (id, reminder) in reminders)
        {
            if (reminder.Due > now) continue;
            Cancel(id);
            if (SettingPanel.AllowsReminders) Notifications.Show(TextOf(reminder.Title), TextOf(reminder.Message));
            return;   // the others follow, one per second
        }
    }

    static string TextOf(string key) => LocalizationHandler.GetText(key, key);

    void SaveReminders() => Preferences.Set(StoreKey, string.Join(Line, reminders.Select(static reminder =>
        string.Join(Field, reminder.Key, reminder.Value.Due.Ticks.ToString(CultureInfo.InvariantCulture), reminder.Value.Title, reminder.Value.Message))));

    void LoadReminders()
    {
        foreach (var line in Preferences.GetText(StoreKey).Split(Line))
            if (line.Split(Field) is [var id, var due, var title, var message] && int.TryParse(id, out var number)
                && long.TryParse(due, out var ticks) && ticks >= 0 && ticks <= DateTime.MaxValue.Ticks)
                reminders[number] = (new DateTime(ticks), title, message);
    }
}

/// <summary>Shows notifications as toasts.</summary>
sealed class ToastNotifications : INotifications
{
    public void Show(string title, string message) => Game.Shell.Popups.QuickMessagePopup.Say(message == "" ? title : $"{title}. {message}");
}
