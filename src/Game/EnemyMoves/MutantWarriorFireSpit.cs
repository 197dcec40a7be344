using Game.Data;

namespace Game.EnemyMoves;

/// <summary>A lobbed ball of fire.</summary>
public sealed class MutantWarriorFireSpit : MutantAttackScriptable
{
    [Cell(1, 9)] public float gravityScale = 3;
}
