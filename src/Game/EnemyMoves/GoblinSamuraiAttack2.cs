using Game.Data;

namespace Game.EnemyMoves;

/// <summary>A stomp that sends a wave along the ground.</summary>
public sealed class GoblinSamuraiAttack2 : EnemyAttackSriptable
{
    [Cell(1, 8)] public float breathTime = 0.5f;
}
