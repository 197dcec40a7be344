using Game.Journey.Objectives;

namespace Game.Village.Progression;

/// <summary>A saved list of objectives of one type, see <see cref="TaskOwner"/>.</summary>
public sealed class DiduzaQuestSaveData
{
    public List<DiduzaQuest> quests = [];
    public int type;

    public DiduzaQuestSaveData() { }
    public DiduzaQuestSaveData(TaskOwner type) => this.type = (int)type;

    /// <summary>From now on everything that is still open counts. What no task stands behind any more is dropped.</summary>
    public void StartQuest()
    {
        quests.RemoveAll(static quest => quest is not { IsWhole: true });
        foreach (var quest in quests)
        {
            quest.type = type;
            quest.Start();
        }
    }

    public void ClearQuest()
    {
        Stop();
        quests.Clear();
    }

    /// <summary>Nothing counts any more; the records stay.</summary>
    public void Stop()
    {
        foreach (var quest in quests) quest?.Stop();
    }

    /// <summary>How many wait to be claimed.</summary>
    public int CountPay() => quests.Count(static quest => quest.CanClaim);
}
