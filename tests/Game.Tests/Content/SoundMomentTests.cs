/*
 * Searches the C# sources, templates, maps and clips as plain text with regular expressions; the
 * game itself is not run. In the catalogue, the first cell of a row is a sound file relative to
 * content/sounds and the second is the moment it belongs to. One test goes from the catalogue to
 * the game, using the patterns that Moments composes, and another goes back from literal calls in
 * the code to the catalogue. The remaining two look for unused sound files and for themes without
 * music.
 */
using System.Text.RegularExpressions;

namespace Game.Tests.Content;

/// <summary>Compares the catalogue of sounds with the game: each of its moments is played, and each played moment has a sound.</summary>
public sealed partial class SoundMomentTests
{
    /// <summary>
    /// Must stay above rows: static fields are initialised in the order of the text, and rows
    /// builds its path from this one.
    /// </summary>
    static readonly string sounds = Path.Combine(TableCheckTests.Repository, "content", "sounds");
    static readonly string[] code = Read("src/Game", "*.cs"), templates = Read("content/templates", "*.xml");
    /// <summary>
    /// Skips the headings and splits at plain commas, so the file and the moment must not contain a
    /// comma themselves.
    /// </summary>
    static readonly string[][] rows = [.. File.ReadLines(Path.Combine(sounds, "catalogue.csv")).Skip(1).Select(static row => row.Split(','))];

    /// <summary>
    /// Build output is left out, so that generated sources do not count as code that plays a sound.
    /// </summary>
    static string[] Read(string folder, string files) =>
        [.. Directory.GetFiles(Path.Combine(TableCheckTests.Repository, folder), files, SearchOption.AllDirectories)
            .Where(static file => !file.Contains("/obj/") && !file.Contains("/bin/")).Select(File.ReadAllText)];

    [Fact]
    public void Every_moment_in_the_catalogue_is_played()
    {
        // The group makes both anchors apply to the whole list of alternatives; without it, a
        // moment that merely contains one of the names would pass.
        var asked = new Regex($"^({string.Join('|', Moments().Distinct())})$");

        string[] silent = [.. rows.Select(static row => row[1]).Distinct().Where(moment => !asked.IsMatch(moment))];
        Assert.Empty(silent);
    }

    [Fact]
    public void Every_played_moment_has_a_sound()
    {
        var known = rows.Select(static row => row[1]).ToHashSet();

        // These names are literals, so they are compared exactly and not as patterns.
        var played = code.SelectMany(static text => Played().Matches(text)).Select(static match => match.Groups[1].Value);
        string[] unknown = [.. played.Distinct().Where(moment => !known.Contains(moment))];
        Assert.Empty(unknown);
    }

    [Fact]
    public void Every_sound_file_is_used()
    {
        // A template may name a sound file directly, without a row in the catalogue; such a file
        // counts as used too.
        var inTemplates = templates.SelectMany(static text => FileName().Matches(text)).Select(static match => match.Value);
        var named = rows.Select(static row => row[0]).Concat(inTemplates).ToHashSet();

        var files = Directory.GetFiles(sounds, "*.ogg", SearchOption.AllDirectories);
        // Catalogue and templates write paths with forward slashes, so the separators of Windows
        // are converted before comparing.
        string[] unused = [.. files.Select(static file => Path.GetRelativePath(sounds, file).Replace('\\', '/')).Where(file => !named.Contains(file))];
        Assert.Empty(unused);
    }

    [Fact]
    public void Every_theme_has_music_for_levels_and_dungeons()
    {
        var known = rows.Select(static row => row[1]).ToHashSet();

        var themes = Read("content/maps", "*.tmx").SelectMany(static map => Theme().Matches(map)).Select(static match => match.Groups[1].Value).Distinct();
        // The theme is passed as the message, so a failure tells which one lacks its music.
        Assert.All(themes, theme => Assert.True(known.Contains("StageTheme.stageMusic " + theme) && known.Contains("StageTheme.dungeonMusic " + theme), theme));
    }

