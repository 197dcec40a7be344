using Engine.Objects;
using Engine.Physics;
using Engine.Time;
using Game.Fight.Combat.Fighters;
using Game.Fight.Combat.Flow;
using Game.Fight.Hunters;

namespace Game.Journey.Battlefield.Props;

/// <summary>
/// Damages fighters while they touch it: saws, maces, knives, spikes, falling rocks. It hurts enemies too, so that players
/// can lure them into it.
/// </summary>
public sealed class TouchDamage : Component, ICollisionEnter, ICollisionStay, ITriggerEnter, ITriggerStay
{
    /// <summary>Damage to giants and bosses, as a share of that to other enemies.</summary>
    const float GiantShare = 0.25f;

    /// <summary>Percent of a hunter's full health that each hit takes.</summary>
    public int damage = 5;

    /// <summary>Percent of an enemy's full health that each hit takes; bosses and giants lose less.</summary>
    public int enemyDamage = 20;

    /// <summary>Seconds between two hits on the same fighter.</summary>
    public float pause = 0.9f;

    /// <summary>Where a hunter is carried after a hit; null if it stays where it is.</summary>
    public SafePoint? safePoint;

    readonly Dictionary<Character, double> lastHits = [];   // Clock.SceneSeconds of each fighter's last hit

    public void CollisionEnter(Collider other) => Touch(other);
    public void CollisionStay(Collider other) => Touch(other);
    public void TriggerEnter(Collider other) => Touch(other);
    public void TriggerStay(Collider other) => Touch(other);

    /// <summary>Hurts a fighter, unless it was just hurt, and sends a hunter to the safe point.</summary>
    void Touch(Collider other)
    {
        if (other.Object.Tag is not (BattleGameUtility.PLAYER_TAG or BattleGameUtility.ENEMY_TAG)) return;
        if (other.Owner<Character>() is not { CanBeHurt: true } victim) return;   // a safe point must not interrupt an ultimate either
        if (lastHits.TryGetValue(victim, out var last) && Clock.SceneSeconds - last <= pause) return;

        lastHits[victim] = Clock.SceneSeconds;
        victim.soundHandler?.Play("TouchDamage.hitSFX");
        victim.HurtThroughDefByObject(DamageOf(victim, damage, enemyDamage), Object, isUpdate: true, isTrueGetHit: true);
        if (victim is PlayerController hunter) safePoint?.Respawn(hunter);
    }

    /// <summary>The damage of a hazard, at least 1. The last two numbers are percentages of the victim's full health.</summary>
    public static int DamageOf(Character victim, float onHunters, float onEnemies)
    {
        var percent = victim switch
        {
            PlayerController => onHunters,
            { isBoss: true } or { isGiant: true } => onEnemies * GiantShare,
            _ => onEnemies,
        };
        return Math.Max(1, (int)(percent * victim.GetMaxHealth() / 100));
    }
}
