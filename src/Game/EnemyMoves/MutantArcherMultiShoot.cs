/*
 * Adds two tunable times to the fan, half a second each by default.
 */
using Game.Data;

namespace Game.EnemyMoves;

/// <summary>A fan of arrows.</summary>
public sealed class MutantArcherMultiShoot : MutantAttackScriptable
{
    [Cell(1, 8)] public float timeHold = 0.5f;
    [Cell(1, 9)] public float timeRest = 0.5f;
}
