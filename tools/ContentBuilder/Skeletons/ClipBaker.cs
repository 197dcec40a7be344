using System.Numerics;
using System.Text.RegularExpressions;
using ContentBuilder.Art;
using Engine.Skeletons;

namespace ContentBuilder.Skeletons;

/// <summary>Converts clips from their text form to rows of joint values for one figure.</summary>
sealed partial class ClipBaker(JointedDrawing drawing, FigureJoints joints, float scale)
{
    const float StillDegrees = 0.02f;   // joints that turn less do not count as turning
    const float StillUnits = 0.02f;   // joints that move less do not count as moving, in drawing units

    /// <summary>The added clips. Turns and places have a value per piece for each of the times.</summary>
    readonly List<(string Name, ClipText Clip, float Rate, float[] Times, float[] Turns, Vector2[] Places)> addedClips = [];
    readonly List<int> hideablePieces = [];   // pieces that are shown and hidden, in the order of their bits
    readonly WalkingSpeed walkingSpeed = new(drawing, joints);

    /// <summary>Indices of the pieces that turn in any clip.</summary>
    public int[] TurnedBones { get; private set; } = [];

    /// <summary>Indices of the pieces whose joint moves in any clip.</summary>
    public int[] MovedBones { get; private set; } = [];

    /// <summary>The walking speed of a clip at its normal rate, in world units per second.</summary>
    public float GroundSpeed(ClipText clip) => walkingSpeed.SpeedOf(clip) * scale;

    /// <summary>Calculates all joints of a clip that is played at a rate.</summary>
    public void Add(string name, ClipText clip, float rate)
    {
        var length = clip.Length / rate;
        var count = Math.Max(2, (int)MathF.Ceiling(length * Clip.RowsPerSecond - 1e-3f) + 1);
        var times = Enumerable.Range(0, count).Select(i => i == count - 1 ? clip.Length : i * rate / Clip.RowsPerSecond).ToArray();
        var turns = new float[count * joints.Count];
        var places = new Vector2[count * joints.Count];
        var motion = joints.Play(clip);
        for (var row = 0; row < count; row++)
            for (var piece = 0; piece < joints.Count; piece++)
            {
                turns[row * joints.Count + piece] = motion.TurnOf(piece, times[row]);
                places[row * joints.Count + piece] = motion.PlaceOf(piece, times[row]);
            }
        addedClips.Add((name, clip, rate, times, turns, places));
    }

    /// <summary>Finds the pieces that ever turn, move, or are shown and hidden. Call it after all clips were added.</summary>
    public void FindMovingPieces()
    {
        bool Any(int piece, Func<float, Vector2, bool> differs) => addedClips.Any(clip =>
            Enumerable.Range(0, clip.Times.Length).Any(row => differs(clip.Turns[row * joints.Count + piece], clip.Places[row * joints.Count + piece])));
        var all = Enumerable.Range(0, joints.Count);
        TurnedBones = [.. all.Where(piece => Any(piece, (turn, _) => MathF.Abs(turn - drawing.Pieces[piece].Angle) > StillDegrees))];
        MovedBones = [.. all.Where(piece => Any(piece, (_, place) => (place - drawing.Pieces[piece].Pivot).Length() > StillUnits))];

        var ever = addedClips.SelectMany(clip => clip.Clip.Shows).SelectMany(show => show.Choices)
            .SelectMany(choice => Chosen(choice.Piece, choice.Choice)).Select(set => set.Piece);
        hideablePieces.AddRange(all.Where(piece => drawing.Pieces[piece].Hidden).Union(ever).Distinct().Order());
        if (hideablePieces.Count > 64) throw new InvalidDataException("more than 64 pieces are shown and hidden");
    }

    /// <summary>The bit that shows and hides a piece; -1 for a piece that is always shown.</summary>
    public int BitOf(int piece) => hideablePieces.IndexOf(piece);

    /// <summary>A bit for each piece that can be hidden; 1 if it is shown at rest.</summary>
    public ulong ShownAtRest => hideablePieces.Select((piece, bit) => drawing.Pieces[piece].Hidden ? 0 : 1ul << bit).Aggregate(0ul, (all, bit) => all | bit);

    /// <summary>Returns the clips. Call it after <see cref="FindMovingPieces"/>.</summary>
    public IEnumerable<Clip> Bake()
    {
        foreach (var (name, clip, rate, times, turns, places) in addedClips)
            yield return new Clip
            {
                Name = name,
                Duration = clip.Length / rate,
                GroundSpeed = clip.Loops ? GroundSpeed(clip) * rate : 0,
                Events = [.. clip.Events.OrderBy(mark => mark.Time).Select(mark => mark with { Time = mark.Time / rate })],
                Steps = [.. Steps(clip, rate)],
                Rows = [.. Enumerable.Range(0, times.Length).SelectMany(row =>
                    Row(turns.AsSpan(row * joints.Count, joints.Count), places.AsSpan(row * joints.Count, joints.Count)))],
            };
    }

    /// <summary>The values of all pieces that turn or move, at one moment: angles in radians, then positions.</summary>
    float[] Row(ReadOnlySpan<float> turns, ReadOnlySpan<Vector2> places)
    {
        var values = new List<float>();
        foreach (var bone in TurnedBones) values.Add(float.DegreesToRadians(turns[bone]));
        foreach (var bone in MovedBones) values.AddRange([places[bone].X, places[bone].Y]);
        return [.. values];
    }

    // Showing and hiding

    /// <summary>Which pieces are shown from which time on.</summary>
    IEnumerable<ShowStep> Steps(ClipText clip, float rate)
    {
        var shown = ShownAtRest;
        if (clip.Shows.Count == 0 || clip.Shows[0].Time > 0) yield return new ShowStep(0, shown);
        foreach (var (time, _, all) in clip.Shows.OrderBy(show => show.Time))
        {
            foreach (var (piece, visible) in all.SelectMany(choice => Chosen(choice.Piece, choice.Choice)))
                shown = visible ? shown | 1ul << BitOf(piece) : shown & ~(1ul << BitOf(piece));
            yield return new ShowStep(time / rate, shown);
        }
    }

    /// <summary>"katana=no" hides that piece; "face=calm" shows face-calm and hides all other faces. Pieces that the figure lacks are ignored.</summary>
    IEnumerable<(int Piece, bool Visible)> Chosen(string name, string choice)
    {
        if (choice is "yes" or "no")
        {
            if (joints.Find(name) is >= 0 and var piece) yield return (piece, choice == "yes");
            yield break;
        }
        if (joints.Find($"{name}-{choice}") < 0) yield break;
        for (var i = 0; i < joints.Count; i++)
            if (drawing.Pieces[i].Name.StartsWith(name + "-", StringComparison.Ordinal) && Word().IsMatch(drawing.Pieces[i].Name[(name.Length + 1)..]))
                yield return (i, drawing.Pieces[i].Name == $"{name}-{choice}");
    }

    [GeneratedRegex("^[a-z]+$")]
    private static partial Regex Word();
}
