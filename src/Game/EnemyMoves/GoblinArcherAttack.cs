namespace Game.EnemyMoves;

/// <summary>A shot with a small arrow.</summary>
public sealed class GoblinArcherAttack : EnemyAttackSriptable;
