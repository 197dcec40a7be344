using Engine.Objects;
using Engine.Templates;
using Engine.Time;
using Game.Fight.Enemies;

namespace Game.Journey.Battlefield.Spawners;

/// <summary>Sends the same enemy again and again, as soon as it stands somewhere: for trying things out, without an arena around it.</summary>
public sealed class EnemySpawner : Component
{
    [NamesTemplate] public string enemyTemp = "";

    /// <summary>How many are still to come.</summary>
    public int num;

    /// <summary>Seconds from one to the next.</summary>
    public float delayTime = 1;

    protected override void OnStart() => Spawn();

    /// <summary>All that are left, one after the other.</summary>
    public void Spawn() => StartRoutine(SendAll());

    IEnumerator<Wait> SendAll()
    {
        while (num > 0)
        {
            Get();
            yield return Wait.Seconds(delayTime);
        }
    }

    public EnemyController Get()
    {
        num--;
        return SpawnNext();
    }

    /// <summary>One more than was planned.</summary>
    public EnemyController SpawnNext()
    {
        var enemy = Assets.CopyHidden(Assets.Template(enemyTemp), Object).Get<EnemyController>()!;
        enemy.Enter(Object.Position, Object.Facing, enemyLevel: 1, SpawnerType.Single);
        return enemy;
    }
}
