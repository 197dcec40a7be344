using System.Text.RegularExpressions;
using Game.Tests.Content;

namespace Game.Tests;

/// <summary>
/// Code of the game may use its own storey and those below. To reach something above, it raises an event, returns a result
/// or declares an interface that the upper storey implements.
/// </summary>
public sealed partial class StoreyTests
{
    static readonly string[] storeys = ["Core", "Shell", "Fight", "Journey", "Village"];   // from the ground up

    static readonly string code = Path.Combine(TableCheckTests.Repository, "src", "Game");

    /// <summary>
    /// The storey of each part of the save. The save lists parts of all storeys, but code may use only those of its own and below.
    /// </summary>
    static readonly Dictionary<string, int> partsOfTheSave = typeof(SaveParts).GetMethods().Where(static part => part.Name.StartsWith("get_"))
        .ToDictionary(static part => part.Name[4..], static part =>
            StoreyOf((part.ReturnType.GenericTypeArguments is [var one] ? one : part.ReturnType).Namespace!.Split('.')[1]));

    static int StoreyOf(string name) => Array.IndexOf(storeys, name);

    [Fact]
    public void Code_uses_nothing_of_a_higher_storey()
    {
        var uses = from storey in storeys
                   from file in Directory.GetFiles(Path.Combine(code, storey), "*.cs", SearchOption.AllDirectories)
                   from Match name in Names().Matches(File.ReadAllText(file))
                   let known = name.Groups["storey"] is { Success: true } named ? StoreyOf(named.Value) : partsOfTheSave.GetValueOrDefault(name.Value)
                   where known > StoreyOf(storey)
                   select $"{Path.GetRelativePath(code, file)} uses {name.Value}";

        Assert.True(!uses.Any(), string.Join('\n', uses.Distinct()));
    }

    [Fact]
    public void Dungeon_run_does_not_know_the_modes_that_use_it() =>
        Assert.DoesNotContain(FilesIn("Journey", "Dungeon"), static file => File.ReadAllText(file).Contains("DungeonModes"));

    /// <summary>Only the stages in its folder "Flow" do: they spawn both.</summary>
    [Fact]
    public void Combat_does_not_know_hunters_and_enemies()
    {
        var files = FilesIn("Fight", "Combat").Except(FilesIn("Fight", "Combat", "Flow"));
        Assert.DoesNotContain(files, static file => File.ReadAllText(file) is var text && (text.Contains("Fight.Hunters") || text.Contains("Fight.Enemies")));
    }

    [Fact]
    public void Folders_of_tests_match_those_of_the_code()
    {
        var tests = Path.Combine(TableCheckTests.Repository, "tests", "Game.Tests");
        var unmatched = storeys.SelectMany(storey => Directory.GetDirectories(Path.Combine(tests, storey), "*", SearchOption.AllDirectories))
            .Select(folder => Path.GetRelativePath(tests, folder)).Where(static folder => !Directory.Exists(Path.Combine(code, folder)));
        Assert.Empty(unmatched);
    }

    static string[] FilesIn(params string[] folders) => Directory.GetFiles(Path.Combine([code, .. folders]), "*.cs", SearchOption.AllDirectories);

    /// <summary>Namespaces of the game, with or without their first word, and single words, which may name parts of the save.</summary>
    [GeneratedRegex(@"(\bGame\.(?<storey>Core|Shell|Fight|Journey|Village)(\.\w+)*|(?<![\w.])(?<storey>Core|Shell|Fight|Journey|Village)(\.[A-Z]\w*)+)|\w+")]
    private static partial Regex Names();
}
