using Game.Fight.Combat.Attacks;

namespace Game.Fight.Enemies.Bosses;

/// <summary>The Crimson Blade. She stands still for long, then attacks very fast.</summary>
public sealed class FemaleSamurai : BossEnemy
{
    /// <summary>Sends an X-shaped wave along the ground ahead of her. The factor applies to the speed of the hit.</summary>
    public void InitXDead(ComboHit? hit, float speedFactor = 1) => PoolingManager.Instance?.GetXDeadWave().SetUp(this, hit, speedFactor);
}
