/*
 * Adds one tunable time to the stab, 0.55 by default.
 */
using Game.Data;

namespace Game.EnemyMoves;

/// <summary>A leaping stab.</summary>
public sealed class MutantArcherStab : MutantAttackScriptable
{
    [Cell(1, 8)] public float totalTimeJump = 0.55f;
}
