using Game.Data;

namespace Game.EnemyMoves;

/// <summary>The giant throws its mace and rushes after it.</summary>
public sealed class GoblinOgreWarriorGiantAttack : EnemyAttackSriptable
{
    [Cell(1, 8)] public float timeRest = 1;
}
