using Game.Data;

namespace Game.EnemyMoves;

/// <summary>A mutant nearby, or the guardian itself, catches fire.</summary>
public sealed class MutantGuardiantFireAura : MutantAttackScriptable
{
    [Cell(1, 8)] public float timeRest = 1;
    [Cell(1, 9)] public int timeToSkill = 2;
    [Cell(1, 10)] public int timeCooldown = 15;
}
