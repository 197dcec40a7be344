using Game.Data;

namespace Game.EnemyMoves;

/// <summary>Spikes break out of a long strip of ground.</summary>
public sealed class FemaleSamuraiEarthSpike : MutantAttackScriptable
{
    [Cell(1, 8)] public float timeRest = 0.5f;
}
