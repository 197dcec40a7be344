using System.Numerics;
using Engine.Physics;
using Engine.Time;
using Game.Fight.Combat.CameraWork;
using Game.Fight.Combat.Effects;
using Game.Fight.Combat.Fighters;
using Game.Fight.Combat.Flow;

namespace Game.Fight.Enemies.Projectiles;

/// <summary>Something with a goblin inside. It hurts nobody; where it bursts, the goblin steps out and joins the fight.</summary>
public abstract class GoblinCarrier : ThrowInf, ICollisionEnter
{
    /// <summary>Seconds from the first touch to the burst.</summary>
    public float timeExplode;

    /// <summary>The id of who is inside.</summary>
    public int passenger;

    bool isCollision;
    float fuse;

    /// <summary>Whose goblins are counted here.</summary>
    protected List<Character> children = null!;

    protected void Carry(Character own, int passenger, List<Character> children)
    {
        (owner, this.passenger, this.children, isCollision, fuse) = (own, passenger, children, false, timeExplode);
        EnemyAddressableSpawner.Instance?.Get(passenger, static _ => { });   // its template is there when it bursts
    }

    public void CollisionEnter(Collider other) => isCollision = true;

    protected override void Fly(float seconds)
    {
        if (isCollision && (fuse -= seconds) <= 0) Explosion();
    }

    void Explosion()
    {
        Deactive();
        if (!owner.isDead) Release(owner, passenger, Object.Position, children).Forget();
    }

    /// <summary>The goblin counts as the boss's from the moment in which it steps out, not before.</summary>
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
        if (!children.Contains(goblin)) children.Add(goblin);   // it may be a fallen one, back from the pool
    }

    protected override void PlayImpact(Vector2 point)
    {
        CameraController.Instance?.ShakeCam(1, 0.5f);
        EffectManager.Instance?.GetEnemyEffects(EffectEnemyName.BomberNormalBombExplode).Active(point);
    }
}
