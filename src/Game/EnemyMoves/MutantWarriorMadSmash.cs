using Game.Data;

namespace Game.EnemyMoves;

/// <summary>A mad run that ends in a smash.</summary>
public sealed class MutantWarriorMadSmash : MutantAttackScriptable
{
    [Cell(1, 8)] public float runSpeed = 10;
    [Cell(1, 9)] public float timeRest = 1;
    [Cell(1, 10)] public float minDistance = 1;
}
