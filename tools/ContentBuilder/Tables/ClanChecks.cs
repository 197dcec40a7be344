/*
 * Checks the clan's tables first and then the daily gifts and the wheel, whose tabs belong to
 * other sheets. Rows are checked one by one where each has its own rule, and against the row
 * before where values must rise. The numbers of quests to draw come from the loaded data and set
 * how large the pool and the daily rewards must be.
 */
using Game.Core.Data.Saves;
using Game.Core.Registry;
using Game.Journey.Objectives;
using Game.Village.Progression;
using Game.Village.Shop;
using Game.Village.Shop.Wheel;

namespace ContentBuilder.Tables;

/// <summary>Checks hunter ranks, clan quests, daily gifts and the lucky wheel.</summary>
static class ClanChecks
{
    const string Sheet = "dataDiduzaClan/";
    const int Ranks = 23;   // hunter ranks
    const int Difficulties = 3;   // of clan quests
    const int SalaryLines = 7;   // daily rewards of a hunter rank

    public static void Run(TableFolder tables, SheetDataManager data)
    {
        var ranks = tables.Tab(Sheet + "ranks");
        tables.RequireRows(Sheet + "ranks", Ranks);
        foreach (var row in ranks.Rows)
        {
            // Ranks count from 0 and rows from 1, so row 1 is rank 0 and row 23 is rank 22.
            tables.Require(row.Int("rank") == row.Number - 1, row, "rank", $"must be {row.Number - 1}");
            tables.Require(row.Int("level") <= UserData.HighestLevel, row, "level", $"must be {UserData.HighestLevel} or less, the highest account level");
            tables.Require(row.Rewards("item 1").Count == SalaryLines, row, "item 1", $"a rank needs {SalaryLines} items");
            // The row before the first one is the heading, so the first rank is checked against
            // fixed values and skips the comparison below.
            if (row.Number == 1)
            {
                tables.Require(row.Int("honour") == 0 && row.Int("level") == 1, row, "honour", "the first rank must need honour 0 and level 1");
                continue;
            }
            var before = ranks[row.Number - 1];
            tables.Require(row.Int("honour") > before.Int("honour") && row.Int("level") > before.Int("level"), row, "honour",
                "honour and level must rise from rank to rank");
        }

        var pool = tables.Tab(Sheet + "quest-pool");
        foreach (var row in pool.Rows.Concat(tables.Rows(Sheet + "rank-trials"))) tables.RequireTask(row, "task", TaskUse.Clan);
        // Skip(1) passes over the first row of each task, so that only its repetitions are
        // reported.
        foreach (var row in pool.Rows.GroupBy(static row => row["task"]).SelectMany(static same => same.Skip(1)))
            tables.Problem(row, "task", $"task {row["task"]} appears twice");

        var (daily, challenge) = (data.diduzaClanData.dailyQuestConfig, data.diduzaClanData.challengeQuestConfig);
        var totals = tables.Tab(Sheet + "totals");
        // Count includes the heading row. If 5 daily and 3 challenge quests are drawn, the pool
        // needs 2 * 5 = 10 tasks.
        tables.Require(pool.Count - 1 >= 2 * Math.Max(daily.total, challenge.total), pool[^1], "task",
            "the pool needs at least twice as many tasks as are drawn");
        tables.Require(daily.totalInDifficulty.Sum() == daily.total, totals[1], "a day", "must be the sum of the difficulties");
        tables.Require(challenge.totalInDifficulty.Sum() == challenge.total, totals[2], "a day", "must be the sum of the difficulties");
        tables.RequireRows(Sheet + "daily-rewards", daily.total);
        tables.RequireRows(Sheet + "challenge-rewards", Difficulties);

        tables.RequireRows("dataDailyGift/days", 28);
        tables.RequireRows("dataDailyGift/streaks", 4);
        tables.RequireRows("dataChallengeDungeon/wheel", LuckyWheelDataSO.Segments);
        // Decimals add values such as 0.1 without a rounding error, so the sum can be compared
        // with exactly 100.
        var chances = data.luckyWheelDataSO.listOptions.Sum(static option => (decimal)option.rate);
        tables.Require(chances == 100, tables.Tab("dataChallengeDungeon/wheel")[1], "chance %", $"the wheel's chances add up to {chances}, not 100");
    }
}
