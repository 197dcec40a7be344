using Game.Fight.Moves;

namespace Game.Fight.Enemies.Bosses;

/// <summary>The Crimson Blade. She stands still longer than is comfortable, then strikes faster than one can look.</summary>
public sealed class FemaleSamurai : BossEnemy
{
    public void InitXDead(ComboHit? hit, float pace = 1) => PoolingManager.Instance?.GetXDeadWave().SetUp(this, hit, pace);
}
