using System.Numerics;
using Engine.Objects;
using Engine.Physics;
using Game.Core;
using Game.Fight.Combat.Hunters;
using Game.Fight.Enemies;
using Game.Journey.Battlefield.Props;

namespace Game.Journey.DungeonModes.AutoPlay;

/// <summary>
/// Knows where somebody can stand on the open stage, and how one gets from there to anywhere else: on foot, with a jump or
/// two, or on a gliding board. Places that one can walk between are one floor.
/// </summary>
sealed class WayFinder
{
    const float Stride = 0.8f, SteepestStride = 0.75f, Room = 2.7f, HalfWidth = 0.55f;

    // Above the soles of who shoots, and of who is shot at
    const float BowHeight = 1.75f, LowestHit = 0.6f;

    // What two jumps can do, and how much of it a leap may ask for. Who has failed dares more, but dearly.
    const float Ease = 0.85f, Courage = 0.93f;
    const float JumpHeight = 5.2f, Highest = 10;

    // A leap that has failed is as dear as a detour of ten units; others that begin near it belong to it
    const int MostFailures = 20;
    const float PerFailure = 10, Dared = 10, SameLeap = 6;

    /// <summary>Closes a fight and goes with it.</summary>
    internal const string Fence = "Wall";

    /// <param name="Board">Carries this place along; it comes by now and then.</param>
    public readonly record struct Spot(Vector2 Place, int Floor, MovingPlatform? Board);

    /// <summary>Where to go next; a leap leads to another floor.</summary>
    public readonly record struct Move(Spot From, Spot To, bool IsLeap);

    static readonly Vector2 chest = new(0, 1.5f);
    static readonly LayerMask ground = LayerMask.Of(Layers.Platform);

    readonly List<Spot> spots = [];
    readonly List<Bounds> pits = [];

    /// <summary>The last leaps that came to nothing, each as often as it did.</summary>
    readonly List<Move> failed = [];

    /// <summary>By floor: for each spot the next one on the way there, or -1.</summary>
    readonly Dictionary<int, int[]> ways = [];
    (float Left, float Right) fence;
    int floors;

    public bool IsEmpty => spots.Count == 0;

    /// <summary>Looks at the whole stage.</summary>
    public void Read(Bounds stage, GameObject root)
    {
        spots.Clear();
        pits.Clear();
        failed.Clear();
        ways.Clear();
        floors = 0;
        foreach (var pit in root.AllBelow<DamagedTeleTrigger>()) pits.Add(pit.Get<Collider>()!.Bounds);

        var (left, column) = (new List<Spot>(), new List<Spot>());
        for (var x = stage.Min.X + 1; x < stage.Max.X; x += Stride)
        {
            column.Clear();
            for (var from = new Vector2(x, stage.Max.Y + 2); Below(from, stage.Min.Y - 6) is { } floor; from = Under(floor))
                if (HasRoom(floor) && !IsPit(floor)) column.Add(new Spot(floor, FloorBeside(floor, left) ?? floors++, null));
            spots.AddRange(column);
            (left, column) = (column, left);
        }
        foreach (var board in root.AllBelow<MovingPlatform>()) AddBoard(board);
    }

    static Vector2? Below(Vector2 from, float deepest)
    {
        while (from.Y > deepest)
        {
            var hit = Physics.Ray(from, -Vector2.UnitY, from.Y - deepest, ground);
            if (!hit.IsHit) return null;
            if (hit.Collider!.Tag is not ("MovingPlatform" or Fence) && hit.Distance > 0) return hit.Point;
            from = Under(hit.Point);
        }
        return null;
    }

    /// <summary>The next free place below the surface of something.</summary>
    static Vector2 Under(Vector2 surface)
    {
        do surface.Y -= 0.4f;
        while (surface.Y > -60 && Physics.FirstInCircle(surface, 0.05f, ground) is not null);
        return surface;
    }

    static bool HasRoom(Vector2 floor)
    {
        foreach (var thing in Physics.OverlapBox(floor + new Vector2(-HalfWidth, 1), floor + new Vector2(HalfWidth, Room), ground))
            if (thing is { IsOneWay: false, Tag: not Fence }) return false;
        return true;
    }

    bool IsPit(Vector2 floor) => pits.Exists(pit =>
        floor.X > pit.Min.X - HalfWidth && floor.X < pit.Max.X + HalfWidth && floor.Y > pit.Min.Y - 3 && floor.Y < pit.Max.Y + 0.5f);

    static int? FloorBeside(Vector2 floor, List<Spot> neighbours)
    {
        foreach (var one in neighbours)
            if (Math.Abs(one.Place.Y - floor.Y) <= SteepestStride) return one.Floor;
        return null;
    }

    void AddBoard(MovingPlatform board)
    {
        if (board.wayTrans is not { Children.Count: >= 2 } way) return;
        var floor = floors++;
        var (start, end) = (way.Children[^2].Position, way.Children[^1].Position);
        for (var done = 0f; done <= 1; done += 1 / Math.Max(1, Vector2.Distance(start, end)))
            spots.Add(new Spot(Vector2.Lerp(start, end, done), floor, board));
    }

    // Asking

    /// <summary>The place where somebody stands, or comes down.</summary>
    public Spot At(Vector2 feet)
    {
        var (best, least) = (spots[0], float.MaxValue);
        foreach (var spot in spots)
        {
            var place = spot.Board?.Position is { } board && Vector2.DistanceSquared(board, spot.Place) > 1 ? new Vector2(float.MaxValue) : spot.Place;
            if (Math.Abs(place.X - feet.X) > 6) continue;
            var height = feet.Y - place.Y;
            var far = Math.Abs(place.X - feet.X) + (height < -0.8f ? 8 - 3 * height : height * 0.6f);
            if (far < least) (best, least) = (spot, far);
        }
        return best;
    }

