using Game.Data;

namespace Game.EnemyMoves;

/// <summary>Up to three smashes, each only if the one before struck.</summary>
public sealed class GoblinOgreWarriorAttack : EnemyAttackSriptable
{
    [Cell(1, 8)] public float runSpeedNormal = 10;
    [Cell(2, 8)] public float runSpeedGiant = 15;
    [Cell(1, 9)] public float timeRestNormal = 1;
    [Cell(2, 9)] public float timeRestGiant = 1.5f;
    [Cell(1, 10)] public float minDistanceNormal = 0.4f;
    [Cell(2, 10)] public float minDistanceGiant = 1;
}
