using Game.Data;

namespace Game.EnemyMoves;

/// <summary>A dash to where the player stood, then a heavy strike.</summary>
public sealed class GoblinSamuraiAttack4 : EnemyAttackSriptable
{
    [Cell(1, 8)] public float breathTime = 0.5f;
    [Cell(1, 9)] public float minDistance = 0.3f;
}
