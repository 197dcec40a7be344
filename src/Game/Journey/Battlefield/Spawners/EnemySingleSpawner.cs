using Game.Fight.Enemies;
using Game.Journey.Campaign;

namespace Game.Journey.Battlefield.Spawners;

/// <summary>An empty spot: enemies come out of the ground and scream.</summary>
public class EnemySingleSpawner : EnemySpawnerBase
{
    SpawnerType spawnType;

    protected override SpawnerType Kind => spawnType;

    public void SetUp(IEnumerable<CampaignLevel.SpawnEnemy> entries, float coolDown, SpawnerType spawnType, float firstSpawnTime)
    {
        this.spawnType = spawnType;
        Load(entries, coolDown, firstSpawnTime);
        SetActive(true);
    }
}
