using Game.Data;

namespace Game.EnemyMoves;

/// <summary>Three leaps that end in a cut.</summary>
public sealed class GoblinSamuraiAttack3 : EnemyAttackSriptable
{
    [Cell(1, 8)] public float breathTime = 0.5f;
    [Cell(1, 9)] public float totalTimeJump = 0.55f;
}
