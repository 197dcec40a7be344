using Game.Data;

namespace Game.EnemyMoves;

/// <summary>A boulder of fire that rolls ahead.</summary>
public sealed class MutantMageFireBoulder : MutantAttackScriptable
{
    [Cell(1, 8)] public float timeRest;
}
