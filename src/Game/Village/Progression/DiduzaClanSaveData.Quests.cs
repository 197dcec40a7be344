using System.Text.Json.Serialization;
using Engine;
using Game.Core;
using Game.Core.Data.Saves;
using Game.Core.Registry;
using Game.Journey.Objectives;
using Game.Shell.Features;
using Game.Village.Progression.Objectives;

namespace Game.Village.Progression;

// The clan's quests: a new set every game day, and challenges that arrive one by one and must be finished within two hours.
partial class DiduzaClanSaveData
{
    const int ChallengeHours = 2;   // time to finish a challenge

    /// <summary>There is a new set of daily quests.</summary>
    public event Action? onDailyQuestReset;

    /// <summary>A challenge has arrived, or the time of one is up.</summary>
    public event Action? onChallengeQuestUpdated;

    static DiduzaClanDataSO Config => SheetDataManager.Instance.diduzaClanData;

    // Quests of the day

    /// <summary>Whether new daily quests are due. Also true if there are none yet.</summary>
    public bool IsDailyQuestExpired()
    {
        dailyQuests ??= new DiduzaQuestSaveData(TaskOwner.ClanDaily);
        return dailyQuests.quests.Count == 0 || TimeManager.GetCurrentTime() >= dailyQuests.quests[0].expireDate;
    }

    /// <summary>
    /// Replaces the daily quests once they have expired. Quests with an unclaimed reward stay for one more day.
    /// </summary>
    public void CheckDailyQuestExpire()
    {
        if (IsDailyQuestExpired()) DrawDailyQuests();
    }

    /// <summary>Replaces the daily quests by random tasks, none twice. Easy quests come first.</summary>
    void DrawDailyQuests()
    {
        var over = dailyQuests!.quests.FirstOrDefault()?.expireDate;
        var earned = dailyQuests.quests.Where(quest => quest.CanClaim && quest.expireDate == over).ToList();
        PayLate(dailyQuests.quests.Except(earned));   // these have already stayed for an extra day
        dailyQuests.ClearQuest();
        var left = (int[])Config.dailyQuestConfig.totalInDifficulty.Clone();
        foreach (var task in Shuffled(Config.questDifficultyConfigs).Take(Config.dailyQuestConfig.total))
        {
            if (TakeDifficulty(left) is not { } difficulty) break;
            var rewards = Config.dailyQuestRewardConfig.ElementAtOrDefault(dailyQuests.quests.Count) ?? [];
            dailyQuests.quests.Add(new DiduzaQuest(TaskOwner.ClanDaily, task.id, [task.configs[difficulty]], rewards));
        }
        dailyQuests.quests.AddRange(earned);
        dailyQuests.StartQuest();
        if (dailyQuests.quests.Count > 0) Notify(onDailyQuestReset);
    }

    // Challenges

    /// <summary>
    /// Replaces yesterday's challenges by a first new one and grants their unclaimed rewards, or locks challenges whose time is
    /// up. Returns whether a new day has begun.
    /// </summary>
    public bool CheckChallengeExpire()
    {
        var now = TimeManager.GetCurrentTime();
        if (challengeQuests is not { quests.Count: > 0 } || now >= challengeQuests.quests[0].startDate.AddDays(1))
        {
            PayLate(challengeQuests?.quests ?? []);
            challengeQuests?.ClearQuest();
            AddNewChallenge();
            return true;
        }

        var late = challengeQuests.quests.Where(quest => quest.IsOpen && quest.expireDate <= now).ToList();
        foreach (var quest in late) quest.Lock();
        if (late.Count > 0) Notify(onChallengeQuestUpdated);
        return false;
    }

    /// <summary>More challenges will arrive today.</summary>
    [JsonIgnore]
    public bool HasChallengesLeft =>
        (challengeQuests?.quests.Count ?? 0) < Config.challengeQuestConfig.total && totalChallengeInDifficulty.Any(static left => left > 0);

