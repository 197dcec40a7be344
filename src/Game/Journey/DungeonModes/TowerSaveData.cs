using System.Text.Json.Serialization;
using Engine;
using Game.Core;
using Game.Core.Data.Saves;
using Game.Core.Registry;
using Game.Journey.Dungeon;
using Game.Journey.DungeonModes.Leaderboards;

namespace Game.Journey.DungeonModes;

/// <summary>The climb of one tower season. When the season is over, the climb starts again at the first tower.</summary>
public sealed class TowerSaveData : ISavePart
{
    public const int FirstTower = 100000;   // id of the first tower; the others follow
    public const int Towers = 3;   // in each season

    /// <summary>The climbs of this season, by tower id.</summary>
    [JsonPropertyName("ts")] public Dictionary<int, DungeonSaveData> saves = [];

    /// <summary>The tower being climbed, from 0; 3 when all are cleared.</summary>
    public int current;

    [JsonPropertyName("ss")] public int season;   // from 0

    /// <summary>
    /// The season from which a wrong clock has last gone back; -1 for none. Returning to it does not count as a new season, so
    /// that the climb is kept.
    /// </summary>
    [JsonPropertyName("tb")] public int turnedBackFrom = -1;

    /// <summary>A player who climbed last season has not been told of the new one yet.</summary>
    [JsonPropertyName("ns")] public bool isNewSeason;

    /// <summary>Floors climbed in the last season in which the player took part.</summary>
    [JsonPropertyName("ls")] public int lastFloors;

    [JsonIgnore] public DateTime startTime;   // of the first season
    [JsonIgnore] public DateTime towerSeasonEndDate;   // of the current season

    /// <summary>Begins a new season if one is due.</summary>
    void ISavePart.Begin() => Init();

    /// <summary>
    /// Computes the current season and resets the climb if a new one has begun. If the table is faulty, the climb is kept and
    /// the season never ends.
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

    /// <summary>Keeps the final result on the local leaderboard and resets the climb.</summary>
    void EndSeason()
    {
        var (floors, moment) = TowerLeaderBoard.ResultOf(this);
        if (floors > 0) (lastFloors, isNewSeason) = (floors, true);
        TowerLeaderBoard.Instance.Keep(floors, moment);
        Clear();
        turnedBackFrom = -1;   // the clock is right again
    }

    /// <summary>The season is over, but the climb has not been reset yet.</summary>
    public bool IsExpired() => TimeManager.GetCurrentTime() >= towerSeasonEndDate;

    /// <summary>Starts the climb again at the first tower.</summary>
    public void Clear()
    {
        current = 0;
        saves.Clear();
    }

    /// <summary>All towers of the season are cleared.</summary>
    [JsonIgnore] public bool IsAllClear => current >= Towers;

    /// <summary>The id of the tower being climbed, or of the last one if all are cleared.</summary>
    int CurrentId => FirstTower + Math.Min(current, Towers - 1);

    /// <summary>
    /// The record of the tower being climbed, or of the last one if all are cleared. Call <see cref="PrepareTower"/> first.
    /// </summary>
    public DungeonSaveData GetCurrentTower() => saves[CurrentId];

    /// <summary>Creates the record of the current tower if there is none.</summary>
    public void PrepareTower()
    {
        if (current < Towers) saves.TryAdd(CurrentId, new DungeonSaveData(CurrentId, isUnlocked: true));
    }
}
