using Engine.Skeletons;
using Game.Core.Registry;
using Game.Shell.Pools;

namespace Game.Fight.Enemies;

/// <summary>The pools of enemies, by id.</summary>
public sealed class EnemyAddressableSpawner : AddressableSpawner<EnemyController>
{
    public static EnemyAddressableSpawner? Instance { get; private set; }

    /// <summary>
    /// Creates an enemy of each kind, one per frame, and starts to read its drawings. Call it before a fight, so that all
    /// enemies are visible as soon as they appear.
    /// </summary>
    public async Task Prepare(int[] ids)
    {
        foreach (var id in ids) (await GetAsync(id)).Below<SkeletonRenderer>()?.Skeleton.ReadAhead();
    }

    protected override void OnCreated() => Instance = this;
    protected override string? TemplateOf(int id) => SheetDataManager.Instance.enemyAttackHolder.Of(id).enemyName;
}
