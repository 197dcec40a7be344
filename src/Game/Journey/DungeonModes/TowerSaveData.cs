using System.Text.Json.Serialization;
using Engine;
using Game.Core;
using Game.Core.Data.Saves;
using Game.Core.Registry;
using Game.Journey.Dungeon;
using Game.Journey.DungeonModes.Boards;

namespace Game.Journey.DungeonModes;

/// <summary>The climb of one tower season. When the season is over, the climb starts again at the first tower.</summary>
public sealed class TowerSaveData : ISavePart
{
    public const int FirstTower = 100000, Towers = 3;

    /// <summary>By tower id.</summary>
    [JsonPropertyName("ts")] public Dictionary<int, DungeonSaveData> saves = [];

    /// <summary>The tower being climbed; 3 when all are cleared.</summary>
    public int current;

    [JsonPropertyName("ss")] public int season;

    /// <summary>The season from which a clock has last turned back; -1 for none. Once the clock is right again, the climb goes on.</summary>
    [JsonPropertyName("tb")] public int turnedBackFrom = -1;

    /// <summary>A climber has not yet heard that the towers stand anew.</summary>
    [JsonPropertyName("ns")] public bool isNewSeason;

    /// <summary>Floors of the last season that anybody has climbed in.</summary>
    [JsonPropertyName("ls")] public int lastFloors;

    [JsonIgnore] public DateTime startTime, towerSeasonEndDate;

    void ISavePart.Begin() => Init();

    /// <summary>
    /// Finds the season; a climb of an earlier one is forgotten. With a faulty table nobody knows when a season ends: the
    /// climb stays.
    /// </summary>
    public void Init()
    {
        var map = SheetDataManager.Instance.dungeonMapData;
        if (!long.TryParse(map.towerSeasonStartDate, out var ticks) || ticks <= 0 || map.towerResetTime < 1)
        {
            Log.Error($"the tower's season cannot begin at \"{map.towerSeasonStartDate}\" and last {map.towerResetTime} days");
            towerSeasonEndDate = DateTime.MaxValue;
            return;
        }
        startTime = GameDay.FromTicks(ticks);
        var length = TimeSpan.FromDays(map.towerResetTime);
        var today = (int)Math.Max(0, (TimeManager.GetCurrentTime() - startTime).Ticks / length.Ticks);
        if (today < season) turnedBackFrom = season;
        else if (today > season && today != turnedBackFrom) EndSeason();
        season = today;
        towerSeasonEndDate = startTime + length * (season + 1.0);
    }

    /// <summary>What was climbed stays on the board, the last floors after the season's end among it.</summary>
    void EndSeason()
    {
        var (floors, moment) = TowerLeaderBoard.ResultOf(this);
        if (floors > 0) (lastFloors, isNewSeason) = (floors, true);
        TowerLeaderBoard.Instance.Keep(floors, moment);
        Clear();
        turnedBackFrom = -1;   // from now on the clock goes its way, past that season too
    }

    public bool IsExpired() => TimeManager.GetCurrentTime() >= towerSeasonEndDate;

    public void Clear()
    {
        current = 0;
        saves.Clear();
    }

    /// <summary>All towers of the season are cleared.</summary>
    [JsonIgnore] public bool IsAllClear => current >= Towers;

    int CurrentId => FirstTower + Math.Min(current, Towers - 1);

    public DungeonSaveData GetCurrentTower() => saves[CurrentId];

    /// <summary>Makes the record of the tower being climbed.</summary>
    public void PrepareTower()
    {
        if (current < Towers) saves.TryAdd(CurrentId, new DungeonSaveData(CurrentId, isUnlocked: true));
    }
}
