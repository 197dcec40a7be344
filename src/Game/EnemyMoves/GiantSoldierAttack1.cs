using Game.Data;

namespace Game.EnemyMoves;

/// <summary>The giant's growl, two strikes and a breath.</summary>
public sealed class GiantSoldierAttack1 : EnemyAttackSriptable
{
    [Cell(1, 8)] public float timeRest = 1;
}
