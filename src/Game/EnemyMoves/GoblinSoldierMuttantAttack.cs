namespace Game.EnemyMoves;

/// <summary>The mutant's slashes.</summary>
public sealed class GoblinSoldierMuttantAttack : MutantAttackScriptable;
