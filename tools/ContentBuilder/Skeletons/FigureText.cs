using System.IO.Enumeration;
using System.Numerics;

namespace ContentBuilder.Skeletons;

/// <summary>A figure in its text form: its drawing, its clips, pieces that follow others, and what can be replaced.</summary>
sealed class FigureText
{
    public required string File { get; init; }
    public string Name => Path.GetFileNameWithoutExtension(File);

    /// <summary>The line that names the drawing; null if there is none.</summary>
    public TextLine? Drawing { get; private set; }

    /// <summary>Files of clips, each with a rate and the names of clips to use; without names, all. Later clips replace earlier ones.</summary>
    public List<(TextLine Line, string Set, float Rate, string[] Names)> Clips { get; } = [];

    /// <summary>Speeds of walking clips, whose rate is adjusted to them.</summary>
    public List<(float Speed, string[] Names)> Speeds { get; } = [];

    /// <summary>Pieces that turn by a share of another joint's angle, or of a track that clips define only for this.</summary>
    public Dictionary<string, (TextLine Line, string Leader, float Share)> Follows { get; } = [];

    /// <summary>Pieces of cloth, hair and the like, see <see cref="Engine.Skeletons.Bone.IsLoose"/>.</summary>
    public List<string> Loose { get; } = [];

    /// <summary>Pieces whose pictures can be replaced together, such as a weapon.</summary>
    public List<(TextLine Line, string Name, string[] Pieces)> Slots { get; } = [];

    /// <summary>
    /// Other drawings for the whole figure, or "piece=drawing" for a single piece. A * stands for several skins.
    /// </summary>
    public List<(TextLine Line, string Name, string Drawing)> Skins { get; } = [];

    /// <summary>Patterns for the drawings that can be put into slots.</summary>
    public List<(TextLine Line, string Drawings)> Attachments { get; } = [];

    /// <summary>Named points on pieces, with their angle in degrees.</summary>
    public List<(TextLine Line, string Name, string Piece, Vector2 Place, float Turn)> Points { get; } = [];

    /// <summary>Other figures in this one. Each is shown while one of its clips plays.</summary>
    public List<(TextLine Line, string Figure, string[] Names)> Members { get; } = [];

    /// <summary>Reads a figure's file. Lines with mistakes are skipped and reported to <paramref name="packing"/>.</summary>
    public static FigureText Read(string file, Packing packing)
    {
        var figure = new FigureText { File = file };
        TextLine.ReadAll(file, packing, line => figure.Read(line, packing));
        return figure;
    }

    void Read(TextLine line, Packing packing)
    {
        switch (line.Kind)
        {
            case "body":
                var body = Path.Combine(Path.GetDirectoryName(File)!, "..", "bodies", line.Word(1, "a name") + ".txt");
                if (!System.IO.File.Exists(body)) throw new FormatException($"there is no body \"{line.Words[1]}\" in content/skeletons/bodies");
                TextLine.ReadAll(Path.GetFullPath(body), packing, inner => Read(inner, packing));
                break;
            case "drawing": Drawing = line; line.Word(1, "a file below content/art"); break;
            case "clips": ReadClips(line); break;
            case "speed": Speeds.Add((line.NumberAt(1, "units a second"), line.Words[2..])); break;
            case "follow": Follows[line.Word(1, "a piece")] = (line, line.Word(2, "what it follows"), line.NumberAt(3, "a share")); break;
            case "loose": Loose.AddRange(line.Words[1..]); break;
            case "slot":
                Slots.Add((line, line.Word(1, "a name"), line.Words.Length > 2 ? line.Words[2..] : throw new FormatException("\"slot\" needs pieces")));
                break;
            case "skin": Skins.Add((line, line.Word(1, "a name"), line.Word(2, "a drawing"))); break;
            case "attachments": Attachments.Add((line, line.Word(1, "drawings"))); break;
            case "point": ReadPoint(line); break;
            case "member": Members.Add((line, line.Word(1, "a figure"), line.Words[2..])); break;
            default: throw new FormatException($"a figure has no \"{line.Kind}\"");
        }
    }

    void ReadClips(TextLine line)
    {
        var rate = 1f;
        var names = line.Words[2..];
        if (names is [['x', .. var number], ..] && float.TryParse(number, out _)) (rate, names) = (TextLine.ParseNumber(number), names[1..]);
        Clips.Add((line, line.Word(1, "a file of clips"), rate, names));
    }

    void ReadPoint(TextLine line)
    {
        var (x, y) = TextLine.ParsePair(line.Word(3, "a place, x,y"), ',');
        Points.Add((line, line.Word(1, "a name"), line.Word(2, "a piece"), new Vector2(x, y), line.Words.Length > 4 ? line.NumberAt(4, "") : 0));
    }

    /// <summary>Whether the name matches one of the patterns, with * and ? as wildcards.</summary>
    public static bool Matches(IReadOnlyCollection<string> patterns, string name) =>
        patterns.Any(pattern => FileSystemName.MatchesSimpleExpression(pattern, name, ignoreCase: false));
}
