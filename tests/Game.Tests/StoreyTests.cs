using System.Text.RegularExpressions;
using Game.Tests.Content;

namespace Game.Tests;

/// <summary>
/// The game stands in five storeys, and each knows itself and those below. Whoever needs something from above raises an
/// event, answers a result, or offers an interface that the upper storey fills.
/// </summary>
public sealed partial class StoreyTests
{
    static readonly string[] storeys = ["Core", "Shell", "Fight", "Journey", "Village"];   // from the ground up

    static readonly string code = Path.Combine(TableCheckTests.Repository, "src", "Game");

    /// <summary>
    /// The save names its parts of every storey, and stands above them all. A part is known to its own storey and those above.
    /// </summary>
    static readonly Dictionary<string, int> partsOfTheSave = typeof(SaveParts).GetMethods().Where(static part => part.Name.StartsWith("get_"))
        .ToDictionary(static part => part.Name[4..], static part =>
            StoreyOf((part.ReturnType.GenericTypeArguments is [var one] ? one : part.ReturnType).Namespace!.Split('.')[1]));

    static int StoreyOf(string name) => Array.IndexOf(storeys, name);

    [Fact]
    public void Nobody_looks_upwards()
    {
        var looks = from storey in storeys
                    from file in Directory.GetFiles(Path.Combine(code, storey), "*.cs", SearchOption.AllDirectories)
                    from Match name in Names().Matches(File.ReadAllText(file))
                    let known = name.Groups["storey"] is { Success: true } named ? StoreyOf(named.Value) : partsOfTheSave.GetValueOrDefault(name.Value)
                    where known > StoreyOf(storey)
                    select $"{Path.GetRelativePath(code, file)} knows {name.Value}";

        Assert.True(!looks.Any(), string.Join('\n', looks.Distinct()));
    }

    [Fact]
    public void Tests_stand_where_their_code_stands()
    {
        var tests = Path.Combine(TableCheckTests.Repository, "tests", "Game.Tests");
        var homeless = storeys.SelectMany(storey => Directory.GetDirectories(Path.Combine(tests, storey), "*", SearchOption.AllDirectories))
            .Select(folder => Path.GetRelativePath(tests, folder)).Where(static folder => !Directory.Exists(Path.Combine(code, folder)));
        Assert.Empty(homeless);
    }

    /// <summary>Namespaces of the game, also without their first word; and single words, which may be parts of the save.</summary>
    [GeneratedRegex(@"(\bGame\.(?<storey>Core|Shell|Fight|Journey|Village)(\.\w+)*|(?<![\w.])(?<storey>Core|Shell|Fight|Journey|Village)(\.[A-Z]\w*)+)|\w+")]
    private static partial Regex Names();
}
