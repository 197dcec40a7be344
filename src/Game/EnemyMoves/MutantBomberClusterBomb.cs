using Game.Data;

namespace Game.EnemyMoves;

/// <summary>A big bomb that bursts into small ones.</summary>
public sealed class MutantBomberClusterBomb : MutantAttackScriptable
{
    [Cell(1, 8)] public int bombAngle = 20;
    [Cell(1, 9)] public float timeRest = 1;
}
