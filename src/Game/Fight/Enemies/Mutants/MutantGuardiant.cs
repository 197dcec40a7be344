using Engine.Objects;
using Game.Fight.Enemies.Moves;

namespace Game.Fight.Enemies.Mutants;

/// <summary>The mutant guardian, with a gate as its shield. It answers hits with a block, then with fire.</summary>
public sealed class MutantGuardiant : MutantEnemy
{
    /// <summary>The hand with the axe.</summary>
    public GameObject axeHandTrans = null!;

    protected override NormalEnemiesAttackHolder NewMoves() => new MutantGuardiantHolder();

    /// <summary>Hits that stagger regardless of poise only do so from behind. Any hit may start the block.</summary>
    protected override void GetHitCheck(int finalDmg, GameObject source, bool isTrueGetHit)
    {
        var isFromBehind = (source.Position.X - Position.X) * GetFacing() < 0;
        base.GetHitCheck(finalDmg, source, isTrueGetHit && isFromBehind);
        ((MutantGuardiantHolder)attackHolder!).BlockDamage(this);
    }
}
