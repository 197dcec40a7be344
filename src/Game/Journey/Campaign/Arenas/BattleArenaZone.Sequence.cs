using Engine.Time;
using Game.Fight.Enemies;
using Game.Journey.Campaign.Spawners;
using Game.Shell.Pools;
using static Game.Journey.Campaign.CampaignLevel;

namespace Game.Journey.Campaign.Arenas;

// Side quests keep a number of enemies alive: each death brings the next of one long list, once or for ever.
partial class BattleArenaZone
{
    const float FirstPause = 0.2f, AfterDeath = 1;

    readonly List<(ArenaSpawnPoint Point, SpawnEnemy Enemy)> entries = [];
    bool isSequence, isEndless;
    int maxEnemy, spawnIndex, spawnCount, deadCount;

    /// <summary>Prepares a sequence with that many enemies alive at a time.</summary>
    public void SetUpSequence(LevelArena arena, bool isEndless, int maxEnemy)
    {
        Prepare();
        (isSequence, this.isEndless, this.maxEnemy) = (true, isEndless, maxEnemy);
        entries.Clear();
        foreach (var wave in arena.waves)
            foreach (var point in wave.spawns)
                entries.AddRange(point.enemies.Select(enemy => (point, new SpawnEnemy(enemy) { amount = 1 })));
    }

    /// <summary>Lets an endless sequence come to its end: nobody follows those who are there.</summary>
    public void EndSequence()
    {
        isEndless = false;
        while (spawnCount < entries.Count) entries.RemoveAt(entries.Count - 1);
        if (isActive && deadCount >= spawnCount) onDone?.Invoke();
    }

    void BeginSequence()
    {
        for (var i = 0; i < maxEnemy; i++) CallLater(SpawnNext, i * FirstPause);
    }

    void ClearSequence() => deadCount = spawnIndex = spawnCount = 0;

    bool HasMore => isEndless || spawnCount < entries.Count;

    void SpawnNext()
    {
        if (!isActive || spawnCount - deadCount >= maxEnemy || !HasMore) return;
        spawnCount++;
        var (point, enemy) = entries[spawnIndex++ % entries.Count];
        SendOne(point, enemy).Forget();
    }

    async Task SendOne(ArenaSpawnPoint point, SpawnEnemy enemy) => (await PutSpawner(point, [enemy], interval: 0, delay: 0))?.Spawn();

    void CountInSequence()
    {
        deadCount++;
        if (!HasMore && deadCount >= spawnCount) onDone?.Invoke();
        else if (HasMore) CallLater(SpawnNext, AfterDeath);
    }
}
