using Game.Core.Data;
using Game.Core.Registry;
using Game.Village.Progression;
using Game.Village.Shop;
using Game.Village.Shop.Wheel;

namespace ContentBuilder.Tables;

/// <summary>Hunter ranks, clan quests and the gifts for coming back.</summary>
static class ClanChecks
{
    const string Sheet = "dataDiduzaClan";
    const int Ranks = 23, HighestLevel = 70, Difficulties = 3;

    public static void Run(TableFolder tables, SheetDataManager data)
    {
        var ranks = tables.Rows(Sheet, 0);
        tables.RequireRows(Sheet, 0, Ranks + 1);
        foreach (var row in ranks.Skip(1))
        {
            tables.Require(row.Int(0) == row.Number - 1, row, 0, $"this is rank {row.Number - 1}");
            tables.Require(row.Int(3) <= HighestLevel, row, 3, $"accounts end at level {HighestLevel}");
            if (row.Number == 1) tables.Require(row.Int(2) == 0 && row.Int(3) == 1, row, 2, "everybody has the first rank");
            else tables.Require(row.Int(2) > ranks[row.Number - 1].Int(2) && row.Int(3) > ranks[row.Number - 1].Int(3), row, 2, "honour and level rise from rank to rank");
        }

        var pool = tables.Rows(Sheet, 1);
        foreach (var row in pool.Skip(1)) tables.RequireTask(row, "task", TaskUse.Clan);
        foreach (var row in pool.Skip(1).GroupBy(static row => row[0]).SelectMany(static same => same.Skip(1))) tables.Problem(row, 0, $"task {row[0]} stands here twice");
        foreach (var row in tables.Rows(Sheet, 5).Skip(1)) tables.RequireTask(row, "task", TaskUse.Clan);

        var (daily, challenge) = (data.diduzaClanData.dailyQuestConfig, data.diduzaClanData.challengeQuestConfig);
        var totals = tables.Rows(Sheet, 4);
        tables.Require(pool.Count - 1 >= 2 * Math.Max(daily.total, challenge.total), pool[^1], 0, "the pool needs twice as many tasks as are drawn");
        tables.Require(daily.totalInDifficulty.Sum() == daily.total, totals[1], 1, "the difficulties add up to another number");
        tables.Require(challenge.totalInDifficulty.Sum() == challenge.total, totals[2], 1, "the difficulties add up to another number");
        tables.RequireRows(Sheet, 2, daily.total + 1);
        tables.RequireRows(Sheet, 3, Difficulties + 1);

        tables.RequireRows("dataDailyGift", 0, 28 + 1);
        tables.RequireRows("dataDailyGift", 1, 4 + 1);
        var chances = data.luckyWheelDataSO.listOptions.Sum(static option => (decimal)option.rate);
        tables.RequireRows("dataChallengeDungeon/wheel", LuckyWheelDataSO.Segments);
        tables.Require(chances == 100, tables.Tab("dataChallengeDungeon/wheel")[1], "chance %", $"the wheel's chances add up to {chances}, not 100");
    }
}
