using Game.Data;

namespace Game.EnemyMoves;

/// <summary>The dying boss runs at the player and bursts.</summary>
public sealed class MutantBomberSuicide : EnemyAttackSriptable
{
    [Cell(1, 8)] public float timeFollowPlayer = 1;
    [Cell(1, 9)] public float rangeBomb = 2;
}
