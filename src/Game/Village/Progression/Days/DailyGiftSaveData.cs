using System.Text.Json.Serialization;
using Game.Core;
using Game.Core.Data;
using Game.Core.Data.Rewards;
using Game.Core.Data.Saves;
using Game.Core.Registry;
using Game.Village.Progression.Objectives;
using Game.Village.Shop;

namespace Game.Village.Progression.Days;

/// <summary>
/// The check-in calendar: a cycle of 30 game days with 28 day cells, and a streak cell for every seventh claim.
/// </summary>
public sealed class DailyGiftSaveData : ISavePart
{
    const int Days = 28, Weeks = 4, CycleDays = 30;

    [JsonPropertyName("ds")] public CheckInData[] dailyStates = new CheckInData[Days];
    [JsonPropertyName("ws")] public CheckInData[] weeklyStates = new CheckInData[Weeks];
    public DateTime startDailyRewardDay, endDay;

    public sealed class CheckInData
    {
        public int day;
        public DailyGiftState state;
    }

    void ISavePart.Begin() => Refresh();
    void ISavePart.BeginDay(DateTime now) => Refresh();

    void ISavePart.CorrectFutureStamps(DateTime now)
    {
        if (startDailyRewardDay > now) (startDailyRewardDay, endDay) = (GameDay.StartOf(now), GameDay.StartOf(now).AddDays(CycleDays));
        Refresh();
    }

    /// <summary>Brings the windows up to the present day. The daily reset comes a second early, so whoever shows them asks again.</summary>
    public void Refresh()
    {
        Init();
        UpdateData();
    }

    /// <summary>At every start: begins a new cycle when the last one is over.</summary>
    public void Init()
    {
        var isWhole = dailyStates is { Length: >= Days } && weeklyStates is { Length: >= Weeks } && !dailyStates.Concat(weeklyStates).Contains(null);
        if (isWhole && TimeManager.GetCurrentTime() < endDay) return;
        var earned = isWhole ? Array.FindAll(weeklyStates, static cell => cell.state == DailyGiftState.Available) : [];
        dailyStates = NewCells(Days);
        weeklyStates = NewCells(Weeks);
        startDailyRewardDay = GameDay.StartOf(TimeManager.GetCurrentTime());
        endDay = startDailyRewardDay.AddDays(CycleDays);

        // Streaks that nobody fetched do not go with the old calendar.
        var gifts = SheetDataManager.Instance.dailyGiftData.rewardByWeeks;
        var lines = SurpriseScrolls.Open(DiduzaQuest.Lines([.. earned.Select(cell => gifts[cell.day])]));
        foreach (var line in lines) RewardHandleController.Instance.ApplyReward(line, Place.DailyGift);
        QuestNews.TellPay("DailyRewardPanel/Title", "ui/icon-gift", lines);
    }

    static CheckInData[] NewCells(int count) => [.. Enumerable.Range(0, count).Select(static day => new CheckInData { day = day })];

    /// <summary>Opens today's cell and the streaks that are earned; missed days become skipped.</summary>
    public void UpdateData()
    {
        var today = GetCurrentDay();
        foreach (var ahead in dailyStates.Skip(today).Where(static cell => cell.state == DailyGiftState.Skipped))
            ahead.state = DailyGiftState.Lock;   // only a calendar that ran ahead has seen that day pass
        foreach (var missed in dailyStates.Take(today).Where(static cell => cell.state is DailyGiftState.Lock or DailyGiftState.Available))
            missed.state = DailyGiftState.Skipped;
        foreach (var open in weeklyStates.Take(CalculateTotalCheckin() / 7).Append(dailyStates[today]))
            if (open.state == DailyGiftState.Lock) open.state = DailyGiftState.Available;
    }

    /// <summary>The cell of today; the cycle's last days share the last cell.</summary>
    public int GetCurrentDay() => Math.Clamp((int)(TimeManager.GetCurrentTime() - startDailyRewardDay).TotalDays, 0, Days - 1);

    /// <summary>Today's gift can be taken now. In the last days a streak's calls as well: it goes with the calendar.</summary>
    public bool IsWaiting()
    {
        Refresh();
        var today = GetCurrentDay();
        return dailyStates[today].state == DailyGiftState.Available
            || today == Days - 1 && weeklyStates.Any(static cell => cell.state == DailyGiftState.Available);
    }

    /// <summary>When there is a gift again. Behind the last window waits the next calendar.</summary>
    [JsonIgnore] public DateTime NextGift => dailyStates[Days - 1].state == DailyGiftState.Finished ? endDay : GameDay.NextStart(TimeManager.GetCurrentTime());

    public int CalculateTotalCheckin() => dailyStates.Count(static cell => cell.state == DailyGiftState.Finished);
}

public enum DailyGiftState { Lock, Available, Finished, Skipped }
