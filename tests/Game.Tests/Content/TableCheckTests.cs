/*
 * Copies parts of the content folder to a temporary folder, makes one mistake in the copy, runs
 * TablesStep on it and expects a problem that names the place and the reason. CopyContent makes
 * the copy, Write changes one cell of a table, and Pack runs the step and returns its problems. A
 * test that damages something must copy first and pack last; one that only calls Pack gets a fresh
 * copy from it. The repository itself is only read, and its location, found here, also serves
 * other test classes.
 */
using System.Text.RegularExpressions;
using ContentBuilder;
using ContentBuilder.Tables;
using Engine.Templates;
using Game.Core.Data;

namespace Game.Tests.Content;

/// <summary>The game's tables pass every check, and each mistake made in a copy of them is reported with its place.</summary>
public sealed class TableCheckTests : IDisposable
{
    internal static readonly string Repository = FindRepository();

    /// <summary>
    /// xUnit creates a new instance for each case, so each has its own folder and never sees the
    /// damage done by another.
    /// </summary>
    readonly string folder = Directory.CreateTempSubdirectory("tables").FullName;

    public void Dispose()
    {
        Directory.Delete(folder, recursive: true);
        Assets.Open(folder);   // unloads the templates that the step has opened there
    }

    [Fact]
    public void Tables_of_the_game_pass_all_checks()
    {
        // Has to come first, because this call also writes the package that is read below.
        Assert.Empty(Pack());
        var tables = Directory.GetDirectories(Path.Combine(Repository, "content/tables"));
        // Each folder under content/tables is one table, so equal counts show that none was left
        // out of the package.
        Assert.Equal(tables.Length, GameConfigPackage.Read(Path.Combine(folder, "packed", GameConfigPackage.FileName)).Count);
    }

    [Fact]
    public void Every_text_is_translated()
    {
        // Reads the tables in the repository directly; nothing is changed, so no copy is needed.
        var untranslated = TextChecks.Untranslated(Path.Combine(Repository, "content")).ToList();
        // The texts are joined into the message, so that a failure lists them and not just their
        // number.
        Assert.True(untranslated.Count == 0, string.Join('\n', untranslated));
    }

