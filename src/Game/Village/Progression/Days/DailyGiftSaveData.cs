using System.Text.Json;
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
/// The check-in calendar. A cycle of 30 game days has 28 days with a reward each, and a streak reward for every seventh claim.
/// </summary>
public sealed class DailyGiftSaveData : ISavePart
{
    const int Days = 28;   // number of daily rewards
    const int Weeks = 4;   // number of streak rewards
    const int CycleDays = 30;   // length of a cycle

    [JsonPropertyName("ds")] public CheckInData[] dailyStates = new CheckInData[Days];   // of the daily rewards
    [JsonPropertyName("ws")] public CheckInData[] weeklyStates = new CheckInData[Weeks];   // of the streak rewards
    [JsonConverter(typeof(ClockTime))] public DateTime startDailyRewardDay;   // when the cycle began: always at 07:00
    [JsonConverter(typeof(ClockTime))] public DateTime endDay;   // when the next cycle begins

    /// <summary>The state of a daily reward or a streak reward.</summary>
    public sealed class CheckInData
    {
        /// <summary>The reward's index in the table, from 0. For streak rewards not a day, but the streak.</summary>
        public int day;
        public DailyGiftState state;
    }

    void ISavePart.Begin() => Refresh();
    void ISavePart.BeginDay(DateTime now) => Refresh();

    /// <summary>A cycle that begins in the future begins today instead.</summary>
    void ISavePart.CorrectFutureStamps(DateTime now)
    {
        if (startDailyRewardDay > now) (startDailyRewardDay, endDay) = (GameDay.StartOf(now), GameDay.StartOf(now).AddDays(CycleDays));
        Refresh();
    }

    /// <summary>
    /// Begins a new cycle if one is due, and updates the states of all rewards. The daily reset comes a second early, so callers
    /// that show the calendar must call this again.
    /// </summary>
    public void Refresh()
    {
        Init();
        UpdateData();
    }

    /// <summary>Begins a new cycle if the last one is over or damaged. Grants the last one's unclaimed streak rewards.</summary>
    public void Init()
    {
        var isWhole = dailyStates is { Length: >= Days } && weeklyStates is { Length: >= Weeks } && !dailyStates.Concat(weeklyStates).Contains(null);
        if (isWhole && TimeManager.GetCurrentTime() < endDay) return;
        var earned = isWhole ? Array.FindAll(weeklyStates, static cell => cell.state == DailyGiftState.Available) : [];
        dailyStates = NewCells(Days);
        weeklyStates = NewCells(Weeks);
        startDailyRewardDay = GameDay.StartOf(TimeManager.GetCurrentTime());
        endDay = startDailyRewardDay.AddDays(CycleDays);

        // Grant streak rewards that were earned but not claimed.
        var gifts = SheetDataManager.Instance.dailyGiftData.rewardByWeeks;
        var lines = SurpriseScrolls.Open(DiduzaQuest.ToPackages([.. earned.Select(cell => gifts[cell.day])]));
        foreach (var line in lines) RewardHandleController.Instance.ApplyReward(line, Place.DailyGift);
        ObjectiveAnnouncer.AnnounceLatePay("DailyRewardPanel/Title", "ui/icon-gift", lines);
    }

    /// <summary>The states of a new cycle's rewards, all locked.</summary>
    static CheckInData[] NewCells(int count) => [.. Enumerable.Range(0, count).Select(static day => new CheckInData { day = day })];

    /// <summary>Makes today's reward and earned streak rewards available, and marks missed days as skipped.</summary>
    public void UpdateData()
    {
        var today = GetCurrentDay();
        foreach (var ahead in dailyStates.Skip(today).Where(static cell => cell.state == DailyGiftState.Skipped))
            ahead.state = DailyGiftState.Lock;   // happens only after the clock was set back
        foreach (var missed in dailyStates.Take(today).Where(static cell => cell.state is DailyGiftState.Lock or DailyGiftState.Available))
            missed.state = DailyGiftState.Skipped;
        foreach (var open in weeklyStates.Take(CalculateTotalCheckin() / 7).Append(dailyStates[today]))
            if (open.state == DailyGiftState.Lock) open.state = DailyGiftState.Available;
    }

    /// <summary>The index of today's reward. The last days of a cycle share the last one.</summary>
    public int GetCurrentDay() => Math.Clamp((int)(TimeManager.GetCurrentTime() - startDailyRewardDay).TotalDays, 0, Days - 1);

    /// <summary>Updates all rewards and returns whether one waits: today's, or in the last days also a streak's.</summary>
    public bool IsWaiting()
    {
        Refresh();
        var today = GetCurrentDay();
        return dailyStates[today].state == DailyGiftState.Available
            || today == Days - 1 && weeklyStates.Any(static cell => cell.state == DailyGiftState.Available);
    }

    /// <summary>When the next reward is available: the next day, or the next cycle after the last day.</summary>
    [JsonIgnore] public DateTime NextGift => dailyStates[Days - 1].state == DailyGiftState.Finished ? endDay : GameDay.NextStart(TimeManager.GetCurrentTime());

    /// <summary>How many daily rewards of this cycle are claimed. The days need not be in a row.</summary>
    public int CalculateTotalCheckin() => dailyStates.Count(static cell => cell.state == DailyGiftState.Finished);

    /// <summary>
    /// Reads a time as the clock showed it, without converting it from the time zone in which it was saved. So days begin at 07:00
    /// after a journey, too.
    /// </summary>
    sealed class ClockTime : JsonConverter<DateTime>
    {
        public override DateTime Read(ref Utf8JsonReader reader, Type type, JsonSerializerOptions options) =>
            reader.TryGetDateTimeOffset(out var time) ? time.DateTime : reader.GetDateTime();

        public override void Write(Utf8JsonWriter writer, DateTime value, JsonSerializerOptions options) => writer.WriteStringValue(value);
    }
}

/// <summary>The state of a reward of the calendar.</summary>
public enum DailyGiftState
{
    Lock,        // for a future day, or not earned yet
    Available,   // can be claimed
    Finished,    // claimed
    Skipped,     // missed
}
