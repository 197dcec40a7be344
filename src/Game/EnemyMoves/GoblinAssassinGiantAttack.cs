using Game.Data;

namespace Game.EnemyMoves;

/// <summary>The giant vanishes and strikes from where nobody looks.</summary>
public sealed class GoblinAssassinGiantAttack : EnemyAttackSriptable
{
    [Cell(1, 8)] public float timeHide;
    [Cell(1, 9)] public float distanceAfterAppear = 1;
    [Cell(1, 10)] public float timeRest = 1;
}
