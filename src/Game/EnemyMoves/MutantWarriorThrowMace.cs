using Game.Data;

namespace Game.EnemyMoves;

/// <summary>The mace flies, its owner rushes after it.</summary>
public sealed class MutantWarriorThrowMace : MutantAttackScriptable
{
    [Cell(1, 8)] public float timeRest = 1;
}
