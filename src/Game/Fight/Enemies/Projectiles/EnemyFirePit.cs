using System.Numerics;
using Engine.Physics;
using Game.Fight.Combat.Attacks;
using Game.Fight.Combat.Damage;
using Game.Fight.Combat.Fighters;
using Game.Fight.Combat.Flow;

namespace Game.Fight.Enemies.Projectiles;

/// <summary>Ground that an enemy has set on fire. Hunters who step into it catch fire. It goes out when the enemy dies.</summary>
public sealed class EnemyFirePit : BurningSpot
{
    Character own = null!;   // the enemy whose hit the fire deals
    ComboHit? hit;

    /// <summary>Sets fire to a place, for aliveTime seconds.</summary>
    public void SetUp(Character own, Vector2 position, ComboHit? hit, float aliveTime)
    {
        (this.own, this.hit) = (own, hit);
        Ignite(position, aliveTime);
    }

    protected override bool KeepsBurning => !own.isDead;

    protected override void Burn(Collider other)
    {
        if (other.Tag == BattleGameUtility.PLAYER_TAG && FighterToBurn(other) is { } hunter)
            own.GetAttackHandler().Attack(hunter, isFinalAttack: false, isUpdate: false, hit);
    }
}
