using System.Text.Json.Serialization;
using Game.Core.Data.Saves;
using Game.Core.Registry;
using Game.Journey.Objectives;

namespace Game.Village.Progression;

/// <summary>
/// Conquests: long-term objectives in groups. The next group begins as soon as all rewards of the current one are claimed.
/// </summary>
public sealed class AchievementSaveData : ISavePart
{
    const int MaxObjectivesInGroup = 3;
    const int ClearDungeonStage = 31;   // id of the task that all objectives have

    /// <summary>The objectives of the current group. Null until <see cref="Init"/>.</summary>
    [JsonPropertyName("cq2")] public DiduzaQuestSaveData? conquests;

    /// <summary>The index of the current group. Equals the number of groups once all are done.</summary>
    [JsonPropertyName("cd")] public int currentDay;

    /// <summary>
    /// Objectives that a later version of the game has saved and this one does not have. They are kept, so that their rewards
    /// cannot be claimed twice after an update.
    /// </summary>
    public List<DiduzaQuest> later = [];

    /// <summary>The next group has begun.</summary>
    public static event Action? onUpdated;

    /// <summary>Another group follows the current one.</summary>
    [JsonIgnore] public bool HasNext => currentDay + 1 < Groups.Count;

    static List<ConquestDataSO.ConquestGroup> Groups => SheetDataManager.Instance.conquestDataSO.groups;

    void ISavePart.Begin() => Init();
    void ISavePart.CorrectFutureStamps(DateTime now) => conquests?.quests.ForEach(quest => quest.CorrectFutureStamps(now));
    void ISavePart.UpdateTicks() => conquests?.quests.ForEach(static quest => quest.UpdateTicks());
    void ISavePart.ReadTicks() => conquests?.quests.ForEach(static quest => quest.ReadTicks());

    void ISavePart.End()
    {
        DiduzaQuest.onQuestFinished -= OnQuestClaimed;
        conquests?.Stop();
    }

    /// <summary>Prepares the current group, or begins the next one if all rewards are claimed, and starts counting.</summary>
    public void Init()
    {
        conquests ??= new DiduzaQuestSaveData(TaskOwner.Conquest);
        PrepareQuest();
        if (IsCompleted()) BeginNextGroup();
        DiduzaQuest.onQuestFinished -= OnQuestClaimed;
        DiduzaQuest.onQuestFinished += OnQuestClaimed;
    }

    /// <summary>Whether all rewards of the current group are claimed. False if there is no group any more.</summary>
    public bool IsCompleted() => conquests is { quests.Count: > 0 } && conquests.quests.TrueForAll(static quest => quest.isClaimed);

    /// <summary>
    /// Creates or updates the objectives of the current group from the table, and starts counting. Stages that were cleared
    /// before the group began count as done.
    /// </summary>
    void PrepareQuest()
    {
        var quests = conquests!.quests;
        var goals = Groups.ElementAtOrDefault(currentDay)?.groups ?? [];
        conquests.Stop();
        quests.AddRange(later);
        later = [.. quests.Skip(goals.Count)];
        quests.RemoveRange(quests.Count - later.Count, later.Count);
        if (quests.Count == 0)
            quests.AddRange(goals.Take(MaxObjectivesInGroup)
                .Select(static goal => new DiduzaQuest(TaskOwner.Conquest, ClearDungeonStage, goal.configs, goal.rewards)));
        for (var i = 0; i < quests.Count; i++)
        {
            var (quest, goal) = (quests[i], goals[i]);
            (quest.configs, quest.rewardDatas) = (goal.configs, [.. goal.rewards]);
            if (!quest.isClaimed && DataManager.Instance.dungeonSave.GetSave(goal.configs[1]) is { } dungeon
                && (dungeon.isFinished || dungeon.bestStage >= goal.configs[0]))
                (quest.progress, quest.isFinished) = (1, true);
        }
        conquests.StartQuest();
    }

    /// <summary>Removes the objectives of the current group and prepares those of the next one.</summary>
    void BeginNextGroup()
    {
        conquests!.ClearQuest();
        later.Clear();
        currentDay++;
        PrepareQuest();
    }

    /// <summary>Begins the next group when the last reward of the current one is claimed.</summary>
    void OnQuestClaimed(DiduzaQuest quest)
    {
        if ((TaskOwner)quest.type != TaskOwner.Conquest || !IsCompleted()) return;
        BeginNextGroup();
        onUpdated?.Invoke();
    }
}
