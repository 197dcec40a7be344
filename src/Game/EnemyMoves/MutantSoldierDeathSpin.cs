using Game.Data;

namespace Game.EnemyMoves;

/// <summary>Slashes in three stages.</summary>
public sealed class MutantSoldierDeathSpin : MutantAttackScriptable
{
    [Cell(1, 8)] public float timeRest = 1;
}
