/*
 * Proves that the content check finds slips by planting one in real content. A test copies a
 * template or map from the repository, spoils one line, saves it as "Slip" in a temporary folder,
 * and lets Assets.Check examine it together with the proper templates. The opened content and the
 * known text names are static state, so the constructor sets them and Dispose puts them back;
 * xUnit does both around every row.
 */
using ContentBuilder.Tables;
using Engine;
using Engine.Storage;
using Engine.Templates;
using Game.Core.Data.Localization;
using Game.Shell.Start;

namespace Game.Tests.Content;

/// <summary>Every build reports mistakes in templates and maps, including unknown names, with their line.</summary>
public sealed class BuildCheckTests : IDisposable
{
    static readonly string content = Path.Combine(TableCheckTests.Repository, "content");

    readonly string folder = Directory.CreateTempSubdirectory("slips").FullName;

    public BuildCheckTests()
    {
        GameContent.Open(ContentFolder.Path);
        // The first column holds the names of the texts. Without this set, the row with the
        // misspelt text name would have nothing to be compared with.
        NamesTextAttribute.Known = CsvFile.Read(Path.Combine(content, "tables/dataLocalization/00-texts.csv")).Rows.Select(static row => row[0]).ToHashSet();
    }

    public void Dispose()
    {
        Directory.Delete(folder, recursive: true);
        // The test has pointed Assets at the temporary folder, which is gone now, so the proper
        // content is opened again.
        GameContent.Open(ContentFolder.Path);
        NamesTextAttribute.Known = null;
    }

    /// <summary>
    /// Each row gives a file, a text that occurs in it, its replacement and a part of the expected
    /// message. The "5" shows that an enum must be given by name, and the empty replacement that a
    /// required attribute is missed. In the last row the move itself exists, but the archer's
    /// figure lacks the clip for it.
    /// </summary>
    [Theory]
    [InlineData("maps/campaign/Platform Stage 1_1_2.tmx", "class=\"StageGround\"", "class=\"StageGruond\"", "there is no template \"StageGruond\"")]
    [InlineData("maps/campaign/Platform Stage 1_1_2.tmx", "name=\"hangs\"", "name=\"hang\"", "has no \"hang\"")]
    [InlineData("maps/campaign/Platform Stage 1_1_2.tmx", "x=\"1918\"", "x=\"left\"", "is no number")]
    [InlineData("maps/campaign/Platform Stage 1_1_2.tmx", "deco-signpost", "deco-singpost", "the theme \"forest\" has no \"deco-singpost\"")]
    [InlineData("templates/home/FirstSnow.xml", "eventType=\"Chirstmas\"", "eventType=\"5\"", "there are Default, Halloween, Chirstmas")]
    [InlineData("templates/stage/Spikes.xml", "col=\".\"", "", "SpikeDelay needs \"col\"")]
    // Names in texts
    [InlineData("templates/data/BuffCollection.xml", "effect=\"heal\"", "effect=\"heel\"", "there is no drawn effect \"heel\"")]
    [InlineData("templates/data/BuffCollection.xml", "icons/cards/7", "icons/cards/777", "there is no drawing \"icons/cards/777\"")]
    [InlineData("templates/data/HunterMoves.xml", "blade-glow-2", "blade-glow-9", "there is no drawn effect \"blade-glow-9\"")]
    [InlineData("templates/data/HunterMoves.xml", "KatanaSkill1EffectSO.slashSFX", "KatanaSkill1EffectSO.slash", "has nothing for \"KatanaSkill1EffectSO.slash\"")]
    [InlineData("templates/data/HunterMoves.xml", "comboName=\"combo_3\"", "comboName=\"combo_9\"", "the figure \"zeduz\" has no clip \"katana/normal_attack/combo_9\"")]
    [InlineData("templates/data/SideQuestCollection.xml", "maybug/idle", "maybug/idol", "the figure \"speaker\" has no clip \"maybug/idol\"")]
    [InlineData("templates/data/TutorialData.xml", "zeduz:Tut/Finish2", "zeduz:Tut/Finsh2", "there is no text \"Tut/Finsh2\"")]
    [InlineData("templates/fighters/GoblinArcher.xml", "sounds=\"goblin_archer\"", "sounds=\"goblin_acher\"", "has nothing for \"goblin_acher\"")]
    [InlineData("templates/fighters/GoblinArcher.xml", "moves=\"GoblinArcherAttack1, ", "moves=\"MutantBomberMotolov, ", "the figure \"goblin-archer\" has no clip \"attack/mutant/combo_1_1\"")]
    public void Mistake_in_a_template_or_map_is_reported_with_its_line(string file, string text, string mistake, string message)
    {
        var lines = File.ReadAllLines(Path.Combine(content, file));
        // The first line with the text is spoiled. If the content no longer holds the text, the
        // index is -1 and the next line throws, so the row must then be adapted.
        var line = Array.FindIndex(lines, one => one.Contains(text));
        lines[line] = lines[line].Replace(text, mistake);
        // Keeps the extension, because templates and maps are different formats.
        File.WriteAllLines(Path.Combine(folder, "Slip" + Path.GetExtension(file)), lines);

        using var world = new World();
        Assets.Open(Path.Combine(ContentFolder.Path, "templates"), folder);
        List<(int Line, string Reason)> reports = [];
        // A mistake may be reported through the callback or thrown as an XmlException; both are
        // gathered as line and reason.
        try { Assets.Check("Slip", (place, reason) => reports.Add((place.Line, reason))); }
        catch (System.Xml.XmlException error) { reports.Add((error.LineNumber, error.Message)); }
        Assert.Contains(reports, one => line + 1 - one.Line is >= 0 and < 5 && one.Reason.Contains(message));   // in a map, where the object begins
    }
}
