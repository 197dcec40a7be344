using Engine;
using Engine.Objects;
using Engine.Time;
using Game.Core.Registry;

namespace Game.Core;

/// <summary>
/// The game's clock, and the daily reset at 07:00: once started, it checks every second whether a new game day has
/// begun. Its object survives scene changes.
/// </summary>
public sealed class TimeManager : Component, IFrame
{
    const int SecondsBetweenChecks = 1;

    public static TimeManager Instance { get; private set; } = null!;

    /// <summary>
    /// Raised when a new game day begins, after the save has been reset by <see cref="Data.Saves.ISavePart.BeginDay"/>. An
    /// exception in one handler does not keep the others from running.
    /// </summary>
    public static event Action? onDailyRefresh;

    bool isChecking;
    double nextCheck;   // Clock.Now of the next regular check
    DateTime dayEnds;   // when the next daily reset is due

    /// <summary>The local date and time. All features use this clock.</summary>
    public static DateTime GetCurrentTime() => Clock.Today;

    protected override void OnCreated()
    {
        if (Instance != null) return;
        Instance = this;
        if (Object.Parent is null) Object.Survives = true;
    }

    protected override void OnDestroyed() => Clear();

    /// <summary>Starts the checks for the daily reset. Further calls do nothing.</summary>
    public void Checking()
    {
        if (isChecking) return;
        isChecking = true;
        onDailyRefresh += OnRefreshDay;
        CheckDailyRefresh();
    }

    /// <summary>
    /// Checks every second, and in the frame in which the day ends. Screens with a countdown to the new day are created
    /// later and so run after this: at zero, they find everything reset, even if the machine slept overnight.
    /// </summary>
    public void Frame()
    {
        if (isChecking && (Clock.Now >= nextCheck || GetCurrentTime() >= dayEnds)) CheckDailyRefresh();
    }

    /// <summary>Starts the new game day if it is due. The next check follows in a second.</summary>
    public void CheckDailyRefresh()
    {
        var now = GetCurrentTime();
        var last = GameDay.FromTicks(DataManager.Instance.userSaveData.lastDayOnline);
        if (last.Year <= 1) last = now;
        if (last > now) DataManager.Instance.fullSavePackage.CorrectFutureStamps(now);

        if (now >= GameDay.LastSecondBeforeReset(last)) StartNewDay();
        else if (last <= now || GameDay.WasClockAhead(last.Ticks, now))   // after a small step back the stamp stays, so that no day begins twice
            DataManager.Instance.userSaveData.lastDayOnline = now.Ticks;
        dayEnds = GameDay.LastSecondBeforeReset(GameDay.FromTicks(DataManager.Instance.userSaveData.lastDayOnline));
        nextCheck = Clock.Now + SecondsBetweenChecks;
    }

    /// <summary>Resets the save, then raises <see cref="onDailyRefresh"/>.</summary>
    static void StartNewDay()
    {
        Log.Info("refresh day!!!");
        CallSafely(DataManager.Instance.OnCheckNewDay);
        foreach (var handler in Delegate.EnumerateInvocationList(onDailyRefresh)) CallSafely(handler);
    }

    /// <summary>Calls a handler. Its exceptions are only logged.</summary>
    static void CallSafely(Action handler)
    {
        try { handler(); }
        catch (Exception error) { Log.Error(error, "daily reset"); }
    }

    /// <summary>Stores that the new game day has begun.</summary>
    static void OnRefreshDay() => DataManager.Instance.userSaveData.lastDayOnline = GameDay.NewDayStamp(GetCurrentTime()).Ticks;

    /// <summary>Stops the checks and removes all listeners.</summary>
    public void Clear()
    {
        isChecking = false;
        onDailyRefresh = null;
    }
}
