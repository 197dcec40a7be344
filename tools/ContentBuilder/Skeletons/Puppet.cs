/*
 * Computes how each piece is turned and placed at a time of a clip, from the clip's tracks and the
 * drawing's rest pose. The constructor resolves names to indices once, and the pose methods take
 * these indices. TurnOf and PlaceOf give values relative to the parent; OnStage chains them up to
 * the root.
 */
using System.Numerics;
using ContentBuilder.Art;

namespace ContentBuilder.Skeletons;

/// <summary>Works out how the pieces of a drawing lie at a moment of a clip, with everything that follows something else.</summary>
sealed class Puppet
{
    readonly IReadOnlyList<PuppetPiece> pieces;
    readonly Dictionary<string, int> indices;
    readonly int[] parents;
    /// <summary>
    /// Null for a piece that follows nothing. Piece is -1 if the leader names a track instead of a
    /// piece.
    /// </summary>
    readonly (int Piece, string Track, float Share)?[] leaders;

    public Puppet(PuppetFile drawing, FigureText figure)
    {
        pieces = drawing.Pieces;
        indices = pieces.Select((piece, i) => (piece.Name, i)).ToDictionary(entry => entry.Name, entry => entry.i);
        parents = [.. pieces.Select(piece => piece.Parent == null ? -1 : indices[piece.Parent.Name])];
        leaders = [.. pieces.Select(piece => figure.Follows.TryGetValue(piece.Name, out var follows)
            ? (Find(follows.Leader), "+" + follows.Leader, follows.Share) : ((int, string, float)?)null)];
    }

    public int Count => pieces.Count;

    public int Find(string piece) => indices.GetValueOrDefault(piece, -1);
    public int ParentOf(int piece) => parents[piece];

    /// <summary>Whether a clip's track moves anything of this figure.</summary>
    public bool Uses(string track)
    {
        var name = track.TrimStart('+');
        // The last test needs the plus sign, because leaders store their track as "+name".
        return name is "at.x" or "at.y" || Find(name) >= 0
            || (name.EndsWith(".x", StringComparison.Ordinal) || name.EndsWith(".y", StringComparison.Ordinal)) && Find(name[..^2]) >= 0
            || leaders.Any(leader => leader?.Track == track);
    }

    /// <summary>Degrees, clockwise, relative to the parent.</summary>
    public float TurnOf(int piece, ClipText clip, float time)
    {
        var name = pieces[piece].Name;
        // A plain track replaces the rest angle, a "+" track adds to it, and either one overrides
        // following.
        if (clip.ValueAt(name, time) is { } turn) return turn;
        var rest = pieces[piece].Angle;
        if (clip.ValueAt("+" + name, time) is { } more) return rest + more;
        if (leaders[piece] is not var (leader, track, share)) return rest;
        // Only the leader's turn away from its rest angle is passed on. For a piece at rest at 10,
        // a leader turned from 20 to 50 and a share of 0.5, the result is 10 + 30 * 0.5 = 25.
        var swing = leader >= 0 ? TurnOf(leader, clip, time) - pieces[leader].Angle : clip.ValueAt(track, time) ?? 0;
        return rest + swing * share;
    }

    public Vector2 PlaceOf(int piece, ClipText clip, float time)
    {
        var name = pieces[piece].Name;
        if (name == "hip" && clip.ValueAt("at.x", time) is { } x) return new Vector2(x, clip.ValueAt("at.y", time) ?? 0);
        // A follower shifts by its leader's whole offset, regardless of the share, and its own .x
        // and .y tracks are not read.
        if (leaders[piece] is { Piece: >= 0 and var leader }) name = pieces[leader].Name;
        return pieces[piece].Pivot + new Vector2(clip.ValueAt(name + ".x", time) ?? 0, clip.ValueAt(name + ".y", time) ?? 0);
    }

    /// <summary>Where a joint lies on the stage.</summary>
    public Vector2 OnStage(int piece, ClipText clip, float time)
    {
        var place = PlaceOf(piece, clip, time);
        for (var at = parents[piece]; at >= 0; at = parents[at])
            place = PlaceOf(at, clip, time) + Vector2.Transform(place, Matrix3x2.CreateRotation(float.DegreesToRadians(TurnOf(at, clip, time))));
        return place;
    }
}
