using System.Globalization;
using System.Numerics;
using System.Xml.Linq;
using Game.Fight.Hunters;

namespace ContentBuilder.Tables;

/// <summary>
/// Finds out which positions on a map hunters can reach by walking and jumping, without a dash. Considers ground, platforms
/// and moving platforms, but no obstacles in the way of a jump. On a dungeon map, it includes only the given set.
/// </summary>
sealed class MapReach
{
    public const float PixelsPerUnit = 56;   // pixels of the map file per world unit

    /// <summary>The height of a double jump.</summary>
    const float JumpHeight = DoubleJump.Speed * DoubleJump.Speed / DoubleJump.Gravity;

    /// <summary>Only this share of the highest and longest jump counts, so that no jump has to be perfect.</summary>
    const float JumpShare = 0.9f;

    readonly List<Vector2> positions = [];   // where hunters could stand, about one world unit apart
    readonly List<(Vector2 Min, Vector2 Max)> pits = [];
    readonly bool[] isReached;   // by position

    public MapReach(XElement map, XElement? set = null)
    {
        var objects = map.Descendants("object").Where(one => Kind(one.Parent!) != "StageSet" || one.Parent == set).ToList();
        foreach (var pit in objects.Where(static one => Kind(one) == "Pit")) pits.Add((Corner(pit, 0), Corner(pit, 1)));
        foreach (var one in objects)
            switch (Kind(one))
            {
                case "StageGround": AddFloors(Outline(one)); break;
                case "StagePlatform": AddPlatform(Corner(one, 0.5f), Size(one).X); break;
                case "GlidingPlatform": AddMovingPlatform(one); break;
            }
        isReached = new bool[positions.Count];
        MarkReachable(ParsePoint(Property(map, "origin") ?? "0,0") / PixelsPerUnit);
    }

    /// <summary>Whether hunters can reach a position at this object or next to it.</summary>
    public bool Reaches(XElement one)
    {
        var place = Corner(one, 0);
        for (var i = 0; i < positions.Count; i++)
            if (isReached[i] && Math.Abs(positions[i].X - place.X) <= 2 && Math.Abs(positions[i].Y - place.Y) <= 1.2f) return true;
        return false;
    }

    /// <summary>The y of the highest position that hunters can reach. y points down, as in the file.</summary>
    public float Top => positions.Where((_, spot) => isReached[spot]).Min(static spot => spot.Y);

    // Collecting positions, with y down as in the file

    /// <summary>Adds the upper edges of an area, except those steeper than 45 degrees.</summary>
    void AddFloors(List<Vector2> outline)
    {
        var area = 0f;
        for (var i = 0; i < outline.Count; i++) area += Cross(outline[i], outline[(i + 1) % outline.Count]);
        if (area < 0) outline.Reverse();
        for (var i = 0; i < outline.Count; i++)
        {
            var (from, to) = (outline[i], outline[(i + 1) % outline.Count]);
            if (to.X - from.X >= Math.Abs(to.Y - from.Y)) AddLine(from, to);
        }
    }

    void AddPlatform(Vector2 middle, float width) => AddLine(middle - new Vector2(width / 2, 0), middle + new Vector2(width / 2, 0));

    void AddMovingPlatform(XElement board)
    {
        var start = Corner(board, 0);
        var track = ParsePoint(Property(board, "end") ?? "6,0") * new Vector2(1, -1);
        for (var done = 0f; done <= 1; done += 1 / Math.Max(1, track.Length())) AddPlatform(start + track * done, 3);
    }

    /// <summary>Adds the positions along a line that are not in a pit.</summary>
    void AddLine(Vector2 from, Vector2 to)
    {
        var steps = Math.Max(1, (int)(to.X - from.X));
        for (var i = 0; i <= steps; i++)
        {
            var spot = Vector2.Lerp(from, to, i / (float)steps);
            if (!pits.Exists(pit => spot.X > pit.Min.X && spot.X < pit.Max.X && spot.Y > pit.Min.Y && spot.Y < pit.Max.Y)) positions.Add(spot);
        }
    }

    // Jumping between them

    /// <summary>Marks all positions that can be reached from the start. Hunters start at the origin, above the first floor.</summary>
    void MarkReachable(Vector2 start)
    {
        var open = new Stack<int>();
        for (var i = 0; i < positions.Count; i++)
            if (Math.Abs(positions[i].X - start.X) < 1.5f && positions[i].Y > start.Y && positions[i].Y < start.Y + 6) Reach(i);
        while (open.TryPop(out var from))
            for (var i = 0; i < positions.Count; i++)
                if (!isReached[i] && CanJump(positions[i] - positions[from])) Reach(i);

        void Reach(int spot)
        {
            isReached[spot] = true;
            open.Push(spot);
        }
    }

    /// <param name="offset">From the hunter's position to the other one, with y down.</param>
    static bool CanJump(Vector2 offset)
    {
        var fall = JumpHeight + offset.Y;
        return fall >= JumpHeight * (1 - JumpShare) && Math.Abs(offset.X) <= JumpShare * DoubleJump.Reach(fall);
    }

    // Reading the file

    static float Cross(Vector2 a, Vector2 b) => a.X * b.Y - b.X * a.Y;
    static string Kind(XElement one) => (string?)one.Attribute("class") ?? "";

    /// <summary>The size of an object in world units.</summary>
    static Vector2 Size(XElement one) => new Vector2((float?)one.Attribute("width") ?? 0, (float?)one.Attribute("height") ?? 0) / PixelsPerUnit;

    /// <summary>A point on an object's diagonal: 0 is the upper left corner, 0.5 the middle, 1 the lower right corner.</summary>
    static Vector2 Corner(XElement one, float share) => new Vector2((float)one.Attribute("x")!, (float)one.Attribute("y")!) / PixelsPerUnit + Size(one) * share;

    /// <summary>The corners of an area, in world units.</summary>
    static List<Vector2> Outline(XElement ground) =>
        [.. ((string)ground.Element("polygon")!.Attribute("points")!).Split(' ').Select(point => Corner(ground, 0) + ParsePoint(point) / PixelsPerUnit)];

    static Vector2 ParsePoint(string text)
    {
        var comma = text.IndexOf(',');
        return new Vector2(float.Parse(text.AsSpan(0, comma), CultureInfo.InvariantCulture), float.Parse(text.AsSpan(comma + 1), CultureInfo.InvariantCulture));
    }

    static string? Property(XElement one, string name) =>
        (string?)one.Element("properties")?.Elements("property").FirstOrDefault(property => (string?)property.Attribute("name") == name)?.Attribute("value");
}
