using Game.Core.Registry;
using Game.Shell.Pools;

namespace Game.Fight.Enemies;

/// <summary>The pools of enemies, by id.</summary>
public sealed class EnemyAddressableSpawner : AddressableSpawner<EnemyController>
{
    public static EnemyAddressableSpawner? Instance { get; private set; }

    protected override void OnCreated() => Instance = this;
    protected override string? TemplateOf(int id) => SheetDataManager.Instance.enemyAttackHolder.Of(id).enemyName;
}
