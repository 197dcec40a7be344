using System.Text.Json.Serialization;
using Engine;
using Game.Journey.Objectives;

namespace Game.Village.Shop.Pass;

/// <summary>The quests of a season of a pass, in the order of the days.</summary>
public sealed class QuestSaveData
{
    const int Days = 30;   // length of a season
    const int UnlockedPerDay = 4;   // quests of each day that need no unlocking
    const int DefeatEnemiesTask = 0;   // the task's id

    public List<QuestData> questSaveData = [];

    /// <summary>How many quests begin each day.</summary>
    int PerDay => questSaveData.Count / Days;

    /// <summary>Creates the quests of a season.</summary>
    /// <param name="areLocked">Locks all but the first four quests of each day.</param>
    public static QuestSaveData Of(BattlePassSeasonData season, bool areLocked)
    {
        var all = season.quests.Select(static quest => new QuestData { id = quest.id, configs = [.. quest.config], rewardXP = quest.xp });
        var quests = new QuestSaveData { questSaveData = [.. all] };
        if (areLocked)
            for (var i = 0; i < quests.questSaveData.Count; i++) quests.questSaveData[i].isLocked = quests.PlaceInDay(i) >= UnlockedPerDay;
        return quests;
    }

    /// <summary>The index of a quest among those of its day.</summary>
    int PlaceInDay(int index) => PerDay == 0 ? index : index % PerDay;

    /// <summary>The day, from 0, on which the quest with this task begins; null if there is none.</summary>
    public int? DayOf(TaskDataSO task) =>
        questSaveData.FindIndex(quest => quest.CountsWith(task)) is >= 0 and var index && PerDay > 0 ? index / PerDay : null;

    /// <summary>Removes quests whose task this version of the game does not have.</summary>
    public void RemoveUnknown()
    {
        var dropped = questSaveData.RemoveAll(static quest => quest is not { id: >= 0, configs.Length: > 0 } || quest.id >= CampaignTaskCollectionSO.Count);
        if (dropped > 0) Log.Warning($"{dropped} quests of a pass are unknown and were dropped");
    }

    /// <summary>Unlocks the first quests of each day, or all if the player has unlocked all.</summary>
    public void UnlockOpenQuests(BattlePassSaveData pass)
    {
        for (var i = 0; i < questSaveData.Count; i++)
            if (pass.isAllQuestUnlocked || PlaceInDay(i) < UnlockedPerDay) questSaveData[i].isLocked = false;
    }

    /// <summary>Starts the quests of all days up to today. Locked quests count, too, but cannot be claimed.</summary>
    public void Start(BattlePassSaveData pass)
    {
        var open = pass.isAllQuestUnlocked ? questSaveData.Count : questSaveData.Count * (pass.day + 1) / Days;
        foreach (var quest in questSaveData.Take(open)) quest.Start();
    }

    /// <summary>Stops counting for all quests, but keeps their progress.</summary>
    public void Stop()
    {
        foreach (var quest in questSaveData) quest.Stop();
    }

    /// <summary>
    /// The earliest day up to today with an unclaimed quest that is not locked. Without one, the earliest day that is not
    /// fully claimed. Once every quest is claimed, the last day with all quests.
    /// </summary>
    /// <param name="today">Day of the season, from 0.</param>
    public (int Day, IReadOnlyList<QuestData> Quests) DayToShow(int today)
    {
        if (PerDay == 0) return (Days - 1, questSaveData);
        var days = questSaveData.Chunk(PerDay).Take(Days).ToList();
        var shown = days.FindIndex(0, Math.Min(today + 1, days.Count),
            static quests => quests.Any(static quest => quest is { isClaimed: false, isLocked: false }));
        if (shown < 0) shown = days.FindIndex(static quests => !quests.All(static quest => quest.isClaimed));
        return shown < 0 ? (Days - 1, questSaveData) : (shown, days[shown]);
    }

    /// <summary>
    /// Prepares the quests for being active all at once: unlocks them, removes claimed ones, and joins the unfinished quests to
    /// defeat enemies into one with the sum of their targets, since each enemy would count for all of them.
    /// </summary>
    public void JoinEnemyQuests()
    {
        questSaveData.RemoveAll(static quest => quest.isClaimed);
        var running = questSaveData.Where(static quest => quest is { id: DefeatEnemiesTask, isFinished: false }).ToList();
        foreach (var quest in running) quest.Stop();
        if (running.Count > 1)
        {
            var (progress, xp) = (running.Sum(static quest => quest.progress), running.Sum(static quest => quest.rewardXP));
            (running[0].configs, running[0].progress, running[0].rewardXP) = ([running.Sum(static quest => quest.configs[0])], progress, xp);
            questSaveData.RemoveAll(quest => quest != running[0] && running.Contains(quest));
        }
        foreach (var quest in questSaveData) quest.isLocked = false;
    }

    /// <summary>A quest of a pass: its task, its progress, and the experience that it brings.</summary>
    public sealed class QuestData
    {
        /// <summary>The id of the task.</summary>
        public int id;

        public int[] configs = [];   // the task's parameters, with the target first
        public int progress;   // toward the target
        public bool isFinished;   // the target is reached
        public bool isLocked;   // the quest counts, but must be unlocked before it can be claimed
        public bool isClaimed;
        public int rewardXP;   // experience for the pass
        public long startTime, lastUpdateTime;   // saved, but not used

        TaskDataSO? task;

        /// <summary>The task that counts, created on first use. It writes its progress into this quest.</summary>
        [JsonIgnore]
        public TaskDataSO Quest => task ??= CampaignTaskCollectionSO.GetTask(id).SetUp(configs, TaskOwner.BattlePass)
            .Resume(progress, isFinished, (count, isReached) => (progress, isFinished) = (count, isReached));

        /// <summary>The progress and the target as players see them.</summary>
        [JsonIgnore] public (int Done, int Of) Progress => Quest.ShownProgress(isFinished);

        /// <summary>Whether this task object counts the quest's progress.</summary>
        public bool CountsWith(TaskDataSO other) => ReferenceEquals(task, other);

        /// <summary>Starts counting, unless the quest is finished.</summary>
        public void Start()
        {
            if (isFinished) return;
            Quest.Init();
            Quest.Check();
        }

        /// <summary>Stops counting, but keeps the progress.</summary>
        public void Stop()
        {
            task?.Clear();
            task = null;
        }
    }
}
