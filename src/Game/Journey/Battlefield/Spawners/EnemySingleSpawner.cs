using Game.Fight.Enemies;
using Game.Journey.Campaign;

namespace Game.Journey.Battlefield.Spawners;

/// <summary>Spawns enemies that come out of the ground, and has no drawing of its own. Derived classes have one.</summary>
public class EnemySingleSpawner : EnemySpawnerBase
{
    SpawnerType spawnType;

    protected override SpawnerType Kind => spawnType;

    /// <summary>Prepares the enemies and shows the spawner. The first enemy comes after a call of Spawn.</summary>
    /// <param name="coolDown">Seconds between two enemies.</param>
    /// <param name="firstSpawnTime">
    /// Delay between that call and the first enemy, in seconds. Portals and vortices add the time to open, and coolDown.
    /// </param>
    public void SetUp(IEnumerable<CampaignLevel.SpawnEnemy> entries, float coolDown, SpawnerType spawnType, float firstSpawnTime)
    {
        this.spawnType = spawnType;
        Load(entries, coolDown, firstSpawnTime);
        SetActive(true);
    }
}
