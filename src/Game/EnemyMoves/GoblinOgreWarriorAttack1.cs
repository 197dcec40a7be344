namespace Game.EnemyMoves;

/// <summary>A leap that lands as a slam.</summary>
public sealed class GoblinOgreWarriorAttack1 : EnemyAttackSriptable;
