/*
 * Checks the tables of all dungeon modes, mostly by comparing raw rows with the loaded data. Run
 * first makes sure that dungeon modes and stage tabs match, then sends each stage row through
 * CheckStage, which passes it to CheckLevel once its difficulty is known to exist. The remaining
 * methods each take a table or two and do not depend on each other. Many tables leave a cell blank
 * to mean "as above"; their loops keep the last number in a local variable and expect the next one
 * to be one higher.
 */
using System.Globalization;
using Engine.Templates;
using Game.Core.Data;
using Game.Core.Data.Remote;
using Game.Core.Registry;
using Game.Journey.Campaign.Stage;
using Game.Journey.Dungeon;
using Game.Journey.Dungeon.Cards;
using Game.Journey.DungeonModes;

namespace ContentBuilder.Tables;

/// <summary>Checks dungeons, event dungeons and towers with their difficulties, side quests, cards and challenge tiers.</summary>
static class DungeonChecks
{
    const int TowerStages = 100;   // floors of a tower
    const string Map = "dataDungeonMap", Tower = "dataTower", Tiers = "dataChallengeDungeon";   // tables

    public static void Run(TableFolder tables, SheetDataManager data)
    {
        foreach (var (id, mode) in data.dungeonDataDict)
        {
            tables.Tab(DungeonSheets.PlaceOf(id));

            // It would count as a normal dungeon, and its first clear would open all others.
            if (id >= DungeonMapData.FirstSpecialDungeon && mode is { isTower: false, holiday: HolidayEventType.Default })
                tables.Problem(nameof(DungeonModeCollection), $"id=\"{id}\"", $"a dungeon from {DungeonMapData.FirstSpecialDungeon} on needs a holiday");
        }
        var strengths = tables.Tab(Tiers + "/strengths")[1];
        tables.Require(strengths.Int("from dungeon") == 0, strengths, "from dungeon",
            "must be 0 in the first row, since every dungeon has challenges");
        // The loop above starts from the modes; this one starts from the tabs, so a tab whose
        // dungeon has no mode is found too.
        foreach (var (id, tab) in DungeonSheets.StageTabs(tables.Sheets))
        {
            tables.Require(data.dungeonDataDict.ContainsKey(id), tab[0], 0, $"dungeon {id} is missing in DungeonModeCollection.xml");
            // Ids from FirstTower on are towers. Other dungeons may have any number of stages, so
            // their total is not looked at.
            var isComplete = id < TowerSaveData.FirstTower || data.dungeonMapData.GetTotalLevel(id) == TowerStages;
            tables.Require(isComplete, tab[^1], "stage", $"a tower needs {TowerStages} stages");
            // The first stage's row is the one read for this setting, and blank counts as 100 %.
            tables.Require(tab[1].Int("enemy attack %", whenBlank: 100) > 0, tab[1], "enemy attack %", "must be above 0");
            // The last row holds the rewards of the first clear and is no stage, which is why the
            // loops below filter with IsStage.
            tables.Require(!DungeonSheets.IsStage(tab[^1]), tab[^1], "stage", "a row with the rewards of the first clear must follow the last stage");
            foreach (var row in tab.Rows.Where(DungeonSheets.IsStage)) CheckStage(tables, data, id, row);
            EnemyChecks.CheckShownLevels(tables, tab.Rows.Where(DungeonSheets.IsStage));
        }
        foreach (var tab in DifficultyTabs(tables)) CheckDifficulty(tables, tab);
        CheckPlatforms(tables);
        CheckSideQuestsAndSettings(tables, data);
        CheckCards(tables, data.buffCardCollectionData);
        CheckChallengeTiers(tables, data.dungeonMapData.totalDungeon);
        CheckTowerSeason(tables);
        CheckConquests(tables, data.dungeonMapData);
    }

