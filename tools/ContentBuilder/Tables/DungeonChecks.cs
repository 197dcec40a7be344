using System.Globalization;
using Game.Core.Data;
using Game.Core.Registry;
using Game.Journey.Dungeon;
using Game.Journey.Dungeon.Cards;
using Game.Journey.DungeonModes;

namespace ContentBuilder.Tables;

/// <summary>A stage tab with the dungeon that it describes.</summary>
sealed record StageTab(int Dungeon, List<RowData> Rows)
{
    public bool IsTower => Dungeon >= 100000;
}

/// <summary>Dungeons, events and towers with their difficulties, side quests, cards and challenge tiers.</summary>
static class DungeonChecks
{
    public const int FirstPlatformRow = 14;

    const int FirstDungeonTab = 3, FirstTowerDifficulty = 6, TowerStages = 100, LastSpawnPoint = 11;
    const int PlatformColumn = 21, SideQuestColumn = 22, AttackColumn = 23;
    const string Map = "dataDungeonMap", Tower = "dataTower", Tiers = "dataChallengeDungeon";

    static readonly int[] EventDungeons = [100, 101, 102, 200, 201, 202];

    public static void Run(TableFolder tables, SheetDataManager data)
    {
        foreach (var tab in StageTabs(tables))
        {
            var last = tab.Rows[^1];
            tables.Require(data.dungeonDataDict.ContainsKey(tab.Dungeon), tab.Rows[0], 0, $"dungeon {tab.Dungeon} is missing in DungeonModeCollection.xml");
            tables.Require(!tab.IsTower || tab.Rows.Count == TowerStages + 3, last, 0, $"a tower has {TowerStages} stages");
            tables.Require(tab.Rows[0].IsBlank(20), tab.Rows[0], 20, "this heading stays blank: rewards end before it");
            tables.Require(tab.Rows[1].Int(AttackColumn, whenBlank: 101) > 1, tab.Rows[1], AttackColumn, "write the enemies' attack percent plus 1");
            foreach (var row in tab.Rows.Take(1..^2)) CheckStage(tables, data, tab, row);
            for (var column = 1; column + 1 < last.Count; column += 2)
                tables.Require(last.IsBlank(column) || !tab.Rows[0].IsBlank(column), last, column, "rewards need a filled heading above them");
        }
        foreach (var rows in DifficultyTabs(tables)) CheckDifficulty(tables, rows);
        CheckPlatforms(tables);
        CheckSettings(tables, data);
        CheckCards(tables, data.buffCardCollectionData);
        CheckTiers(tables, data.dungeonMapData.totalDungeon);
        CheckTower(tables);
        CheckConquests(tables, data.dungeonMapData);
    }

    static int Dungeons(TableFolder tables) => tables.Rows(Map, 2)[11].Int(1);

    public static IEnumerable<StageTab> StageTabs(TableFolder tables) =>
    [
        .. Enumerable.Range(0, Dungeons(tables)).Select(id => new StageTab(id, tables.Rows(Map, FirstDungeonTab + id))),
        .. EventDungeons.Select((id, tab) => new StageTab(id, tables.Rows("dataDungeonHalloween", tab))),
        .. Enumerable.Range(0, 3).Select(tower => new StageTab(100000 + tower, tables.Rows(Tower, 3 + tower))),
    ];

    public static IEnumerable<List<RowData>> DifficultyTabs(TableFolder tables) =>
        Range(tables, Map, FirstDungeonTab + Dungeons(tables)).Concat(Range(tables, Tower, FirstTowerDifficulty));

    static IEnumerable<List<RowData>> Range(TableFolder tables, string sheet, int from) =>
        Enumerable.Range(from, tables.Sheets[sheet].Length - from).Select(tab => tables.Rows(sheet, tab));

