using System.Numerics;
using Engine.Drawing;

namespace Game.Journey.Battlefield.Maps;

/// <summary>
/// Places a theme's ground pieces along an outline: the filling, strips on floors, walls and ceilings, and corners. All
/// strips of a map are aligned to one grid, so that they meet at every bend.
/// </summary>
sealed class GroundLayout(StageTheme theme)
{
    // All distances in this class are in drawing units
    const float GridSize = 320;   // length of a strip's piece
    const float RelicDistance = 430;   // from one relic to the next
    const float FloorOverlap = 20;   // how far a floor runs on behind a wall, whose edge is not straight
    const float SideWidth = 40;   // of the wall's drawing, inwards from its edge

    // The foot of a wall is drawn in front of the floor
    const float FootAbove = 40;   // how far the foot begins above the floor's line
    const float FootBelow = 26;   // how far below the floor's line the foot begins to fade out
    const float FootFade = 46;   // length of the foot's part that fades out

    // Pillars are not filled with earth, but with the colour of their walls' inner edge
    const float MaxPillarWidth = 190;   // wider ground is no pillar
    const float MaxWidthToHeight = 1.2f;   // ground is no pillar either if its width divided by its height is larger

    /// <summary>The position in a wall's drawing from which pillars take their colour.</summary>
    static readonly Vector2 innerEdge = new(26, 160);

    List<(Vector2 From, Vector2 To)> edges = [];   // of the area that is being added
    readonly StripMesh back = new();   // the filling, relics, pillars and ceilings
    readonly StripMesh walls = new();
    readonly StripMesh lowerCorners = new();   // of ceilings
    readonly StripMesh floors = new();
    readonly StripMesh pillarFeet = new();
    readonly StripMesh feet = new();   // the feet of walls
    readonly StripMesh corners = new();   // of floors

    /// <summary>In drawing order.</summary>
    public StripMesh[] Meshes => [back, walls, lowerCorners, floors, pillarFeet, feet, corners];

    Sprite Piece(string name) => theme.Piece(name);

    /// <summary>Adds a solid area. Its corners go clockwise as seen on the screen, y down.</summary>
    public void Add(IReadOnlyList<Vector2> outline)
    {
        edges = [.. outline.Zip(outline.Skip(1).Append(outline[0]))];
        Fill(outline);
        AddRelics(outline);
        foreach (var (foot, top) in edges)
            if (IsLeftWall(top - foot)) FillPillar(back, foot, foot.Y - top.Y, top.Y, foot.Y);
        var count = outline.Count;
        for (var i = 0; i < count; i++)
        {
            var (from, to) = (outline[i], outline[(i + 1) % count]);
            var before = from - outline[(i + count - 1) % count];
            var along = to - from;
            var after = outline[(i + 2) % count] - to;
            AddEdge(from, to, before, along, after);
            if (IsLevel(along) != IsLevel(before) && Cross(before, along) > 0) AddCorner(from, before, along);
        }
    }

    /// <summary>Whether an edge is a floor or ceiling, and not a wall.</summary>
    static bool IsLevel(Vector2 edge) => Math.Abs(edge.X) >= Math.Abs(edge.Y);
    static bool IsLeftWall(Vector2 edge) => !IsLevel(edge) && edge.Y < 0;

    /// <summary>Positive if the outline turns clockwise from a to b: at an outer corner.</summary>
    static float Cross(Vector2 a, Vector2 b) => a.X * b.Y - a.Y * b.X;

    /// <summary>Adds an edge as a floor, ceiling or wall. The last vectors are the previous, this and the next edge.</summary>
    void AddEdge(Vector2 from, Vector2 to, Vector2 before, Vector2 along, Vector2 after)
    {
        if (!IsLevel(along)) AddWall(from, to, isRightEdge: along.Y > 0, floor: along.Y > 0 ? before : after);
        else if (along.X > 0) AddFloor(from, to, before, along, after);
        else AddCeiling(from, to, before, along, after);
    }

    void AddFloor(Vector2 from, Vector2 to, Vector2 before, Vector2 along, Vector2 after)
    {
        var slope = along.Y / along.X;
        AddLevelStrip(floors, "ground-top", from.X, to.X, from.Y, slope);
        if (IsFoot(before, along)) ExtendBehindWall(from, before, -FloorOverlap, slope);
        if (IsFoot(along, after)) ExtendBehindWall(to, after, FloorOverlap, slope);
    }

