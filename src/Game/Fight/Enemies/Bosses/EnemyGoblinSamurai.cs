using Engine.Objects;
using Game.Fight.Combat.Attacks;
using Game.Fight.Combat.Flow;

namespace Game.Fight.Enemies.Bosses;

/// <summary>The goblin samurai, with a stolen roof on his head. In his second act his stomps send waves to both sides.</summary>
public sealed class EnemyGoblinSamurai : BossEnemy
{
    /// <summary>The hand on which the charge of his dash attack is shown.</summary>
    public GameObject handTrans = null!;

    /// <summary>Turns toward his target.</summary>
    public void FaceCheck()
    {
        if (Controller.Target is { } target) FaceCheck(target.GetTransfrom().Position.X);
    }

    /// <summary>Sends a wave along the ground in front of him, and in his second act one behind him too.</summary>
    public void Stomp(ComboHit? hit)
    {
        if (PoolingManager.Instance is not { } shots) return;
        shots.GetHeavyStompWave().SetUp(this, hit);
        if (isInSecondAct) shots.GetHeavyStompWave().SetUp(this, hit, side: -GetFacing());
    }
}
