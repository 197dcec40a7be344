using Engine.Objects;
using Engine.Templates;
using Engine.Time;
using Game.Fight.Enemies;

namespace Game.Journey.Battlefield.Spawners;

/// <summary>Spawns the same enemy repeatedly, without an arena. For testing.</summary>
public sealed class EnemySpawner : Component
{
    [NamesTemplate] public string enemyTemp = "";

    /// <summary>Number of enemies left to spawn.</summary>
    public int num;

    /// <summary>Seconds between two enemies.</summary>
    public float delayTime = 1;

    protected override void OnStart() => Spawn();

    /// <summary>Spawns all remaining enemies, one after the other.</summary>
    public void Spawn() => StartRoutine(SendAll());

    IEnumerator<Wait> SendAll()
    {
        while (num > 0)
        {
            Get();
            yield return Wait.Seconds(delayTime);
        }
    }

    /// <summary>Spawns one of the remaining enemies.</summary>
    public EnemyController Get()
    {
        num--;
        return SpawnNext();
    }

    /// <summary>Spawns one enemy in addition to <see cref="num"/>.</summary>
    public EnemyController SpawnNext()
    {
        var enemy = Assets.CopyHidden(Assets.Template(enemyTemp), Object).Get<EnemyController>()!;
        enemy.Enter(Object.Position, Object.Facing, enemyLevel: 1, SpawnerType.Single);
        return enemy;
    }
}
