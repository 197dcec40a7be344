using System.Numerics;
using Engine.Objects;
using Game.Fight.Combat.Attacks;
using Game.Fight.Enemies.Projectiles;

namespace Game.Fight.Enemies.Mutants;

/// <summary>The mutant assassin, which vanishes and attacks from another place.</summary>
public sealed class MutantAssassin : MutantEnemy
{
    /// <summary>The hand that throws.</summary>
    public GameObject skillFromTrans = null!;

    /// <summary>Throws a kunai that flies for at most timeActive seconds.</summary>
    public GoblinAssassinKunai? InitKunai(ComboHit? hit, Vector2 toPos, float timeActive)
    {
        var kunai = PoolingManager.Instance?.GetAssassinKunai();
        kunai?.SetUp(this, skillFromTrans, toPos, hit, timeActive);
        return kunai;
    }
}
