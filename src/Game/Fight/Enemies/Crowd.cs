using System.Numerics;
using Engine.Physics;
using Engine.Time;
using Game.Fight.Combat.Flow;

namespace Game.Fight.Enemies;

/// <summary>
/// All enemies on the stage. Keeps them apart, so that the player can see each one, and lets them attack in turns, so that
/// each attack can be read.
/// </summary>
static class Crowd
{
    /// <summary>Melee enemies that may attack at the same time, and as many ranged ones.</summary>
    const int MaxAttackers = 2;

    /// <summary>
    /// Seconds from the start of one attack until another enemy may begin. Counted separately for melee and ranged enemies; bosses
    /// are left out.
    /// </summary>
    const double SecondsBetweenAttacks = 0.3;

    const double LongestWait = 2.5;   // seconds after which an enemy attacks even if others are still busy
    const double RequestLifetime = 0.25;   // an enemy that has not asked again for so many seconds has given up its turn

    /// <summary>Distance that two enemies keep, relative to the sum of their half widths.</summary>
    const float Spacing = 1.1f;

    const float HunterHalfWidth = 0.5f;   // units
    const float HunterPriority = 4;   // factor on the push away from the hunter, so that enemies behind do not outweigh it
    const float PushWhileAttacking = 0.1f;   // factor on the push that an attacking enemy receives
    const float PushStrength = 5;   // push between two enemies in the same place, shared by weight; 1 moves at FastestPush
    const float FastestPush = 4;   // speed of the strongest push, in units per second
    const float SameFloor = 1.5f;   // largest difference in height at which enemies push each other, in units
    const float RayHeight = 0.6f;   // height above the feet at which a push looks for walls, in units
    const float DeepestStep = 1;   // deepest step down that a push may cause, in units

    /// <summary>How much farther than its damage box a figure is drawn to each side, relative to the box's width.</summary>
    const float DrawnMargin = 0.3f;

    static readonly List<EnemyController> enemies = [];

    public static void Add(EnemyController enemy) => enemies.Add(enemy);
    public static void Remove(EnemyController enemy) => enemies.Remove(enemy);

    /// <summary>Whether a boss is on the stage.</summary>
    public static bool HasBoss => enemies.Exists(static enemy => enemy.isBoss);

    /// <summary>The share of an area that enemies' figures fill, as seen by the player. More than 1 if several fill all of it.</summary>
    public static float Fill(in Bounds area)
    {
        var filled = 0f;
        foreach (var enemy in enemies)
        {
            if (!enemy.getDmgBox.IsOn) continue;   // a vanished assassin, an enemy in a bush, or a body that dissolves
            var body = enemy.getDmgBox.Bounds;
            var margin = new Vector2(body.Size.X * DrawnMargin, 0);
            var common = Vector2.Min(area.Max, body.Max + margin) - Vector2.Max(area.Min, body.Min - margin);
            if (common is { X: > 0, Y: > 0 }) filled += common.X * common.Y;
        }
        return filled / (area.Size.X * area.Size.Y);
    }

    // Arena walls

    /// <summary>Positions of the walls of the current fight; infinite if there are none.</summary>
    public static (float Left, float Right) Fence { get; private set; } = (float.NegativeInfinity, float.PositiveInfinity);

    /// <summary>Tells enemies where the walls of a fight are. Enemies beyond them are brought back.</summary>
    public static void FenceIn(float left, float right) => Fence = (left, right);

    /// <summary>Forgets the walls at the end of a fight. Does not remove them from the stage.</summary>
    public static void OpenFence() => Fence = (float.NegativeInfinity, float.PositiveInfinity);

    // Turns

