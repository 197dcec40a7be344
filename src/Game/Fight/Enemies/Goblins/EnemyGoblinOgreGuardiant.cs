namespace Game.Fight.Enemies.Goblins;

/// <summary>The ogre who carries a gate as his shield, small or giant. Hits from the front do much less damage.</summary>
public sealed class EnemyGoblinOgreGuardiant : EnemyController
{
    protected override bool Walks => true;
}
