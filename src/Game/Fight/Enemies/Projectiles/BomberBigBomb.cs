using System.Numerics;
using Engine;
using Engine.Objects;
using Game.Fight.Combat.Attacks;
using Game.Fight.Combat.Effects;
using Game.Fight.Combat.Fighters;

namespace Game.Fight.Enemies.Projectiles;

/// <summary>A big bomb that scatters small ones where it explodes.</summary>
public sealed class BomberBigBomb : BomberNormalBomb
{
    const float ScatterAngle = 20;   // at which small bombs are thrown, in degrees

    public int numOfSmallBomb = 3;

    /// <summary>Farthest that small bombs first land to either side, in units.</summary>
    public float rangeInitbomb = 2;

    ComboHit? smallHit;

    /// <summary>Throws the bomb as <see cref="BomberNormalBomb"/> does. The small bombs deal a hit of their own.</summary>
    public void SetUp(Character own, GameObject from, ComboHit? hit, ComboHit? smallHit, float angle)
    {
        this.smallHit = smallHit;
        SetUp(own, from, hit, angle);
    }

    protected override EffectEnemyName ExplosionEffect => EffectEnemyName.BomberClusterBombExplode;

    /// <summary>Also scatters the small bombs, unless the thrower is dead.</summary>
    protected override void PlayImpact(Vector2 point)
    {
        base.PlayImpact(point);
        if (owner.isDead) return;
        for (var i = 0; i < numOfSmallBomb; i++)
            PoolingManager.Instance?.GetBomberBouncingBomb().SetUp(Object, Dice.Range(-rangeInitbomb, rangeInitbomb), smallHit, owner, ScatterAngle);
    }
}
