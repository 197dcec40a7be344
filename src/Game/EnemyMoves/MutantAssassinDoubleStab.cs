namespace Game.EnemyMoves;

/// <summary>Two stabs.</summary>
public sealed class MutantAssassinDoubleStab : MutantAttackScriptable;
