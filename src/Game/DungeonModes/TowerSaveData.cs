using System.Text.Json.Serialization;
using Game.Data;
using Game.Data.Saves;
using Game.Registry;
using Game.Shell;

namespace Game.DungeonModes;

/// <summary>The climb of one tower season. When the season is over, the climb starts again at the first tower.</summary>
public sealed class TowerSaveData : ISavePart
{
    public const int FirstTower = 100000, Towers = 3;

    /// <summary>By tower id.</summary>
    [JsonPropertyName("ts")] public Dictionary<int, DungeonSaveData> saves = [];

    /// <summary>The tower being climbed; 3 when all are cleared.</summary>
    public int current;

    [JsonPropertyName("ss")] public int season;

    [JsonIgnore] public DateTime startTime, towerSeasonEndDate;

    void ISavePart.Begin() => Init();

    /// <summary>Finds the season; a climb of an earlier one is forgotten.</summary>
    public void Init()
    {
        var map = SheetDataManager.Instance.dungeonMapData;
        var seasonDays = Math.Max(1, map.towerResetTime);
        startTime = GameDay.FromTicks(long.TryParse(map.towerSeasonStartDate, out var ticks) ? ticks : 0);
        towerSeasonEndDate = EndOf(season, seasonDays);
        if (IsExpired()) Clear();
        season = (int)((TimeManager.GetCurrentTime() - startTime).TotalDays / seasonDays);
        towerSeasonEndDate = EndOf(season, seasonDays);
    }

    DateTime EndOf(int season, int days) => startTime + TimeSpan.FromDays(days * (season + 1.0));

    public bool IsExpired() => TimeManager.GetCurrentTime() >= towerSeasonEndDate;

    public void Clear()
    {
        current = 0;
        saves.Clear();
    }

    int CurrentId => FirstTower + Math.Min(current, Towers - 1);

    public DungeonSaveData GetCurrentTower() => saves[CurrentId];

    /// <summary>Makes the record of the tower being climbed.</summary>
    public void PrepareTower()
    {
        if (current < Towers) saves.TryAdd(CurrentId, new DungeonSaveData(CurrentId, isUnlocked: true));
    }

    public int GetSeason() => season;
    public DateTime GetEndDate() => towerSeasonEndDate;
}
