using System.Text.Json.Serialization;

namespace Game.Progression;

/// <summary>Conquests: long-term objectives, one group after the other.</summary>
public sealed class AchievementSaveData
{
    const int ConquestType = 5;

    [JsonPropertyName("cq2")] public DiduzaQuestSaveData? conquests;

    /// <summary>The current group.</summary>
    [JsonPropertyName("cd")] public int currentDay;

    public void Init() => conquests ??= new DiduzaQuestSaveData(ConquestType);
}
