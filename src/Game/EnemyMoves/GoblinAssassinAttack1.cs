namespace Game.EnemyMoves;

/// <summary>Two slashes on the spot.</summary>
public sealed class GoblinAssassinAttack1 : EnemyAttackSriptable;
