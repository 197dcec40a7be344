using System.Text.RegularExpressions;

namespace Game.Tests.Content;

/// <summary>The catalogue of sounds and the game know each other: nothing waits in it for a moment that never comes.</summary>
public sealed partial class SoundMomentTests
{
    static readonly string sounds = Path.Combine(TableCheckTests.Repository, "content", "sounds");
    static readonly string[] code = Read("src/Game", "*.cs"), templates = Read("content/templates", "*.xml");
    static readonly string[][] rows = [.. File.ReadLines(Path.Combine(sounds, "catalogue.csv")).Skip(1).Select(static row => row.Split(','))];

    static string[] Read(string folder, string files) =>
        [.. Directory.GetFiles(Path.Combine(TableCheckTests.Repository, folder), files, SearchOption.AllDirectories)
            .Where(static file => !file.Contains("/obj/") && !file.Contains("/bin/")).Select(File.ReadAllText)];

    [Fact]
    public void Somebody_plays_every_moment()
    {
        var asked = new Regex($"^({string.Join('|', Moments().Distinct())})$");

        string[] silent = [.. rows.Select(static row => row[1]).Distinct().Where(moment => !asked.IsMatch(moment))];
        Assert.Empty(silent);
    }

    [Fact]
    public void Every_moment_that_is_played_has_a_sound()
    {
        var known = rows.Select(static row => row[1]).ToHashSet();

        var played = code.SelectMany(static text => Played().Matches(text)).Select(static match => match.Groups[1].Value);
        string[] unknown = [.. played.Distinct().Where(moment => !known.Contains(moment))];
        Assert.Empty(unknown);
    }

    [Fact]
    public void Every_file_serves_something()
    {
        var inTemplates = templates.SelectMany(static text => FileName().Matches(text)).Select(static match => match.Value);
        var named = rows.Select(static row => row[0]).Concat(inTemplates).ToHashSet();

        var files = Directory.GetFiles(sounds, "*.ogg", SearchOption.AllDirectories);
        string[] idle = [.. files.Select(static file => Path.GetRelativePath(sounds, file).Replace('\\', '/')).Where(file => !named.Contains(file))];
        Assert.Empty(idle);
    }

    [Fact]
    public void Every_land_has_its_music()
    {
        var known = rows.Select(static row => row[1]).ToHashSet();

        var lands = Read("content/maps", "*.tmx").SelectMany(static map => Land().Matches(map)).Select(static match => match.Groups[1].Value).Distinct();
        Assert.All(lands, land => Assert.True(known.Contains("StageTheme.stageMusic " + land) && known.Contains("StageTheme.dungeonMusic " + land), land));
    }

    /// <summary>As patterns. Whoever asks for a moment writes its whole name, but for what the following tell.</summary>
    static IEnumerable<string> Moments()
    {
        var marks = Read("content/skeletons/clips", "*.txt").SelectMany(static text => Event().Matches(text));
        var events = string.Join('|', marks.Select(static match => match.Groups[1].Value).Distinct());
        foreach (var text in code.Concat(templates))
            foreach (Match name in Name().Matches(text)) yield return Part().Replace(name.Groups[1].Value.Replace(".", @"\."), ".+");

        foreach (var text in templates)
        {
            foreach (Match people in People().Matches(text)) yield return $@"{people.Groups[1]}\.({events})SFX";
            foreach (Match place in Place().Matches(text)) yield return $@"{place.Groups[1]}\.(ambienceSFX|theme)";
            foreach (Match effect in DressedEffect().Matches(text)) yield return $@"{effect.Groups[1].Value.Replace(".", @"\.")} \(effect index \d\)";
            foreach (Match ultimate in Ultimate().Matches(text)) yield return $@"{ultimate.Groups[1]}\.({Any(UltimateMoment())}) \(effect index \d\)";
        }
        yield return $@"SoundPrefab\.clips ({Any(Key())})";
        yield return $@"\w+ soundData\.({Any(Voice())})";
    }

    static string Any(Regex what) => string.Join('|', code.SelectMany(text => what.Matches(text)).Select(static match => match.Groups[1].Value).Distinct());

    /// <summary>"CraftPanel.craftSFX", and what begins like that and goes on with a name of its own, as "EffectManager {name}".</summary>
    [GeneratedRegex("""[$=([\s]"(?=[^"]*[. ])([A-Z]\w+(?:[. ]\w+)*(?: ?\{[\w.]+\}[\w.]*)?)["]""")]
    private static partial Regex Name();

    [GeneratedRegex(@"\{[^}]+\}")]
    private static partial Regex Part();

    [GeneratedRegex("""\b(?:Play|PlayInSight|Loop|Clips?)\("([A-Z]\w+\.\w+)["]""")]
    private static partial Regex Played();

    [GeneratedRegex("name=\"theme\" value=\"(\\w+)\"")]
    private static partial Regex Land();

    [GeneratedRegex(@"[\w/]+\.ogg")]
    private static partial Regex FileName();

    [GeneratedRegex("<FigureSounds of=\"(\\w+)\"")]
    private static partial Regex People();

    [GeneratedRegex(@"event [\d.]+ (\w+)")]
    private static partial Regex Event();

    [GeneratedRegex("<Ambience of=\"(\\w+)\"")]
    private static partial Regex Place();

    [GeneratedRegex(" sound=\"([\\w.]+)\"")]
    private static partial Regex DressedEffect();

    [GeneratedRegex(" sounds=\"(\\w+EffectSO)\"")]
    private static partial Regex Ultimate();

    [GeneratedRegex("""[^\w]Sound\("(\w+)"\)""")]
    private static partial Regex UltimateMoment();

    [GeneratedRegex(@"\bSFX\.(\w+)")]
    private static partial Regex Key();

    [GeneratedRegex(@"soundData\.(\w+)|CharacterSoundDataSO\.Of\(\w+\)\.(\w+)")]
    private static partial Regex Voice();
}