    [Theory]
    // Form
    [InlineData("dataGameConfig/04-combat.csv", 2, "A", "fast", "is not a number")]
    [InlineData("dataShop/04-craft-materials.csv", 3, "E", "2.0", "is not a whole number")]
    [InlineData("dataConquest/00-conquests.csv", 1, "A", "name", "there is no column \"group\"")]
    // Items and rewards
    [InlineData("dataItemDictionary/00-items.csv", 3, "B", "100", "appears twice")]
    [InlineData("dataDailyGift/00-days.csv", 2, "B", "09000000", "grants nothing")]
    [InlineData("dataConquest/00-conquests.csv", 2, "D", "04000009", "there is no item")]
    [InlineData("dataDailyGift/00-days.csv", 2, "B", "00000000", "the amount must be 1")]
    [InlineData("dataDailyGift/00-days.csv", 2, "B", "", "must not be blank")]
    [InlineData("dataShop/02-sub-weekly.csv", 2, "E", "", "must not be blank")]   // the items behind it would be lost
    // Fights
    [InlineData("dataChapterLevel/00-levels.csv", 2, "I", "99", "must be from 1 to")]
    [InlineData("dataChapterLevel/00-levels.csv", 2, "J", "201", "no stats for level 201")]
    [InlineData("dataChapterLevel/00-levels.csv", 2, "K", "2000000000", "must be 30 or less")]
    [InlineData("dataEnemyAttack/07-GoblinArcherAttack.csv", 2, "C", "0", "must be 1 or more")]
    [InlineData("dataEnemyAttack/07-GoblinArcherAttack.csv", 2, "D", "2", "never uses this move")]
    [InlineData("dataEnemyAttack/07-GoblinArcherAttack.csv", 2, "H", "70", "needs a second move")]
    [InlineData("dataEnemyAttack/07-GoblinArcherAttack.csv", 2, "F", "2 10;3", "cannot have effect 2")]
    [InlineData("dataGameInfo/08-katana-moves.csv", 6, "B", "45 45", "must be 5 numbers")]
    [InlineData("dataGameInfo/08-katana-moves.csv", 2, "C", "-1", "must be 1 or more")]
    [InlineData("dataGameInfo/08-katana-moves.csv", 4, "D", "1", "hits cannot have effect 1")]
    [InlineData("dataPlayerConfig/01-skill-upgrades.csv", 3, "B", "1", "must be higher than in the row before")]
    // Campaign and dungeons
    [InlineData("dataChapterLevel/01-rewards.csv", 2, "A", "1-9-1", "there is no level")]
    [InlineData("dataChapterLevel/02-star-tasks.csv", 2, "C", "99", "such enemies")]
    [InlineData("dataDungeonMap/03-dungeon-0.csv", 2, "B", "99", "there is no difficulty")]
    [InlineData("dataDungeonMap/03-dungeon-0.csv", 6, "G", "1", "cannot have a side quest")]
    [InlineData("dataDungeonMap/03-dungeon-0.csv", 6, "C", "1", "must not be lower")]
    [InlineData("dataDungeonMap/01-side-quests.csv", 3, "A", "1", "must be 2")]
    [InlineData("dataDungeonMap/00-cards.csv", 2, "G", "10", "must be 10 for styles")]
    [InlineData("dataDungeonMap/00-cards.csv", 3, "A", "1", "card 1 appears twice")]
    [InlineData("dataDungeonMap/13-difficulty-01.csv", 2, "D", "12", "there is no spawn point 12")]
    [InlineData("dataChallengeDungeon/00-tiers.csv", 3, "C", "X", "must be x or blank")]
    [InlineData("dataChallengeDungeon/01-strengths.csv", 2, "A", "1", "must be 0 in the first row")]
    [InlineData("dataTower/00-season.csv", 2, "B", "0", "must be a time in ticks")]
    // Everything else
    [InlineData("dataGameConfig/02-wishes.csv", 2, "B", "90", "must add up to 100")]
    [InlineData("dataCraftingRecipe/00-recipes.csv", 10, "F", "3", "must be 0 or less")]
    [InlineData("dataShop/00-hot-daily.csv", 3, "A", "hot_daily_0", "another pack also has the id")]
    [InlineData("dataShop/22-merchant.csv", 2, "B", "energy", "must be coin or gem")]
    [InlineData("dataBattlePass/00-free-rewards.csv", 2, "C", "100,04000000", "must be the skin")]
    [InlineData("dataBattlePass/00-free-rewards.csv", 1, "H", "season 4", "needs a line in BattlePassCollectionDataSO.xml")]
    [InlineData("dataBattlePass/01-free-quests.csv", 2, "C", "15", "cannot be used here")]
    [InlineData("dataBattlePass/01-free-quests.csv", 2, "D", "0", "must be 1 or more")]
    [InlineData("dataGameConfig/06-energy.csv", 2, "A", "0", "1 or more")]
    [InlineData("dataGameConfig/11-gifts.csv", 5, "A", "DungeonRevife", "no feature uses this gift")]
    [InlineData("dataGameConfig/11-gifts.csv", 3, "B", "-1", "must be 1 or more")]
    [InlineData("dataCraftingRecipe/02-convert.csv", 4, "B", "04000009", "there is no item")]
    [InlineData("dataCraftingRecipe/02-convert.csv", 2, "D", "4", "cannot give more than it takes")]
    [InlineData("dataLocalization/00-texts.csv", 3, "A", "Common/NoInternet", "appears twice")]
    [InlineData("dataLocalization/00-texts.csv", 2, "A", "Common/NoInternett", "the game uses \"Common/NoInternet\"")]
    public void Mistake_in_a_table_is_reported_with_its_file_line_and_column(string file, int line, string column, string cell, string reason)
    {
        CopyContent();
        // The letter becomes an index from 0: "E" minus 'A' is 4, the fifth cell. This works for a
        // single capital letter only.
        Write(Path.Combine(folder, "content", "tables", file), line, column[0] - 'A', cell);

        var problems = Pack();

        // Place and reason must stand in the same problem; one mistake may cause further problems,
        // which are ignored here.
        Assert.Contains(problems, problem => problem.Contains($"{file}({line}): error: column {column}: ") && problem.Contains(reason));
        // A run that finds problems must not leave a package behind.
        Assert.False(File.Exists(Path.Combine(folder, "packed", GameConfigPackage.FileName)));
    }