    /// <summary>The tabs with the enemies of each difficulty, of dungeons and towers.</summary>
    public static IEnumerable<GSheetData> DifficultyTabs(TableFolder tables) =>
        DungeonSheets.DifficultyTabs(tables.Sheets, Map).Concat(DungeonSheets.DifficultyTabs(tables.Sheets, Tower));

    static void CheckStage(TableFolder tables, SheetDataManager data, int dungeon, RowData row)
    {
        var (dungeons, isTower) = (data.dungeonMapData, dungeon >= TowerSaveData.FirstTower);
        var fountains = dungeons.GetFountainStage(dungeon);
        // The last stage has a fountain in any case. An interval of 0 means no others, and testing
        // it first avoids a division by zero. With an interval of 5 and 12 stages, fountains are
        // at 5, 10 and 12.
        var hasFountain = row.Number == dungeons.GetTotalLevel(dungeon) || fountains > 0 && row.Number % fountains == 0;
        // Towers and dungeons number their difficulties separately, so the same number in a row
        // means a different entry for each.
        var difficulties = isTower ? dungeons.towerLevelDifficultyConfig : dungeons.levelDifficultyConfig;

        tables.Require(row.Int("stage") == row.Number, row, "stage", $"must be {row.Number}");
        tables.Require(row.Int("warning", whenBlank: 0) is >= 0 and <= 2, row, "warning", "must be 0, 1 or 2");
        tables.Require(hasFountain || isTower || row.Rewards("reward 1").Count == 0, row, "reward 1",
            "only the last stage and stages with a fountain can have rewards");
        tables.Require(!isTower || row.IsBlank("platform") && row.IsBlank("side quest"), row, "platform", "towers cannot have platforms or side quests");
        var platforms = data.dungeonPlatformDataSO.stages.Count;
        tables.Require(row.IsBlank("platform") || row.Int("platform") >= 1 && row.Int("platform") <= platforms, row, "platform",
            $"there is no platform stage {row["platform"]}");
        // The table counts side quests from 1 and the dictionary from 0, so side quest 1 is looked
        // up as key 0.
        tables.Require(row.IsBlank("side quest") || dungeons.sideQuestConfigs.ContainsKey(row.Int("side quest") - 1), row, "side quest",
            $"there is no side quest {row["side quest"]}");
        tables.Require(row.IsBlank("side quest") || !hasFountain, row, "side quest", "the last stage and stages with a fountain cannot have a side quest");

        // The number is an index from 1 into the list, so it must be known to be in range before
        // the list is read. Otherwise the problem is reported and the enemies are not checked.
        if (row.Int("difficulty") < 1 || row.Int("difficulty") > difficulties.Count)
            tables.Problem(row, "difficulty", $"there is no difficulty {row["difficulty"]}");
        else CheckLevel(tables, data, dungeon, row, difficulties[row.Int("difficulty") - 1]);
    }

    /// <summary>Every possible enemy needs stats for the stage's enemy level, also in the hardest challenge tier.</summary>
    static void CheckLevel(TableFolder tables, SheetDataManager data, int dungeon, RowData row, DungeonLevelConfig difficulty)
    {
        // Only ids below totalDungeon have challenge tiers; events and towers are checked at the
        // level in the row.
        var isNormal = dungeon < data.dungeonMapData.totalDungeon;
        // The largest increase of all tiers is added. If the tiers added 0, 5 and 12 levels, a
        // stage of enemy level 20 would be checked at 32.
        var added = isNormal
            ? Enumerable.Range(0, ChallengeDungeonDataSO.Tiers).Max(tier => data.challengeDungeonDataSO.GetMonsterIncreaseLevel(dungeon, tier))
            : 0;
        // An enemy can appear in many groups, arenas and waves of a difficulty; Distinct checks it
        // once per stage.
        var enemies = difficulty.configs.SelectMany(static group => group.configs).SelectMany(static arena => arena.waves)
            .SelectMany(static wave => wave.spawns).SelectMany(static point => point.enemies).Select(static enemy => enemy.enemyId).Distinct();
        foreach (var enemy in enemies) EnemyChecks.CheckLevel(tables, data, row, enemy, row.Int("enemy level") + added);
    }

