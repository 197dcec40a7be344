using System.Numerics;
using Engine;
using Engine.Objects;
using Engine.Time;
using Game.Fight.Combat.Fighters;
using Game.Fight.Enemies;
using Game.Journey.Campaign;

namespace Game.Journey.Battlefield.Spawners;

/// <summary>
/// Releases the enemies of a list, one per cool-down: set it up, place it, then call Spawn. What the player sees of it,
/// and where the enemies step out, is up to each kind.
/// </summary>
public abstract class EnemySpawnerBase : Component, ISpawnable, IFrame
{
    /// <summary>The first enemy follows this much later than the first delay alone.</summary>
    const float FirstBreath = 0.3f;
    const float NotArmed = -1;

    float coolDown, delayTime;
    float time = NotArmed;
    readonly List<CampaignLevel.SpawnEnemy> enemies = [];

    /// <summary>Called for an enemy that could not be brought in: nobody must wait for its death.</summary>
    [NotAuthored] public Action? onFailed;

    protected int Left => enemies.Sum(static entry => entry.amount);

    protected void Load(IEnumerable<CampaignLevel.SpawnEnemy> entries, float coolDown, float firstSpawnTime)
    {
        enemies.Clear();
        enemies.AddRange(entries.Where(static entry => entry.amount > 0).Select(static entry => new CampaignLevel.SpawnEnemy(entry)));
        (this.coolDown, delayTime, time, onFailed) = (coolDown, firstSpawnTime, NotArmed, null);
    }

    public virtual void Spawn() => Arm(coolDown - FirstBreath);

    /// <summary>Starts the clock.</summary>
    protected void Arm(float at) => time = at;

    public virtual void SetPosition(Vector2 worldPosition, int facing)
    {
        Object.Position = worldPosition;
        Object.Facing = facing;
    }

    public virtual void SetActive(bool active) => Object.Shown = active;
    public void Clear() => SetActive(false);

    public void Frame()
    {
        if (time == NotArmed || enemies.Count == 0) return;
        if (delayTime > 0) delayTime -= Clock.FrameSeconds;
        else if (time < coolDown) time += Clock.FrameSeconds;
        else Release();
    }

    void Release()
    {
        var entry = enemies[0];
        BringIn(entry.enemyId, entry.enemyLevel).Forget();
        if (--entry.amount <= 0) enemies.RemoveAt(0);
        time = 0;
        OnReleased();
        if (enemies.Count == 0) OnEndSpawn();
    }

    async Task BringIn(int id, int level)
    {
        try
        {
            var enemy = await EnemyAddressableSpawner.Instance!.GetAsync(id);
            if (!Object.IsActive) return;   // the stage was cleared meanwhile
            enemy.Enter(GetSpawnPosition(), EnemyFacing(), level, Kind);
        }
        catch (Exception error)
        {
            Log.Error(error, $"bringing in enemy {id} at level {level}");
            onFailed?.Invoke();
        }
    }

    protected abstract SpawnerType Kind { get; }
    protected virtual Vector2 GetSpawnPosition() => Object.Position;
    protected virtual int EnemyFacing() => Object.Facing;
    protected virtual void OnReleased() { }
    protected virtual void OnEndSpawn() { }
}
