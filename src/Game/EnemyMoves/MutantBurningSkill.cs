using Game.Data;

namespace Game.EnemyMoves;

/// <summary>The mutant lights the fire around itself.</summary>
public sealed class MutantBurningSkill : MutantAttackScriptable
{
    [Cell(1, 8)] public float timeToBurn = 30;
}
