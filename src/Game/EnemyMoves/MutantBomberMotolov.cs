/*
 * Adds four tunable numbers to the throw, from row 1, columns 8 to 11, with defaults for each.
 */
using Game.Data;

namespace Game.EnemyMoves;

/// <summary>Bottles that leave burning pits.</summary>
public sealed class MutantBomberMotolov : MutantAttackScriptable
{
    [Cell(1, 8)] public float bombAngle = 20;
    [Cell(1, 9)] public float minDistance = 2;
    [Cell(1, 10)] public float timeAliveFirePit = 4;
    [Cell(1, 11)] public float timeRest = 1;
}
