using System.Numerics;
using Engine;
using Engine.Objects;
using Engine.Time;
using Game.Fight.Combat.Fighters;
using Game.Fight.Enemies;
using Game.Journey.Campaign;

namespace Game.Journey.Battlefield.Spawners;

/// <summary>
/// Spawns the enemies of a list at intervals: call SetUp, SetPosition, then Spawn. Derived classes decide how it looks, and
/// where the enemies appear.
/// </summary>
public abstract class EnemySpawnerBase : Component, ISpawnable, IFrame
{
    /// <summary>Seconds from the end of the first delay to the first enemy.</summary>
    const float FirstEnemyDelay = 0.3f;
    const float Stopped = -1;   // value of the timer while it does not run

    float coolDown;   // seconds between two enemies
    float delayTime;   // seconds left of the delay before the first enemy
    float time = Stopped;   // the timer, in seconds: at coolDown the next enemy comes
    readonly List<CampaignLevel.SpawnEnemy> enemies = [];   // still to spawn, the next one first

    /// <summary>Called for each enemy that could not be spawned, so that the arena does not wait for its death.</summary>
    [NotAuthored] public Action? onFailed;

    /// <summary>Number of enemies left to spawn.</summary>
    protected int Left => enemies.Sum(static entry => entry.amount);

    /// <summary>Replaces the enemies to spawn, stops the timer and resets <see cref="onFailed"/>.</summary>
    protected void Load(IEnumerable<CampaignLevel.SpawnEnemy> entries, float coolDown, float firstSpawnTime)
    {
        enemies.Clear();
        enemies.AddRange(entries.Where(static entry => entry.amount > 0).Select(static entry => new CampaignLevel.SpawnEnemy(entry)));
        (this.coolDown, delayTime, time, onFailed) = (coolDown, firstSpawnTime, Stopped, null);
    }

    /// <summary>Starts to spawn the enemies, after the delay before the first.</summary>
    public virtual void Spawn() => StartTimer(coolDown - FirstEnemyDelay);

    /// <summary>Starts the timer at that many seconds. The next enemy comes when it reaches coolDown.</summary>
    protected void StartTimer(float at) => time = at;

    /// <param name="facing">1 to the right, -1 to the left.</param>
    public virtual void SetPosition(Vector2 worldPosition, int facing)
    {
        Object.Position = worldPosition;
        Object.Facing = facing;
    }

    public virtual void SetActive(bool active) => Object.Shown = active;

    /// <summary>Hides the spawner, so that no more enemies come. Those on the stage stay.</summary>
    public void Clear() => SetActive(false);

    /// <summary>One frame of the timer. Spawns the next enemy when its time has come.</summary>
    public void Frame()
    {
        if (time == Stopped || enemies.Count == 0) return;
        if (delayTime > 0) delayTime -= Clock.FrameSeconds;
        else if (time < coolDown) time += Clock.FrameSeconds;
        else SpawnNext();
    }

    /// <summary>Spawns the next enemy now, and restarts the timer.</summary>
    void SpawnNext()
    {
        var entry = enemies[0];
        SpawnEnemy(entry.enemyId, entry.enemyLevel).Forget();
        if (--entry.amount <= 0) enemies.RemoveAt(0);
        time = 0;
        OnReleased();
        if (enemies.Count == 0) OnEndSpawn();
    }

    async Task SpawnEnemy(int id, int level)
    {
        try
        {
            var enemy = await EnemyAddressableSpawner.Instance!.GetAsync(id);
            if (!Object.IsActive) return;   // the stage has been cleared meanwhile
            enemy.Enter(GetSpawnPosition(), EnemyFacing(), level, Kind);
        }
        catch (Exception error)
        {
            Log.Error(error, $"spawning enemy {id} at level {level}");
            onFailed?.Invoke();
        }
    }

    /// <summary>How the enemies enter the stage.</summary>
    protected abstract SpawnerType Kind { get; }
    protected virtual Vector2 GetSpawnPosition() => Object.Position;
    protected virtual int EnemyFacing() => Object.Facing;   // of a new enemy: 1 to the right, -1 to the left

    /// <summary>Called after each enemy.</summary>
    protected virtual void OnReleased() { }

    /// <summary>Called after the last enemy.</summary>
    protected virtual void OnEndSpawn() { }
}
