/*
 * Plants a slip in a copy of a real campaign map and expects the check to name the place and the
 * reason. The copy goes to a temporary folder that is opened beside the proper templates, and
 * callback reports and XML exceptions end up in one list of texts.
 */
using System.Text.RegularExpressions;
using Engine;
using Engine.Storage;
using Engine.Templates;
using Game.Shell.Start;

namespace Game.Tests.Content;

/// <summary>A slip in a map is answered with its line when the map is built for the check.</summary>
public sealed class MapCheckTests : IDisposable
{
    readonly string folder = Directory.CreateTempSubdirectory("maps").FullName;

    public void Dispose() => Directory.Delete(folder, recursive: true);

    [Theory]
    [InlineData("class=\"StageGround\"", "class=\"StageGruond\"", "there is no template \"StageGruond\"")]
    [InlineData("name=\"hangs\"", "name=\"hang\"", "has no \"hang\"")]
    [InlineData("x=\"1918\"", "x=\"left\"", "is no number")]
    public void A_slip_in_a_map_is_answered_with_its_line(string text, string slip, string answer)
    {
        GameContent.Open(ContentFolder.Path);
        var map = Path.Combine(TableCheckTests.Repository, "content", "maps", "campaign", "Platform Stage 1_1_2.tmx");
        var lines = File.ReadAllLines(map);
        var line = Array.FindIndex(lines, one => one.Contains(text));
        // The text must occur in the map, or the index is -1 and this throws.
        lines[line] = lines[line].Replace(text, slip);
        File.WriteAllLines(Path.Combine(folder, "Slip.tmx"), lines);

        using var world = new World();
        Assets.Open(Path.Combine(ContentFolder.Path, "templates"), folder);
        List<string> answers = [];
        try { Assets.Check("Slip", (place, reason) => answers.Add($"{place.Line}: {reason}")); }
        catch (System.Xml.XmlException error) { answers.Add($"{error.LineNumber}: {error.Message}"); }
        // Accepts the spoiled line or one of the two before it: index 41 allows 42, 41 and 40. The
        // answer is escaped, so its characters are taken literally within the pattern.
        Assert.Contains(answers, one => Regex.IsMatch(one, $"^({line + 1}|{line - 1}|{line}): .*{Regex.Escape(answer)}"));
        // Opens the proper content again, since Assets was pointed at the temporary folder.
        GameContent.Open(ContentFolder.Path);
    }
}
