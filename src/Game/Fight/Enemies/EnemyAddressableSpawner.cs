using Game.Fight.Combat.Fighters;
using Game.Shell.Pools;

namespace Game.Fight.Enemies;

/// <summary>The stage's enemies: template i holds the enemy with the id i + 1.</summary>
public sealed class EnemyAddressableSpawner : AddressableSpawner<Character>
{
    public static EnemyAddressableSpawner? Instance { get; private set; }

    protected override void OnCreated() => Instance = this;
    protected override void OnDestroyed() { if (Instance == this) Instance = null; }
}
