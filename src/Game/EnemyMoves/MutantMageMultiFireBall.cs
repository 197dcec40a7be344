using Game.Data;

namespace Game.EnemyMoves;

/// <summary>Fire balls at the player's place.</summary>
public sealed class MutantMageMultiFireBall : MutantAttackScriptable
{
    [Cell(1, 8)] public float timeRest;
}
