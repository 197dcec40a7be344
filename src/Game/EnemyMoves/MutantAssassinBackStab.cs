using Game.Data;

namespace Game.EnemyMoves;

/// <summary>The mutant vanishes and comes back behind its target.</summary>
public sealed class MutantAssassinBackStab : MutantAttackScriptable
{
    [Cell(1, 8)] public float timeHide;
    [Cell(1, 9)] public float distanceAfterAppear = 1;
    [Cell(1, 10)] public float timeRest = 1;
}
