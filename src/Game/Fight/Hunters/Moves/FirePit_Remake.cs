using System.Numerics;
using Engine.Physics;
using Game.Fight.Combat.Attacks;
using Game.Fight.Combat.Damage;
using Game.Fight.Combat.Fighters;
using Game.Fight.Combat.Flow;

namespace Game.Fight.Hunters.Moves;

/// <summary>Rovo's fire pit. It burns enemies and objects in it, and strengthens arrows that fly through it.</summary>
public sealed class FirePit_Remake : BurningSpot
{
    const int ArrowBonus = 20;   // additional damage of arrows, in percentage points
    const int HitsOnBurningObjects = 5;   // that an object takes after the first, while it burns

    PlayerController hunter = null!;
    ComboHit? hit;

    /// <summary>Lights the pit at a place, for that many seconds.</summary>
    public void SetUp(PlayerController hunter, Vector2 pos, ComboHit? hit, float timeAlive)
    {
        (this.hunter, this.hit) = (hunter, hit);
        Ignite(pos, timeAlive);
    }

    protected override void Burn(Collider other)
    {
        if (other.Tag == BattleGameUtility.ENEMY_TAG)
        {
            if (FighterToBurn(other) is { } target) hunter.GetAttackHandler().Attack(target, isFinalAttack: false, isUpdate: false, hit, skillType: 2);
        }
        else if (other.Tag == "Projectile") other.Get<ThrowInf>()?.Enhance(ArrowBonus);
        else other.Get<DestroyableObject>()?.OnBurnt(HitsOnBurningObjects);
    }
}
