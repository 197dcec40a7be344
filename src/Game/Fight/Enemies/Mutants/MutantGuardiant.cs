using Engine.Objects;
using Game.Fight.EnemyMoves.Goblins;
using Game.Fight.EnemyMoves.Mutants;

namespace Game.Fight.Enemies.Mutants;

/// <summary>The mutant gatekeeper: whoever strikes at it head on meets its gate, and then its fire.</summary>
public sealed class MutantGuardiant : MutantEnemy
{
    /// <summary>The hand with the axe.</summary>
    public GameObject axeHandTrans = null!;

    protected override NormalEnemiesAttackHolder NewMoves() => new MutantGuardiantHolder();

    /// <summary>The gate takes the force out of the hardest blow. From behind it staggers like everybody.</summary>
    protected override void GetHitCheck(int finalDmg, GameObject source, bool isTrueGetHit)
    {
        var isFromBehind = (source.Position.X - Position.X) * GetFacing() < 0;
        base.GetHitCheck(finalDmg, source, isTrueGetHit && isFromBehind);
        ((MutantGuardiantHolder)attackHolder!).BlockDamage(this);
    }
}
