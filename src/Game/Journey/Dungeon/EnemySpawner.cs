using Engine.Skeletons;
using Engine.Time;
using Game.Fight.Enemies;
using Game.Shell.Pools;

namespace Game.Journey.Dungeon;

/// <summary>Enemies that are made ahead of need, one a frame, and kept from scene to scene.</summary>
public sealed class EnemySpawner : AddressableSpawner<EnemyController>
{
    public static EnemySpawner? Instance { get; private set; }

    /// <summary>How many of each template.</summary>
    public int[] defaultCounts = [10];

    /// <summary>All of them wait.</summary>
    public bool isDone { get; private set; }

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

    async Task Init()
    {
        for (var type = 0; type < prefabRefs.Count; type++)
            for (var left = defaultCounts.ElementAtOrDefault(type); left > 0; left--)
            {
                _ = Prepare(type).Below<SkeletonRenderer>()?.Skeleton;   // put together now, not in the middle of a fight
                await Tasks.NextFrame();
                if (IsDestroyed) return;
            }
        isDone = true;
    }
}
