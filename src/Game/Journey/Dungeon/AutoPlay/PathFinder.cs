using System.Numerics;
using Engine.Objects;
using Engine.Physics;
using Game.Core;
using Game.Fight.Combat.Flow;
using Game.Fight.Enemies;
using Game.Fight.Hunters;
using Game.Fight.Hunters.Moves;
using Game.Journey.Battlefield.Props;

namespace Game.Journey.Dungeon.AutoPlay;

/// <summary>
/// Finds the way between any two positions of the current stage: on foot, with a jump or double jump, or on a moving
/// platform. Positions that are connected on foot form one floor.
/// </summary>
sealed class PathFinder
{
    const float ColumnDistance = 0.8f;   // between two scanned X positions, in units
    const float MaxStepHeight = 0.75f;   // highest step that a hunter can walk up, in units
    const float Headroom = 2.7f;   // free height that a standing hunter needs, in units
    const float HalfWidth = 0.55f;   // half the free width that a standing hunter needs, in units

    const float BowHeight = HunterArrow.MaxBowHeight;   // height of a shot arrow above the archer's feet, in units
    const float LowestHit = 0.6f;   // lowest height above a target's feet at which an arrow hits it, in units

    const float EasyEffort = 0.85f;   // longest jump that is tried at first, as a share of a full double jump
    const float HardestEffort = 0.93f;   // longest jump that is tried once one has failed, as a share of a full double jump
    const float JumpHeight = 5.2f;   // of a single jump, in units
    const float DoubleJumpHeight = 10;   // in units

    const int MaxFailures = 20;   // how many failed jumps are remembered
    const float FailureCost = 10;   // added for each failure of a jump: as much as a detour of so many units
    const float HardJumpCost = 10;   // added for a jump that is tried only because another one has failed, in units
    const float SameJumpDistance = 6;   // jumps between the same floors that begin nearer together count as one, in units

    /// <summary>A position where a hunter can stand.</summary>
    /// <param name="Floor">The number of its floor. On foot, a hunter reaches only positions of the same floor.</param>
    /// <param name="Platform">The moving platform that passes here; null on firm ground.</param>
    public readonly record struct Spot(Vector2 Place, int Floor, MovingPlatform? Platform);

    /// <summary>The next step of a path; a leap leads to another floor.</summary>
    public readonly record struct Move(Spot From, Spot To, bool IsLeap);

    static readonly Vector2 chest = new(0, 1.5f);   // from a fighter's feet, in units
    static readonly LayerMask ground = LayerMask.Of(Layers.Platform);

    readonly List<Spot> spots = [];
    readonly List<Bounds> pits = [];   // the hunter must not land there

    /// <summary>The latest failed jumps. One that failed twice is listed twice.</summary>
    readonly List<Move> failed = [];

    /// <summary>For each target floor: the index of the next spot from every spot, or -1.</summary>
    readonly Dictionary<int, int[]> nextSpots = [];
    (float Left, float Right) fence;   // X positions of the arena's walls for which nextSpots was computed; infinite outside fights
    int floorCount;

    /// <summary>No stage has been scanned, or it has no place to stand.</summary>
    public bool IsEmpty => spots.Count == 0;

    /// <summary>Scans a stage for all positions where a hunter can stand.</summary>
    /// <param name="root">The object that holds the stage's pits and moving platforms.</param>
    public void Read(Bounds stage, GameObject root)
    {
        spots.Clear();
        pits.Clear();
        failed.Clear();
        nextSpots.Clear();
        floorCount = 0;
        foreach (var pit in root.AllBelow<DamagedTeleTrigger>()) pits.Add(pit.Get<Collider>()!.Bounds);

        var (left, column) = (new List<Spot>(), new List<Spot>());
        for (var x = stage.Min.X + 1; x < stage.Max.X; x += ColumnDistance)
        {
            column.Clear();
            for (var from = new Vector2(x, stage.Max.Y + 2); FloorBelow(from, stage.Min.Y - 6) is { } floor; from = FreeBelow(floor))
                if (HasRoom(floor) && !IsPit(floor)) column.Add(new Spot(floor, FloorBeside(floor, left) ?? floorCount++, null));
            spots.AddRange(column);
            (left, column) = (column, left);
        }
        foreach (var platform in root.AllBelow<MovingPlatform>()) AddPlatform(platform);
    }

    /// <summary>The next surface below a position; null if there is none. Ignores moving platforms and arena walls.</summary>
    /// <param name="deepest">The Y position at which the search ends.</param>
    static Vector2? FloorBelow(Vector2 from, float deepest)
    {
        while (from.Y > deepest)
        {
            var hit = Physics.Ray(from, -Vector2.UnitY, from.Y - deepest, ground);
            if (!hit.IsHit) return null;
            if (hit.Collider!.Tag is not ("MovingPlatform" or BattleGameUtility.WALL_TAG) && hit.Distance > 0) return hit.Point;
            from = FreeBelow(hit.Point);
        }
        return null;
    }