    /// <summary>
    /// The time until the next challenge; 0 or less if it is due. Counted from the arrival of the last one, so it also passes
    /// while the game is closed.
    /// </summary>
    [JsonIgnore]
    public TimeSpan UntilNextChallenge
    {
        get
        {
            var pause = TimeSpan.FromMinutes(Config.challengeRefreshTime);
            if (challengeQuests is not { quests: [.., var last] }) return TimeSpan.Zero;
            var left = last.expireDate.AddHours(-ChallengeHours) + pause - TimeManager.GetCurrentTime();
            return left < pause ? left : pause;   // after the clock was set back, the wait must not get longer
        }
    }

    /// <summary>Adds a random challenge, unless all of today's have arrived.</summary>
    public void AddNewChallenge()
    {
        if (challengeQuests is not { quests.Count: > 0 })
        {
            challengeQuests = new DiduzaQuestSaveData(TaskOwner.ClanChallenge);
            totalChallengeInDifficulty = (int[])Config.challengeQuestConfig.totalInDifficulty.Clone();
        }
        var listed = challengeQuests.quests;
        if (listed.Count >= Config.challengeQuestConfig.total) return;
        if (Shuffled(Config.questDifficultyConfigs).FirstOrDefault(task => !listed.Exists(quest => quest.id == task.id)) is not { } fresh) return;
        if (TakeDifficulty(totalChallengeInDifficulty) is not { } difficulty) return;

        var end = TimeManager.GetCurrentTime().AddHours(ChallengeHours);
        var rewards = Config.challengeQuestRewardConfig.ElementAtOrDefault(difficulty) ?? [];
        listed.Add(new DiduzaQuest(TaskOwner.ClanChallenge, fresh.id, [fresh.configs[difficulty]], rewards, end));
        listed[^1].Start();
        Notify(onChallengeQuestUpdated);
    }

    /// <summary>Returns the easiest difficulty with quests left and takes one quest from it; null if none is left.</summary>
    /// <param name="left">How many quests are left, by difficulty.</param>
    static int? TakeDifficulty(int[] left)
    {
        var difficulty = Array.FindIndex(left, static count => count > 0);
        if (difficulty < 0) return null;
        left[difficulty]--;
        return difficulty;
    }

    /// <summary>Grants rewards that the player has earned but never claimed, and announces them.</summary>
    static void PayLate(IEnumerable<DiduzaQuest> quests) =>
        ObjectiveAnnouncer.AnnounceLatePay("DiduzaClanQuestPanel/Title", "ui/icon-quest", [.. quests.SelectMany(static quest => quest.Claim())]);

    /// <summary>A copy in random order.</summary>
    static T[] Shuffled<T>(T[] items)
    {
        var mixed = (T[])items.Clone();
        Dice.Source.Shuffle(mixed);
        return mixed;
    }

    // The trial of the next rank

    /// <summary>Returns the current trial, or starts one with a random task. It stays the same until it is passed.</summary>
    public DiduzaQuest PrepareTrialQuest()
    {
        if (trialQuest is { IsWhole: true }) return trialQuest;
        var task = Shuffled(Config.trialChallengeDifficultyConfigs)[0];
        trialQuest = new DiduzaQuest(TaskOwner.RankTrial, task.id, task.configs, []);
        trialQuest.Start();
        NoticeIcon.RecheckState();
        return trialQuest;
    }

    /// <summary>
    /// Ends a passed trial: grants the old rank's salary if it is not claimed yet, raises the rank, makes the new salary
    /// available and saves. Returns false if there is no passed trial.
    /// </summary>
    public bool CompleteTrial()
    {
        if (trialQuest is not { CanClaim: true } trial || !User.CanRankUp()) return false;
        trial.Stop();
        trialQuest = null;
        ClaimSalary();   // the old rank's, unless it was claimed today
        User.RankUp();
        ClearSalary();
        NoticeIcon.RecheckState();
        DataManager.Instance.fullSavePackage.SaveSoon();
        return true;
    }

    static UserData User => DataManager.Instance.userSaveData;

    /// <summary>Raises an event and updates the red dots.</summary>
    static void Notify(Action? listeners)
    {
        listeners?.Invoke();
        NoticeIcon.RecheckState();
    }
}
