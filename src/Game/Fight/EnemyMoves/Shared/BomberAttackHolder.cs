using Game.Fight.Combat.Fighters;
using Game.Fight.EnemyMoves.Goblins;

namespace Game.Fight.EnemyMoves.Shared;

/// <summary>A goblin bomber's moves. The last one is his death.</summary>
public sealed class BomberAttackHolder : NormalEnemiesAttackHolder
{
    BomberSuicide Last => Occasion<BomberSuicide>()!;

    /// <summary>He runs with a lit fuse: keep away.</summary>
    public bool isSuicide => Last.isActivating;

    public void Suicide(Character character)
    {
        if (!isSuicide) Begin(character, Last);
    }
}
