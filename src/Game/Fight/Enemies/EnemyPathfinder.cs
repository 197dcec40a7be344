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
static class EnemyPathfinder
{
    // The strip around the target
    const int Columns = 51;   // each is 1 unit wide
    const int MaxFloors = 6;   // in a column
    const int HalfColumns = Columns / 2;   // columns to the left of the target
    const float Up = 13;   // how far the strip reaches above the target, in units
    const float Down = 12;   // how far the strip reaches below the target, in units
    const double ScanInterval = 0.5;   // seconds between two measurements of the floors

    // What enemies can do
    public const float WalkableStep = 1.05f;   // highest step that they walk up or down, in units
    const float HighestJump = 7;   // in units
    const float Headroom = 1.7f;   // a floor with less space above it is no place to stand on, in units
    const float JumpClearance = 0.5f;   // space that a jump needs above its higher end, in units
    const float PastTheEdge = 0.45f;   // how far beyond an edge they walk to fall off, in units
    const int WidestJump = 5;   // in columns

    /// <summary>Step by which a ray continues below a surface: thicker than any platform, thinner than any ground.</summary>
    const float PlatformDepth = 0.5f;

    const float Unreachable = float.MaxValue;   // cost of a place without a way to the target

    static readonly LayerMask ground = LayerMask.Of(Layers.Platform);

    /// <summary>A floor to stand on, the ceiling above it, and whether it is a platform that enemies can drop through.</summary>
    struct Place
    {
        public float Height, Ceiling;   // y positions
        public float Cost;   // of the way from here to the target
        public bool IsPlatform;
        public int Next;   // index of the next place on the way to the target, or -1
    }

    /// <summary>
    /// The floors of all columns, from the highest down. Column c begins at index c * MaxFloors and has floorCounts[c] of them.
    /// </summary>
    static readonly Place[] places = new Place[Columns * MaxFloors];
    static readonly int[] floorCounts = new int[Columns];   // floors found in each column
    static readonly PriorityQueue<int, float> queue = new();   // places from which the search goes on, cheapest first
    static int targetId;   // id of the object around which the floors were measured
    static double scannedAt;   // game time of the last measurement
    static int firstColumnX;   // x position of the leftmost column

    /// <summary>
    /// Finds the next place on the way from an enemy's feet to the target. Returns false if no way is known, or if the enemy is
    /// already at the target.
    /// </summary>
    /// <param name="dropsThrough">Whether the enemy must drop through the platform on which it stands.</param>
    public static bool Next(Vector2 feet, out Vector2 place, out bool dropsThrough)
    {
        (place, dropsThrough) = (default, false);
        if (Controller.Target is not { } target) return false;
        if (target.GetTransfrom() is var goal && (goal.Id != targetId || Clock.Now - scannedAt > ScanInterval)) Scan(goal);
        var here = PlaceBelow(feet);
        if (here < 0 || places[here].Cost == Unreachable || places[here].Next < 0) return false;

        var next = places[here].Next;
        var (column, nextColumn) = (ColumnOf(here), ColumnOf(next));
        place = new Vector2(firstColumnX + nextColumn, places[next].Height);
        if (place.Y < places[here].Height - WalkableStep) place.X += PastTheEdge * Math.Sign(nextColumn - column);
        dropsThrough = nextColumn == column && place.Y < places[here].Height;
        return true;
    }

    static int ColumnOf(int place) => place / MaxFloors;

    /// <summary>Index of the place below an enemy's feet, or -1. On an edge it may belong to the next column.</summary>
    static int PlaceBelow(Vector2 feet)
    {
        var column = (int)MathF.Round(feet.X) - firstColumnX;
        var near = feet.X > firstColumnX + column ? 1 : -1;
        var own = HighestPlaceBelow(column, feet.Y);
        foreach (var one in (ReadOnlySpan<int>)[own, HighestPlaceBelow(column + near, feet.Y), HighestPlaceBelow(column - near, feet.Y)])
            if (one >= 0 && places[one].Height > feet.Y - WalkableStep) return one;
        return own;   // the enemy is falling
    }

    /// <summary>Index of the highest floor of a column below that height or a little above it, or -1.</summary>
    static int HighestPlaceBelow(int column, float height)
    {
        const float Tolerance = 0.8f;
        if (column is < 0 or >= Columns) return -1;
        for (var i = 0; i < floorCounts[column]; i++)   // from the highest down
            if (places[column * MaxFloors + i].Height < height + Tolerance) return column * MaxFloors + i;
        return -1;
    }

    // Measuring the floors

