using Game.Fight.Enemies.Bosses;

namespace Game.Fight.Enemies.Projectiles;

/// <summary>A shell from the ape's cannon, with a goblin inside.</summary>
public sealed class BomberGoblinLaunch : GoblinCarrier
{
    /// <summary>Fires the shell at the target. creepID is the id of the goblin inside.</summary>
    public void SetUp(KingKong own, int creepID)
    {
        Carry(own, creepID, own.listChildren);
        Object.Position = own.headGunTrans.Position;
        var goal = own.Goal;
        var (direction, speed) = own.Aim(goal, rb.GravityScale);
        Launch(direction, speed);
        rb.AngularVelocity = -360 * own.GetFacing();
    }
}