    static void CheckStage(TableFolder tables, SheetDataManager data, StageTab tab, RowData row)
    {
        var dungeons = data.dungeonMapData;
        var last = tab.Rows.Count - 3;
        var fountains = dungeons.GetFountainStage(tab.Dungeon);
        var hasFountain = row.Number == last || fountains > 0 && row.Number % fountains == 0;
        var difficulties = tab.IsTower ? dungeons.towerLevelDifficultyConfig : dungeons.levelDifficultyConfig;

        tables.Require(row.Int(0) == row.Number, row, 0, $"this is stage {row.Number}");
        tables.Require(row.Int(3, whenBlank: 0) is >= 0 and <= 2, row, 3, "banners are 0, 1 and 2");
        tables.Require(hasFountain || tab.IsTower || Enumerable.Range(0, 8).All(pair => row.IsBlank(4 + 2 * pair)), row, 4, "only stages with a fountain and the last one pay rewards");
        tables.Require(!tab.IsTower || row.IsBlank(PlatformColumn) && row.IsBlank(SideQuestColumn), row, PlatformColumn, "towers have neither platforms nor side quests");
        tables.Require(row.IsBlank(PlatformColumn) || row.Int(PlatformColumn) >= 1 && row.Int(PlatformColumn) <= data.dungeonPlatformDataSO.stages.Count, row, PlatformColumn, $"there is no platform stage {row[PlatformColumn]}");
        tables.Require(row.IsBlank(SideQuestColumn) || dungeons.sideQuestConfigs.ContainsKey(row.Int(SideQuestColumn) - 1), row, SideQuestColumn, $"there is no side quest {row[SideQuestColumn]}");
        tables.Require(row.IsBlank(SideQuestColumn) || !hasFountain, row, SideQuestColumn, "a side quest never comes on a stage with a fountain or on the last one");
        for (var column = 4; column < 20; column += 2)
            tables.Require(row.IsBlank(column) || !tab.Rows[0].IsBlank(column), row, column, "rewards need a filled heading above them");

        if (row.Int(1) < 1 || row.Int(1) > difficulties.Count) tables.Problem(row, 1, $"there is no difficulty {row[1]}");
        else CheckLevel(tables, data, tab, row, difficulties[row.Int(1) - 1]);
    }

    /// <summary>Every enemy that may come has stats for the stage's level, in the hardest challenge tier too.</summary>
    static void CheckLevel(TableFolder tables, SheetDataManager data, StageTab tab, RowData row, DungeonLevelConfig difficulty)
    {
        var isNormal = tab.Dungeon < data.dungeonMapData.totalDungeon;
        var added = isNormal ? Enumerable.Range(0, ChallengeDungeonDataSO.Tiers).Max(tier => data.challengeDungeonDataSO.GetMonsterIncreaseLevel(tab.Dungeon, tier)) : 0;
        var enemies = difficulty.configs.SelectMany(static group => group.configs).SelectMany(static arena => arena.waves)
            .SelectMany(static wave => wave.spawns).SelectMany(static point => point.enemies).Select(static enemy => enemy.enemyId).Distinct();
        foreach (var enemy in enemies) EnemyChecks.CheckLevel(tables, data, row, 2, enemy, row.Int(2) + added);
    }

    static void CheckDifficulty(TableFolder tables, List<RowData> rows)
    {
        var groups = 0;
        foreach (var row in rows.Skip(1))
        {
            EnemyChecks.RequireGroup(tables, row, amount: 7);
            if (!row.IsBlank(0) && row.Int(0) != groups)
            {
                tables.Require(row.Int(0) == ++groups, row, 0, $"this is group {groups}");
                tables.Require(!row.IsBlank(1), row, 1, "a group begins with its first arena");
                tables.Require(row.Int(9) is -1 or > 0, row, 9, "write -1 for no time limit");
            }
            tables.Require(row.IsBlank(3) || row.Int(3) is >= 1 and <= LastSpawnPoint, row, 3, $"spawn points have the numbers 1 to {LastSpawnPoint}");
        }
        tables.Require(groups >= 2, rows[^1], 0, "with a single group the same fight comes every time");
    }

    static void CheckPlatforms(TableFolder tables)
    {
        var platform = 0;
        foreach (var row in tables.Rows(Map, 2).Skip(FirstPlatformRow).Where(row => !row.IsBlank(0) && row.Int(0) != platform))
            tables.Require(row.Int(0) == ++platform, row, 0, $"this is platform {platform}");
    }

    static void CheckSettings(TableFolder tables, SheetDataManager data)
    {
        var settings = tables.Rows(Map, 2);
        foreach (var row in settings.Take(1..5))
        {
            tables.Require(row.Int(13) == row.Number, row, 13, $"this is side quest {row.Number}");
            tables.Require(row.Int(14) >= 1 && row.Int(14) <= data.dungeonMapData.levelDifficultyConfig.Count, row, 14, $"there is no difficulty {row[14]}");
            tables.Require(row.Int(15) >= 1, row, 15, "hits and seconds are 1 or more");
            tables.Require(row.Int(16) >= 1, row, 16, "at least one enemy is alive at once");
            tables.Require(row.Int(17, whenBlank: 0) is >= 0 and <= 100, row, 17, "health is lost in percent");
        }
        tables.Require(settings[10].Int(1) >= 1, settings[10], 1, "new cards cost a gem or more");
        tables.Require(settings[10].Int(3, whenBlank: 4) >= 1 && settings[10].Int(3, whenBlank: 4) <= Dungeons(tables) + 1, settings[10], 3, "styles begin at a dungeon that exists");
        tables.Require(settings[12].Int(1) is >= 1 and <= 599, settings[12], 1, "a raid lasts 1 to 599 seconds");
        tables.Require(data.dungeonConfigData.reviveGem >= 1, settings[10], 0, "reviveGem in DungeonConfigDataSO.xml must be 1 or more");
    }

