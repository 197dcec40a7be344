using Game.Data;

namespace Game.EnemyMoves;

/// <summary>A thrown axe that comes back.</summary>
public sealed class MutantGuardiantAxeThrow : MutantAttackScriptable
{
    [Cell(1, 8)] public float timeRest = 1;
}
