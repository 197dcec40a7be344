using System.Numerics;
using Engine.Physics;
using Engine.Time;
using Game.Fight.Combat.Flow;

namespace Game.Fight.Enemies;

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
    const double MostPatience = 2.5;

    /// <summary>Who has asked for a turn within that time still waits for it.</summary>
    const double StillWaiting = 0.25;

    /// <summary>Of two bodies' width: it lies between their middles.</summary>
    const float Room = 1.1f, HalfHunter = 0.5f;

    /// <summary>Whoever comes from behind does not push it into the hunter.</summary>
    const float BeforeOthers = 4;
    const float WhileStriking = 0.1f;
    const float Firmly = 5;   // two of the same weight press each other with half of it
    const float SameFloor = 1.5f, FastestStep = 4, Footing = 0.6f, DeepestStep = 1;

    static readonly List<EnemyController> present = [];

    public static void Join(EnemyController enemy) => present.Add(enemy);
    public static void Leave(EnemyController enemy) => present.Remove(enemy);

    public static bool HasBoss => present.Exists(static enemy => enemy.isBoss);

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
        asker.AskForTurn();
        if (asker.isBoss) return true;
        foreach (var other in present)
        {
            if (other == asker || other.isBoss || other.isRanger != asker.isRanger) continue;
            if (other.IsStriking) striking++;
            if (now - other.lastTurn < BetweenBlows) return false;
            if (now - other.askedForTurn < StillWaiting && other.waitsSince < asker.waitsSince && !other.IsStriking && !other.isDead) return false;
        }
        return striking < MostAtOnce || now - asker.waitsSince > MostPatience;
    }

    // Room

    /// <summary>
    /// Steps aside from whoever stands on the same place; who strikes leaves most of that to the others. Nobody is pushed off an edge
    /// or into a wall.
    /// </summary>
    public static void GiveRoom(EnemyController one, float seconds)
    {
        var press = 0f;
        foreach (var other in present)
            if (other != one && !other.isDead && !other.isAirborne) press += Press(one, other.Position, (one.Width + other.Width) / 2 * Room, other.weight);
        if (one.IsStriking) press *= WhileStriking;
        if (Controller.Target is { } target && !target.IsDead())
            press += Press(one, target.GetTransfrom().Position, HalfHunter + one.Width / 2, one.weight) * BeforeOthers;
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
        return side * (1 - Math.Abs(way.X) / room) * Firmly * weight / (weight + one.weight);
    }
}
