using Game.Data;

namespace Game.EnemyMoves;

/// <summary>A row of sword strokes.</summary>
public sealed class FemaleSamuraiNormalSwing : MutantAttackScriptable
{
    [Cell(1, 8)] public float timeRest = 0.5f;
}
