using Engine.Objects;
using Game.Fight.Enemies.Moves;
using Game.Fight.Enemies.Mutants;

namespace Game.Fight.Enemies.Goblins;

/// <summary>The goblin soldier, small or giant.</summary>
public sealed class EnemyGoblin : EnemyController
{
    /// <summary>Where the effect of the giant's scream appears. Without it, at the feet.</summary>
    public GameObject? mouthTrans;

    /// <summary>Soldiers that have a move for it set themselves on fire after a while.</summary>
    protected override NormalEnemiesAttackHolder NewMoves() => triggeredMoves.Length > 0 ? new MutantEnemiesSoldierHolder() : base.NewMoves();

    protected override bool Growls => false;
}
