namespace Game.EnemyMoves;

/// <summary>One slash on the spot.</summary>
public sealed class GoblinSoldierAttack : EnemyAttackSriptable;
