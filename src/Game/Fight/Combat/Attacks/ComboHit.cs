using Game.Core.Data;
using Game.Fight.Combat.Damage;

namespace Game.Fight.Combat.Attacks;

/// <summary>One hit of a move or skill. All fighters with the move share it, so it never changes after loading.</summary>
public sealed class ComboHit(int damage, List<GameStatusEffect> listEffects, int speed)
{
    /// <summary>Percent of the attacker's attack.</summary>
    public int damage = damage;

    /// <summary>What the hit does to its victim besides the damage, such as burning.</summary>
    public readonly List<GameStatusEffect> listEffects = listEffects;

    /// <summary>Speed of the projectile or enemy, in units per second. Only EnemyMove.RunTo reads it in another unit.</summary>
    public readonly int speed = speed;

    /// <summary>The hunter's weapon that deals the hit, even if the hunters have swapped since. None for enemies.</summary>
    public WeaponName weapon;
}
