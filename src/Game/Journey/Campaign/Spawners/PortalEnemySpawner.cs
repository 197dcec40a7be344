/*
 * Wraps the base class's spawning in a portal effect: Spawn starts it, Open arms the spawner half
 * a second later, and OnEndSpawn has StopPortal close it after another 1.5 seconds.
 */
using System.Numerics;
using Engine.Drawing;
using Engine.Time;
using Game.Journey.Campaign.Props;
using Game.Shell.Sound;

namespace Game.Journey.Campaign.Spawners;

/// <summary>A portal out of which enemies walk. Its mask hides what is still inside.</summary>
public sealed class PortalEnemySpawner : EnemySingleSpawner
{
    const float Opening = 0.5f, ClosesAfter = 1.5f, Inside = 1.73f;

    public ParticleEffect ps = null!;
    public Unfold maskObj = null!;

    SoundHandler? sound;

    public override void Spawn()
    {
        sound ??= Below<SoundHandler>();
        // A closing still pending from the previous spawn would otherwise cut off this one's
        // effect.
        CancelCall(StopPortal);
        ps.Play();
        sound?.Play("PortalEnemySpawner.appearSFX");
        StartRoutine(Open());
    }

    IEnumerator<Wait> Open()
    {
        yield return Wait.Seconds(Opening);
        Arm(0);
        sound?.Loop("PortalEnemySpawner.teleportSFX");
        maskObj.Object.Show();
    }

    /// <summary>
    /// Behind the portal, against its facing: at X 10 with Facing 1, enemies start at 8.27.
    /// </summary>
    protected override Vector2 GetSpawnPosition() => Object.Position - new Vector2(Inside * Object.Facing, 0);
    protected override void OnEndSpawn() => CallLater(StopPortal, ClosesAfter);

    public void StopPortal()
    {
        maskObj.Fold();
        ps.Stop();
        sound?.StopLoopFade(3);
    }
}
