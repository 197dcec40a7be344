using Game.Data;

namespace Game.EnemyMoves;

/// <summary>A stab, then a leap away.</summary>
public sealed class GoblinArcherAttack1 : EnemyAttackSriptable
{
    [Cell(1, 8)] public float minDistance = 2;
    [Cell(1, 9)] public int speed = 200;
}