    static void CheckDifficulty(TableFolder tables, GSheetData tab)
    {
        // The number of the last group seen, and so also how many there are. Groups 1, blank, 1, 2
        // pass, while 1, 3 fails with "must be 2".
        var groups = 0;
        foreach (var row in tab.Rows)
        {
            EnemyChecks.RequireGroup(tables, row);
            if (!row.IsBlank("group") && row.Int("group") != groups)
            {
                tables.Require(row.Int("group") == ++groups, row, "group", $"must be {groups}");
                // A group begins its own arenas, so its first row cannot rely on the arena of the
                // row above.
                tables.Require(!row.IsBlank("arena"), row, "arena", "must not be blank in the first row of a group");
                tables.Require(row.Int("time limit s") is -1 or > 0, row, "time limit s", "must be above 0, or -1 for no time limit");
            }
        }
        tables.Require(groups >= 2, tab[^1], "group", "a difficulty needs at least two groups, or the fight is always the same");
    }

    static void CheckPlatforms(TableFolder tables)
    {
        var platform = 0;
        // Where runs lazily and reads "platform" anew for each row, after the loop body has raised
        // it. That is how repeated numbers are skipped. With ToList here, "platform" would still
        // be 0 for each row, and the second row of a platform would be reported.
        foreach (var row in tables.Rows(Map + "/platforms").Where(row => !row.IsBlank("platform") && row.Int("platform") != platform))
        {
            tables.Require(row.Int("platform") == ++platform, row, "platform", $"must be {platform}");
            var map = CampaignMapBuilder.PlatformMapOf(platform);
            tables.Require(Assets.Has(map), row, "platform", $"there is no map \"{map}\"");
        }
    }

    static void CheckSideQuestsAndSettings(TableFolder tables, SheetDataManager data)
    {
        foreach (var row in tables.Rows(Map + "/side-quests"))
        {
            tables.Require(row.Int("side quest") == row.Number, row, "side quest", $"must be {row.Number}");
            // Side quests use the difficulties of dungeons, not those of towers.
            tables.Require(row.Int("difficulty") >= 1 && row.Int("difficulty") <= data.dungeonMapData.levelDifficultyConfig.Count, row, "difficulty",
                $"there is no difficulty {row["difficulty"]}");
            tables.Require(row.Int("hits or seconds") >= 1, row, "hits or seconds", "must be 1 or more");
            tables.Require(row.Int("most enemies") >= 1, row, "most enemies", "must be 1 or more");
            tables.Require(row.Int("health lost %", whenBlank: 0) is >= 0 and <= 100, row, "health lost %", "must be from 0 to 100");
        }
        // The loop has checked the numbering, so an equal count means that the table and the
        // loaded side quests cover the same number of quests.
        tables.RequireRows(Map + "/side-quests", data.sideQuestDict.Count);

        var settings = tables.Tab(Map + "/settings")[1];
        var styles = data.dungeonMapData.styleStartDungeon;
        tables.Require(settings.Int("new cards gems") >= 1, settings, "new cards gems", "must be 1 or more");
        tables.Require(styles >= 1 && styles <= data.dungeonMapData.totalDungeon + 1, settings, "styles from dungeon", "must be the number of a dungeon");
        tables.Require(settings.Int("raid s") is >= 1 and <= 599, settings, "raid s", "must be from 1 to 599");
        // This value comes from an XML file and has no column here, so the settings row only
        // serves as a place to report it.
        tables.Require(data.dungeonConfigData.reviveGem >= 1, settings, 0, "reviveGem in DungeonConfigDataSO.xml must be 1 or more");
    }