    [Theory]
    [InlineData("templates/fighters/BurningSoldier.xml", 2, "id=\"25\"", "", "GoblinSoldier also has the id 1; 25 is free")]
    [InlineData("templates/fighters/BurningSoldier.xml", 2, "id=\"25\"", "id=\"99\"", "use 25 instead of 99")]
    [InlineData("templates/fighters/BurningSoldier.xml", 2, "MutantBurning", "Burning", "there is no move \"GoblinSoldierBurning\"")]
    [InlineData("templates/data/BuffCollection.xml", 6, "GrowHP_SO id=\"3\"", "GrowHP_SO id=\"2\"", "another card also has the id 2; 3 is free")]
    [InlineData("templates/data/BuffCollection.xml", 6, "GrowHP_SO id=\"3\"", "GrowHP_SO id=\"40\"", "card 40 needs a row")]
    [InlineData("templates/data/BuffCollection.xml", 3, "GrowHP_SO id=\"3\"", "GrowDef_SO id=\"3\"", "the card GrowHP_SO needs a line here")]
    [InlineData("templates/data/DungeonModeCollection.xml", 13, "holiday=\"Halloween\" title=\"Halloween/DungeonTitle0\"", "", "needs a holiday")]
    [InlineData("maps/dungeon/DungeonMap1_2.tmx", 85, "y=\"1573.6\"", "y=\"1708\"", "the counter of enemies covers the hunters")]
    [InlineData("maps/campaign/Platform Stage 1_2_2.tmx", 59, "x=\"6188\"", "x=\"6020\"", "it must not overlap an arena")]
    [InlineData("settings/remote.json", 3, "\"HolidayEvent\": 0", "\"HolidayEvent\": 3", "there is no holiday 3")]
    [InlineData("settings/remote.json", 11, "\"type\": 2, \"t\": \"Letter/Kitchen\"", "\"type\": \"parcel\", \"t\": \"Letter/Kitchen\"", "could not be converted")]
    [InlineData("settings/remote.json", 8, "\"Inbox\"", "\"Letters\"", "there is no setting \"Letters\"")]
    [InlineData("settings/remote.json", 13, "\"when\": \"Halloween\"", "\"when\": \"Easter\"", "the condition \"Easter\" is unknown")]
    [InlineData("settings/remote.json", 14, "Letter/TreeText", "Letter/ThreeText", "there is no text \"Letter/ThreeText\"")]
    public void Template_map_or_setting_that_contradicts_the_tables_is_reported_with_its_line(string file, int line, string text, string instead, string reason)
    {
        CopyContent();
        var path = Path.Combine(folder, "content", file);
        // Replaces each occurrence in the file. If the content is edited so that the text no
        // longer occurs, nothing is damaged and the case fails for want of a problem.
        File.WriteAllText(path, File.ReadAllText(path).Replace(text, instead));

        Assert.Contains(Pack(), problem => problem.StartsWith($"content/{file}({line}): error: ") && problem.Contains(reason));
    }

    /// <summary>
    /// The deleted tab has no line of its own to report, so the problem must point to the template
    /// entry that refers to it.
    /// </summary>
    [Theory]
    [InlineData("dataEnemyConfig/24-BurningSoldier.csv", "templates/fighters/BurningSoldier.xml", "<EnemyGoblin")]
    [InlineData("dataEnemyAttack/63-FemaleSamuraiXDead.csv", "templates/data/EnemyAttackDataHolder.xml", "<FemaleSamuraiXDead")]
    public void Missing_tab_is_reported_at_the_template_that_needs_it(string tab, string file, string owner)
    {
        CopyContent();
        File.Delete(Path.Combine(folder, "content/tables", tab));

        // Counts the lines before the first one that contains the owner and adds 1, since lines
        // are numbered from 1. The number is worked out here, so inserting entries above does not
        // break the case.
        var line = File.ReadLines(Path.Combine(folder, "content", file)).TakeWhile(text => !text.Contains(owner)).Count() + 1;
        // Only the part from the hyphen on is compared, "-BurningSoldier.csv" for the first case,
        // so the number in front of the name does not matter.
        Assert.Contains(Pack(), problem => problem.StartsWith($"content/{file}({line}): error: ") && problem.Contains(tab[tab.IndexOf('-')..]));
    }

