using Game.Data;

namespace Game.EnemyMoves;

/// <summary>Two jumps that crash down on the target.</summary>
public sealed class MutantGuardiantDeathJump : MutantAttackScriptable
{
    [Cell(1, 8)] public float timeStand = 2;
}
