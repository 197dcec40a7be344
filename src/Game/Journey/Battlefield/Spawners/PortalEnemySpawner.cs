using System.Numerics;
using Engine.Drawing;
using Engine.Physics;
using Engine.Time;
using Game.Core;
using Game.Journey.Battlefield.Maps;
using Game.Journey.Battlefield.Props;
using Game.Shell.Sound;

namespace Game.Journey.Battlefield.Spawners;

/// <summary>A portal through which enemies walk. Its mask hides the part of them that is still inside.</summary>
public sealed class PortalEnemySpawner : EnemySingleSpawner
{
    const float OpeningSeconds = 0.5f;
    const float SecondsUntilClosing = 1.5f;   // from the last enemy
    const float SpawnDepth = 1.73f;   // how far behind the portal enemies appear, in units, if the ground reaches so far
    const float HalfEnemy = 1;   // half the width of a large enemy, in units

    // The ground on which the portal stands, in units
    const float HalfWidth = 0.65f;   // half the width of that ground
    const float MaxUnevenness = 0.15f;   // difference between the sum of the heights at both ends and twice that in the middle
    const float MaxSlope = 1;   // 1 is 45 degrees
    const float MaxShift = 1.3f;   // how far the portal may move sideways to find even ground
    const float Above = 1.5f, Below = 4;   // how far above and below the portal's place the floor is searched

    public ParticleEffect ps = null!;   // a ring that spreads when the portal opens
    public GrowsIn maskObj = null!;   // the portal itself

    SoundHandler? sound;

    /// <summary>Moves the portal away from edges and walls, and rotates it to the slope of the ground.</summary>
    public override void SetPosition(Vector2 worldPosition, int facing)
    {
        base.SetPosition(worldPosition, facing);
        maskObj.Object.Rotation = 0;
        for (var shift = 0f; shift <= MaxShift; shift += HalfWidth / 2)
            if (TryMoveTo(worldPosition + new Vector2(shift * facing, 0)) || TryMoveTo(worldPosition - new Vector2(shift * facing, 0))) return;
    }

    /// <summary>Returns false if the ground there is too uneven.</summary>
    bool TryMoveTo(Vector2 place)
    {
        var (left, middle, right) = (FloorAt(place - new Vector2(HalfWidth, 0)), FloorAt(place), FloorAt(place + new Vector2(HalfWidth, 0)));
        var slope = (right - left) / (2 * HalfWidth);
        if (!(Math.Abs(left + right - 2 * middle) < MaxUnevenness && Math.Abs(slope) < MaxSlope)) return false;   // also where there is no floor

        Object.Position = place with { Y = middle };
        maskObj.Object.WorldRotation = MathF.Atan(slope) * (180 / MathF.PI);
        return true;
    }

    /// <summary>The height of the floor near a place; NaN if there is none.</summary>
    static float FloorAt(Vector2 place)
    {
        foreach (var hit in Physics.RayAll(place + new Vector2(0, Above), -Vector2.UnitY, Above + Below, LayerMask.Of(Layers.Platform)))
            // other one-way platforms move away
            if (!hit.Collider!.IsOneWay || hit.Owner<StagePlatform>() != null) return hit.Distance > 0 ? hit.Point.Y : float.NaN;
        return float.NaN;
    }

    /// <summary>Opens the portal. The enemies come a moment later.</summary>
    public override void Spawn()
    {
        sound ??= Below<SoundHandler>();
        CancelCall(StopPortal);
        ps.Play();
        sound?.Play("PortalEnemySpawner.appearSFX");
        StartRoutine(Open());
    }

    /// <summary>Lets the portal appear, then starts to send enemies.</summary>
    IEnumerator<Wait> Open()
    {
        yield return Wait.Seconds(OpeningSeconds);
        StartTimer(0);
        sound?.Loop("PortalEnemySpawner.teleportSFX");
        maskObj.Object.Show();
    }

    /// <summary>A place on the ground behind the portal: neither past an edge, below which enemies would fall, nor in a wall.</summary>
    protected override Vector2 GetSpawnPosition()
    {
        const float Stride = SpawnDepth / 8;
        const float HighestStep = 0.3f;   // between two strides, in units
        var place = Object.Position;
        var wall = Physics.Ray(place + Vector2.UnitY, new Vector2(-Object.Facing, 0), SpawnDepth + HalfEnemy, LayerMask.Of(Layers.Platform));
        var room = wall.IsHit ? wall.Distance - HalfEnemy : SpawnDepth;
        for (var depth = Stride; depth <= room; depth += Stride)
        {
            var next = place with { X = Object.Position.X - depth * Object.Facing };
            next.Y = FloorAt(next);
            if (!(Math.Abs(next.Y - place.Y) < HighestStep)) break;   // also where there is no floor
            place = next;
        }
        return place;
    }

    protected override void OnEndSpawn() => CallLater(StopPortal, SecondsUntilClosing);

    /// <summary>Closes the portal.</summary>
    public void StopPortal()
    {
        maskObj.Shrink();
        ps.Stop();
        sound?.StopLoopFade(3);
    }
}
