using System.Numerics;
using Engine.Objects;
using static Game.Journey.Campaign.CampaignLevel;

namespace Game.Journey.Battlefield.Arenas;

/// <summary>
/// A door that closes when hunters step in, and opens when all enemies in front of it are dead. The map lists these
/// enemies, not the tables: for hidden levels, whose gate does not wait for their defeat.
/// </summary>
public sealed class TriggerBattle : Component
{
    public GameObject doorObj = null!;

    /// <summary>A second door, behind the hunters.</summary>
    public GameObject? backObj;

    /// <summary>Ids of the enemies. They stand at even distances between the entrance, or the second door, and the door.</summary>
    public List<int> enemies = [];
    public int level = 1;   // of the enemies

    /// <summary>Places the spawn points, and prepares the fight as a single wave.</summary>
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
