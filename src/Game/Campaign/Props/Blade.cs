using Engine.Objects;
using Engine.Physics;
using Engine.Time;
using Game.Combat;

namespace Game.Campaign.Props;

/// <summary>Hurts hunters who touch it, again and again while they do: saws, maces, knives, spikes, falling rocks.</summary>
public sealed class Blade : Component, ICollisionEnter, ICollisionStay, ITriggerEnter, ITriggerStay
{
    /// <summary>Percent of the hunter's health.</summary>
    public int damage = 5;

    /// <summary>Seconds between two wounds.</summary>
    public float pause = 0.9f;

    /// <summary>Brings the hunter back here after a wound.</summary>
    public SafePoint? safePoint;

    double lastTime = double.MinValue;

    public void CollisionEnter(Collider other) => Touch(other);
    public void CollisionStay(Collider other) => Touch(other);
    public void TriggerEnter(Collider other) => Touch(other);
    public void TriggerStay(Collider other) => Touch(other);

    void Touch(Collider other)
    {
        if (Clock.SceneSeconds - lastTime <= pause || other.Object.Tag != BattleGameUtility.PLAYER_TAG) return;
        if (other.Owner<PlayerController>() is not { isDead: false } hunter) return;
        lastTime = Clock.SceneSeconds;
        hunter.HurtThroughDefByObject(damage * hunter.GetMaxHealth() / 100, Object, isUpdate: true, isTrueGetHit: true);
        safePoint?.Respawn(hunter);
    }
}
