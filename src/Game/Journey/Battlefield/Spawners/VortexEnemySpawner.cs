using System.Numerics;
using Engine.Drawing;
using Engine.Time;
using Game.Journey.Battlefield.Props;

namespace Game.Journey.Battlefield.Spawners;

/// <summary>A vortex in the sky from which enemies fall.</summary>
public sealed class VortexEnemySpawner : EnemySingleSpawner
{
    const float Height = 5, Opening = 0.3f, ClosesAfter = 1;

    public ParticleEffect ps = null!;
    public GrowsIn sky = null!;

    public override void SetPosition(Vector2 worldPosition, int facing) => base.SetPosition(worldPosition + new Vector2(0, Height), 1);

    public override void Spawn()
    {
        sky.Object.Show();
        ps.Play();
        StartRoutine(Open());
    }

    IEnumerator<Wait> Open()
    {
        yield return Wait.Seconds(Opening);
        StartTimer(0);
    }

    protected override void OnEndSpawn() => CallLater(Close, ClosesAfter);

    void Close() => sky.Shrink();
}
