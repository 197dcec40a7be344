/*
 * Adds one tunable time to the shot, from row 1, column 8.
 */
using Game.Data;

namespace Game.EnemyMoves;

/// <summary>A single arrow.</summary>
public sealed class MutantArcherShoot : MutantAttackScriptable
{
    [Cell(1, 8)] public float timeRest = 0.5f;
}
