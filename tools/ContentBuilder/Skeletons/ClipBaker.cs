using System.Text.RegularExpressions;
using ContentBuilder.Art;
using Engine.Skeletons;

namespace ContentBuilder.Skeletons;

/// <summary>Turns written clips into rows of joint values for one figure.</summary>
sealed partial class ClipBaker(PuppetFile drawing, Puppet puppet, float scale)
{
    const float StillDegrees = 0.02f;
    const float StillUnits = 0.02f;

    readonly List<(string Name, ClipText Clip, float Rate, float[] Times, float[] Turns, System.Numerics.Vector2[] Places)> raw = [];
    readonly List<int> choices = [];

    public int[] TurnedBones { get; private set; } = [];
    public int[] MovedBones { get; private set; } = [];

    /// <summary>Works out all joints of a clip that is played at some speed.</summary>
    public void Add(string name, ClipText clip, float rate)
    {
        var length = clip.Length / rate;
        var count = Math.Max(2, (int)MathF.Ceiling(length * Clip.RowsPerSecond - 1e-3f) + 1);
        var times = Enumerable.Range(0, count).Select(i => i == count - 1 ? clip.Length : i * rate / Clip.RowsPerSecond).ToArray();
        var turns = new float[count * puppet.Count];
        var places = new System.Numerics.Vector2[count * puppet.Count];
        var motion = puppet.Play(clip);
        for (var row = 0; row < count; row++)
            for (var piece = 0; piece < puppet.Count; piece++)
            {
                turns[row * puppet.Count + piece] = motion.TurnOf(piece, times[row]);
                places[row * puppet.Count + piece] = motion.PlaceOf(piece, times[row]);
            }
        raw.Add((name, clip, rate, times, turns, places));
    }

    /// <summary>Finds out what moves at all, and what is ever shown or hidden.</summary>
    public void Settle()
    {
        bool Any(int piece, Func<float, System.Numerics.Vector2, bool> differs) => raw.Any(clip =>
            Enumerable.Range(0, clip.Times.Length).Any(row => differs(clip.Turns[row * puppet.Count + piece], clip.Places[row * puppet.Count + piece])));
        var all = Enumerable.Range(0, puppet.Count);
        TurnedBones = [.. all.Where(piece => Any(piece, (turn, _) => MathF.Abs(turn - drawing.Pieces[piece].Angle) > StillDegrees))];
        MovedBones = [.. all.Where(piece => Any(piece, (_, place) => (place - drawing.Pieces[piece].Pivot).Length() > StillUnits))];

        var ever = raw.SelectMany(clip => clip.Clip.Shows).SelectMany(show => show.Choices).SelectMany(choice => Chosen(choice.Piece, choice.Choice)).Select(set => set.Piece);
        choices.AddRange(all.Where(piece => drawing.Pieces[piece].Hidden).Union(ever).Distinct().Order());
        if (choices.Count > 64) throw new InvalidDataException("more than 64 pieces are shown and hidden");
    }

    public int BitOf(int piece) => choices.IndexOf(piece);

    public ulong ShownAtRest => choices.Select((piece, bit) => drawing.Pieces[piece].Hidden ? 0 : 1ul << bit).Aggregate(0ul, (all, bit) => all | bit);

    public IEnumerable<Clip> Bake()
    {
        foreach (var (name, clip, rate, times, turns, places) in raw)
            yield return new Clip
            {
                Name = name,
                Duration = clip.Length / rate,
                GroundSpeed = clip.Loops ? GroundSpeed(clip) * rate : 0,
                Events = [.. clip.Events.OrderBy(mark => mark.Time).Select(mark => mark with { Time = mark.Time / rate })],
                Steps = [.. Steps(clip, rate)],
                Rows = [.. Enumerable.Range(0, times.Length).SelectMany(row => Row(turns.AsSpan(row * puppet.Count, puppet.Count), places.AsSpan(row * puppet.Count, puppet.Count)))],
            };
    }

    float[] Row(ReadOnlySpan<float> turns, ReadOnlySpan<System.Numerics.Vector2> places)
    {
        var values = new List<float>();
        foreach (var bone in TurnedBones) values.Add(float.DegreesToRadians(turns[bone]));
        foreach (var bone in MovedBones) values.AddRange([places[bone].X, places[bone].Y]);
        return [.. values];
    }

    // Showing and hiding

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

    /// <summary>"katana=no" hides that piece; "face=calm" shows face-calm and hides its sisters. What a figure lacks changes nothing.</summary>
    IEnumerable<(int Piece, bool Visible)> Chosen(string name, string choice)
    {
        if (choice is "yes" or "no")
        {
            if (puppet.Find(name) is >= 0 and var piece) yield return (piece, choice == "yes");
            yield break;
        }
        if (puppet.Find($"{name}-{choice}") < 0) yield break;
        for (var i = 0; i < puppet.Count; i++)
            if (drawing.Pieces[i].Name.StartsWith(name + "-", StringComparison.Ordinal) && Word().IsMatch(drawing.Pieces[i].Name[(name.Length + 1)..]))
                yield return (i, drawing.Pieces[i].Name == $"{name}-{choice}");
    }

    [GeneratedRegex("^[a-z]+$")]
    private static partial Regex Word();

    // Walking

    /// <summary>The speed at which the foot that carries the weight moves backwards: so fast must the figure go that it stands.</summary>
    public float GroundSpeed(ClipText clip)
    {
        const int Steps = 120;
        var feet = Enumerable.Range(0, puppet.Count).Where(i => drawing.Pieces[i].Name is ['f', 'o', 'o', 't', '-', ..] or ['t', 'u', 'r', 't', 'l', 'e', '-', 'f', 'o', 'o', 't', '-', ..]).ToArray();
        if (feet.Any(foot => drawing.Pieces[foot].Name.StartsWith("turtle", StringComparison.Ordinal)))
            feet = [.. feet.Where(foot => drawing.Pieces[foot].Name.StartsWith("turtle", StringComparison.Ordinal))];
        if (feet.Length == 0) return 0;

        var motion = puppet.Play(clip);
        var paths = feet.Select(foot => Enumerable.Range(0, Steps + 1).Select(i => motion.OnStage(foot, clip.Length * i / Steps)).ToArray()).ToArray();
        var speeds = new List<float>();
        foreach (var path in paths)
        {
            var lowest = path.Max(place => place.Y);
            for (var i = 0; i < Steps; i++)
                if (path[i].Y > lowest - 3 && path[i + 1].Y > lowest - 3) speeds.Add((path[i].X - path[i + 1].X) * Steps / clip.Length);
        }
        if (speeds.Count == 0) return 0;
        speeds.Sort();
        var speed = speeds[speeds.Count / 2] / Skeleton.UnitsPerWorldUnit * scale;
        return speed > 0.25f ? speed : 0;
    }
}
