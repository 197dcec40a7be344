using Game.Data;

namespace Game.EnemyMoves;

/// <summary>A run that ends in a stab.</summary>
public sealed class FemaleSamuraiRunAndStab : MutantAttackScriptable
{
    [Cell(1, 8)] public float breathTime = 0.5f;
    [Cell(1, 9)] public float minDistance = 0.3f;
}
