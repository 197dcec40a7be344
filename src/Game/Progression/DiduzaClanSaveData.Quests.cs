using Engine;
using Game.Data;
using Game.Registry;
using Game.Shell;

namespace Game.Progression;

// What the clan asks of its hunters: a set of quests per game day, and challenges that arrive one by one and must be
// finished within two hours.
partial class DiduzaClanSaveData
{
    const int DailyType = 1, ChallengeType = 2;
    const int ChallengeHours = 2;

    /// <summary>A new set of daily quests, or a change among the challenges.</summary>
    public event Action? onDailyQuestReset, onChallengeQuestUpdated;

    static DiduzaClanDataSO Config => SheetDataManager.Instance.diduzaClanData;

    // Quests of the day

    public bool IsDailyQuestExpired()
    {
        dailyQuests ??= new DiduzaQuestSaveData(DailyType);
        dailyQuests.type = DailyType;
        return dailyQuests.quests.Count == 0 || TimeManager.GetCurrentTime() >= dailyQuests.quests[0].expireDate;
    }

    /// <summary>Draws new quests when those of the day are over: no task twice, the easy ones first.</summary>
    public void CheckDailyQuestExpire()
    {
        if (!IsDailyQuestExpired()) return;

        dailyQuests!.quests.Clear();
        var left = (int[])Config.dailyQuestConfig.totalInDifficulty.Clone();
        foreach (var task in Shuffled(Config.questDifficultyConfigs).Take(Config.dailyQuestConfig.total))
        {
            if (TakeDifficulty(left) is not { } difficulty) break;
            var rewards = Config.dailyQuestRewardConfig.ElementAtOrDefault(dailyQuests.quests.Count) ?? [];
            dailyQuests.quests.Add(new DiduzaQuest(DailyType, task.id, task.configs[difficulty], rewards));
        }
        if (dailyQuests.quests.Count > 0) onDailyQuestReset?.Invoke();
    }

    // Challenges

    /// <summary>Begins a new day of challenges, or locks those whose time is over.</summary>
    public void CheckChallengeExpire()
    {
        if (challengeQuests == null) return;
        var now = TimeManager.GetCurrentTime();
        if (challengeQuests.quests.Count > 0 && now >= challengeQuests.quests[0].startDate.AddDays(1))
        {
            challengeQuests = null;
            AddNewChallenge();
            return;
        }

        var late = challengeQuests.quests.Where(quest => quest.IsOpen && quest.expireDate <= now).ToList();
        foreach (var quest in late) quest.isLocked = true;
        if (late.Count > 0) onChallengeQuestUpdated?.Invoke();
    }

    /// <summary>Adds a challenge, unless the day has had them all.</summary>
    public void AddNewChallenge()
    {
        if (challengeQuests is not { quests.Count: > 0 })
        {
            challengeQuests = new DiduzaQuestSaveData(ChallengeType);
            totalChallengeInDifficulty = (int[])Config.challengeQuestConfig.totalInDifficulty.Clone();
        }
        var listed = challengeQuests.quests;
        if (listed.Count >= Config.challengeQuestConfig.total) return;
        if (Shuffled(Config.questDifficultyConfigs).FirstOrDefault(task => !listed.Exists(quest => quest.id == task.id)) is not { } fresh) return;
        if (TakeDifficulty(totalChallengeInDifficulty) is not { } difficulty) return;

        var end = TimeManager.GetCurrentTime().AddHours(ChallengeHours);
        var rewards = Config.challengeQuestRewardConfig.ElementAtOrDefault(difficulty) ?? [];
        listed.Add(new DiduzaQuest(ChallengeType, fresh.id, fresh.configs[difficulty], rewards, end));
        onChallengeQuestUpdated?.Invoke();
    }

    /// <summary>Takes one from the easiest difficulty that has any left; null if none has.</summary>
    static int? TakeDifficulty(int[] left)
    {
        var difficulty = Array.FindIndex(left, static count => count > 0);
        if (difficulty < 0) return null;
        left[difficulty]--;
        return difficulty;
    }

    static T[] Shuffled<T>(T[] items)
    {
        var mixed = (T[])items.Clone();
        Dice.Source.Shuffle(mixed);
        return mixed;
    }
}