    static void CheckCards(TableFolder tables, BuffCollection cards)
    {
        // Ids of cards. Those from FirstStyle on are styles, those below are ordinary cards.
        const int FirstStyle = 100, Piercing = 111, FireTrail = 11, BurningArrows = 12, FireBomb = 27;

        var tab = tables.Tab(Map + "/cards");
        // Collects the ids that have a row, first to find duplicates and later to find cards of
        // the collection without a row.
        var rows = new HashSet<int>();
        foreach (var row in tab.Rows)
        {
            tables.Require(rows.Add(row.Int("id")), row, "id", $"card {row["id"]} appears twice");
            // The checks below need the card itself, so a row without one is reported and left.
            if (!cards.dict.TryGetValue(row.Int("id"), out var card))
            {
                tables.Problem(row, "id", $"{nameof(BuffCollection)}.xml has no card {row["id"]}");
                continue;
            }
            // The two comparisons must agree: a card is a style exactly if its id is 100 or more.
            // Card 111 with rarity Style passes, card 27 with it fails, and so does card 111 with
            // another rarity. IsDefined first rejects numbers that are no rarity at all.
            tables.Require(Enum.IsDefined(card.rarelity) && card.rarelity == CardRarelity.Style == card.id >= FirstStyle, row, "rarity",
                "must be 10 for styles, and only for them");
            tables.Require(card.weight >= 0, row, "weight", "must not be negative");
            // The rates count from 0, so rates[2] is the column "level 3".
            tables.Require(card.id is not (FireTrail or BurningArrows or FireBomb) || card.rates[2] >= 1, row, "level 3",
                "must be 1 or more, the seconds between two ticks of the burn");
            tables.Require(card.id != Piercing || card.rates[0] != 0, row, "level 1", "must not be 0, or this style is never offered");
        }
        foreach (var card in cards.collection)
        {
            // Looking up a card's id must give back the same card. If it gives another one, two
            // cards share the id, and that is reported instead of a missing row.
            var (line, hasRow, isAlone) = ($"<{card.GetType().Name} id=\"{card.id}\"", rows.Contains(card.id), cards.Get(card.id) == card);
            if (!isAlone)
                tables.Problem(nameof(BuffCollection), line,
                    $"another card also has the id {card.id}; {Enumerable.Range(1, FirstStyle).First(id => !cards.dict.ContainsKey(id))} is free");
            else if (!hasRow) tables.Problem(nameof(BuffCollection), line, $"card {card.id} needs a row in dataDungeonMap/cards");
        }
        // Reflection finds each card class that can be created, so a new class without a line in
        // the collection is reported by its name. Abstract classes are left out, since no card can
        // be of such a type.
        var kinds = typeof(BuffCardSO).Assembly.GetTypes().Where(static type => type.IsSubclassOf(typeof(BuffCardSO)) && !type.IsAbstract);
        foreach (var kind in kinds.Except(cards.collection.Select(static card => card.GetType())))
            tables.Problem(nameof(BuffCollection), "<collection>", $"the card {kind.Name} needs a line here");
        // Cards with weight 0 do not count towards the minimum numbers below.
        var drawn = cards.collection.Where(static card => card.weight > 0).ToList();
        // Special cards are left out, so a weight on one of them does not help to reach ten.
        tables.Require(drawn.Count(static card => card.id < FirstStyle && !card.special) >= 10, tab[^1], "weight",
            "at least ten ordinary cards need a weight above 0");
        tables.Require(drawn.Count(static card => card.id >= FirstStyle) >= 4, tab[^1], "weight", "at least four styles need a weight above 0");
        tables.Require(cards.dict.ContainsKey(FirstStyle), tab[^1], "id", $"style {FirstStyle}, which is always offered, is missing");
    }

