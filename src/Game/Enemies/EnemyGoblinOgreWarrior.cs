namespace Game.Enemies;

/// <summary>The ogre with the club, small or giant. He walks up slowly and runs only to strike.</summary>
public sealed class EnemyGoblinOgreWarrior : EnemyController
{
    public override void Run()
    {
        if (isDead) return;
        if (isRunning) animControl.RunFight("");
        else animControl.Walk("");
    }
}
