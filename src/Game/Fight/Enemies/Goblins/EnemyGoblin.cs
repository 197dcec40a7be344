using Engine.Objects;
using Game.Fight.EnemyMoves.Goblins;
using Game.Fight.EnemyMoves.Mutants;

namespace Game.Fight.Enemies.Goblins;

/// <summary>The goblin soldier, small or giant.</summary>
public sealed class EnemyGoblin : EnemyController
{
    /// <summary>Where the giant's scream comes from.</summary>
    public GameObject? mouthTrans;

    /// <summary>One kind of soldier has drunk what mutants drink.</summary>
    protected override NormalEnemiesAttackHolder NewMoves() =>
        enemyName == EnemyName.BurningSoldier ? new MutantEnemiesSoldierHolder() : base.NewMoves();

    protected override bool Growls => false;
}
