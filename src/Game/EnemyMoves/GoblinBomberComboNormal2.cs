using Game.Data;

namespace Game.EnemyMoves;

/// <summary>A blast at the own feet while gliding back.</summary>
public sealed class GoblinBomberComboNormal2 : EnemyAttackSriptable
{
    [Cell(1, 8)] public float rangeBomb = 1;
    [Cell(1, 9)] public float velocityExplode = 15;
    [Cell(1, 10)] public float rangeMove = 2;
}
