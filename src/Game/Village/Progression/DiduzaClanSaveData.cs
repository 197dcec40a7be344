using Game.Core;
using Game.Core.Data;
using Game.Core.Data.Rewards;
using Game.Core.Data.Saves;
using Game.Core.Registry;

namespace Game.Village.Progression;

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

    /// <summary>Quests of the day; and challenges, as soon as the clan is open.</summary>
    void ISavePart.CheckTime()
    {
        CheckDailyQuestExpire();
        if (!DataManager.Instance.userSaveData.IsOpen(FunctionType.DiduzaClan) || CheckChallengeExpire()) return;
        if (UntilNextChallenge <= TimeSpan.Zero) AddNewChallenge();
    }

    void ISavePart.BeginDay(DateTime now) => CheckSalaryAvailable();

    void ISavePart.CorrectFutureStamps(DateTime now)
    {
        lastTimeClaimSalary = Math.Min(lastTimeClaimSalary, now.Ticks);
        foreach (var quest in AllQuests()) quest.CorrectFutureStamps(now);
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
        if (dailyQuests is not { quests.Count: > 0 }) CheckDailyQuestExpire();   // what is over can pay as soon as all parts are ready
        CheckSalaryAvailable();
    }

    // The salary: once a game day, and at once for a new rank

    public bool IsSalaryAvailable() => !isSalaryClaimed || TimeManager.GetCurrentTime() >= GameDay.NextStart(GameDay.FromTicks(lastTimeClaimSalary));

    public void CheckSalaryAvailable()
    {
        if (!IsSalaryAvailable()) return;
        isSalaryClaimed = false;
        onSalaryAvailable?.Invoke();
    }

    /// <summary>Grants what the player's rank earns and writes the save. Answers what was granted; nothing if it was claimed already.</summary>
    public List<RewardPackage> ClaimSalary()
    {
        if (!IsSalaryAvailable()) return [];
        var pay = SalaryOf(DataManager.Instance.userSaveData.GetRank());
        isSalaryClaimed = true;
        lastTimeClaimSalary = TimeManager.GetCurrentTime().Ticks;
        RewardHandleController.Instance.ApplyReward(pay, Place.DiduzaSalary);
        return pay;
    }

    /// <summary>A new rank pays at once.</summary>
    public void ClearSalary()
    {
        isSalaryClaimed = false;
        lastTimeClaimSalary = 0;
        onSalaryAvailable?.Invoke();
    }

    public static List<RewardPackage> SalaryOf(int rank) =>
        DiduzaQuest.Lines(SheetDataManager.Instance.diduzaClanData.salaryRewardData.ElementAtOrDefault(rank) ?? []);

    /// <summary>How many things wait to be claimed in the hall.</summary>
    public int CountPay() => (dailyQuests?.CountPay() ?? 0) + (challengeQuests?.CountPay() ?? 0) + (IsSalaryAvailable() ? 1 : 0);

    /// <summary>All its objectives, in the order of the file.</summary>
    IEnumerable<DiduzaQuest> AllQuests() =>
        (dailyQuests?.quests ?? []).Concat(challengeQuests?.quests ?? []).Concat(trialQuest == null ? [] : [trialQuest]);
}
