using System.Numerics;
using Engine.Objects;
using static Game.Journey.Campaign.CampaignLevel;

namespace Game.Journey.Battlefield.Arenas;

/// <summary>
/// A door that falls shut before hunters who step in, and opens when all who wait there are beaten. They stand in the map,
/// not in the tables: for hidden levels, whose way out does not count the beaten.
/// </summary>
public sealed class TriggerBattle : Component
{
    public GameObject doorObj = null!;

    /// <summary>A second one, behind the hunters.</summary>
    public GameObject? backObj;

    /// <summary>The waiting ones by their ids, evenly spread from the entrance, or from the door behind it, to the door.</summary>
    public List<int> enemies = [];
    public int level = 1;

    protected override void OnStart()
    {
        var places = new GameObject("Spawns", Object);
        var wave = new ArenaWave();
        var (from, to) = (backObj?.LocalPosition ?? Vector2.Zero, doorObj.LocalPosition);
        for (var i = 0; i < enemies.Count; i++)
        {
            new GameObject("Place", places).LocalPosition = Vector2.Lerp(from, to, (i + 1f) / (enemies.Count + 1)) with { Y = to.Y };
            wave.spawns.Add(new ArenaSpawnPoint { spawnPoint = i + 1, firstTimeSpawn = 0.5f, enemies = { new SpawnEnemy(enemies[i], level, 1) } });
        }
        Get<BattleArenaZone>()!.SetUp(new LevelArena { waves = { wave } });
    }
}
