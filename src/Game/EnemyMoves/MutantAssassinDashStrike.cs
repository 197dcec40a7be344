using Game.Data;

namespace Game.EnemyMoves;

/// <summary>A leap that ends in a strike.</summary>
public sealed class MutantAssassinDashStrike : MutantAttackScriptable
{
    [Cell(1, 8)] public float totalTimeJump = 0.55f;
    [Cell(1, 11)] public float timeRest = 1;
}
