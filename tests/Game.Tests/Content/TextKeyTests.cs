using System.Text.RegularExpressions;
using ContentBuilder.Tables;

namespace Game.Tests.Content;

/// <summary>Texts that the code asks for by a fixed key exist; a forgotten one would only ever show in English.</summary>
public sealed partial class TextKeyTests
{
    [Fact]
    public void Every_text_that_the_code_names_is_in_the_table()
    {
        var repository = TableCheckTests.Repository;
        var known = CsvFile.Read(Path.Combine(repository, "content", "tables", "dataLocalization", "00-texts.csv")).Rows.Select(static row => row[0]).ToHashSet();

        var missing = from file in Directory.GetFiles(Path.Combine(repository, "src", "Game"), "*.cs", SearchOption.AllDirectories)
                      from Match call in FixedKey().Matches(File.ReadAllText(file))
                      let key = call.Groups[1].Value
                      where !known.Contains(key)
                      select $"{Path.GetFileName(file)}: {key}";

        Assert.Empty(missing);
    }

    /// <summary>A whole key in quotes, not one that goes on with a number.</summary>
    [GeneratedRegex(@"GetText\(\s*""([^""/]+/[^""]+)""\s*[,)]")]
    private static partial Regex FixedKey();
}
