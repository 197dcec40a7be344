using Game.Data;

namespace Game.EnemyMoves;

/// <summary>A wave in the shape of an X.</summary>
public sealed class FemaleSamuraiXDead : MutantAttackScriptable
{
    [Cell(1, 8)] public float breathTime = 0.5f;
}
