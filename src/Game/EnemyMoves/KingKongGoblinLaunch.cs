using Game.Data;

namespace Game.EnemyMoves;

/// <summary>A salvo of shells that release goblins.</summary>
public sealed class KingKongGoblinLaunch : MutantAttackScriptable
{
    [Cell(1, 8)] public float timeRest = 4;
    [Cell(1, 9)] public int maxSum = 5;
    [Cell(1, 10)] public int sumID;
    [Cell(1, 11)] public int minSpeed = 100;
    [Cell(1, 12)] public float timeCD;
}