    /// <summary>Patterns for all moments that the game asks for. Most names are written out; the others are composed of the parts below.</summary>
    static IEnumerable<string> Moments()
    {
        // Event names in the clips are combined with the figures of the templates below: an event
        // Step and a figure Wolf would give a pattern that matches "Wolf.StepSFX".
        var marks = Read("content/skeletons/clips", "*.txt").SelectMany(static text => Event().Matches(text));
        var events = string.Join('|', marks.Select(static match => match.Groups[1].Value).Distinct());
        // Dots are escaped before the variable part becomes ".+"; the other way round, that
        // wildcard would be escaped as well. "EffectManager {name}" turns into "EffectManager .+".
        foreach (var text in code.Concat(templates))
            foreach (Match name in Name().Matches(text)) yield return Part().Replace(name.Groups[1].Value.Replace(".", @"\."), ".+");

        foreach (var text in templates)
        {
            foreach (Match people in People().Matches(text)) yield return $@"{people.Groups[1]}\.({events})SFX";
            foreach (Match place in Place().Matches(text)) yield return $@"{place.Groups[1]}\.(ambienceSFX|theme)";
            foreach (Match effect in DressedEffect().Matches(text)) yield return $@"{effect.Groups[1].Value.Replace(".", @"\.")} \(effect index \d\)";
            foreach (Match ultimate in Ultimate().Matches(text)) yield return $@"{ultimate.Groups[1]}\.({AnyOf(UltimateMoment())}) \(effect index \d\)";
        }
        yield return $@"SoundPrefab\.clips ({AnyOf(Key())})";
        yield return $@"\w+ soundData\.({AnyOf(Voice())})";
    }

    /// <summary>A pattern for all names that this expression finds in the code.</summary>
    static string AnyOf(Regex what) => string.Join('|', code.SelectMany(text => what.Matches(text)).Select(static match => match.Groups[1].Value).Distinct());

    /// <summary>A name that is written out, as "CraftPanel.craftSFX", or that contains a variable, as "EffectManager {name}".</summary>
    [GeneratedRegex("""[$=([\s]"(?=[^"]*[. ])([A-Z]\w+(?:[. ]\w+)*(?: ?\{[\w.]+\}[\w.]*)?)["]""")]
    private static partial Regex Name();

    [GeneratedRegex(@"\{[^}]+\}")]
    private static partial Regex Part();

    /// <summary>
    /// The quote must follow the bracket directly, so an interpolated string is not matched, nor is
    /// a name with a space. Play("CraftPanel.craftSFX") gives CraftPanel.craftSFX.
    /// </summary>
    [GeneratedRegex("""\b(?:Play|PlayIfVisible|Loop|Clips?)\("([A-Z]\w+\.\w+)["]""")]
    private static partial Regex Played();

    [GeneratedRegex("name=\"theme\" value=\"(\\w+)\"")]
    private static partial Regex Theme();

    [GeneratedRegex(@"[\w/]+\.ogg")]
    private static partial Regex FileName();

    [GeneratedRegex("<FigureSounds of=\"(\\w+)\"")]
    private static partial Regex People();

    [GeneratedRegex(@"event [\d.]+ (\w+)")]
    private static partial Regex Event();

    [GeneratedRegex("<Ambience of=\"(\\w+)\"")]
    private static partial Regex Place();

    /// <summary>
    /// The leading space keeps the pattern from matching the end of a longer attribute name.
    /// </summary>
    [GeneratedRegex(" sound=\"([\\w.]+)\"")]
    private static partial Regex DressedEffect();

    [GeneratedRegex(" sounds=\"(\\w+EffectSO)\"")]
    private static partial Regex Ultimate();

    [GeneratedRegex("""\bPlaySound\("(\w+)"\)""")]
    private static partial Regex UltimateMoment();

    /// <summary>
    /// The word boundary excludes names that merely end in SFX.
    /// </summary>
    [GeneratedRegex(@"\bSFX\.(\w+)")]
    private static partial Regex Key();

    [GeneratedRegex(@"soundData\.(\w+)|CharacterSoundDataSO\.Of\(\w+\)\.(\w+)")]
    private static partial Regex Voice();
}
