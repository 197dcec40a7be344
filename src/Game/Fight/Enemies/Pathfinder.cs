using System.Numerics;
using Engine.Objects;
using Engine.Physics;
using Engine.Time;
using Game.Core;
using Game.Fight.Combat.Flow;

namespace Game.Fight.Enemies;

/// <summary>
/// Finds ways for enemies to their target: up onto platforms, down through them, around walls. Twice a second the floors in a
/// strip around the target are measured, since platforms move, and the shortest way is searched from the target back to every
/// floor. An enemy then only looks up its next place.
/// </summary>
static class Pathfinder
{
    const int Columns = 51, Floors = 6, Half = Columns / 2;
    const float Up = 13, Down = 12;
    const double ScanEvery = 0.5;

    // What enemies can do, in units
    const float Slope = 1.05f, HighestJump = 7, Headroom = 1.7f, Clearance = 0.5f, OverTheEdge = 0.45f;
    const int WidestJump = 5;

    /// <summary>Step by which a ray continues below a surface: thicker than any platform, thinner than any ground.</summary>
    const float BoardDepth = 0.5f;

    const float Never = float.MaxValue;

    static readonly LayerMask ground = LayerMask.Of(Layers.Platform);

    /// <summary>A floor to stand on, the ceiling above it, and whether it is a platform that enemies can drop through.</summary>
    struct Place
    {
        public float Height, Ceiling, Cost;
        public bool IsBoard;
        public int Next;
    }

    static readonly Place[] places = new Place[Columns * Floors];
    static readonly int[] counts = new int[Columns];
    static readonly PriorityQueue<int, float> open = new();
    static int aim;
    static double scanned;
    static int first;

    /// <summary>Finds the next place on the way from an enemy's feet to the target. Returns false if no way is known.</summary>
    public static bool Next(Vector2 feet, out Vector2 place, out bool dropsThrough)
    {
        (place, dropsThrough) = (default, false);
        if (Controller.Target is not { } target) return false;
        if (target.GetTransfrom() is var goal && (goal.Id != aim || Clock.Now - scanned > ScanEvery)) Scan(goal);
        if (Under(feet) is not (>= 0 and var here) || places[here].Cost == Never || places[here].Next < 0) return false;

        var next = places[here].Next;
        place = new Vector2(first + next / Floors, places[next].Height);
        if (place.Y < places[here].Height - Slope) place.X += OverTheEdge * Math.Sign(next / Floors - here / Floors);
        dropsThrough = next / Floors == here / Floors && place.Y < places[here].Height;
        return true;
    }

    /// <summary>The place below an enemy's feet. On an edge it may belong to the next column.</summary>
    static int Under(Vector2 feet)
    {
        var column = (int)MathF.Round(feet.X) - first;
        var near = feet.X > first + column ? 1 : -1;
        var own = Below(column, feet.Y);
        foreach (var one in (ReadOnlySpan<int>)[own, Below(column + near, feet.Y), Below(column - near, feet.Y)])
            if (one >= 0 && places[one].Height > feet.Y - Slope) return one;
        return own;   // the enemy is falling
    }

    static int Below(int column, float height)
    {
        const float Sunk = 0.8f;
        if (column is < 0 or >= Columns) return -1;
        for (var i = 0; i < counts[column]; i++)   // from the highest down
            if (places[column * Floors + i].Height < height + Sunk) return column * Floors + i;
        return -1;
    }

    // Measuring the floors

    static void Scan(GameObject goal)
    {
        var target = goal.Position;
        (aim, scanned, first) = (goal.Id, Clock.Now, (int)MathF.Round(target.X) - Half);
        var (left, right) = Crowd.Fence;
        for (var column = 0; column < Columns; column++)
        {
            counts[column] = 0;
            if (first + column > left && first + column < right) Look(column, target.Y + Up, target.Y - Down);
        }
        FollowBack(Under(target));
    }

    static void Look(int column, float top, float bottom)
    {
        var (from, ceiling) = (top, top);
        while (from > bottom && counts[column] < Floors)
        {
            var hit = Physics.Ray(new Vector2(first + column, from), -Vector2.UnitY, from - bottom, ground);
            if (!hit.IsHit) return;
            if (hit.Distance == 0)   // inside the ground
            {
                from -= BoardDepth;
                ceiling = from;
                continue;
            }
            var (height, isBoard) = (hit.Point.Y, hit.Collider!.IsOneWay);
            if (ceiling - height > Headroom)
                places[column * Floors + counts[column]++] = new Place { Height = height, Ceiling = ceiling, IsBoard = isBoard, Cost = Never, Next = -1 };
            from = height - BoardDepth;
            if (!isBoard) ceiling = from;
        }
    }

    // Searching

    static void FollowBack(int goal)
    {
        if (goal < 0) return;
        places[goal].Cost = 0;
        open.Clear();
        open.Enqueue(goal, 0);
        while (open.TryDequeue(out var to, out var cost))
        {
            if (cost > places[to].Cost) continue;
            var column = to / Floors;
            for (var beside = Math.Max(0, column - WidestJump); beside <= Math.Min(Columns - 1, column + WidestJump); beside++)
                for (var i = 0; i < counts[beside]; i++)
                {
                    var from = beside * Floors + i;
                    if (from == to || Effort(from, to, column - beside) is var effort && cost + effort >= places[from].Cost) continue;
                    (places[from].Cost, places[from].Next) = (cost + effort, to);
                    open.Enqueue(from, cost + effort);
                }
        }
    }

    /// <summary>Cost of a single step, jump or fall between two places. Never, if they are too far apart for that.</summary>
    static float Effort(int from, int to, int way)
    {
        ref var here = ref places[from];
        ref var there = ref places[to];
        var (rise, width) = (there.Height - here.Height, Math.Abs(way));
        if (width == 1 && Math.Abs(rise) <= Slope) return 1;
        if (rise > HighestJump) return Never;
        if (width == 0)
        {
            var (upper, lower) = rise > 0 ? (to, from) : (from, to);
            if (!places[upper].IsBoard || places[lower].Ceiling < places[upper].Height) return Never;
            return rise > 0 ? 2 + rise / 2 : upper + 1 == lower ? 2 : Never;
        }
        if (rise < -Slope) return width == 1 && IsOpen(to / Floors, here.Height + Headroom / 2) && FallsOn(to, here.Height) ? 1.5f : Never;

        // A jump up a step or over a gap
        var peak = Math.Max(here.Height, there.Height) + Clearance;
        if (here.Ceiling < peak || there.Ceiling < peak) return Never;
        for (var column = 1; column < width; column++)
            if (!IsOpen(from / Floors + column * Math.Sign(way), peak)) return Never;
        return 2 + width + Math.Max(0, rise) / 2;
    }

    static bool IsOpen(int column, float height)
    {
        var isOpen = true;   // also true for a gap without a bottom
        for (var i = 0; i < counts[column]; i++)
        {
            ref var place = ref places[column * Floors + i];
            if (place.Height < height) return height < place.Ceiling;
            isOpen &= place.IsBoard;   // below solid ground there is only more ground
        }
        return isOpen;
    }

    /// <summary>Whether an enemy that falls from that height lands here, not on a floor above.</summary>
    static bool FallsOn(int place, float height)
    {
        for (var above = place - 1; above >= place / Floors * Floors; above--)
            if (places[above].Height < height + Slope) return false;
        return true;
    }
}
