using System.Text.Json.Serialization;
using Game.Core.Data.Saves;
using Game.Core.Registry;
using Game.Journey.Objectives;

namespace Game.Village.Progression;

/// <summary>
/// Conquests: long-term objectives, one group after the other. The next group begins as soon as everything of the
/// present one is claimed.
/// </summary>
public sealed class AchievementSaveData : ISavePart
{
    const int MostInGroup = 3, ClearDungeonStage = 31;

    [JsonPropertyName("cq2")] public DiduzaQuestSaveData? conquests;

    /// <summary>The current group; as many as there are groups once all are done.</summary>
    [JsonPropertyName("cd")] public int currentDay;

    /// <summary>Goals that a later version of the game has and this one lacks, until it comes back: nothing in them pays twice.</summary>
    public List<DiduzaQuest> later = [];

    /// <summary>A claim has opened the next group.</summary>
    public static event Action? onUpdated;

    /// <summary>Another group follows the present one.</summary>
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

    public void Init()
    {
        conquests ??= new DiduzaQuestSaveData(TaskOwner.Conquest);
        PrepareQuest();
        if (IsCompleted()) GoOn();
        DiduzaQuest.onQuestFinished -= OnQuestClaimed;
        DiduzaQuest.onQuestFinished += OnQuestClaimed;
    }

    public bool IsCompleted() => conquests is { quests.Count: > 0 } && conquests.quests.TrueForAll(static quest => quest.isClaimed);

    /// <summary>
    /// Makes the records of the current group, or gives those that are there the numbers and pay of the table, and lets
    /// them count. Stages that were cleared before their group began are behind the player, too.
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
            quests.AddRange(goals.Take(MostInGroup).Select(static goal => new DiduzaQuest(TaskOwner.Conquest, ClearDungeonStage, goal.configs, goal.rewards)));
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

    void GoOn()
    {
        conquests!.ClearQuest();
        later.Clear();
        currentDay++;
        PrepareQuest();
    }

    void OnQuestClaimed(DiduzaQuest quest)
    {
        if ((TaskOwner)quest.type != TaskOwner.Conquest || !IsCompleted()) return;
        GoOn();
        onUpdated?.Invoke();
    }
}