    static void CheckChallengeTiers(TableFolder tables, int dungeons)
    {
        foreach (var place in (string[])[Tiers + "/tiers", Tiers + "/tier-rewards"])
        {
            // One row for each tier of each dungeon, sorted by dungeon and then by tier.
            tables.RequireRows(place, dungeons * ChallengeDungeonDataSO.Tiers);
            foreach (var row in tables.Rows(place))
            {
                // If there were 5 tiers, row 7 would give 6 / 5 = 1 with remainder 1, so it must
                // be tier 2 of dungeon 1. Dungeons count from 0 and tiers from 1.
                var (dungeon, tier) = Math.DivRem(row.Number - 1, ChallengeDungeonDataSO.Tiers);
                tables.Require(row.Int("dungeon") == dungeon && row.Int("tier") == tier + 1, row, "dungeon",
                    $"this row must be for tier {tier + 1} of dungeon {dungeon}");
            }
        }
        foreach (var row in tables.Rows(Tiers + "/tiers"))
            foreach (var challenge in ChallengeDungeonDataSO.Challenges)
                tables.Require(row[challenge] is "" or "x", row, challenge, "must be x or blank");

        var before = -1;
        foreach (var row in tables.Rows(Tiers + "/strengths"))
        {
            // Each row holds from its dungeon on until the next row's, so the numbers must rise
            // strictly: 0, 5, 10 pass, while 0, 5, 5 fails at the third row.
            tables.Require(row.Number == 1 ? row.Int("from dungeon") == 0 : row.Int("from dungeon") > before, row, "from dungeon",
                "the numbers must rise, starting from 0");
            before = row.Int("from dungeon");
            foreach (var challenge in (string[])["hit limit", "time limit"])
                tables.Require(row.Int(challenge) >= 1, row, challenge, "must be 1 or more, or the run is lost at once");
        }
    }

    static void CheckTowerSeason(TableFolder tables)
    {
        const string Start = "first season began ticks";

        var season = tables.Tab(Tower + "/season")[1];
        tables.Require(season.Int("days") >= 1, season, "days", "must be 1 or more");
        // NumberStyles.None allows digits only, so a sign, a space or a separator fails. The upper
        // limit is the last moment that a DateTime can hold.
        var hasStart = long.TryParse(season[Start], NumberStyles.None, CultureInfo.InvariantCulture, out var ticks)
            && ticks > 0 && ticks <= DateTime.MaxValue.Ticks;
        tables.Require(hasStart, season, Start, "must be a time in ticks");

        var before = 0;
        foreach (var row in tables.Rows(Tower + "/rank-rewards"))
        {
            // A cell is one place or a range: "4-10" gives 4 and 10, while "1" gives a single
            // entry that is both the first and the last.
            var places = row["place"].Split('-').Select(place => row.ParseInt(place, "place")).ToList();
            tables.Require(places[0] > before && places[^1] >= places[0], row, "place", "places must rise and not overlap");
            before = places[^1];
        }
        // After the loop, "before" is the end of the last row.
        tables.Require(before == 1000, tables.Tab(Tower + "/rank-rewards")[^1], "place", "the last row must end with 1000, for all other players");
    }

    static void CheckConquests(TableFolder tables, DungeonMapData dungeons)
    {
        // The dungeon of the current group and how many of its rows have been seen.
        var (dungeon, objectives) = (0, 0);
        foreach (var row in tables.Rows("dataConquest/conquests"))
        {
            // Only the first row of a group names the dungeon; the rows below it with a blank
            // group keep it and go on counting.
            if (!row.IsBlank("group")) (dungeon, objectives) = (row.Int("dungeon"), 0);
            tables.Require(dungeon >= 0 && dungeon < dungeons.totalDungeon, row, "dungeon", $"there is no dungeon {dungeon}");
            // Each row is one objective, so the fourth row of a group is the first to fail.
            tables.Require(++objectives <= 3, row, "stage", "a group can have at most three objectives");
            tables.Require(row.Int("stage") >= 1 && row.Int("stage") <= dungeons.GetTotalLevel(dungeon), row, "stage",
                $"dungeon {dungeon} has no stage {row["stage"]}");
        }
    }
}
