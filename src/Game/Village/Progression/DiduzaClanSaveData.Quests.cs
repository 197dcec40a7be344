using System.Text.Json.Serialization;
using Engine;
using Game.Core;
using Game.Core.Data.Saves;
using Game.Core.Registry;
using Game.Journey.Objectives;
using Game.Shell.Features;
using Game.Village.Progression.Objectives;

namespace Game.Village.Progression;

// What the clan asks of its hunters: a set of quests per game day, and challenges that arrive one by one and must be
// finished within two hours.
partial class DiduzaClanSaveData
{
    const int ChallengeHours = 2;

    /// <summary>A new set of daily quests, or a change among the challenges.</summary>
    public event Action? onDailyQuestReset, onChallengeQuestUpdated;

    static DiduzaClanDataSO Config => SheetDataManager.Instance.diduzaClanData;

    // Quests of the day

    public bool IsDailyQuestExpired()
    {
        dailyQuests ??= new DiduzaQuestSaveData(TaskOwner.ClanDaily);
        return dailyQuests.quests.Count == 0 || TimeManager.GetCurrentTime() >= dailyQuests.quests[0].expireDate;
    }

    /// <summary>Draws new quests when those of the day are over: no task twice, the easy ones first. Pay that was earned waits one more day.</summary>
    public void CheckDailyQuestExpire()
    {
        if (IsDailyQuestExpired()) DrawDailyQuests();
    }

    void DrawDailyQuests()
    {
        var over = dailyQuests!.quests.FirstOrDefault()?.expireDate;
        var earned = dailyQuests.quests.Where(quest => quest.CanClaim && quest.expireDate == over).ToList();
        PayLate(dailyQuests.quests.Except(earned));   // they have waited long enough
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
        if (dailyQuests.quests.Count > 0) Tell(onDailyQuestReset);
    }

    // Challenges

    /// <summary>Begins a new day of challenges with its first one, or locks those whose time is over. True for a new day.</summary>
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
        if (late.Count > 0) Tell(onChallengeQuestUpdated);
        return false;
    }

    /// <summary>This day still has a further one.</summary>
    [JsonIgnore]
    public bool MayBringChallenge =>
        (challengeQuests?.quests.Count ?? 0) < Config.challengeQuestConfig.total && totalChallengeInDifficulty.Any(static left => left > 0);

    /// <summary>Counted from the arrival of the last one: closing the game neither brings nor costs any.</summary>
    [JsonIgnore]
    public TimeSpan UntilNextChallenge
    {
        get
        {
            var pause = TimeSpan.FromMinutes(Config.challengeRefreshTime);
            if (challengeQuests is not { quests: [.., var last] }) return TimeSpan.Zero;
            var left = last.expireDate.AddHours(-ChallengeHours) + pause - TimeManager.GetCurrentTime();
            return left < pause ? left : pause;   // a clock that was set back makes nobody wait longer
        }
    }

    /// <summary>Adds a challenge, unless the day has had them all.</summary>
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
        Tell(onChallengeQuestUpdated);
    }

    /// <summary>Takes one from the easiest difficulty that has any left; null if none has.</summary>
    static int? TakeDifficulty(int[] left)
    {
        var difficulty = Array.FindIndex(left, static count => count > 0);
        if (difficulty < 0) return null;
        left[difficulty]--;
        return difficulty;
    }

    /// <summary>What was earned and not fetched comes by itself.</summary>
    static void PayLate(IEnumerable<DiduzaQuest> quests) =>
        QuestNews.TellPay("DiduzaClanQuestPanel/Title", "ui/icon-quest", [.. quests.SelectMany(static quest => quest.Claim())]);

    static T[] Shuffled<T>(T[] items)
    {
        var mixed = (T[])items.Clone();
        Dice.Source.Shuffle(mixed);
        return mixed;
    }

    // The trial of the next rank

    /// <summary>The running trial, or a fresh one: it stays the same until it is passed.</summary>
    public DiduzaQuest PrepareTrialQuest()
    {
        if (trialQuest is { IsWhole: true }) return trialQuest;
        var task = Shuffled(Config.trialChallengeDifficultyConfigs)[0];
        trialQuest = new DiduzaQuest(TaskOwner.RankTrial, task.id, task.configs, []);
        trialQuest.Start();
        NoticeIcon.RecheckState();
        return trialQuest;
    }

    /// <summary>Passes the trial, once: the player climbs a rank. False if there is nothing to pass.</summary>
    public bool CompleteTrial()
    {
        if (trialQuest is not { CanClaim: true } trial || !User.CanRankUp()) return false;
        trial.Stop();
        trialQuest = null;
        ClaimSalary();   // the old rank's, if nobody has fetched it today
        User.RankUp();
        ClearSalary();
        NoticeIcon.RecheckState();
        DataManager.Instance.fullSavePackage.SaveSoon();
        return true;
    }

    static UserData User => DataManager.Instance.userSaveData;

    /// <summary>Screens follow, and red dots with them.</summary>
    static void Tell(Action? listeners)
    {
        listeners?.Invoke();
        NoticeIcon.RecheckState();
    }
}