    /// <summary>Adds a ceiling. Its corners are round: the strip begins 14 inside them, except where it meets a wall below it.</summary>
    void AddCeiling(Vector2 from, Vector2 to, Vector2 before, Vector2 along, Vector2 after)
    {
        var slope = along.Y / along.X;
        var start = IsLevel(after) || Cross(along, after) < 0 ? 0 : 14;
        var end = IsLevel(before) || Cross(before, along) < 0 ? 0 : 14;
        AddLevelStrip(back, "ground-under", to.X + start, from.X - end, to.Y + start * slope, slope);
    }

    /// <summary>
    /// Adds a wall. A slanted one is drawn upright at its inner end, under the overhanging corner. Where the floor behind it slopes down,
    /// it begins lower.
    /// </summary>
    /// <param name="floor">The edge at the wall's upper end.</param>
    void AddWall(Vector2 from, Vector2 to, bool isRightEdge, Vector2 floor)
    {
        var x = isRightEdge ? Math.Min(from.X, to.X) : Math.Max(from.X, to.X);
        var falls = IsLevel(floor) ? Math.Max(0, (isRightEdge ? -1 : 1) * floor.Y / floor.X) * SideWidth : 0;
        AddWallStrip(walls, x, Math.Min(from.Y, to.Y) + falls, Math.Max(from.Y, to.Y), isRightEdge);
    }

    /// <summary>Returns true for an inner corner, where a floor meets the foot of a wall.</summary>
    static bool IsFoot(Vector2 before, Vector2 along) => IsLevel(before) != IsLevel(along) && Cross(before, along) < 0;

    /// <summary>Extends a floor behind the foot of a wall: higher ground is drawn in front of lower ground.</summary>
    /// <param name="reach">How far the floor runs on behind the wall; negative to the left.</param>
    void ExtendBehindWall(Vector2 foot, Vector2 wall, float reach, float slope)
    {
        var end = foot + new Vector2(reach, reach * slope);
        var (left, right) = reach < 0 ? (end, foot) : (foot, end);
        AddLevelStrip(floors, "ground-top", left.X, right.X, left.Y, slope, new Fade(foot, end));

        var below = foot + new Vector2(0, FootBelow);
        var fadeEnd = below + new Vector2(0, FootFade);
        AddWallStrip(feet, foot.X, foot.Y - Math.Min(FootAbove, Math.Abs(wall.Y)), below.Y, isRightEdge: reach < 0);
        AddWallStrip(feet, foot.X, below.Y, fadeEnd.Y, isRightEdge: reach < 0, new Fade(below, fadeEnd));
        if (reach < 0) return;
        FillPillar(pillarFeet, foot, Math.Abs(wall.Y), foot.Y - Math.Min(FootAbove, Math.Abs(wall.Y)), below.Y);
        FillPillar(pillarFeet, foot, Math.Abs(wall.Y), below.Y, fadeEnd.Y, new Fade(below, fadeEnd));
    }

    /// <summary>Adds an outer corner, sheared like its floor or ceiling. A lower one is cut off at the end of its wall.</summary>
    void AddCorner(Vector2 at, Vector2 before, Vector2 along)
    {
        var (level, wall) = IsLevel(along) ? (along, before) : (before, along);
        var isFloor = level.X > 0;
        var mirrored = IsLevel(along) != isFloor;
        var mesh = isFloor ? corners : lowerCorners;
        var windowMin = new Vector2(float.MinValue, isFloor ? float.MinValue : -Math.Abs(wall.Y));
        mesh.Add(Piece(isFloor ? "ground-corner" : "ground-corner-under"), at, windowMin, new Vector2(float.MaxValue), level.Y / level.X, mirrored);
    }

    /// <summary>Repeats a piece along a floor or ceiling.</summary>
    void AddLevelStrip(StripMesh mesh, string piece, float left, float right, float y, float slope, Fade? fade = null)
    {
        var sprite = Piece(piece);
        for (var x = MathF.Floor(left / GridSize) * GridSize; x < right; x += GridSize)
            mesh.Add(sprite, new Vector2(x, y + (x - left) * slope),
                new Vector2(left - x, float.MinValue), new Vector2(right - x, float.MaxValue), slope, fade: fade);
    }

    /// <summary>Repeats the wall's piece from top to bottom.</summary>
    void AddWallStrip(StripMesh mesh, float x, float top, float bottom, bool isRightEdge, Fade? fade = null)
    {
        var sprite = Piece("ground-side");
        for (var y = MathF.Floor(top / GridSize) * GridSize; y < bottom; y += GridSize)
            mesh.Add(sprite, new Vector2(x, y), new Vector2(float.MinValue, top - y), new Vector2(float.MaxValue, bottom - y), 0, isRightEdge, fade);
    }

