using Engine.Skeletons;
using Engine.Time;
using Game.Fight.Enemies;
using Game.Shell.Pools;

namespace Game.Journey.Dungeon;

/// <summary>Creates a pool of enemies in advance, one per frame, and keeps it across scenes.</summary>
public sealed class EnemySpawner : AddressableSpawner<EnemyController>
{
    public static EnemySpawner? Instance { get; private set; }

    /// <summary>How many enemies to create of each template, in the order of the templates.</summary>
    public int[] defaultCounts = [10];

    /// <summary>All enemies have been created.</summary>
    public bool isDone { get; private set; }

    /// <summary>Starts to create the enemies. If a spawner from an earlier scene exists, destroys this one instead.</summary>
    protected override void OnStart()
    {
        if (Instance != null)
        {
            Object.Destroy();
            return;
        }
        Instance = this;
        Object.Survives = true;
        Init().Forget();
    }

    /// <summary>Creates the enemies, one per frame.</summary>
    async Task Init()
    {
        for (var type = 0; type < prefabRefs.Count; type++)
            for (var left = defaultCounts.ElementAtOrDefault(type); left > 0; left--)
            {
                _ = Prepare(type).Below<SkeletonRenderer>()?.Skeleton;   // built now rather than during a fight
                await Tasks.NextFrame();
                if (IsDestroyed) return;
            }
        isDone = true;
    }
}