    /// <summary>The next free position below a surface.</summary>
    static Vector2 FreeBelow(Vector2 surface)
    {
        do surface.Y -= 0.4f;
        while (surface.Y > -60 && Physics.FirstInCircle(surface, 0.05f, ground) is not null);
        return surface;
    }

    /// <summary>A hunter can stand there without touching a ceiling or wall.</summary>
    static bool HasRoom(Vector2 floor)
    {
        foreach (var thing in Physics.OverlapBox(floor + new Vector2(-HalfWidth, 1), floor + new Vector2(HalfWidth, Headroom), ground))
            if (thing is { IsOneWay: false, Tag: not BattleGameUtility.WALL_TAG }) return false;
        return true;
    }

    /// <summary>A hunter that stood there would fall into a pit.</summary>
    bool IsPit(Vector2 floor) => pits.Exists(pit =>
        floor.X > pit.Min.X - HalfWidth && floor.X < pit.Max.X + HalfWidth && floor.Y > pit.Min.Y - 3 && floor.Y < pit.Max.Y + 0.5f);

    /// <summary>The floor's number of a neighbouring spot at about the same height; null if there is none.</summary>
    static int? FloorBeside(Vector2 floor, List<Spot> neighbours)
    {
        foreach (var one in neighbours)
            if (Math.Abs(one.Place.Y - floor.Y) <= MaxStepHeight) return one.Floor;
        return null;
    }

    /// <summary>Adds spots along the track of a moving platform, as one floor.</summary>
    void AddPlatform(MovingPlatform platform)
    {
        if (platform.wayTrans is not { Children.Count: >= 2 } track) return;
        var floor = floorCount++;
        var (start, end) = (track.Children[^2].Position, track.Children[^1].Position);
        for (var done = 0f; done <= 1; done += 1 / Math.Max(1, Vector2.Distance(start, end)))
            spots.Add(new Spot(Vector2.Lerp(start, end, done), floor, platform));
    }

    // Paths

    /// <summary>The spot where a fighter stands, or will land. Not allowed while <see cref="IsEmpty"/>.</summary>
    public Spot SpotAt(Vector2 feet)
    {
        var (best, least) = (spots[0], float.MaxValue);
        foreach (var spot in spots)
        {
            var isPlatformAway = spot.Platform?.Position is { } platform && Vector2.DistanceSquared(platform, spot.Place) > 1;
            if (isPlatformAway || Math.Abs(spot.Place.X - feet.X) > 6) continue;
            var height = feet.Y - spot.Place.Y;
            var heightCost = height < -0.8f ? 8 - 3 * height : height * 0.6f;   // much more for floors above the feet
            var far = Math.Abs(spot.Place.X - feet.X) + heightCost;
            if (far < least) (best, least) = (spot, far);
        }
        return best;
    }

    /// <summary>The next step of the path to a goal; null if no path is known.</summary>
    public Move? Next(Vector2 feet, Vector2 goal)
    {
        var (here, there) = (SpotAt(feet), SpotAt(goal));
        if (here.Floor == there.Floor) return new Move(here, there, IsLeap: false);
        if (fence != Crowd.Fence)
        {
            fence = Crowd.Fence;
            nextSpots.Clear();
        }
        if (!nextSpots.TryGetValue(there.Floor, out var next)) nextSpots[there.Floor] = next = ComputePaths(there.Floor);
        var from = spots.IndexOf(here);
        if (next[from] < 0) return null;
        if (spots[next[from]].Floor == here.Floor) from = next[from];
        return next[from] < 0 ? null : new Move(spots[from], spots[next[from]], IsLeap: true);
    }

    /// <summary>
    /// Reports a failed jump. From now on other paths are preferred to it, and longer jumps are allowed.
    /// </summary>
    public void ReportFailure(in Move leap)
    {
        if (failed.Count == MaxFailures) failed.RemoveAt(0);
        failed.Add(leap);
        nextSpots.Clear();
    }

