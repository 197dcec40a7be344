namespace Game.Fight.Enemies.Goblins;

/// <summary>The ogre who took his gate along, small or giant. It keeps off much of what comes from the front.</summary>
public sealed class EnemyGoblinOgreGuardiant : EnemyController
{
    protected override bool Walks => true;
}
