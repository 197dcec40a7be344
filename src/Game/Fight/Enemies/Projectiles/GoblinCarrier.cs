using System.Numerics;
using Engine.Physics;
using Engine.Time;
using Game.Fight.Combat.Attacks;
using Game.Fight.Combat.CameraWork;
using Game.Fight.Combat.Effects;
using Game.Fight.Combat.Fighters;
using Game.Fight.Combat.Flow;

namespace Game.Fight.Enemies.Projectiles;

/// <summary>A projectile with a goblin inside. It does no damage; where it breaks open, the goblin joins the fight.</summary>
public abstract class GoblinCarrier : ThrowInf, ICollisionEnter
{
    /// <summary>Seconds from the first contact until it breaks open.</summary>
    public float timeExplode;

    /// <summary>Id of the enemy inside.</summary>
    public int passenger;

    bool isCollision;   // whether the projectile has touched anything, which lights the fuse
    float fuse;   // seconds left until it breaks open, once lit

    /// <summary>The boss's list of enemies it has brought in.</summary>
    protected List<Character> children = null!;

    /// <summary>Puts an enemy inside this projectile and begins to load the enemy's template.</summary>
    /// <param name="own">The boss that throws or fires the projectile.</param>
    /// <param name="passenger">Id of the enemy inside.</param>
    /// <param name="children">The boss's list of enemies it has brought in. The enemy joins it when it comes out.</param>
    protected void Carry(Character own, int passenger, List<Character> children)
    {
        (owner, this.passenger, this.children, isCollision, fuse) = (own, passenger, children, false, timeExplode);
        EnemyAddressableSpawner.Instance?.Prepare([passenger]).Forget();
    }

    /// <summary>The first contact lights the fuse.</summary>
    public void CollisionEnter(Collider other) => isCollision = true;

    /// <summary>Breaks the projectile open once its fuse has burnt down.</summary>
    protected override void Fly(float seconds)
    {
        if (isCollision && (fuse -= seconds) <= 0) Explosion();
    }

    /// <summary>Breaks open, and lets the goblin out unless the boss has died meanwhile.</summary>
    void Explosion()
    {
        Deactive();
        if (!owner.isDead) Release(owner, passenger, Object.Position, children).Forget();
    }

    /// <summary>Spawns the goblin at the boss's level and adds it to the boss's list.</summary>
    static async Task Release(Character boss, int id, Vector2 at, List<Character> children)
    {
        if (EnemyAddressableSpawner.Instance is not { } store) return;
        var goblin = await store.GetAsync(id);
        if (boss.isDead || !boss.Object.Shown) return;

        goblin.SetUp(((EnemyController)boss).enemyLevel);
        goblin.isAdditionalMonster = true;
        goblin.SetPosition(at, Controller.Target?.GetTransfrom().Position.X < at.X ? -1 : 1);
        goblin.SetActive(true);
        goblin.Appear(SpawnerType.Single);
        if (!children.Contains(goblin)) children.Add(goblin);   // a goblin from the pool may still be in the list
    }

    protected override void PlayImpact(Vector2 point)
    {
        CameraController.Instance?.ShakeCam(1, 0.5f);
        EffectManager.Instance?.GetEnemyEffects(EffectEnemyName.BomberNormalBombExplode).Active(point);
    }
}
