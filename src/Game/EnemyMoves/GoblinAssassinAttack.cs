using Game.Data;

namespace Game.EnemyMoves;

/// <summary>A leap onto the target with a slash.</summary>
public sealed class GoblinAssassinAttack : EnemyAttackSriptable
{
    [Cell(1, 8)] public float totalTimeJump = 0.55f;
    [Cell(1, 9)] public float timeRest = 1;
}
