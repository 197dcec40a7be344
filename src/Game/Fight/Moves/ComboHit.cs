using Game.Core.Data;
using Game.Fight.Combat.Damage;

namespace Game.Fight.Moves;

/// <summary>One hit of a move or skill. Shared by all who use the move, so never changed after loading.</summary>
public sealed class ComboHit(int damage, List<GameStatusEffect> listEffects, int speed)
{
    /// <summary>Percent of the attacker's attack.</summary>
    public int damage = damage;
    public readonly List<GameStatusEffect> listEffects = listEffects;

    /// <summary>Speed of the projectile or lunge, where the move has one.</summary>
    public readonly int speed = speed;

    /// <summary>The hunters' weapon that deals it, even if the other hunter is in front by then. None for enemies.</summary>
    public WeaponName weapon;
}
