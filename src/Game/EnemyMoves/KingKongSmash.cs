using Game.Data;

namespace Game.EnemyMoves;

/// <summary>A smash with both fists.</summary>
public sealed class KingKongSmash : MutantAttackScriptable
{
    [Cell(1, 8)] public float timeRest = 0.5f;
}
