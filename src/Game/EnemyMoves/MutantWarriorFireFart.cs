using Game.Data;

namespace Game.EnemyMoves;

/// <summary>Fire from the mouth, or backwards.</summary>
public sealed class MutantWarriorFireFart : MutantAttackScriptable
{
    [Cell(1, 8)] public float timeFlameThrow = 1.5f;
    [Cell(1, 9)] public float timeDelay = 0.3f;
    [Cell(1, 10)] public float timeRest;
}