    /// <summary>
    /// Asks for a turn to attack, and returns whether the enemy may attack now. The enemy that has waited longest goes first;
    /// bosses don't wait.
    /// </summary>
    public static bool RequestTurn(EnemyController enemy)
    {
        enemy.AskForTurn();
        if (enemy.isBoss) return true;
        var attackers = 0;
        foreach (var other in enemies)
        {
            var sharesTurns = other != enemy && !other.isBoss && other.isRanger == enemy.isRanger;
            if (!sharesTurns) continue;
            if (other.IsMidAttack) attackers++;
            if (Clock.Now - other.lastAttackTime < SecondsBetweenAttacks) return false;
            if (IsWaiting(other) && other.waitingSince < enemy.waitingSince) return false;
        }
        return attackers < MaxAttackers || Clock.Now - enemy.waitingSince > LongestWait;
    }

    /// <summary>Whether an enemy still waits for its turn to attack.</summary>
    static bool IsWaiting(EnemyController enemy) => Clock.Now - enemy.lastRequestTime < RequestLifetime && !enemy.IsMidAttack && !enemy.isDead;

    // Distance

    /// <summary>
    /// One physics step: moves an enemy away from the hunter and from other enemies that overlap it, but not over an edge or into
    /// a wall. An attacking enemy hardly moves: the others make room.
    /// </summary>
    public static void PushApart(EnemyController enemy, float seconds)
    {
        var push = TotalPush(enemy);
        if (push == 0) return;

        var side = Math.Sign(push);
        var half = enemy.Width / 2;
        var ahead = enemy.Position + new Vector2(side * half, RayHeight);
        if (Physics.Ray(enemy.Position + new Vector2(0, RayHeight), new Vector2(side, 0), half + 0.1f, enemy.groundLayer).IsHit) return;
        if (!Physics.Ray(ahead, -Vector2.UnitY, RayHeight + DeepestStep, enemy.groundLayer).IsHit) return;
        var step = Math.Clamp(push, -1, 1) * FastestPush * seconds;
        // A level push would press the enemy into rising ground, and a platform would let it fall through.
        var rise = (GroundHeight(step) - GroundHeight(0)).GetValueOrDefault();
        enemy.Object.Position += new Vector2(step, Math.Max(0, rise));

        float? GroundHeight(float aside)
        {
            var ground = Physics.Ray(enemy.Position + new Vector2(aside, RayHeight), -Vector2.UnitY, RayHeight + DeepestStep, enemy.groundLayer);
            return ground.IsHit ? ground.Point.Y : null;
        }
    }

    /// <summary>The sum of all pushes on an enemy, by the others and by the hunter; negative to the left.</summary>
    static float TotalPush(EnemyController enemy)
    {
        var push = 0f;
        foreach (var other in enemies)
        {
            if (other == enemy || other.isDead || other.isAirborne || MayPass(enemy, other)) continue;
            push += Push(enemy, other.Position, (enemy.Width + other.Width) / 2 * Spacing, other.weight);
        }
        if (enemy.IsMidAttack) push *= PushWhileAttacking;
        if (Controller.Target is { } target && !target.IsDead())
            push += Push(enemy, target.GetTransfrom().Position, HunterHalfWidth + enemy.Width / 2, enemy.weight) * HunterPriority;
        return push;
    }

    /// <summary>
    /// Whether an enemy walks past another one. It passes archers and heavy enemies that stand: these attack from afar, and at an edge
    /// would stop all behind them.
    /// </summary>
    static bool MayPass(EnemyController enemy, EnemyController other) => enemy.isMoving && !other.isMoving && (other.isRanger || other.IsHeavy);

    /// <summary>The push that something at another position gives an enemy; negative to the left.</summary>
    /// <param name="distance">Distance from which there is no push, in units.</param>
    /// <param name="pusherWeight">Weight of what pushes.</param>
    static float Push(EnemyController enemy, Vector2 other, float distance, float pusherWeight)
    {
        var offset = enemy.Position - other;
        if (Math.Abs(offset.X) >= distance || Math.Abs(offset.Y) > SameFloor) return 0;
        var side = offset.X != 0 ? Math.Sign(offset.X) : enemy.GetFacing() < 0 ? 1 : -1;
        return side * (1 - Math.Abs(offset.X) / distance) * PushStrength * pusherWeight / (pusherWeight + enemy.weight);
    }
}
