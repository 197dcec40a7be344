/*
 * Adds a single tunable time to the cut, half a second by default.
 */
using Game.Data;

namespace Game.EnemyMoves;

/// <summary>A single cut.</summary>
public sealed class GoblinSamuraiAttack1 : EnemyAttackSriptable
{
    [Cell(1, 8)] public float breathTime = 0.5f;
}
