using System.Text.Json.Serialization;
using Game.Core.Data.Saves;
using Game.Core.Registry;
using Game.Journey.Dungeon;

namespace Game.Journey.DungeonModes;

/// <summary>
/// The saved progress of the dungeon modes: dungeons 0 and up, the event dungeons 100 to 102 and 200 to 202, the challenge
/// tiers, and a raid in progress.
/// </summary>
public sealed partial class DungeonGroupSaveData : ISavePart
{
    const int HighestTier = 2;   // counted from 0

    /// <summary>The highest open dungeon.</summary>
    public int currentDungeon;

    /// <summary>Not used, but part of the save's format.</summary>
    public int maxDungeonStage;
    [JsonPropertyName("ds")] public Dictionary<int, DungeonSaveData> dungeonSaveData = [];   // by dungeon id

    /// <summary>How many dungeons have all their challenge tiers done.</summary>
    public int maxChallenge;

    [JsonPropertyName("cd")] public Dictionary<int, ChallengeDungeonSaveData>? challengeDungeonSaveData;   // by dungeon id

    /// <summary><see cref="ClearFinishedRuns"/> has run.</summary>
    [JsonPropertyName("cs3")] public bool checkStage;

    /// <summary>Not used, but part of the save's format.</summary>
    [JsonPropertyName("cs2")] public bool checkStage2;

    /// <summary>Adds missing dungeons and tiers, and cancels a raid on a dungeon that does not exist any more.</summary>
    void ISavePart.Begin()
    {
        Init();
        for (var id = 0; id <= currentDungeon; id++) AddDungeon(new DungeonSaveData(id, isUnlocked: true));
        CheckRaid();
    }

    void ISavePart.ShortenWaits(DateTime now)
    {
        var latest = now.AddSeconds(SheetDataManager.Instance.dungeonMapData.raidTime);
        if (raidFinishTime > latest) raidFinishTime = latest;
    }

    /// <summary>Adds missing dungeons and tiers. Called after loading, and for a new profile.</summary>
    public void Init()
    {
        if (dungeonSaveData.Count == 0) AddDungeons((0, true), (100, true), (101, false), (102, false));
        if (!dungeonSaveData.ContainsKey(200)) AddDungeons((200, true), (201, false), (202, false));   // of Christmas, missing in old saves

        if (!checkStage) ClearFinishedRuns();

        if (challengeDungeonSaveData is { Count: > 0 })
        {
            var first = SetUpChallenge(0);
            first.currentTier = Math.Max(0, first.currentTier);
            return;
        }
        challengeDungeonSaveData = [];
        foreach (var id in dungeonSaveData.Keys.Where(static id => id < DungeonMapData.FirstSpecialDungeon)) SetUpChallenge(id);
        UnlockChallenge(0, 0);
    }

    /// <summary>
    /// Ends runs that have passed their dungeon's last stage, since they can never be continued. Done once per profile.
    /// </summary>
    void ClearFinishedRuns()
    {
        checkStage = true;
        var stages = SheetDataManager.Instance.dungeonMapData.dungeonStageData;
        foreach (var (id, run) in dungeonSaveData)
            if (stages.TryGetValue(id, out var dungeon) && run.stage >= dungeon.stages.Count) run.Clear();
    }

    void AddDungeons(params (int Id, bool IsOpen)[] dungeons)
    {
        foreach (var (id, isOpen) in dungeons) AddDungeon(new DungeonSaveData(id, isOpen));
    }

    public DungeonSaveData? GetSave(int id) => dungeonSaveData.GetValueOrDefault(id);

    /// <summary>Adds a record unless the dungeon has one.</summary>
    public void AddDungeon(DungeonSaveData dungeon) => dungeonSaveData.TryAdd(dungeon.id, dungeon);

    /// <summary>Lets the player enter a dungeon.</summary>
    public void UnlockDungeon(int id)
    {
        AddDungeon(new DungeonSaveData(id, isUnlocked: true));
        dungeonSaveData[id].isUnlocked = true;
    }

    /// <summary>The challenge record of a dungeon, made on first use.</summary>
    public ChallengeDungeonSaveData SetUpChallenge(int dungeonId)
    {
        challengeDungeonSaveData ??= [];
        if (!challengeDungeonSaveData.TryGetValue(dungeonId, out var challenge))
            challengeDungeonSaveData[dungeonId] = challenge = new ChallengeDungeonSaveData { level = dungeonId };
        return challenge.Init();
    }

    /// <summary>
    /// Makes a tier the highest open one. Past the last tier, counts the dungeon as done and opens the next one's first tier.
    /// </summary>
    public void UnlockChallenge(int dungeonId, int tier)
    {
        if (tier > HighestTier)
        {
            maxChallenge++;
            UnlockChallenge(dungeonId + 1, 0);
        }
        else SetUpChallenge(dungeonId).currentTier = tier;
    }
}
