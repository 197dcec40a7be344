using Engine;
using Engine.Time;
using Game.Fight.Combat.Effects;
using Game.Fight.Combat.Flow;
using Game.Journey.Battlefield.Spawners;
using static Game.Journey.Campaign.CampaignLevel;

namespace Game.Journey.Battlefield.Arenas;

/// <summary>Fights in waves: the next wave spawns when all enemies of the last one are dead.</summary>
partial class BattleArenaZone
{
    LevelArena arena = new();   // the waves to spawn
    bool loop;   // whether the first wave follows the last one
    int totalEnemy;   // enemies of the current wave
    int currentEnemy;   // enemies of the current wave that have died
    int currentWave;   // index of the wave, counted on after the last one if the waves repeat

    /// <summary>Prepares the waves of an arena; the trigger starts them.</summary>
    /// <param name="loop">Repeats the waves until <see cref="Clear"/> is called.</param>
    public void SetUp(LevelArena arena, bool loop = false)
    {
        Prepare(arena);
        (isSequence, this.arena, this.loop) = (false, arena, loop);
        currentWave = totalEnemy = 0;
    }

    /// <summary>Starts the current wave. Enemies that cannot be spawned count as dead.</summary>
    async Task SetWave()
    {
        var wave = arena.waves[currentWave % arena.waves.Count];
        currentEnemy = 0;
        totalEnemy = wave.spawns.Sum(static point => point.enemies.Sum(static enemy => enemy.amount));
        foreach (var point in wave.spawns)
        {
            if (!isActive) return;
            try { await Place(point); }
            catch (Exception error)
            {
                Log.Error(error, $"spawning a wave of {Object.Name}");
                for (var missing = point.enemies.Sum(static enemy => enemy.amount); missing > 0; missing--) OnSpawnFailed();
            }
        }
    }

    /// <summary>Creates the spawner of a spawn point and starts it. A bush with a trigger waits for the hunters.</summary>
    async Task Place(ArenaSpawnPoint point)
    {
        if (await CreateSpawner(point, point.enemies, point.timeSpawn, point.firstTimeSpawn) is not { } spawner) return;
        if (spawner is not EnemyBushSpawner || !point.hasTrigger)
        {
            spawner.Spawn();
            return;
        }
        var pointTrigger = await PointTriggerSpawner.Instance!.GetAsync(0);
        pointTrigger.SetPosition(point.triggerPosition);
        pointTrigger.Register(spawner.Spawn);
        pointTrigger.SetActive(true);
    }

    /// <summary>The last death of a wave starts the next wave, or ends the fight.</summary>
    void CountDeathInWave()
    {
        if (++currentEnemy < totalEnemy) return;
        currentWave++;
        if (loop || currentWave < arena.waves.Count) SetWave().Forget();
        else Win();
    }

    /// <summary>Ends the fight and reports it. Slow motion shows the last hit.</summary>
    void Win()
    {
        Clear();
        SlowMotion.Begin(0.25f, 0.6f);
        onDone?.Invoke();
    }
}
