/*
 * Adds two tunable numbers to the charge, both from row 1.
 */
using Game.Data;

namespace Game.EnemyMoves;

/// <summary>A charge in rage.</summary>
public sealed class KingKongRageCharge : MutantAttackScriptable
{
    [Cell(1, 8)] public float restTime = 0.5f;
    [Cell(1, 9)] public float minDistance = 0.3f;
}
