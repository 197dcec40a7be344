using System.Numerics;
using Engine.Physics;
using Engine.Time;
using Game.Core;
using Game.Fight.Combat.Hunters;
using Game.Fight.Enemies;
using Game.Fight.Enemies.Projectiles;
using Game.Journey.Battlefield.Props;

namespace Game.Journey.DungeonModes.AutoPlay;

/// <summary>
/// Sees what is about to hurt the hunter: shots and traps on their way, and blows that an enemy has begun. It knows no more
/// than eyes do: where things are, how fast they move, and when a blow of that kind lands.
/// </summary>
sealed class Lookout
{
    const float Sight = 8, Farthest = 0.5f, Moment = 0.05f, Longest = 0.7f, Wide = 0.75f, Tall = 2.9f;

    /// <param name="Seconds">Until it hits; infinite if nothing does.</param>
    /// <param name="IsBlow">Struck by hand, from there.</param>
    /// <param name="Top">How high it reaches above the hunter's feet.</param>
    public readonly record struct Harm(float Seconds, bool IsBlow, float From, float Top, bool IsHeavy)
    {
        public bool IsNone => float.IsInfinity(Seconds);
    }

    static readonly Harm none = new(float.PositiveInfinity, false, 0, 0, false);
    static readonly LayerMask harmful = LayerMask.Of(Layers.Projectile);

    readonly record struct Thing(Bounds Box, Vector2 Speed);

    readonly List<Thing> things = [];
    Dictionary<int, Vector2> places = [], former = [];

    static PlayerController Hunter => PlayerController.Instance!;

    /// <summary>Once in a frame: what flies, swings and burns near the hunter.</summary>
    public void Look()
    {
        (places, former) = (former, places);
        places.Clear();
        things.Clear();
        foreach (var collider in Physics.OverlapCircle(Hunter.GetMidPos(), Sight, harmful))
        {
            if (collider.Get<FlameThrower>() is { IsHot: false } || collider.Get<ThrowInf>() is { isDeactive: true }) continue;
            var box = collider.Bounds;
            var speed = former.TryGetValue(collider.Id, out var place) ? (box.Centre - place) / Clock.FrameSeconds : collider.Body?.Velocity ?? default;
            places[collider.Id] = box.Centre;
            things.Add(new Thing(box, speed));
        }
    }

    /// <summary>The first shot or trap that hits somebody who runs that way, or stands if it is 0.</summary>
    public Harm Ahead(int way, float within = Farthest)
    {
        var (first, feet, speed) = (none, Hunter.Position, new Vector2(way * Hunter.cInfo.movementSpeed, 0));
        foreach (var thing in things)
            for (var t = 0f; t < Math.Min(within, first.Seconds); t += Moment)
            {
                var at = feet + speed * t;
                var (min, max) = (thing.Box.Min + thing.Speed * t, thing.Box.Max + thing.Speed * t);
                if (min.X > at.X + Wide || max.X < at.X - Wide || min.Y > at.Y + Tall || max.Y < at.Y) continue;
                first = new Harm(t, false, thing.Box.Centre.X, max.Y - at.Y, false);
                break;
            }
        return first;
    }

    /// <summary>The shorter way out of all that lies over the hunter now and over each other, unless a wall is there.</summary>
    public int WayOut(float leftWall, float rightWall)
    {
        var at = Hunter.Position;
        var (from, to) = (at.X, at.X);
        for (var grown = true; grown;)
        {
            grown = false;
            foreach (var (box, _) in things)
            {
                if (box.Min.X > to + Wide || box.Max.X < from - Wide || box.Min.Y > at.Y + Tall || box.Max.Y < at.Y) continue;
                if (box.Min.X >= from && box.Max.X <= to) continue;
                (from, to, grown) = (Math.Min(from, box.Min.X), Math.Max(to, box.Max.X), true);
            }
        }
        if (to + Wide > rightWall) return -1;
        return from - Wide < leftWall || to - at.X < at.X - from ? 1 : -1;
    }

    /// <summary>The next blow that reaches the hunter if nobody moves.</summary>
    public static Harm Blow(AutoVariables.FoeList foes)
    {
        var (first, feet) = (none, Hunter.Position);
        foreach (var foe in foes)
        {
            if (foe is not EnemyController { isFreezeUpdate: false, isCC: false, attackHolder: { isAttacking: true } } enemy || enemy.hitBox == null) continue;
            if (enemy.animControl.CurrentTrack?.SecondsUntil("attack_tracking", "start") is not { } seconds) continue;
            if (seconds > Longest || seconds >= first.Seconds) continue;

            var way = enemy.rb.Velocity.X * seconds;
            var reach = enemy.hitBox.Bounds;
            if (reach.Min.X + Math.Min(way, 0) > feet.X + Wide || reach.Max.X + Math.Max(way, 0) < feet.X - Wide) continue;
            if (reach.Min.Y > feet.Y + Tall || reach.Max.Y < feet.Y) continue;
            first = new Harm(seconds, true, enemy.Position.X, reach.Max.Y - feet.Y, enemy.IsHeavy);
        }
        return first;
    }
}
