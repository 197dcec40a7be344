using System.Numerics;
using Engine.Physics;
using Engine.Time;

namespace Game.Enemies;

/// <summary>
/// Everybody who fights on this side. They leave each other and the hunters room, so that each can be seen, and take turns
/// to strike, so that each blow can be read.
/// </summary>
static class Crowd
{
    /// <summary>Of the same kind, near or far, who strike at the same time.</summary>
    const int MostAtOnce = 2;
    const double BetweenBlows = 0.3;

    /// <summary>Nobody stands about for longer, however slow the others are.</summary>
    const double MostPatience = 3;

    /// <summary>Who has asked for a turn within that time still waits for it.</summary>
    const double StillWaiting = 0.25;

    /// <summary>Part of two bodies' width that lies between their middles.</summary>
    const float Room = 1, RoomOfHunter = 1.2f;
    const float SameFloor = 1.5f, FastestStep = 3, Footing = 0.6f, DeepestStep = 1;

    static readonly List<EnemyController> present = [];

    public static void Join(EnemyController enemy) => present.Add(enemy);
    public static void Leave(EnemyController enemy) => present.Remove(enemy);

    // The fight's walls

    /// <summary>Between them the fight takes place.</summary>
    public static (float Left, float Right) Fence { get; private set; } = (float.NegativeInfinity, float.PositiveInfinity);

    public static void FenceIn(float left, float right) => Fence = (left, right);
    public static void OpenFence() => Fence = (float.NegativeInfinity, float.PositiveInfinity);

    // Turns

    /// <summary>Asked right before a blow. Who has waited longest goes first; bosses wait for nobody.</summary>
    public static bool MayStrike(EnemyController asker)
    {
        var (now, striking) = (Clock.Now, 0);
        if (now - asker.askedForTurn > StillWaiting) asker.waitsSince = now;
        asker.askedForTurn = now;
        if (asker.isBoss) return Take(asker);
        foreach (var other in present)
        {
            if (other == asker || other.isBoss || other.isRanger != asker.isRanger) continue;
            if (other.IsStriking) striking++;
            if (now - other.lastTurn < BetweenBlows) return false;
            if (now - other.askedForTurn < StillWaiting && other.waitsSince < asker.waitsSince && !other.IsStriking && !other.isDead) return false;
        }
        return (striking < MostAtOnce || now - asker.waitsSince > MostPatience) && Take(asker);
    }

    static bool Take(EnemyController asker)
    {
        asker.lastTurn = Clock.Now;
        return true;
    }

    // Room

    /// <summary>Steps aside from whoever stands on the same place. Nobody is pushed off an edge or into a wall.</summary>
    public static void GiveRoom(EnemyController one, float seconds)
    {
        var press = 0f;
        foreach (var other in present)
            if (other != one && !other.isDead && !other.isAirborne) press += Press(one, other.Position, (one.Width + other.Width) / 2 * Room, other.weight);
        if (Combat.Flow.Controller.Target is { } target && !target.IsDead() && !one.IsStriking)
            press += Press(one, target.GetTransfrom().Position, one.Width / 2 * RoomOfHunter, one.weight);
        if (press == 0) return;

        var side = Math.Sign(press);
        var half = one.Width / 2;
        var ahead = one.Position + new Vector2(side * half, Footing);
        if (Physics.Ray(one.Position + new Vector2(0, Footing), new Vector2(side, 0), half + 0.1f, one.groundLayer).IsHit) return;
        if (!Physics.Ray(ahead, -Vector2.UnitY, Footing + DeepestStep, one.groundLayer).IsHit) return;
        one.Object.Position += new Vector2(Math.Clamp(press, -1, 1) * FastestStep * seconds, 0);
    }

    /// <summary>From -1 to 1, and 0 for who stands far enough away.</summary>
    static float Press(EnemyController one, Vector2 other, float room, float weight)
    {
        var way = one.Position - other;
        if (Math.Abs(way.X) >= room || Math.Abs(way.Y) > SameFloor) return 0;
        var side = way.X != 0 ? Math.Sign(way.X) : one.GetFacing() < 0 ? 1 : -1;
        return side * (1 - Math.Abs(way.X) / room) * 2 * weight / (weight + one.weight);
    }
}
