using Game.Data;

namespace Game.EnemyMoves;

/// <summary>The giant's aimed shot with a big arrow.</summary>
public sealed class GoblinArcherGiantAttack : EnemyAttackSriptable
{
    [Cell(1, 8)] public float timeTired = 0.5f;
}
