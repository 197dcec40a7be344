using Engine.Objects;
using Game.Fight.Combat.Flow;
using Game.Fight.Moves;

namespace Game.Fight.Enemies.Bosses;

/// <summary>
/// The samurai under the stolen roof. He moves late, little and once. Roused, he lets the ground do more of the work:
/// his stomps run to both sides.
/// </summary>
public sealed class EnemyGoblinSamurai : BossEnemy
{
    /// <summary>The hand in which he gathers strength.</summary>
    public GameObject handTrans = null!;

    /// <summary>Turns toward his target.</summary>
    public void FaceCheck()
    {
        if (Controller.Target is { } target) FaceCheck(target.GetTransfrom().Position.X);
    }

    /// <summary>Lets the ground rear up before him, and behind him too once he is roused.</summary>
    public void Stomp(ComboHit? hit)
    {
        if (PoolingManager.Instance is not { } shots) return;
        shots.GetHeavyStompWave().SetUp(this, hit);
        if (isRoused) shots.GetHeavyStompWave().SetUp(this, hit, side: -GetFacing());
    }
}
