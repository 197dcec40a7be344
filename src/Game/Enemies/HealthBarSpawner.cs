using Engine.Objects;
using Engine.Templates;
using Game.Combat;

namespace Game.Enemies;

/// <summary>Gives every enemy that enters the stage a health bar. Bosses have one on the screen instead.</summary>
public sealed class HealthBarSpawner : Component
{
    public static HealthBarSpawner? Instance { get; private set; }

    /// <summary>The bar's template.</summary>
    public string bar = "EnemyHealthBar";

    Pool? pool;

    protected override void OnCreated() => Instance = this;

    protected override void OnEnabled()
    {
        Character.onSpawn -= OnSpawn;
        Character.onSpawn += OnSpawn;
    }

    protected override void OnDisabled() => Character.onSpawn -= OnSpawn;
    protected override void OnDestroyed() { if (Instance == this) Instance = null; }

    /// <summary>The stage is over.</summary>
    public void ClearAll() => pool?.HideAll();

    void OnSpawn(Character character)
    {
        if (character is PlayerController || character.isBoss) return;
        pool ??= new Pool(bar, Object);
        pool.TakeNow().Get<EnemyHealthBar>()!.Register(character);
    }
}
