using Engine.Objects;
using Game.Fight.EnemyMoves.Goblins;
using Game.Fight.EnemyMoves.Mutants;

namespace Game.Fight.Enemies.Mutants;

/// <summary>The mutant soldier: blades, fire from its throat, and in the end it burns itself.</summary>
public sealed class MutantSoldier : MutantEnemy
{
    /// <summary>Its throat.</summary>
    public GameObject skillFromTrans = null!;

    protected override NormalEnemiesAttackHolder NewMoves() => new MutantEnemiesSoldierHolder();
}
