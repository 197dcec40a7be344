/*
 * Runs the packer's name checks on a private copy of the templates, first untouched and then with
 * one file deleted or one name misspelt. The constructor builds the copy in a temporary folder,
 * the theory damages it, and Check packs it and returns the problems. GameContent is opened
 * through a static call, so Dispose opens the shared content folder again for whatever runs next.
 */
using ContentBuilder;
using Engine.Storage;
using Engine.Templates;
using Game.Shell.Start;

namespace Game.Tests.Content;

/// <summary>Packing reports missing files and names that the game would otherwise look up in vain during play.</summary>
public sealed class NameCheckTests : IDisposable
{
    readonly string folder = Directory.CreateTempSubdirectory("names").FullName;

    public NameCheckTests()
    {
        GameContent.Open(ContentFolder.Path);   // the figures
        foreach (var file in Directory.GetFiles(Path.Combine(TableCheckTests.Repository, "content", "templates"), "*.xml", SearchOption.AllDirectories))
        {
            // The path stays relative to the repository, so the copy again begins with
            // content/templates, where Check looks for it.
            var copy = Path.Combine(folder, Path.GetRelativePath(TableCheckTests.Repository, file));
            Directory.CreateDirectory(Path.GetDirectoryName(copy)!);
            File.Copy(file, copy);
        }
    }

    public void Dispose()
    {
        Directory.Delete(folder, recursive: true);
        GameContent.Open(ContentFolder.Path);
    }

    [Theory]
    [InlineData("popups/SettingPanel.xml", null, "", "content/templates(1): error: the page SettingPanel needs its template SettingPanel.xml")]
    [InlineData("holidays/ChristmasPanel.xml", null, "", "content/templates(1): error: the page ChristmasPanel needs its template ChristmasPanel.xml")]
    [InlineData("data/SideQuestCollection.xml", "zeduz:SideQuest", "zaduz:SideQuest", "SideQuestCollection.xml(5): error: there is no speaker \"zaduz\"")]
    public void Missing_template_or_speaker_is_reported(string file, string? text, string mistake, string message)
    {
        // The untouched copy must give no problems, so that the one found below can only come from
        // the damage.
        Assert.Empty(Check());
        var path = Path.Combine(folder, "content", "templates", file);
        // Without a text to replace, the case is about a missing file and its mistake stays
        // unused.
        if (text == null) File.Delete(path);
        else File.WriteAllText(path, File.ReadAllText(path).Replace(text, mistake));

        Assert.Contains(Check(), problem => problem.Contains(message));
    }

    IReadOnlyList<string> Check()
    {
        var source = Path.Combine(folder, "content");
        // Opened again in each call, because the theory changes a file between its two calls.
        Assets.Open(Path.Combine(source, "templates"));
        var packing = new Packing(source, folder, new SourceFiles(source, Path.Combine(folder, ".packed")));
        NameChecks.Run(packing);
        return packing.Problems;
    }
}
