using Game.Data;

namespace Game.EnemyMoves;

/// <summary>Lobbed bombs from both hands.</summary>
public sealed class GoblinBomberComboNormal : EnemyAttackSriptable
{
    [Cell(1, 8)] public float bombAngle = 20;
    [Cell(1, 9)] public float timeRest = 1;
}
