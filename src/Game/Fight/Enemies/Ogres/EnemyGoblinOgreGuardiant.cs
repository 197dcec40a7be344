namespace Game.Fight.Enemies.Ogres;

/// <summary>The ogre who carries a gate as his shield, small or giant. He takes less damage from the front.</summary>
public sealed class EnemyGoblinOgreGuardiant : EnemyController
{
    protected override bool Walks => true;
}
