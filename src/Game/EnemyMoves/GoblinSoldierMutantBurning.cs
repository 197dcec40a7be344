namespace Game.EnemyMoves;

/// <summary>The soldier sets itself on fire.</summary>
public sealed class GoblinSoldierMutantBurning : EnemyAttackSriptable;