    static void CheckCards(TableFolder tables, BuffCollection cards)
    {
        const int FirstStyle = 100, Piercing = 111, FireTrail = 11, BurningArrows = 12, FireBomb = 27;

        tables.RequireRows(Map, 0, cards.collection.Length + 1);
        foreach (var (row, card) in tables.Rows(Map, 0).Skip(1).Zip(cards.collection))
        {
            tables.Require(row[0] == card.id.ToString(), row, 0, $"BuffCollection.xml has card {card.id} at this place");
            tables.Require(Enum.IsDefined(card.rarelity) && card.rarelity == CardRarelity.Style == card.id >= FirstStyle, row, 6, "styles, and only they, have the rarity 10");
            tables.Require(card.weight >= 0, row, 2, "a weight is not negative");
            tables.Require(card.id is not (FireTrail or BurningArrows or FireBomb) || card.rates[2] >= 1, row, 5, "a burn's tick is a second or more");
            tables.Require(card.id != Piercing || card.rates[0] != 0, row, 3, "this style must not be 0, or it is never offered");
        }
        var drawn = cards.collection.Where(static card => card.weight > 0).ToList();
        tables.Require(drawn.Count(static card => card.id < FirstStyle && !card.special) >= 10, tables.Rows(Map, 0)[^1], 2, "ten ordinary cards or more need a weight");
        tables.Require(drawn.Count(static card => card.id >= FirstStyle) >= 4, tables.Rows(Map, 0)[^1], 2, "four styles or more need a weight");
        tables.Require(cards.dict.ContainsKey(FirstStyle), tables.Rows(Map, 0)[^1], 0, $"style {FirstStyle} is the one that is always offered");
    }

    static void CheckTiers(TableFolder tables, int dungeons)
    {
        const int HitLimit = 0, TimeLimit = 9, FirstMark = 2, FirstStrength = 4;

        var tiers = tables.Rows(Tiers, 0);
        var strengths = tables.Rows(Tiers, 1);
        var step = strengths[1].Int(1);
        tables.Require(tiers[0].Count == 3 * dungeons + 1, tiers[0], 0, $"{dungeons} dungeons need {3 * dungeons + 1} columns");
        tables.Require((strengths[0].Count - 1) * step >= dungeons, strengths[0], 0, $"the columns do not cover {dungeons} dungeons");
        tables.RequireRows(Tiers, 5, 3 * dungeons + 1);
        foreach (var row in tiers.Skip(FirstMark))
            for (var column = 1; column < row.Count; column++) tables.Require(row[column] is "" or "x", row, column, "mark a challenge with a small x");
        for (var column = 1; column < strengths[0].Count; column++)
            foreach (var challenge in new[] { HitLimit, TimeLimit })
                tables.Require(strengths[FirstStrength + challenge].Int(column) >= 1, strengths[FirstStrength + challenge], column, "with 0 the run is lost at once");
    }

    static void CheckTower(TableFolder tables)
    {
        var season = tables.Rows(Tower, 0);
        tables.Require(season[1].Int(1) >= 1, season[1], 1, "a season lasts a day or more");
        tables.Require(long.TryParse(season[3][1], NumberStyles.None, CultureInfo.InvariantCulture, out var ticks) && ticks <= DateTime.MaxValue.Ticks, season[3], 1, "write the first season's start in ticks");

        var before = 0;
        foreach (var row in tables.Rows(Tower, 1).Skip(1))
        {
            var places = row[0].Split('-').Select(place => row.ParseInt(place, 0)).ToList();
            tables.Require(places[0] > before && places[^1] >= places[0], row, 0, "places rise and do not overlap");
            before = places[^1];
        }
        tables.Require(before == 1000, tables.Rows(Tower, 1)[^1], 0, "the last row is 1000: everybody else");
    }

    static void CheckConquests(TableFolder tables, DungeonMapData dungeons)
    {
        var (dungeon, objectives) = (0, 0);
        foreach (var row in tables.Rows("dataConquest", 0).Skip(1))
        {
            if (!row.IsBlank(0)) (dungeon, objectives) = (row.Int(2), 0);
            tables.Require(dungeon >= 0 && dungeon < dungeons.totalDungeon, row, 2, $"there is no dungeon {dungeon}");
            tables.Require(++objectives <= 3, row, 3, "a group has three objectives at most");
            tables.Require(row.Int(3) >= 1 && row.Int(3) <= dungeons.GetTotalLevel(dungeon), row, 3, $"dungeon {dungeon} has no stage {row[3]}");
        }
    }
}
