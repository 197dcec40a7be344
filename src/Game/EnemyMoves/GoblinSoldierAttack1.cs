using Game.Data;

namespace Game.EnemyMoves;

/// <summary>A charge at the target, then two slashes.</summary>
public sealed class GoblinSoldierAttack1 : EnemyAttackSriptable
{
    [Cell(1, 8)] public float minDistance = 2;
    [Cell(1, 9)] public int speed = 400;
}
