/*
 * Holds the times of the fire breath; the rest has one cell per size, row 1 for normal and row 2
 * for giant.
 */
using Game.Data;

namespace Game.EnemyMoves;

/// <summary>The turtle breathes fire.</summary>
public sealed class GoblinMageAttack2 : EnemyAttackSriptable
{
    [Cell(1, 8)] public float timeFlameThrow = 1.5f;
    [Cell(1, 9)] public float timeDelay = 0.3f;
    [Cell(1, 10)] public float timeRestNormal;
    [Cell(2, 10)] public float timeRestGiant;
}
