/*
 * Adds three times and a speed to the shared mutant attack; only timeRest starts at 0.
 */
using Game.Data;

namespace Game.EnemyMoves;

/// <summary>The turtle walks and breathes fire.</summary>
public sealed class MutantMageHellTurtle : MutantAttackScriptable
{
    [Cell(1, 8)] public float timeFlameThrow = 1.5f;
    [Cell(1, 9)] public float timeDelay = 0.3f;
    [Cell(1, 10)] public float timeRest;
    [Cell(1, 11)] public float speedWhileFlame = 3;
}
