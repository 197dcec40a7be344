using Game.Data;

namespace Game.EnemyMoves;

/// <summary>A raised guard that answers with an orb of fire.</summary>
public sealed class MutantGuardiantBlockCounter : MutantAttackScriptable
{
    [Cell(1, 8)] public float timeRest = 1;
    [Cell(1, 9)] public int counter = 100;
    [Cell(1, 10)] public float timeBlock = 2;
}
