using Game.Core.Data;
using Game.Journey.Objectives;

namespace Game.Village.Progression;

/// <summary>A saved list of quests that belong to the same feature.</summary>
public sealed class DiduzaQuestSaveData
{
    public List<DiduzaQuest> quests = [];
    public int type;   // the feature that the quests belong to: a TaskOwner

    public DiduzaQuestSaveData() { }
    public DiduzaQuestSaveData(TaskOwner type) => this.type = (int)type;

    /// <summary>Starts counting for all open quests. Removes quests whose task does not exist any more.</summary>
    public void StartQuest()
    {
        quests.RemoveAll(static quest => quest is not { IsWhole: true });
        foreach (var quest in quests)
        {
            quest.type = type;
            quest.Start();
        }
    }

    /// <summary>Stops counting and removes all quests.</summary>
    public void ClearQuest()
    {
        Stop();
        quests.Clear();
    }

    /// <summary>Stops counting, but keeps the quests.</summary>
    public void Stop()
    {
        foreach (var quest in quests) quest?.Stop();
    }

    /// <summary>The number of quests that can be claimed.</summary>
    public int CountClaimable() => quests.Count(static quest => quest.CanClaim);

    /// <summary>Grants the rewards of all quests that can be claimed, saves, and returns what was granted.</summary>
    public List<RewardPackage> ClaimAll() => [.. quests.FindAll(static quest => quest.CanClaim).SelectMany(static quest => quest.Claim())];
}
