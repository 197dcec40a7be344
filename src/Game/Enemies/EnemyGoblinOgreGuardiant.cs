namespace Game.Enemies;

/// <summary>The ogre who took his gate along, small or giant. It keeps off much of what comes from the front.</summary>
public sealed class EnemyGoblinOgreGuardiant : EnemyController
{
    public override void Run()
    {
        if (isDead) return;
        if (isRunning) animControl.RunFight("");
        else animControl.Walk("");
    }
}
