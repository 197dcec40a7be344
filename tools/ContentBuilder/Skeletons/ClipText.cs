using Engine.Skeletons;

namespace ContentBuilder.Skeletons;

/// <summary>A clip in its text form: its events, and the movement of each joint.</summary>
sealed class ClipText(TextLine line, string name, float length, bool loops)
{
    public TextLine Line { get; } = line;   // its first one, for messages
    public string Name { get; } = name;
    public float Length { get; } = length;   // seconds
    public bool Loops { get; } = loops;
    public List<AnimationEvent> Events { get; } = [];

    /// <summary>What is shown from a time on: a piece with "yes" or "no", or a group of pieces with the chosen one.</summary>
    public List<(float Time, TextLine Line, (string Piece, string Choice)[] Choices)> Shows { get; } = [];

    /// <summary>Angles in degrees by joint. "+head" is added to the angle at rest, "head.x" moves the joint off its pivot, "at.x" places the hip.</summary>
    public Dictionary<string, Track> Tracks { get; } = [];
}

/// <summary>A file of clips for one or more figures.</summary>
sealed class ClipSet
{
    public Dictionary<string, ClipText> Clips { get; } = [];   // by name; a clip can have several

    public static ClipSet Read(string file, Packing packing)
    {
        var set = new ClipSet();
        ClipText? clip = null;
        TextLine.ReadAll(file, packing, line =>
        {
            if (line.Kind == "clip") clip = set.Begin(line);
            else if (clip != null) ReadPart(clip, line);
            else throw new FormatException("a file of clips must begin with \"clip NAME SECONDS\"");
        });
        if (set.Clips.Count == 0) packing.Problem(file, 1, "there is no clip in this file");
        return set;
    }

    /// <summary>Starts a new clip, or gives one from above a second name.</summary>
    ClipText Begin(TextLine line)
    {
        var name = line.Word(1, "a name");
        ClipText clip;
        if (line.Word(2, "its length in seconds") == "=")
        {
            var other = line.Word(3, "the clip that it equals");
            if (!Clips.TryGetValue(other, out clip!)) throw new FormatException($"there is no clip \"{other}\" above");
        }
        else
        {
            clip = new ClipText(line, name, line.NumberAt(2, "its length in seconds"), line.Words.ElementAtOrDefault(3) == "loop");
            if (clip.Length <= 0) throw new FormatException("a clip must last longer than 0 seconds");
        }
        if (!Clips.TryAdd(name, clip)) throw new FormatException($"clip \"{name}\" appears twice");
        return clip;
    }

    /// <summary>Reads one of the lines below a clip's first one: an event, pieces to show, a key or a curve.</summary>
    static void ReadPart(ClipText clip, TextLine line)
    {
        switch (line.Kind)
        {
            case "event": ReadEvent(clip, line); break;
            case "show": ReadShow(clip, line); break;
            case "key": ReadKey(clip, line); break;
            case "curve": ReadCurve(clip, line); break;
            default: throw new FormatException($"a clip has no \"{line.Kind}\"; write event, show, key or curve");
        }
    }

    /// <summary>Returns the time, or throws if it is outside of the clip.</summary>
    static float Time(ClipText clip, float time) =>
        time >= 0 && time <= clip.Length + 1e-3f ? time
            : throw new FormatException($"{time} s is outside of clip \"{clip.Name}\", which lasts {clip.Length} s");

    static void ReadEvent(ClipText clip, TextLine line)
    {
        var time = Time(clip, line.NumberAt(1, "a time"));
        var name = line.Word(2, "a name");
        var numbers = 3;
        var text = "";
        if (line.Words.Length > 3 && !char.IsAsciiDigit(line.Words[3][0]) && line.Words[3][0] != '-') text = line.Words[numbers++];
        var whole = line.Words.Length > numbers ? line.NumberAt(numbers, "") : 0;
        var fraction = line.Words.Length > numbers + 1 ? line.NumberAt(numbers + 1, "") : 0;
        if (whole != (int)whole) throw new FormatException("an event's first number must be a whole one");
        clip.Events.Add(new AnimationEvent(time, name, text, (int)whole, fraction));
    }

    static void ReadShow(ClipText clip, TextLine line)
    {
        var time = Time(clip, line.NumberAt(1, "a time"));
        clip.Shows.Add((time, line, line.Words.Skip(2).Select(word => word.Split('=') is [var piece, var choice]
            ? (piece, choice) : throw new FormatException($"\"{word}\": write piece=yes, piece=no or group=choice")).ToArray()));
    }

    /// <summary>Reads the values of several joints at one time.</summary>
    static void ReadKey(ClipText clip, TextLine line)
    {
        var time = Time(clip, line.NumberAt(1, "a time"));
        var next = 2;
        var ease = Ease.Flow;
        if (line.Words.Length % 2 == 1)
        {
            if (!Enum.TryParse(line.Words[next++], ignoreCase: true, out ease))
                throw new FormatException($"there is no easing \"{line.Words[2]}\"; write line, in, out or hold, then joints with their values");
        }
        for (; next < line.Words.Length; next += 2)
        {
            var (joint, value) = (line.Words[next], line.Words[next + 1]);
            if (joint == "at")
            {
                var (x, y) = TextLine.ParsePair(value, ',');
                AddKey(clip, line, "at.x", new Key(time, x, ease));
                AddKey(clip, line, "at.y", new Key(time, y, ease));
            }
            else AddKey(clip, line, joint, new Key(time, TextLine.ParseNumber(value), ease));
        }
    }

    /// <summary>Reads the values of one joint at several times.</summary>
    static void ReadCurve(ClipText clip, TextLine line)
    {
        var joint = line.Word(1, "a joint");
        if (line.Words.Length < 3) throw new FormatException("a curve needs points: time:value");
        foreach (var word in line.Words.Skip(2))
        {
            var (time, value) = TextLine.ParsePair(word, ':');
            AddKey(clip, line, joint, new Key(Time(clip, time), value, Ease.Line));
        }
    }

    static void AddKey(ClipText clip, TextLine line, string joint, Key key)
    {
        if (!clip.Tracks.TryGetValue(joint, out var track)) clip.Tracks[joint] = track = new Track(line);
        if (track.Keys.Count > 0 && track.Keys[^1].Time > key.Time)
            throw new FormatException($"the times of \"{joint}\" must rise, but {key.Time} s follows {track.Keys[^1].Time} s");
        track.Keys.Add(key);
    }
}