    [Theory]
    [InlineData("tables/dataCraftingRecipe/00-recipes.csv", null, "dataCraftingRecipe/recipes.csv(1): error: this tab is missing")]
    [InlineData("tables/dataTower/04-tower-1.csv", null, "dataTower/tower-1.csv(1): error: this tab is missing")]
    [InlineData("tables/dataChapterLevel/01-rewards.csv", "", "01-rewards.csv(1): error: a tab needs a row of headings and at least one more")]
    [InlineData("tables/dataLocalization/00-texts.csv", "key,English\nCommon/Yes,\uFFFD", "00-texts.csv(2): error: this text is not UTF-8")]
    [InlineData("tables/dataShop/07-coins.csv", "price;coins\n30;2000", "07-coins.csv(1): error: the cells are separated by semicolons")]
    [InlineData("tables/dataShop/23-new-goods.csv", "id,price,honour,item 1,amount\ngoods_0,30,0,04000009,1", "23-new-goods.csv(2): error: column D: there is no item")]
    [InlineData("maps/dungeon/DungeonMap1_2.tmx", null, "DungeonModeCollection.xml(3): error: there is no map \"DungeonMap1_2\"")]
    [InlineData("maps/dungeon/PlatformDungeon_Variant 3.tmx", null, "51-platforms.csv(18): error: column A: there is no map")]
    public void Missing_or_damaged_file_is_reported(string file, string? content, string answer)
    {
        CopyContent();
        var path = Path.Combine(folder, "content", file);
        if (content == null) File.Delete(path);
        else File.WriteAllText(path, content);

        // The answers include the line, and 1 is used when the file itself is missing, empty or
        // wrongly separated.
        Assert.Contains(Pack(), problem => problem.Contains(answer));
    }

    /// <summary>
    /// The mistake is made in the merchant's tab, but the problem must name the pack of gems or
    /// coins that closes the circle, which is in another tab.
    /// </summary>
    [Theory]
    [InlineData("22-merchant.csv", 2, "6500", "06-gems.csv(2)")]      // gems that cost less than the coins they sell for
    [InlineData("22-merchant.csv", 9, "18", "07-coins.csv(5)")]
    public void Price_that_makes_trading_in_a_circle_profitable_is_reported_with_the_pack(string file, int line, string price, string pack)
    {
        CopyContent();
        // Index 2 is the third cell of the row, column C.
        Write(Path.Combine(folder, "content", "tables", "dataShop", file), line, 2, price);

        Assert.Contains(Pack(), problem => problem.Contains(pack) && problem.Contains("times its price"));
    }

    /// <summary>
    /// The cell is changed in a table, yet the problem is expected in the map, because the two
    /// contradict each other there.
    /// </summary>
    [Theory]
    [InlineData("00-levels.csv", "G", "9", "enemies spawn at point 9")]
    [InlineData("00-levels.csv", "M", "1", "no golden chest")]
    [InlineData("02-star-tasks.csv", "B", "32", "a star requires")]
    public void Level_that_does_not_fit_its_map_is_reported_at_the_place_in_the_map(string file, string column, string cell, string reason)
    {
        CopyContent();
        Write(Path.Combine(folder, "content", "tables", "dataChapterLevel", file), 2, column[0] - 'A', cell);

        // The text stops at the bracket, so any line of the map is accepted.
        Assert.Contains(Pack(), problem => problem.StartsWith("content/maps/campaign/Platform Stage 1_1_1.tmx(") && problem.Contains(reason));
    }

