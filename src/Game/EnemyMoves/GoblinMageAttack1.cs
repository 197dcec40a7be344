using Game.Data;

namespace Game.EnemyMoves;

/// <summary>A fire orb from the wand.</summary>
public sealed class GoblinMageAttack1 : EnemyAttackSriptable
{
    [Cell(1, 8)] public float timeRestNormal;
    [Cell(2, 8)] public float timeRestGiant;
}
