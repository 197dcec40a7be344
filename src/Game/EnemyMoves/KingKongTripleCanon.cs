/*
 * Adds the cannon's tunable numbers, taken from row 1, columns 8 to 10.
 */
using Game.Data;

namespace Game.EnemyMoves;

/// <summary>Three shots from the cannon.</summary>
public sealed class KingKongTripleCanon : MutantAttackScriptable
{
    [Cell(1, 8)] public float timeRest = 0.5f;
    [Cell(1, 9)] public int totalShot = 3;
    [Cell(1, 10)] public float radius = 4;
}
