using System.Numerics;
using ContentBuilder.Art;

namespace ContentBuilder.Skeletons;

/// <summary>Calculates the positions and angles of all pieces at a moment of a clip.</summary>
sealed class FigureJoints
{
    readonly IReadOnlyList<DrawingPiece> pieces;
    readonly Dictionary<string, int> indices;
    readonly int[] parents;   // by piece; -1 for the root
    readonly (int Piece, string Track, float Share)?[] leaders;   // by piece: the one that it follows, or -1 if it only follows a track

    public FigureJoints(JointedDrawing drawing, FigureText figure)
    {
        pieces = drawing.Pieces;
        indices = pieces.Select((piece, i) => (piece.Name, i)).ToDictionary(entry => entry.Name, entry => entry.i);
        parents = [.. pieces.Select(piece => piece.Parent == null ? -1 : indices[piece.Parent.Name])];
        leaders = [.. pieces.Select(piece => figure.Follows.TryGetValue(piece.Name, out var follows)
            ? (Find(follows.Leader), "+" + follows.Leader, follows.Share) : ((int, string, float)?)null)];
    }

    public int Count => pieces.Count;

    /// <summary>A piece's index; -1 if there is none with this name.</summary>
    public int Find(string piece) => indices.GetValueOrDefault(piece, -1);

    /// <summary>-1 for the root.</summary>
    public int ParentOf(int piece) => parents[piece];

    /// <summary>Whether a track of a clip moves a piece of this figure.</summary>
    public bool Uses(string track)
    {
        var name = track.TrimStart('+');
        return name is "at.x" or "at.y" || Find(name) >= 0
            || (name.EndsWith(".x", StringComparison.Ordinal) || name.EndsWith(".y", StringComparison.Ordinal)) && Find(name[..^2]) >= 0
            || leaders.Any(leader => leader?.Track == track);
    }

    /// <summary>Prepares a clip for this figure. The result tells where each piece is at any time.</summary>
    public Motion Play(ClipText clip) => new(this, clip);

    /// <summary>A clip for this figure, with the tracks of each piece.</summary>
    public sealed class Motion
    {
        /// <param name="Turn">Replaces the angle at rest.</param>
        /// <param name="More">Is added to the angle at rest.</param>
        /// <param name="Swing">The track that the piece follows.</param>
        /// <param name="IsPlaced">Whether X and Y are the position itself, not an offset from the pivot.</param>
        readonly record struct Tracks(Track? Turn, Track? More, Track? Swing, Track? X, Track? Y, bool IsPlaced);

        readonly FigureJoints joints;
        readonly Tracks[] tracks;
        readonly float loopLength;   // seconds; 0 if the clip does not loop

        internal Motion(FigureJoints joints, ClipText clip)
        {
            this.joints = joints;
            loopLength = clip.Loops ? clip.Length : 0;
            tracks = new Tracks[joints.Count];
            for (var i = 0; i < tracks.Length; i++)
            {
                var name = joints.pieces[i].Name;
                var isPlaced = name == "hip" && clip.Tracks.ContainsKey("at.x");
                var mover = isPlaced ? "at" : joints.leaders[i] is { Piece: >= 0 and var leader } ? joints.pieces[leader].Name : name;
                tracks[i] = new Tracks(Find(name), Find("+" + name), joints.leaders[i] is { } follows ? Find(follows.Track) : null,
                    Find(mover + ".x"), Find(mover + ".y"), isPlaced);
            }

            Track? Find(string track) => clip.Tracks.GetValueOrDefault(track);
        }

        /// <summary>The angle of a piece relative to its parent, in degrees, clockwise.</summary>
        public float TurnOf(int piece, float time)
        {
            ref readonly var own = ref tracks[piece];
            if (own.Turn != null) return own.Turn.At(time, loopLength);
            var rest = joints.pieces[piece].Angle;
            if (own.More != null) return rest + own.More.At(time, loopLength);
            if (joints.leaders[piece] is not var (leader, _, share)) return rest;
            var swing = leader >= 0 ? TurnOf(leader, time) - joints.pieces[leader].Angle : own.Swing?.At(time, loopLength) ?? 0;
            return rest + swing * share;
        }

        /// <summary>The position of a piece's joint in its parent.</summary>
        public Vector2 PlaceOf(int piece, float time)
        {
            ref readonly var own = ref tracks[piece];
            var place = new Vector2(own.X?.At(time, loopLength) ?? 0, own.Y?.At(time, loopLength) ?? 0);
            return own.IsPlaced ? place : joints.pieces[piece].Pivot + place;
        }

        /// <summary>The position of a piece's joint in the whole figure.</summary>
        public Vector2 OnStage(int piece, float time)
        {
            var place = PlaceOf(piece, time);
            for (var at = joints.parents[piece]; at >= 0; at = joints.parents[at])
                place = PlaceOf(at, time) + Vector2.Transform(place, Matrix3x2.CreateRotation(float.DegreesToRadians(TurnOf(at, time))));
            return place;
        }
    }
}