    /// <summary>Measures the floors around the target and searches the ways from all of them.</summary>
    static void Scan(GameObject goal)
    {
        var target = goal.Position;
        (targetId, scannedAt, firstColumnX) = (goal.Id, Clock.Now, (int)MathF.Round(target.X) - HalfColumns);
        var (left, right) = Crowd.Fence;
        for (var column = 0; column < Columns; column++)
        {
            floorCounts[column] = 0;
            if (firstColumnX + column > left && firstColumnX + column < right) MeasureColumn(column, target.Y + Up, target.Y - Down);
        }
        SearchFrom(PlaceBelow(target));
    }

    /// <summary>Finds the floors of a column, from the highest down. Those without headroom are left out.</summary>
    static void MeasureColumn(int column, float top, float bottom)
    {
        var (from, ceiling) = (top, top);
        while (from > bottom && floorCounts[column] < MaxFloors)
        {
            var hit = Physics.Ray(new Vector2(firstColumnX + column, from), -Vector2.UnitY, from - bottom, ground);
            if (!hit.IsHit) return;
            if (hit.Distance == 0)   // inside the ground
            {
                from -= PlatformDepth;
                ceiling = from;
                continue;
            }
            var (height, isPlatform) = (hit.Point.Y, hit.Collider!.IsOneWay);
            if (ceiling - height > Headroom)
                places[column * MaxFloors + floorCounts[column]++] =
                    new Place { Height = height, Ceiling = ceiling, IsPlatform = isPlatform, Cost = Unreachable, Next = -1 };
            from = height - PlatformDepth;
            if (!isPlatform) ceiling = from;
        }
    }

    // Searching

    /// <summary>Finds the cheapest way from every floor to the goal.</summary>
    static void SearchFrom(int goal)
    {
        if (goal < 0) return;
        places[goal].Cost = 0;
        queue.Clear();
        queue.Enqueue(goal, 0);
        while (queue.TryDequeue(out var to, out var cost))
        {
            if (cost > places[to].Cost) continue;
            var column = ColumnOf(to);
            for (var beside = Math.Max(0, column - WidestJump); beside <= Math.Min(Columns - 1, column + WidestJump); beside++)
                for (var i = 0; i < floorCounts[beside]; i++)
                {
                    var from = beside * MaxFloors + i;
                    if (from == to) continue;
                    var total = cost + CostBetween(from, to, column - beside);
                    if (total >= places[from].Cost) continue;
                    (places[from].Cost, places[from].Next) = (total, to);
                    queue.Enqueue(from, total);
                }
        }
    }

    /// <summary>Cost of a single step, jump or fall between two places, or Unreachable.</summary>
    /// <param name="columns">Columns from the first place to the second; negative to the left.</param>
    static float CostBetween(int from, int to, int columns)
    {
        ref var here = ref places[from];
        ref var there = ref places[to];
        var (rise, width) = (there.Height - here.Height, Math.Abs(columns));
        if (width == 1 && Math.Abs(rise) <= WalkableStep) return 1;
        if (rise > HighestJump) return Unreachable;
        if (width == 0)
        {
            var (upper, lower) = rise > 0 ? (to, from) : (from, to);
            if (!places[upper].IsPlatform || places[lower].Ceiling < places[upper].Height) return Unreachable;
            if (rise > 0) return 2 + rise / 2;
            return upper + 1 == lower ? 2 : Unreachable;   // a fall ends on the next floor below
        }
        if (rise < -WalkableStep)
        {
            var canFall = width == 1 && IsOpen(ColumnOf(to), here.Height + Headroom / 2) && LandsOn(to, here.Height);
            return canFall ? 1.5f : Unreachable;
        }

        // A jump up a step or over a gap
        var peak = Math.Max(here.Height, there.Height) + JumpClearance;
        if (here.Ceiling < peak || there.Ceiling < peak) return Unreachable;
        for (var column = 1; column < width; column++)
            if (!IsOpen(ColumnOf(from) + column * Math.Sign(columns), peak)) return Unreachable;
        return 2 + width + Math.Max(0, rise) / 2;
    }

    /// <summary>Whether there is air, not ground, at that height of a column.</summary>
    static bool IsOpen(int column, float height)
    {
        var isOpen = true;   // also true for a gap without a bottom
        for (var i = 0; i < floorCounts[column]; i++)
        {
            ref var place = ref places[column * MaxFloors + i];
            if (place.Height < height) return height < place.Ceiling;
            isOpen &= place.IsPlatform;   // below solid ground there is only more ground
        }
        return isOpen;
    }

    /// <summary>Whether an enemy that falls from that height lands here, not on a floor above.</summary>
    static bool LandsOn(int place, float height)
    {
        for (var above = place - 1; above >= ColumnOf(place) * MaxFloors; above--)
            if (places[above].Height < height + WalkableStep) return false;
        return true;
    }
}
