using Game.Data;

namespace Game.EnemyMoves;

/// <summary>The dying bomber's last run.</summary>
public sealed class GoblinBomberSuicide : EnemyAttackSriptable
{
    [Cell(1, 8)] public float timeFollowPlayer = 1;
    [Cell(1, 9)] public float rangeBomb = 2;
}