    /// <summary>
    /// Computes the cheapest path from every spot to a floor, within the arena's walls. Returns the index of the next spot for
    /// each; -1 for spots without a path, and for those on the floor itself.
    /// </summary>
    int[] ComputePaths(int floor)
    {
        var next = new int[spots.Count];
        var costs = new float[spots.Count];
        var open = new PriorityQueue<int, float>();
        Array.Fill(next, -1);
        Array.Fill(costs, float.MaxValue);
        for (var i = 0; i < spots.Count; i++)
            if (spots[i].Floor == floor && IsInArena(i)) Reach(i, -1, 0);
        while (open.TryDequeue(out var to, out var cost))
        {
            if (cost > costs[to]) continue;
            for (var from = 0; from < spots.Count; from++)
            {
                if (spots[from].Floor == floor || !IsInArena(from)) continue;
                var offset = Vector2.Abs(spots[to].Place - spots[from].Place);
                if (spots[from].Floor == spots[to].Floor)
                {
                    // On the same floor, walk straight to the spot where the jump begins.
                    var beginsJump = next[to] >= 0 && spots[next[to]].Floor != spots[to].Floor;
                    if (beginsJump && cost + offset.X < costs[from]) Reach(from, to, cost + offset.X);
                }
                else if (cost + LeapCost(from, to) is var price && price < costs[from] && CanLeap(spots[from].Place, spots[to].Place)) Reach(from, to, price);
            }
        }
        return next;

        void Reach(int spot, int leadsTo, float cost)
        {
            (next[spot], costs[spot]) = (leadsTo, cost);
            open.Enqueue(spot, cost);
        }
    }

    /// <summary>The spot lies between the arena's walls.</summary>
    bool IsInArena(int spot) => spots[spot].Place.X >= fence.Left + HalfWidth && spots[spot].Place.X <= fence.Right - HalfWidth;

    /// <summary>The cost of a jump, roughly in units of running. Long jumps and moving platforms cost much more.</summary>
    float LeapCost(int from, int to)
    {
        var (start, end) = (spots[from], spots[to]);
        var offset = end.Place - start.Place;
        var failures = 0;
        foreach (var leap in failed)
            if (leap.From.Floor == start.Floor && leap.To.Floor == end.Floor && Math.Abs(leap.From.Place.X - start.Place.X) < SameJumpDistance) failures++;
        var needsDoubleJump = offset.Y > JumpHeight * EasyEffort;
        var isHard = Effort(offset) > EasyEffort;
        return 1 + Math.Abs(offset.X) * 1.5f + (needsDoubleJump ? 6 : 0) + (end.Platform != null ? 12 : 0)
            + failures * FailureCost + (isHard ? HardJumpCost : 0);
    }

    /// <summary>The jump is short enough, and nothing is in its way.</summary>
    public bool CanLeap(Vector2 from, Vector2 to)
    {
        var offset = to - from;
        var mostEffort = failed.Count == 0 ? EasyEffort : HardestEffort;
        if (Math.Abs(offset.X) > 13 || offset.Y < -25 || Effort(offset) > mostEffort) return false;

        // Up, across and down again must be free
        var top = Math.Max(from.Y, to.Y) + 0.8f;
        return IsOpen(from + new Vector2(0, 0.5f), new Vector2(from.X, top + 2)) && IsOpen(new Vector2(from.X, top), new Vector2(to.X, top))
            && IsOpen(new Vector2(to.X, top), to + new Vector2(0, 0.5f), isDown: true);
    }

    /// <summary>The share of a full double jump that a distance needs: 1 is all of it, more is out of reach.</summary>
    static float Effort(Vector2 offset)
    {
        var fall = Math.Max(0, JumpHeight * 2 - offset.Y);
        return Math.Max(offset.Y / DoubleJumpHeight, Math.Abs(offset.X) / DoubleJump.Reach(fall));
    }

    /// <summary>A hunter that jumps straight toward the place would bump against its floor from below.</summary>
    public static bool IsBelowEdge(Vector2 feet, Vector2 place)
    {
        var head = feet + new Vector2(Math.Sign(place.X - feet.X) * (HalfWidth + 0.3f), 0.5f);
        return place.Y > head.Y && !IsOpen(head, head with { Y = place.Y });
    }

    /// <summary>
    /// Nothing solid lies between two fighters. For arrows, platforms count as solid too, since their edges stop arrows.
    /// </summary>
    public static bool Sees(Vector2 feet, Vector2 otherFeet, bool byArrow)
    {
        if (!byArrow) return IsOpen(feet + chest, otherFeet + chest);
        var bow = feet.Y + BowHeight;
        return IsOpen(feet with { Y = bow }, otherFeet with { Y = Math.Clamp(bow, otherFeet.Y + LowestHit, otherFeet.Y + BowHeight) }, isDown: true);
    }

    /// <summary>Nothing solid lies between two points. One-way platforms only count on the way down.</summary>
    static bool IsOpen(Vector2 from, Vector2 to, bool isDown = false)
    {
        foreach (var hit in Physics.RayAll(from, to - from, Vector2.Distance(from, to), ground))
            if (hit.Collider is { Tag: not (BattleGameUtility.WALL_TAG or "MovingPlatform") } thing && (isDown || !thing.IsOneWay)) return false;
        return true;
    }
}
