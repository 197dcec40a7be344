using Game.Data;

namespace Game.EnemyMoves;

/// <summary>A charged shot, announced by a mark on the player.</summary>
public sealed class MutantArcherDoomShot : MutantAttackScriptable
{
    [Cell(1, 8)] public float timeTired = 0.5f;
}