    /// <summary>Null if no way is known.</summary>
    public Move? Next(Vector2 feet, Vector2 goal)
    {
        var (here, there) = (At(feet), At(goal));
        if (here.Floor == there.Floor) return new Move(here, there, IsLeap: false);
        if (fence != Crowd.Fence)
        {
            fence = Crowd.Fence;
            ways.Clear();
        }
        if (!ways.TryGetValue(there.Floor, out var next)) ways[there.Floor] = next = Spread(there.Floor);
        var from = spots.IndexOf(here);
        if (next[from] < 0) return null;
        if (spots[next[from]].Floor == here.Floor) from = next[from];
        return next[from] < 0 ? null : new Move(spots[from], spots[next[from]], IsLeap: true);
    }

    /// <summary>
    /// Somebody who took this leap is back where it began: from now on another way is tried first, if there is one, and
    /// greater leaps are dared.
    /// </summary>
    public void Distrust(in Move leap)
    {
        if (failed.Count == MostFailures) failed.RemoveAt(0);
        failed.Add(leap);
        ways.Clear();
    }

    /// <summary>The cheapest ways from everywhere to one floor; none leads through the walls of a fight.</summary>
    int[] Spread(int floor)
    {
        var next = new int[spots.Count];
        var costs = new float[spots.Count];
        var open = new PriorityQueue<int, float>();
        Array.Fill(next, -1);
        Array.Fill(costs, float.MaxValue);
        for (var i = 0; i < spots.Count; i++)
            if (spots[i].Floor == floor && IsInside(i)) Reach(i, -1, 0);
        while (open.TryDequeue(out var to, out var cost))
        {
            if (cost > costs[to]) continue;
            for (var from = 0; from < spots.Count; from++)
            {
                if (spots[from].Floor == floor || !IsInside(from)) continue;
                var way = Vector2.Abs(spots[to].Place - spots[from].Place);
                if (spots[from].Floor == spots[to].Floor)
                {
                    // On one floor one walks to where the leap begins: never over two such places.
                    if (next[to] >= 0 && spots[next[to]].Floor != spots[to].Floor && cost + way.X < costs[from]) Reach(from, to, cost + way.X);
                }
                else if (cost + Price(from, to) is var price && price < costs[from] && CanLeap(spots[from].Place, spots[to].Place)) Reach(from, to, price);
            }
        }
        return next;

        void Reach(int spot, int leadsTo, float cost)
        {
            (next[spot], costs[spot]) = (leadsTo, cost);
            open.Enqueue(spot, cost);
        }
    }

    bool IsInside(int spot) => spots[spot].Place.X >= fence.Left + HalfWidth && spots[spot].Place.X <= fence.Right - HalfWidth;

    /// <summary>Roughly in units of running: long jumps and boards are for those who have no other way.</summary>
    float Price(int from, int to)
    {
        var (start, end) = (spots[from], spots[to]);
        var way = end.Place - start.Place;
        var failures = 0;
        foreach (var leap in failed)
            if (leap.From.Floor == start.Floor && leap.To.Floor == end.Floor && Math.Abs(leap.From.Place.X - start.Place.X) < SameLeap) failures++;
        return 1 + Math.Abs(way.X) * 1.5f + (way.Y > JumpHeight * Ease ? 6 : 0) + (end.Board != null ? 12 : 0)
            + failures * PerFailure + (Effort(way) > Ease ? Dared : 0);
    }

    public bool CanLeap(Vector2 from, Vector2 to)
    {
        var way = to - from;
        if (Math.Abs(way.X) > 13 || way.Y < -25 || Effort(way) > (failed.Count == 0 ? Ease : Courage)) return false;

        // Up, over and down again, without a wall or a roof in the way
        var top = Math.Max(from.Y, to.Y) + 0.8f;
        return IsOpen(from + new Vector2(0, 0.5f), new Vector2(from.X, top + 2)) && IsOpen(new Vector2(from.X, top), new Vector2(to.X, top))
            && IsOpen(new Vector2(to.X, top), to + new Vector2(0, 0.5f), isDown: true);
    }

    /// <summary>The share of what two jumps can do.</summary>
    static float Effort(Vector2 way)
    {
        var fall = Math.Max(0, JumpHeight * 2 - way.Y);
        return Math.Max(way.Y / Highest, Math.Abs(way.X) / DoubleJump.Reach(fall));
    }

    /// <summary>Whoever goes on toward that place now hits the floor that it belongs to from below.</summary>
    public static bool IsBelowEdge(Vector2 feet, Vector2 place)
    {
        var head = feet + new Vector2(Math.Sign(place.X - feet.X) * (HalfWidth + 0.3f), 0.5f);
        return place.Y > head.Y && !IsOpen(head, head with { Y = place.Y });
    }

    /// <summary>Nothing solid stands between two who look at each other, nor on an arrow's way a board, whose edge would stop it.</summary>
    public static bool Sees(Vector2 feet, Vector2 others, bool byArrow)
    {
        if (!byArrow) return IsOpen(feet + chest, others + chest);
        var bow = feet.Y + BowHeight;
        return IsOpen(feet with { Y = bow }, others with { Y = Math.Clamp(bow, others.Y + LowestHit, others.Y + BowHeight) }, isDown: true);
    }

    /// <summary>One jumps up through boards, but comes down on them.</summary>
    static bool IsOpen(Vector2 from, Vector2 to, bool isDown = false)
    {
        foreach (var hit in Physics.RayAll(from, to - from, Vector2.Distance(from, to), ground))
            if (hit.Collider is { Tag: not (Fence or "MovingPlatform") } thing && (isDown || !thing.IsOneWay)) return false;
        return true;
    }
}