    /// <summary>Fills the space between a left wall and the right wall close behind it, if there is one.</summary>
    /// <param name="height">The height of the left wall. Only the part from top to bottom is filled.</param>
    void FillPillar(StripMesh mesh, Vector2 foot, float height, float top, float bottom, Fade? fade = null)
    {
        var middle = foot.Y - height / 2;
        bool IsRightWall(Vector2 from, Vector2 to) => !IsLevel(to - from) && from.Y < middle && middle < to.Y;
        var opposite = edges.Where(edge => edge.From.X > foot.X && IsRightWall(edge.From, edge.To))
            .DefaultIfEmpty().MinBy(static edge => edge.From.X);
        var (right, thickness) = (opposite.From.X, opposite.From.X - foot.X);
        if (thickness <= 0 || thickness > MaxPillarWidth || thickness > MaxWidthToHeight * Math.Max(height, opposite.To.Y - opposite.From.Y)) return;

        var side = Piece("ground-side");
        var uv = side.UvMin + (innerEdge + side.Pivot - side.TrimOffset) * (side.UvMax - side.UvMin) / side.TrimSize;
        mesh.Add(side.Texture, [new(foot.X, top), new(right, top), new(right, bottom), new(foot.X, bottom)], [uv, uv, uv, uv], fade);
    }

    /// <summary>Cuts the outline into vertical slices, each between two of its edges, and covers them with the filling.</summary>
    void Fill(IReadOnlyList<Vector2> outline)
    {
        var texture = Piece("ground-fill").Texture;
        var columns = outline.Select(corner => corner.X).Distinct().Order().ToList();
        for (var i = 0; i + 1 < columns.Count; i++)
        {
            var (left, right) = (columns[i], columns[i + 1]);
            var spans = new List<(float Left, float Right)>();
            for (var j = 0; j < outline.Count; j++)
            {
                var (a, b) = (outline[j], outline[(j + 1) % outline.Count]);
                if (Math.Min(a.X, b.X) <= left && Math.Max(a.X, b.X) >= right)
                    spans.Add((HeightAt(a, b, left), HeightAt(a, b, right)));
            }
            spans.Sort((a, b) => (a.Left + a.Right).CompareTo(b.Left + b.Right));
            for (var j = 0; j + 1 < spans.Count; j += 2)
            {
                Span<Vector2> slice = [new(left, spans[j].Left), new(right, spans[j].Right), new(right, spans[j + 1].Right), new(left, spans[j + 1].Left)];
                back.Add(texture, slice, [slice[0] / GridSize, slice[1] / GridSize, slice[2] / GridSize, slice[3] / GridSize]);
            }
        }
    }

    /// <summary>Y at x on the line through two points.</summary>
    static float HeightAt(Vector2 a, Vector2 b, float x) => a.Y + (b.Y - a.Y) * (x - a.X) / (b.X - a.X);

    /// <summary>Places relics in the earth at regular distances, away from all edges.</summary>
    void AddRelics(IReadOnlyList<Vector2> outline)
    {
        const float Room = 95;   // least distance of a relic from a wall
        var (left, right) = (outline.Min(corner => corner.X), outline.Max(corner => corner.X));
        var number = 0;
        for (var x = left + 190; x < right - Room; x += RelicDistance, number++)
        {
            var top = FloorAt(outline, x);
            var isByWall = edges.Exists(edge => !IsLevel(edge.To - edge.From) && Math.Abs(edge.From.X - x) < Room);
            if (FloorAt(outline, x, top + 1) - top > 200 && !isByWall)
                back.Add(Piece(number % 2 == 0 ? "ground-relic-a" : "ground-relic-b"), new Vector2(x, top + 100 + number * 37 % 26));
        }
    }

    /// <summary>The highest edge at x, or the next one below a given height; float.MaxValue if there is none.</summary>
    static float FloorAt(IReadOnlyList<Vector2> outline, float x, float below = float.MinValue)
    {
        var top = float.MaxValue;
        for (var i = 0; i < outline.Count; i++)
        {
            var (a, b) = (outline[i], outline[(i + 1) % outline.Count]);
            var spansX = Math.Min(a.X, b.X) <= x && x < Math.Max(a.X, b.X);
            if (!spansX) continue;
            var height = HeightAt(a, b, x);
            if (height > below) top = Math.Min(top, height);
        }
        return top;
    }
}
