using Game.Core.Data;
using static Game.Journey.Campaign.CampaignLevel;

namespace Game.Journey.Campaign;

/// <summary>Where the cells of an enemy entry stand in a row.</summary>
readonly record struct ArenaColumns(int Arena, int Wave, int Point, int Type, int Enemy, int Level, int Amount, int Interval, int? Delay)
{
    /// <summary>A point goes on while its type is blank, whatever its number cell says.</summary>
    public bool TypeStartsPoint { get; init; }

    public int? LevelWhenBlank { get; init; }
}

/// <summary>
/// Builds arenas from rows of enemy entries. Blank cells for arena, wave and spawn point continue the line above;
/// a number that differs begins the next one.
/// </summary>
sealed class ArenaReader(ArenaColumns columns)
{
    List<LevelArena> arenas = [];
    int arenaNumber, waveNumber;
    ArenaSpawnPoint? point;
    float delay;

    /// <summary>Begins a new list of arenas, which grows with every row.</summary>
    public List<LevelArena> Begin()
    {
        EndArena();
        return arenas = [];
    }

    /// <summary>The next row begins an arena even if it names none.</summary>
    public void EndArena() => (arenaNumber, waveNumber, point) = (0, 0, null);

    public SpawnEnemy Add(RowData row)
    {
        if (Begins(row, columns.Arena, arenaNumber))
        {
            arenaNumber = row.Int(columns.Arena);
            waveNumber = 0;
            arenas.Add(new LevelArena());
        }
        if (Begins(row, columns.Wave, waveNumber))
        {
            waveNumber = row.Int(columns.Wave);
            point = null;
            delay = 0;
            arenas[^1].waves.Add(new ArenaWave());
        }
        if (point == null || BeginsPoint(row, point)) arenas[^1].waves[^1].spawns.Add(point = ReadPoint(row));

        var enemy = new SpawnEnemy(row.Int(columns.Enemy), Level(row), row.Int(columns.Amount));
        point.enemies.Add(enemy);
        return enemy;
    }

    static bool Begins(RowData row, int column, int current) => current == 0 || !row.IsBlank(column) && row.Int(column) != current;

    bool BeginsPoint(RowData row, ArenaSpawnPoint current) =>
        !row.IsBlank(columns.TypeStartsPoint ? columns.Type : columns.Point) && (row.IsBlank(columns.Point) || row.Int(columns.Point) != current.spawnPoint);

    ArenaSpawnPoint ReadPoint(RowData row)
    {
        if (columns.Delay is { } column) delay = row.Dec(column, whenBlank: delay);
        return new ArenaSpawnPoint
        {
            spawnPoint = row.Int(columns.Point),
            spawnType = row.Int(columns.Type),
            timeSpawn = row.Dec(columns.Interval),
            firstTimeSpawn = delay,
        };
    }

    int Level(RowData row) =>
        columns.LevelWhenBlank is { } level ? row.Int(columns.Level, level) : row.Int(columns.Level);
}
