using Game.Core.Data;
using static Game.Journey.Campaign.CampaignLevel;

namespace Game.Journey.Campaign;

/// <summary>
/// Builds arenas from rows of enemy entries. Blank cells for arena, wave and spawn point continue the line above; a number
/// that differs begins the next one. All tabs with enemies have these columns, but only levels have an enemy level: shared
/// line-ups get it from their stage.
/// </summary>
/// <param name="lastPoint">The highest number of a spawn point. Only for dungeons: in levels, the map decides.</param>
sealed class ArenaReader(int lastPoint = int.MaxValue)
{
    List<LevelArena> arenas = [];
    int arenaNumber, waveNumber;   // of the row above; 0 if the next row begins a new one
    ArenaSpawnPoint? point;   // of the row above; null if the next row begins a new one
    float delay;   // seconds before a spawn point's first enemy; blank cells repeat it

    /// <summary>Begins a new list of arenas and returns it. <see cref="Add"/> fills it.</summary>
    public List<LevelArena> Begin()
    {
        EndArena();
        return arenas = [];
    }

    /// <summary>Lets the next row begin an arena, also if its number is blank.</summary>
    public void EndArena() => (arenaNumber, waveNumber, point) = (0, 0, null);

    /// <summary>Adds a row to the current list of arenas, and returns its enemies.</summary>
    public SpawnEnemy Add(RowData row)
    {
        if (Begins(row, "arena", arenaNumber))
        {
            arenaNumber = row.Int("arena");
            waveNumber = 0;
            arenas.Add(new LevelArena());
        }
        if (Begins(row, "wave", waveNumber))
        {
            waveNumber = row.Int("wave");
            point = null;
            delay = 0;
            arenas[^1].waves.Add(new ArenaWave());
        }
        if (point == null || BeginsPoint(row, point)) arenas[^1].waves[^1].spawns.Add(point = ReadPoint(row));

        var enemy = new SpawnEnemy(row.Int("enemy"), row.Has("enemy level") ? row.Int("enemy level") : 0, row.Int("amount"));
        point.enemies.Add(enemy);
        return enemy;
    }

    /// <summary>Whether the row begins a new arena or wave.</summary>
    static bool Begins(RowData row, string heading, int current) => current == 0 || !row.IsBlank(heading) && row.Int(heading) != current;

    /// <summary>Whether the row begins a new spawn point. A blank type continues the one above.</summary>
    static bool BeginsPoint(RowData row, ArenaSpawnPoint current) => !row.IsBlank("type") && (row.IsBlank("point") || row.Int("point") != current.spawnPoint);

    /// <summary>Reads a spawn point without its enemies. Throws if the map has no such point.</summary>
    ArenaSpawnPoint ReadPoint(RowData row)
    {
        if (row.Int("point") < 1 || row.Int("point") > lastPoint) throw row.Fault("point", $"there is no spawn point {row["point"]}");
        if (row.Has("first after s")) delay = row.Dec("first after s", whenBlank: delay);
        return new ArenaSpawnPoint
        {
            spawnPoint = row.Int("point"),
            spawnType = row.Int("type"),
            timeSpawn = row.Dec("interval s"),
            firstTimeSpawn = delay,
        };
    }
}
