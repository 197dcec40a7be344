using Engine.Templates;

namespace Game.Journey.Dungeon.SideQuests;

/// <summary>Everybody who may ask for help.</summary>
public sealed class SideQuestCollection : DataAsset
{
    public List<SideQuestSO> quests = [];

    public Dictionary<int, SideQuestSO> ById => field ??= quests.ToDictionary(static quest => quest.id);
}
