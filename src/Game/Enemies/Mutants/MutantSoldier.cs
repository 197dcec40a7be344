using Engine.Objects;
using Game.EnemyMoves.Goblins;
using Game.EnemyMoves.Mutants;

namespace Game.Enemies.Mutants;

/// <summary>The mutant soldier: blades, fire from its throat, and in the end it burns itself.</summary>
public sealed class MutantSoldier : MutantEnemy
{
    /// <summary>Its throat.</summary>
    public GameObject skillFromTrans = null!;

    protected override NormalEnemiesAttackHolder NewMoves() => new MutantEnemiesSoldierHolder();
}
