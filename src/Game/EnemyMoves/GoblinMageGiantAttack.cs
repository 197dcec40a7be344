using Game.Data;

namespace Game.EnemyMoves;

/// <summary>A rain of meteors. Its numbers shape every meteor rain, whoever casts it.</summary>
public sealed class GoblinMageGiantAttack : EnemyAttackSriptable
{
    [Cell(1, 8)] public float totalTime = 1.5f;
    [Cell(1, 9)] public float delayTime = 0.5f;
    [Cell(1, 10)] public float rangeX = 2;
    [Cell(2, 10)] public float rangeY = 1;
    [Cell(1, 11)] public int minMeteor = 3;
    [Cell(2, 11)] public int maxMeteor = 5;
    [Cell(1, 12)] public float timeDelayFirstTimeDrop = 0.3f;
}
