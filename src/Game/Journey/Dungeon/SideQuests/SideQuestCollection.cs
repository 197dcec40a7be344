/*
 * Keeps the side quests as a list and finds them by id.
 */
using Engine.Templates;

namespace Game.Journey.Dungeon.SideQuests;

/// <summary>All side quests.</summary>
public sealed class SideQuestCollection : DataAsset
{
    public List<SideQuestSO> quests = [];

    /// <summary>
    /// Built once, on first use, so later changes to the list are missed; a duplicate id throws.
    /// </summary>
    public Dictionary<int, SideQuestSO> ById => field ??= quests.ToDictionary(static quest => quest.id);
}