    /// <summary>
    /// The second argument is a text that marks the place in the map; the first line that contains
    /// it is the one moved. It has to occur, or the index is -1 and the access below throws.
    /// </summary>
    [Theory]
    [InlineData("campaign/Platform Stage 1_1_1.tmx", "ExitGate")]
    [InlineData("dungeon/DungeonMap1_1.tmx", "StagePlatform")]   // a platform of the first set
    public void Unreachable_place_in_a_map_is_reported_with_its_line(string file, string kind)
    {
        CopyContent();
        var map = Path.Combine(folder, "content", "maps", file);
        var lines = File.ReadAllLines(map);
        var place = Array.FindIndex(lines, line => line.Contains(kind));
        // In a Tiled map y grows downwards, so -500 lies above the top edge. The space before y
        // keeps the pattern from matching the end of another attribute's name, and the attribute
        // must stand on the same line as the marking text.
        lines[place] = Regex.Replace(lines[place], " y=\"[^\"]+\"", " y=\"-500\"");
        File.WriteAllLines(map, lines);

        // The index counts from 0 and the reported line from 1, hence the added 1.
        Assert.Contains(Pack(), problem => problem.Contains($"{file}({place + 1})") && problem.Contains("hunters cannot reach this"));
    }

    /// <summary>
    /// Runs only the step for the tables, not the whole packing, and returns the problems that it
    /// has collected. The package goes into the folder "packed" beside the copied content, where
    /// two tests look for it.
    /// </summary>
    IReadOnlyList<string> Pack()
    {
        // Keeps a copy that the test has already damaged. Copying again would fail, as CopyContent
        // does not overwrite files.
        if (!Directory.Exists(Path.Combine(folder, "content"))) CopyContent();
        var output = Directory.CreateDirectory(Path.Combine(folder, "packed")).FullName;
        var source = Path.Combine(folder, "content");
        var packing = new Packing(source, output, new SourceFiles(source, Path.Combine(output, ".packed")));
        new TablesStep().Run(packing);
        return packing.Problems;
    }

    void CopyContent()
    {
        // Only these parts are visible to the step. When it starts to read another folder, that
        // folder must be added here.
        string[] parts = ["tables", "templates/campaign", "templates/data", "templates/fighters", "maps", "settings", "art/icons/items", "art/icons/armour"];
        foreach (var part in parts)
            foreach (var file in Directory.GetFiles(Path.Combine(Repository, "content", part), "*", SearchOption.AllDirectories))
            {
                // The path relative to the repository begins with "content", so the copy has the
                // same layout and the problems show the same paths.
                var copy = Path.Combine(folder, Path.GetRelativePath(Repository, file));
                Directory.CreateDirectory(Path.GetDirectoryName(copy)!);
                File.Copy(file, copy);
            }
    }

    /// <summary>
    /// Replaces one cell and writes the whole table back. The line is that of the file, not the
    /// index of the row: Lines holds the line number for each entry of Rows. A line that is not
    /// among them gives the index -1 and an exception.
    /// </summary>
    static void Write(string file, int line, int column, string cell)
    {
        var csv = CsvFile.Read(file);
        csv.Rows[Array.IndexOf(csv.Lines, line)][column] = cell;
        // Puts each cell in quotes and doubles the quotes inside, so that commas in a cell do not
        // split it: "100,04000000" in the test above stays a single reward cell.
        File.WriteAllLines(file, csv.Rows.Select(static row => string.Join(',', row.Select(static text => $"\"{text.Replace("\"", "\"\"")}\""))));
    }

    /// <summary>
    /// Walks up from the folder of the test binaries to the first one that contains content/tables.
    /// The tests therefore have to run from somewhere inside the repository; above the root there
    /// is no parent and the search ends in an exception.
    /// </summary>
    static string FindRepository()
    {
        var folder = new DirectoryInfo(AppContext.BaseDirectory);
        while (!Directory.Exists(Path.Combine(folder.FullName, "content", "tables"))) folder = folder.Parent!;
        return folder.FullName;
    }
}
