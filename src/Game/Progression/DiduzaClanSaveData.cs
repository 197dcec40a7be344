using Game.Data.Saves;
using Game.Shell;

namespace Game.Progression;

/// <summary>The hunter clan: quests of the day, challenges, the rank trial, and the daily salary.</summary>
public sealed partial class DiduzaClanSaveData : ISavePart
{
    public DiduzaQuestSaveData? dailyQuests, challengeQuests;
    public DiduzaQuest? trialQuest;
    public bool isSalaryClaimed;
    public long lastTimeClaimSalary;

    /// <summary>How many challenges of each difficulty this day may still bring.</summary>
    public int[] totalChallengeInDifficulty = new int[3];

    public event Action? onSalaryAvailable;

    void ISavePart.Begin() => Init();

    void ISavePart.End()
    {
        dailyQuests?.Stop();
        challengeQuests?.Stop();
        trialQuest?.Stop();
    }

    void ISavePart.BeginDay(DateTime now) => CheckSalaryAvailable();

    void ISavePart.TurnBack(DateTime now)
    {
        lastTimeClaimSalary = Math.Min(lastTimeClaimSalary, now.Ticks);
        foreach (var quest in AllQuests()) quest.TurnBack(now);
    }

    void ISavePart.UpdateTicks()
    {
        foreach (var quest in AllQuests()) quest.UpdateTicks();
    }

    void ISavePart.ReadTicks()
    {
        foreach (var quest in AllQuests()) quest.ReadTicks();
    }

    /// <summary>After loading and for a new profile: everything that is open counts again.</summary>
    public void Init()
    {
        dailyQuests?.StartQuest();
        challengeQuests?.StartQuest();
        if (trialQuest is { IsWhole: true }) trialQuest.Start();
        else trialQuest = null;
        CheckDailyQuestExpire();
        CheckSalaryAvailable();
    }

    // The salary

    public bool IsSalaryAvailable() =>
        !isSalaryClaimed
        || TimeManager.GetCurrentTime() > GameDay.StartOf(GameDay.FromTicks(lastTimeClaimSalary)).AddDays(1).AddSeconds(-2);

    public void CheckSalaryAvailable()
    {
        if (!IsSalaryAvailable()) return;
        isSalaryClaimed = false;
        onSalaryAvailable?.Invoke();
    }

    public void ClaimSalary()
    {
        if (isSalaryClaimed) return;
        isSalaryClaimed = true;
        lastTimeClaimSalary = TimeManager.GetCurrentTime().Ticks;
    }

    /// <summary>A new rank pays at once.</summary>
    public void ClearSalary()
    {
        isSalaryClaimed = false;
        lastTimeClaimSalary = 0;
        onSalaryAvailable?.Invoke();
    }

    /// <summary>All its objectives, in the order of the file.</summary>
    IEnumerable<DiduzaQuest> AllQuests() =>
        (dailyQuests?.quests ?? []).Concat(challengeQuests?.quests ?? []).Concat(trialQuest == null ? [] : [trialQuest]);
}
