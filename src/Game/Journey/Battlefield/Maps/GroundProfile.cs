using System.Numerics;
using Engine.Templates;

namespace Game.Journey.Battlefield.Maps;

/// <summary>
/// Ground heights of a dungeon map with one of its sets, between the walls of the fight. Players recognise a stage by them:
/// with the same ground, other platforms and props look like the same stage.
/// </summary>
public sealed class GroundProfile
{
    const int Left = 13, Right = 43;   // X of the ends of the fight, in world units
    const int StepsPerUnit = 2;   // heights measured per world unit

    /// <summary>Lowest height that is in the picture. Deeper ground counts as this.</summary>
    const float LowestVisible = -8;

    /// <summary>Stages look alike if the area between their skylines is smaller, in square units: a block of 4 by 3.</summary>
    const float MinDifference = 12;

    readonly float[] heights = new float[(Right - Left) * StepsPerUnit];

    GroundProfile(IEnumerable<StageGround> grounds)
    {
        Array.Fill(heights, LowestVisible);
        foreach (var ground in grounds)
        {
            var corners = Array.ConvertAll(ground.outline, ground.Object.ToWorld);
            for (var i = 0; i < corners.Length; i++) AddEdge(corners[i], corners[(i + 1) % corners.Length]);
        }
    }

    /// <summary>The skyline of each set of a map, which is given by its template.</summary>
    public static GroundProfile[] Of(string place)
    {
        var map = Assets.CopyHidden(Assets.Template(place));
        var grounds = map.AllBelow<StageGround>(includeHidden: true).ToLookup(static ground => ground.Object.Owner<StageSet>());
        GroundProfile[] profiles = [.. map.AllBelow<StageSet>(includeHidden: true).Select(set => new GroundProfile(grounds[null].Concat(grounds[set])))];
        map.Destroy();
        return profiles;
    }

    /// <summary>Whether players would take both for the same stage.</summary>
    public bool IsSimilarTo(GroundProfile other) =>
        heights.Zip(other.heights, static (one, another) => Math.Abs(one - another)).Sum() / StepsPerUnit < MinDifference;

    /// <summary>Raises the heights that lie below an edge.</summary>
    void AddEdge(Vector2 from, Vector2 to)
    {
        if (from.X > to.X) (from, to) = (to, from);
        for (var step = 0; step < heights.Length; step++)
        {
            var x = Left + (step + 0.5f) / StepsPerUnit;
            if (x >= from.X && x < to.X) heights[step] = Math.Max(heights[step], float.Lerp(from.Y, to.Y, (x - from.X) / (to.X - from.X)));
        }
    }
}
