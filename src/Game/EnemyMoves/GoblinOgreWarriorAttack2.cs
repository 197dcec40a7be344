namespace Game.EnemyMoves;

/// <summary>A swing of the club.</summary>
public sealed class GoblinOgreWarriorAttack2 : EnemyAttackSriptable;
