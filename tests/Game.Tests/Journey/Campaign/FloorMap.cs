using System.Numerics;
using Engine.Physics;
using Game.Fight.Hunters;
using Game.Journey.Battlefield.Maps;
using Game.Journey.Battlefield.Props;

namespace Game.Tests.Journey.Campaign;

/// <summary>All floors of the current map, and the quickest way between them by jumps.</summary>
sealed class FloorMap
{
    const float HighestJump = 9.4f, RunSpeed = 8, Gravity = DoubleJump.Gravity, SecondsUp = 0.76f;
    const float StandingTolerance = 1.4f, DeepestFall = 30, HalfFoot = 0.5f;

    readonly List<Floor> floors = [];

    public FloorMap()
    {
        foreach (var ground in PlayedGame.All<StageGround>()) AddGround([.. ground.outline.Select(ground.Object.ToWorld)]);
        foreach (var pit in PlayedGame.All<PitThorns>()) floors.RemoveAll(floor => floor.LiesIn(pit));
        foreach (var platform in PlayedGame.All<StagePlatform>())
        {
            var box = platform.Get<BoxCollider>()!.Bounds;
            floors.Add(new Floor(box.Min with { Y = box.Max.Y }, box.Max, isGround: false));
        }
        foreach (var platform in PlayedGame.All<MovingPlatform>())
        {
            var stops = platform.wayTrans!.Children.Select(static stop => stop.Position).Append(platform.Object.Position).ToList();
            var half = new Vector2(Floor.HalfGlide, 0);
            floors.Add(new Floor(stops.Aggregate(Vector2.Min) - half, stops.Aggregate(Vector2.Max) + half, isGround: false, platform));
        }
    }

    void AddGround(List<Vector2> corners)
    {
        var area = 0f;
        for (var i = 0; i < corners.Count; i++) area += Cross(corners[i], corners[(i + 1) % corners.Count]);
        if (area > 0) corners.Reverse();   // so that floors run from left to right
        for (var i = 0; i < corners.Count; i++)
        {
            var (from, to) = (corners[i], corners[(i + 1) % corners.Count]);
            if (to.X - from.X > 0.8f * Math.Abs(to.Y - from.Y)) floors.Add(new Floor(from, to, isGround: true));
        }
    }

    static float Cross(Vector2 a, Vector2 b) => a.X * b.Y - b.X * a.Y;

    /// <summary>The floor under a fighter with its feet at this place.</summary>
    public Floor? Under(Vector2 feet) => Closest(feet, static depth => Math.Abs(depth), StandingTolerance);

    /// <summary>The floor on which an object at this place lands.</summary>
    public Floor? Below(Vector2 place) => Closest(place + new Vector2(0, 0.6f), static depth => depth < 0 ? float.MaxValue : depth, DeepestFall);

    Floor? Closest(Vector2 place, Func<float, float> rate, float most) =>
        floors.Where(floor => place.X > floor.Left - HalfFoot && place.X < floor.Right + HalfFoot)
            .Select(floor => (Floor: floor, Off: rate(place.Y - floor.HeightAt(place.X))))
            .Where(found => found.Off < most).DefaultIfEmpty().MinBy(static found => found.Off).Floor;

    /// <summary>The next floor on the quickest way, or null if there is none. Avoids jumps that have failed.</summary>
    public Floor? Next(Floor from, Floor goal, IReadOnlySet<(Floor, Floor)> failed)
    {
        var (seconds, first) = (new Dictionary<Floor, float> { [from] = 0 }, new Dictionary<Floor, Floor>());
        var open = new PriorityQueue<Floor, float>([(from, 0)]);
        while (open.TryDequeue(out var at, out var soFar))
        {
            if (at == goal) return first.GetValueOrDefault(goal);
            if (soFar > seconds[at]) continue;
            foreach (var next in floors)
            {
                if (at.SecondsTo(next) is not { } jump) continue;
                var sum = soFar + jump + (failed.Contains((at, next)) ? 20 : 0);
                if (seconds.TryGetValue(next, out var known) && known <= sum) continue;
                (seconds[next], first[next]) = (sum, at == from ? next : first[at]);
                open.Enqueue(next, sum);
            }
        }
        return null;
    }

    /// <summary>A straight piece of ground, a platform, or a moving platform with its whole range.</summary>
    public sealed class Floor(Vector2 from, Vector2 to, bool isGround, MovingPlatform? glide = null)
    {
        public const float HalfGlide = 1.4f;

        public bool IsGround => isGround;
        public float Left => glide is null ? from.X : glide.Object.Position.X - HalfGlide;
        public float Right => glide is null ? to.X : glide.Object.Position.X + HalfGlide;
        public float HeightAt(float x) => glide?.Object.Position.Y ?? float.Lerp(from.Y, to.Y, Math.Clamp((x - from.X) / (to.X - from.X), 0, 1));

        public bool LiesIn(PitThorns pit) =>
            Math.Abs((from.X + to.X) / 2 - pit.Object.Position.X) < pit.size.X / 2 && Math.Abs(from.Y - pit.Object.Position.Y) < 2.5f;

        /// <summary>Estimated seconds to walk or jump there, or null if it is out of reach.</summary>
        public float? SecondsTo(Floor next)
        {
            var gap = Math.Max(0, Math.Max(next.Start - End, Start - next.End));
            var rise = Rise(next);
            // Hunters cannot jump up through the ground, only around it.
            if (next.IsGround && rise > 0) gap = Math.Max(gap, Math.Min(Start - next.Start, next.End - End));
            if (next == this || rise > HighestJump || gap > RunSpeed * (SecondsUp + MathF.Sqrt(2 * (HighestJump + 1.4f - rise) / Gravity))) return null;
            if (isGround && next.IsGround && rise < -1 && Start <= next.Start && End >= next.End) return null;   // the next floor lies under this one
            var isBeside = gap < 0.05f && Math.Abs(rise) < 0.1f;
            return isBeside ? 0.1f : 1 + (gap + Math.Abs(rise)) / RunSpeed + (glide ?? next.Glide) switch { null => 0, _ => 2 };
        }

        float Start => from.X;
        float End => to.X;
        MovingPlatform? Glide => glide;

        /// <summary>The height difference where the floors are closest. Moving platforms count at their nearest height.</summary>
        float Rise(Floor next)
        {
            var (x, nextX) = next.Start > End ? (End, next.Start) : next.End < Start ? (Start, next.End) : (Shared(next), Shared(next));
            var (here, there) = (PlannedHeight(x), next.PlannedHeight(nextX));
            if (next.Glide != null) there = Math.Clamp(here, next.Low, next.High);
            if (glide != null) here = Math.Clamp(there, Low, High);
            return there - here;
        }

        float Shared(Floor next) => (Math.Max(Start, next.Start) + Math.Min(End, next.End)) / 2;
        float PlannedHeight(float x) => glide is null ? HeightAt(x) : High;
        float Low => Math.Min(from.Y, to.Y);
        float High => Math.Max(from.Y, to.Y);
    }
}
