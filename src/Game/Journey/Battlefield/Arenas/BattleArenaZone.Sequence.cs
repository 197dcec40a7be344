using Engine.Time;
using static Game.Journey.Campaign.CampaignLevel;

namespace Game.Journey.Battlefield.Arenas;

/// <summary>
/// The fights of side quests. They keep a fixed number of enemies alive: each death spawns the next entry of a list, which
/// repeats.
/// </summary>
partial class BattleArenaZone
{
    const float SecondsBetweenFirstEnemies = 0.2f;
    const float SecondsFromDeathToNext = 1;   // from a death until the next enemy spawns

    /// <summary>The enemies to spawn, and where, one per entry. After the last entry the first follows again.</summary>
    readonly List<(ArenaSpawnPoint Point, SpawnEnemy Enemy)> entries = [];
    int allEnemies;   // to spawn in the whole fight
    int maxEnemy;   // alive at the same time
    int spawnIndex;   // index of the next entry, counted on after the last one
    int spawnCount;   // enemies spawned so far
    int deadCount;   // enemies that have died so far

    /// <summary>
    /// Prepares a sequence of <paramref name="allEnemies"/> enemies, of which at most <paramref name="maxEnemy"/> are alive at
    /// the same time. The trigger starts the fight.
    /// </summary>
    public void SetUpSequence(LevelArena arena, int allEnemies, int maxEnemy)
    {
        Prepare(arena);
        (isSequence, this.allEnemies, this.maxEnemy) = (true, allEnemies, maxEnemy);
        entries.Clear();
        foreach (var wave in arena.waves)
            foreach (var point in wave.spawns)
                entries.AddRange(point.enemies.Select(enemy => (point, new SpawnEnemy(enemy) { amount = 1 })));
    }

    /// <summary>Spawns no further enemies. The fight ends when the present ones are dead.</summary>
    public void EndSequence()
    {
        allEnemies = spawnCount;
        if (isActive && deadCount >= spawnCount) onDone?.Invoke();
    }

    /// <summary>Spawns the first enemies, one shortly after the other.</summary>
    void BeginSequence()
    {
        for (var i = 0; i < maxEnemy; i++) CallLater(SpawnNext, i * SecondsBetweenFirstEnemies);
    }

    void ResetCounts() => deadCount = spawnIndex = spawnCount = 0;

    bool HasEnemiesToSpawn => spawnCount < allEnemies;

    /// <summary>Spawns the next entry, unless enough enemies are alive or all have been spawned.</summary>
    void SpawnNext()
    {
        if (!isActive || spawnCount - deadCount >= maxEnemy || !HasEnemiesToSpawn) return;
        spawnCount++;
        var (point, enemy) = entries[spawnIndex++ % entries.Count];
        SpawnOne(point, enemy).Forget();
    }

    async Task SpawnOne(ArenaSpawnPoint point, SpawnEnemy enemy) => (await CreateSpawner(point, [enemy], interval: 0, delay: 0))?.Spawn();

    /// <summary>
    /// Counts a death, then spawns the next enemy a moment later. After the last death, reports the end of the fight, but leaves
    /// the walls closed.
    /// </summary>
    void CountDeathInSequence()
    {
        deadCount++;
        if (!HasEnemiesToSpawn && deadCount >= spawnCount) onDone?.Invoke();
        else if (HasEnemiesToSpawn) CallLater(SpawnNext, SecondsFromDeathToNext);
    }
}
