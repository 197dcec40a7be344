using Engine.Objects;
using Game.EnemyMoves;

namespace Game.Enemies;

/// <summary>The mutant gatekeeper: whoever strikes at it head on meets its gate, and then its fire.</summary>
public sealed class MutantGuardiant : MutantEnemy
{
    /// <summary>The hand with the axe.</summary>
    public GameObject axeHandTrans = null!;

    protected override NormalEnemiesAttackHolder NewMoves() => new MutantGuardiantHolder();

    protected override void GetHitCheck(int finalDmg, GameObject source, bool isTrueGetHit)
    {
        base.GetHitCheck(finalDmg, source, isTrueGetHit);
        ((MutantGuardiantHolder)attackHolder!).BlockDamage(this);
    }
}
