using Game.Data;

namespace Game.EnemyMoves;

/// <summary>One big bomb that bursts into small ones.</summary>
public sealed class GoblinBomberGiantAttack : EnemyAttackSriptable
{
    [Cell(1, 8)] public float timeRest = 1;
}
