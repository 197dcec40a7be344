using Game.Core;
using Game.Core.Data;
using Game.Core.Data.Rewards;
using Game.Core.Data.Saves;
using Game.Core.Registry;

namespace Game.Village.Progression;

/// <summary>The hunter clan: quests of the day, challenges, the rank trial, and the daily salary.</summary>
public sealed partial class DiduzaClanSaveData : ISavePart
{
    public DiduzaQuestSaveData? dailyQuests;   // today's, and yesterday's with an unclaimed reward
    public DiduzaQuestSaveData? challengeQuests;   // the challenges that have arrived today
    public DiduzaQuest? trialQuest;   // the task that the player must complete for the next rank; null before it begins

    /// <summary>The last salary was claimed. Stays true on the next day at first: use <see cref="IsSalaryAvailable"/>.</summary>
    public bool isSalaryClaimed;

    /// <summary>When the salary was last claimed, in ticks.</summary>
    public long lastTimeClaimSalary;

    /// <summary>How many challenges of each difficulty can still arrive today.</summary>
    public int[] totalChallengeInDifficulty = new int[3];

    /// <summary>The player can claim a salary. Also raised if the last one was not claimed.</summary>
    public event Action? onSalaryAvailable;

    void ISavePart.Begin() => Init();

    void ISavePart.End()
    {
        dailyQuests?.Stop();
        challengeQuests?.Stop();
        trialQuest?.Stop();
    }

    /// <summary>Updates daily quests, and challenges once the clan is unlocked.</summary>
    void ISavePart.CheckTime()
    {
        CheckDailyQuestExpire();
        if (!DataManager.Instance.userSaveData.IsOpen(FunctionType.DiduzaClan) || CheckChallengeExpire()) return;
        if (UntilNextChallenge <= TimeSpan.Zero) AddNewChallenge();
    }

    /// <summary>Makes the new salary available. New quests come with <see cref="ISavePart.CheckTime"/>.</summary>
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

    /// <summary>
    /// Called after loading and for a new profile: starts counting for all open quests, and chooses daily quests if there are
    /// none.
    /// </summary>
    public void Init()
    {
        dailyQuests?.StartQuest();
        challengeQuests?.StartQuest();
        if (trialQuest is { IsWhole: true }) trialQuest.Start();
        else trialQuest = null;
        // Expired quests are replaced later, since granting their rewards needs all parts of the save.
        if (dailyQuests is not { quests.Count: > 0 }) CheckDailyQuestExpire();
        CheckSalaryAvailable();
    }

    // The salary: once per game day, and immediately for a new rank

    /// <summary>Whether the player can claim the salary now.</summary>
    public bool IsSalaryAvailable() => !isSalaryClaimed || TimeManager.GetCurrentTime() >= GameDay.NextStart(GameDay.FromTicks(lastTimeClaimSalary));

    /// <summary>If a new salary is due, marks it as unclaimed and raises <see cref="onSalaryAvailable"/>.</summary>
    public void CheckSalaryAvailable()
    {
        if (!IsSalaryAvailable()) return;
        isSalaryClaimed = false;
        onSalaryAvailable?.Invoke();
    }

    /// <summary>
    /// Grants the salary of the player's rank, saves, and returns what was granted. Empty if it was already claimed.
    /// </summary>
    public List<RewardPackage> ClaimSalary()
    {
        if (!IsSalaryAvailable()) return [];
        var pay = SalaryOf(DataManager.Instance.userSaveData.GetRank());
        isSalaryClaimed = true;
        lastTimeClaimSalary = TimeManager.GetCurrentTime().Ticks;
        RewardHandleController.Instance.ApplyReward(pay, Place.DiduzaSalary);
        return pay;
    }

    /// <summary>Makes the salary available again. Called when the rank has risen.</summary>
    public void ClearSalary()
    {
        isSalaryClaimed = false;
        lastTimeClaimSalary = 0;
        onSalaryAvailable?.Invoke();
    }

    /// <summary>The salary of a rank, without granting it.</summary>
    public static List<RewardPackage> SalaryOf(int rank) =>
        DiduzaQuest.ToPackages(SheetDataManager.Instance.diduzaClanData.salaryRewardData.ElementAtOrDefault(rank) ?? []);

    /// <summary>How many daily quests, challenges and salaries can be claimed. Does not count the rank trial.</summary>
    public int CountClaimable() => (dailyQuests?.CountClaimable() ?? 0) + (challengeQuests?.CountClaimable() ?? 0) + (IsSalaryAvailable() ? 1 : 0);

    /// <summary>
    /// Grants everything that <see cref="CountClaimable"/> counts, saves, and returns what was granted, with one line per item.
    /// </summary>
    public List<RewardPackage> ClaimAll() =>
        RewardPackage.SumByItem([.. dailyQuests?.ClaimAll() ?? [], .. challengeQuests?.ClaimAll() ?? [], .. ClaimSalary()]);

    /// <summary>The daily quests, the challenges and the rank trial.</summary>
    IEnumerable<DiduzaQuest> AllQuests() =>
        (dailyQuests?.quests ?? []).Concat(challengeQuests?.quests ?? []).Concat(trialQuest == null ? [] : [trialQuest]);
}
