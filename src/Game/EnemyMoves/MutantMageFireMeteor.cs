/*
 * Adds two preset times to the shared mutant attack and has no behaviour itself.
 */
using Game.Data;

namespace Game.EnemyMoves;

/// <summary>A rain of meteors.</summary>
public sealed class MutantMageFireMeteor : MutantAttackScriptable
{
    [Cell(1, 8)] public float totalTime = 1.5f;
    [Cell(1, 12)] public float timeDelayFirstTimeDrop = 0.3f;
}
