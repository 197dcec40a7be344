using System.Numerics;
using Engine.Physics;
using Game.Fight.Combat.Damage;
using Game.Fight.Combat.Fighters;
using Game.Fight.Combat.Flow;
using Game.Fight.Moves;

namespace Game.Fight.Enemies.Projectiles;

/// <summary>Burning ground left by an enemy. It hits a hunter who steps into it and does not burn yet, and ends with the enemy's death.</summary>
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
