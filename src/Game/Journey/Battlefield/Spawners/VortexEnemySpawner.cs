using System.Numerics;
using Engine.Drawing;
using Engine.Time;
using Game.Journey.Battlefield.Props;

namespace Game.Journey.Battlefield.Spawners;

/// <summary>A vortex in the sky from which enemies fall.</summary>
public sealed class VortexEnemySpawner : EnemySingleSpawner
{
    const float Height = 5;   // of the vortex above its spawn point, in units
    const float OpeningSeconds = 0.3f;
    const float SecondsUntilClosing = 1;   // from the last enemy

    public ParticleEffect ps = null!;   // scraps that fly when the vortex opens
    public GrowsIn sky = null!;   // the vortex itself

    /// <summary>Places the vortex in the sky above a position. Ignores the facing.</summary>
    public override void SetPosition(Vector2 worldPosition, int facing) => base.SetPosition(worldPosition + new Vector2(0, Height), 1);

    /// <summary>Opens the vortex. The enemies come a moment later.</summary>
    public override void Spawn()
    {
        sky.Object.Show();
        ps.Play();
        StartRoutine(Open());
    }

    /// <summary>Waits until the vortex has opened, then starts to send enemies.</summary>
    IEnumerator<Wait> Open()
    {
        yield return Wait.Seconds(OpeningSeconds);
        StartTimer(0);
    }

    protected override void OnEndSpawn() => CallLater(Close, SecondsUntilClosing);

    void Close() => sky.Shrink();
}
