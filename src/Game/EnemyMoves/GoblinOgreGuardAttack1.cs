using Game.Data;

namespace Game.EnemyMoves;

/// <summary>A shoulder rush up to the first contact.</summary>
public sealed class GoblinOgreGuardAttack1 : EnemyAttackSriptable
{
    [Cell(1, 8)] public float timeWaitNormal = 1;
    [Cell(2, 8)] public float timeWaitGiant = 2;
    [Cell(1, 9)] public float minDistance = 1;
}
