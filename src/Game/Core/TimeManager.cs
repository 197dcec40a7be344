using Engine;
using Engine.Objects;
using Engine.Time;
using Game.Core.Registry;

namespace Game.Core;

/// <summary>
/// The game's clock, and the daily reset at 07:00: once started, it looks every second whether a new game day has
/// begun. It stands on an object that survives scene changes, as its listeners do.
/// </summary>
public sealed class TimeManager : Component, IFrame
{
    const int SecondsBetweenChecks = 1;

    public static TimeManager Instance { get; private set; } = null!;

    /// <summary>
    /// A new game day has begun, and everything in the save that counts per day has been reset: see
    /// <see cref="Data.Saves.ISavePart.BeginDay"/> for what must not depend on who listens. A handler that fails does not keep
    /// the others from running.
    /// </summary>
    public static event Action? onDailyRefresh;

    bool isChecking;
    double nextCheck;
    DateTime dayEnds;

    /// <summary>The local date and time that every feature goes by.</summary>
    public static DateTime GetCurrentTime() => Clock.Today;

    protected override void OnCreated()
    {
        if (Instance != null) return;
        Instance = this;
        if (Object.Parent is null) Object.Survives = true;
    }

    protected override void OnDestroyed() => Clear();

    /// <summary>Starts looking for the reset; further calls do nothing.</summary>
    public void Checking()
    {
        if (isChecking) return;
        isChecking = true;
        onDailyRefresh += OnRefreshDay;
        CheckDailyRefresh();
    }

    /// <summary>
    /// Screens count down to the new day, and ask what it brings as soon as it is there. It is older than they are, so its
    /// turn comes first: even after a night in which the machine slept, they find everything reset.
    /// </summary>
    public void Frame()
    {
        if (isChecking && (Clock.Now >= nextCheck || GetCurrentTime() >= dayEnds)) CheckDailyRefresh();
    }

    /// <summary>Looks once, and again in a second.</summary>
    public void CheckDailyRefresh()
    {
        var now = GetCurrentTime();
        var last = GameDay.FromTicks(DataManager.Instance.userSaveData.lastDayOnline);
        if (last.Year <= 1) last = now;
        if (last > now) DataManager.Instance.fullSavePackage.TurnBack(now);

        if (now >= GameDay.LastSecondAfter(last)) Refresh();
        else if (last <= now || GameDay.RanAhead(last.Ticks, now))   // a small step back begins no day twice
            DataManager.Instance.userSaveData.lastDayOnline = now.Ticks;
        dayEnds = GameDay.LastSecondAfter(GameDay.FromTicks(DataManager.Instance.userSaveData.lastDayOnline));
        nextCheck = Clock.Now + SecondsBetweenChecks;
    }

    static void Refresh()
    {
        Log.Info("refresh day!!!");
        Tell(DataManager.Instance.OnCheckNewDay);
        foreach (var handler in Delegate.EnumerateInvocationList(onDailyRefresh)) Tell(handler);
    }

    static void Tell(Action handler)
    {
        try { handler(); }
        catch (Exception error) { Log.Error(error, "daily reset"); }
    }

    static void OnRefreshDay() => DataManager.Instance.userSaveData.lastDayOnline = GameDay.StampOf(GetCurrentTime()).Ticks;

    /// <summary>Ends the checks and forgets every listener.</summary>
    public void Clear()
    {
        isChecking = false;
        onDailyRefresh = null;
    }
}
