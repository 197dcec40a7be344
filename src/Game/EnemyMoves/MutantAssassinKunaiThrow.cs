using Game.Data;

namespace Game.EnemyMoves;

/// <summary>A thrown kunai, then a strike from where it stuck.</summary>
public sealed class MutantAssassinKunaiThrow : MutantAttackScriptable
{
    [Cell(1, 8)] public float timeRest = 0.5f;
    [Cell(1, 9)] public float maxTimeActive = 3;
}
