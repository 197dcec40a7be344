using Game.Fight.Combat.Fighters;

namespace Game.Fight.Enemies.Moves;

/// <summary>A goblin bomber's moves, with the explosion when he dies.</summary>
public sealed class BomberAttackHolder : NormalEnemiesAttackHolder
{
    BomberSuicide SuicideMove => TriggeredMove<BomberSuicide>()!;

    /// <summary>Whether the dying bomber is running at the hunters.</summary>
    public bool isSuicide => SuicideMove.isActivating;

    /// <summary>Starts the run and explosion with which the bomber dies. Later calls do nothing.</summary>
    public void Suicide(Character character)
    {
        if (!isSuicide) Begin(character, SuicideMove);
    }
}
