namespace Game.Fight.Enemies.Ogres;

/// <summary>The ogre with the club, small or giant.</summary>
public sealed class EnemyGoblinOgreWarrior : EnemyController
{
    protected override bool Walks => true;
}
