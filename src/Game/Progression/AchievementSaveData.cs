/*
 * Keeps the conquest list in the save and passes the save's life-cycle calls on to each of its
 * quests, skipping them while there is no list.
 */
using System.Text.Json.Serialization;
using Game.Data.Saves;

namespace Game.Progression;

/// <summary>Conquests: long-term objectives, one group after the other.</summary>
public sealed class AchievementSaveData : ISavePart
{
    const int ConquestType = 5;

    [JsonPropertyName("cq2")] public DiduzaQuestSaveData? conquests;

    /// <summary>The current group.</summary>
    [JsonPropertyName("cd")] public int currentDay;

    void ISavePart.Begin() => Init();
    void ISavePart.TurnBack(DateTime now) => conquests?.quests.ForEach(quest => quest.TurnBack(now));
    void ISavePart.UpdateTicks() => conquests?.quests.ForEach(static quest => quest.UpdateTicks());
    void ISavePart.ReadTicks() => conquests?.quests.ForEach(static quest => quest.ReadTicks());

    /// <summary>
    /// Fills only a missing list, so progress that was loaded survives repeated calls.
    /// </summary>
    public void Init() => conquests ??= new DiduzaQuestSaveData(ConquestType);
}
