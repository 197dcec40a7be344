using System.Numerics;
using Engine.Physics;
using Engine.Time;
using Game.Core;
using Game.Fight.Combat.Attacks;
using Game.Fight.Enemies;
using Game.Fight.Hunters;
using Game.Journey.Battlefield.Props;

namespace Game.Journey.Dungeon.AutoPlay;

/// <summary>
/// Predicts what is about to hit the hunter: projectiles, traps and attacks that have begun. It uses only what a player can
/// see: where things are, how fast they move, and when an attack of that kind lands.
/// </summary>
sealed class DangerSensor
{
    const float SightRadius = 8;   // traps and projectiles farther from the hunter are ignored, in units
    const float DefaultSecondsAhead = 0.5f;   // traps and projectiles are predicted for this long, unless the caller says otherwise
    const float TimeStep = 0.05f;   // seconds from one predicted position to the next
    const float MaxAttackSeconds = 0.7f;   // melee attacks that land later are ignored
    const float HalfWidth = 0.75f;   // half the width of a hunter, in units
    const float HunterHeight = 2.9f;   // in units

    /// <summary>An attack, projectile or trap that is about to hit the hunter.</summary>
    /// <param name="Seconds">Time until it hits; infinite if nothing does.</param>
    /// <param name="IsMelee">A melee attack, not a projectile or trap.</param>
    /// <param name="From">The X position of the attacker, projectile or trap.</param>
    /// <param name="Top">Height of its upper edge above the hunter's feet, in units.</param>
    /// <param name="IsHeavy">The attacker is a boss, a giant or another heavy enemy.</param>
    public readonly record struct Danger(float Seconds, bool IsMelee, float From, float Top, bool IsHeavy)
    {
        public bool IsNone => float.IsInfinity(Seconds);
    }

    static readonly Danger none = new(float.PositiveInfinity, false, 0, 0, false);
    static readonly LayerMask dangerous = LayerMask.Of(Layers.Projectile);   // the layer of projectiles and traps

    /// <summary>A projectile or trap near the hunter. The speed is in units per second.</summary>
    readonly record struct Hazard(Bounds Box, Vector2 Speed);

    readonly List<Hazard> hazards = [];
    Dictionary<int, Vector2> positions = [];   // positions of projectiles and traps, by the id of their collider
    Dictionary<int, Vector2> formerPositions = [];   // positions of projectiles and traps one frame ago, by the id of their collider

    static PlayerController Hunter => PlayerController.Instance!;

    /// <summary>Called once a frame: finds projectiles and traps near the hunter.</summary>
    public void FindHazards()
    {
        (positions, formerPositions) = (formerPositions, positions);
        positions.Clear();
        hazards.Clear();
        foreach (var collider in Physics.OverlapCircle(Hunter.GetMidPos(), SightRadius, dangerous))
        {
            if (collider.Get<FlameThrower>() is { IsDangerous: false } || collider.Get<ThrowInf>() is { isDeactive: true }) continue;
            var box = collider.Bounds;
            var speed = formerPositions.TryGetValue(collider.Id, out var place) ? (box.Centre - place) / Clock.FrameSeconds
                : collider.Body?.Velocity ?? default;
            positions[collider.Id] = box.Centre;
            hazards.Add(new Hazard(box, speed));
        }
    }

    /// <summary>
    /// The first projectile or trap that would hit the hunter if it ran left (-1), stood still (0) or ran right (1).
    /// </summary>
    /// <param name="within">How many seconds to look ahead.</param>
    public Danger NextHazard(int direction, float within = DefaultSecondsAhead)
    {
        var (first, feet, speed) = (none, Hunter.Position, new Vector2(direction * Hunter.cInfo.movementSpeed, 0));
        foreach (var hazard in hazards)
            for (var t = 0f; t < Math.Min(within, first.Seconds); t += TimeStep)
            {
                var at = feet + speed * t;
                var (min, max) = (hazard.Box.Min + hazard.Speed * t, hazard.Box.Max + hazard.Speed * t);
                if (!Touches(min, max, at.X, at.X, at.Y)) continue;
                first = new Danger(t, false, hazard.Box.Centre.X, max.Y - at.Y, false);
                break;
            }
        return first;
    }

    /// <summary>
    /// The shorter way (-1 or 1) out of the traps that overlap the hunter and each other, unless a wall blocks it.
    /// </summary>
    public int WayOut(float leftWall, float rightWall)
    {
        var at = Hunter.Position;
        var (from, to) = (at.X, at.X);
        for (var grown = true; grown;)
        {
            grown = false;
            foreach (var (box, _) in hazards)
            {
                var isKnown = box.Min.X >= from && box.Max.X <= to;
                if (isKnown || !Touches(box.Min, box.Max, from, to, at.Y)) continue;
                (from, to, grown) = (Math.Min(from, box.Min.X), Math.Max(to, box.Max.X), true);
            }
        }
        if (to + HalfWidth > rightWall) return -1;
        return from - HalfWidth < leftWall || to - at.X < at.X - from ? 1 : -1;
    }

    /// <summary>Whether an area touches a hunter anywhere between two X positions.</summary>
    /// <param name="height">Y position of the hunter's feet.</param>
    static bool Touches(Vector2 min, Vector2 max, float fromX, float toX, float height) =>
        min.X <= toX + HalfWidth && max.X >= fromX - HalfWidth && min.Y <= height + HunterHeight && max.Y >= height;

    /// <summary>The first melee attack that would hit the hunter if it stood still. Only attacks that have begun count.</summary>
    public static Danger NextAttack(AutoVariables.EnemyList enemies)
    {
        var (first, feet) = (none, Hunter.Position);
        foreach (var foe in enemies)
        {
            if (foe is not EnemyController { isFreezeUpdate: false, isCC: false, attackHolder: { isAttacking: true } } enemy || enemy.hitBox == null) continue;
            if (enemy.animControl.CurrentTrack?.SecondsUntil("attack_tracking", "start") is not { } seconds) continue;
            if (seconds > MaxAttackSeconds || seconds >= first.Seconds) continue;

            var movement = enemy.rb.Velocity.X * seconds;
            var reach = enemy.hitBox.Bounds;
            var (min, max) = (reach.Min + new Vector2(Math.Min(movement, 0), 0), reach.Max + new Vector2(Math.Max(movement, 0), 0));
            if (!Touches(min, max, feet.X, feet.X, feet.Y)) continue;
            first = new Danger(seconds, true, enemy.Position.X, reach.Max.Y - feet.Y, enemy.IsHeavy);
        }
        return first;
    }
}
