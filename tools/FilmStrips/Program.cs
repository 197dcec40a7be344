/*
 * Turns the words after the picture's path into rows, which Sheet.Save then draws. A word with an
 * equals sign sets a weapon for all rows, wherever it stands; any other is a pattern that yields a
 * row for each matching figure, skin and clip. The exit code is 2 if arguments are missing or
 * nothing matches.
 */
using System.IO.Enumeration;
using Engine.Drawing;
using Engine.Skeletons;
using Engine.Storage;
using FilmStrips;

// Draws clips of packed figures to a picture, one row per clip, from its start to its end.
if (args.Length < 2)
{
    Console.Error.WriteLine("""
        usage: FilmStrips PICTURE.png FIGURE[@SKIN][:CLIP] ... [slot=WEAPON ...]
          FilmStrips run.png "zeduz:katana/run*" "goblin-*:run"   * and ? are wildcards
          FilmStrips blend.png "zeduz:katana/run>katana/dash"      the first frames after a change
          FilmStrips skins.png "rovo@06010402:bow/idle/fight" bow=07030402
        """);
    return 2;
}

SpriteLibrary.Open(Path.Combine(ContentFolder.Path, "art"));
SkeletonLibrary.Open(Path.Combine(ContentFolder.Path, "skeletons"));

// Naming a slot twice throws, because ToDictionary refuses duplicate keys.
var weapons = args.Skip(1).Where(word => word.Contains('=')).Select(word => word.Split('=')).ToDictionary(pair => pair[0], pair => pair[1]);
var rows = new List<StripRow>();
foreach (var request in args.Skip(1).Where(word => !word.Contains('=')))
{
    // Without exactly one colon, the whole word is the figure and all clips match.
    var (name, clip) = request.Split(':') is [var left, var right] ? (left, right) : (request, "*");
    var before = "";
    // For "katana/run>katana/dash", before is "katana/run" and clip "katana/dash". Only clip is
    // matched with wildcards; before is passed on as written.
    if (clip.Split('>') is [var former, var next]) (before, clip) = (former, next);
    var (figure, skin) = name.Split('@') is [var plainName, var dress] ? (plainName, dress) : (name, Skeleton.PlainSkin);
    foreach (var data in SkeletonLibrary.Names.Where(other => FileSystemName.MatchesSimpleExpression(figure, other)).Select(SkeletonLibrary.Get))
        foreach (var dressed in data.SkinNames.Where(other => FileSystemName.MatchesSimpleExpression(skin, other)))
            foreach (var action in data.ClipNames.Where(other => FileSystemName.MatchesSimpleExpression(clip, other)))
                rows.Add(new StripRow(data, dressed, before, action, weapons));
}
if (rows.Count == 0)
{
    Console.Error.WriteLine($"no figure has such a clip. FIGURE alone draws all of its clips; there are {string.Join(", ", SkeletonLibrary.Names)}");
    return 2;
}
Sheet.Save(rows, args[0]);
Console.WriteLine($"{rows.Count} clips in {args[0]}");
return 0;
