using Game.Data;

namespace Game.EnemyMoves;

/// <summary>Two heavy jumps onto the target.</summary>
public sealed class GoblinOgreGuardAttack2 : EnemyAttackSriptable
{
    [Cell(1, 8)] public float timeStand = 2;
}
