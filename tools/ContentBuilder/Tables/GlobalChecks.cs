/*
 * Checks the game config by position: tabs, rows and columns are all given as numbers, with row 0
 * counted. Moving a tab, row or column therefore means changing the numbers here as well. Run
 * covers wishes, energy, combo tiers, unlock levels and table sizes, then hands the options of the
 * idle reward to CheckIdleReward.
 */
using Game.Core.Data;
using Game.Core.Registry;
using Game.Fight.Combat;

namespace ContentBuilder.Tables;

/// <summary>Wishes, energy, combo tiers, unlock levels, and everything that goes by hunter rank.</summary>
static class GlobalChecks
{
    const string Sheet = "dataGameConfig";
    const int Ranks = 23, Functions = 12;

    public static void Run(TableFolder tables, SheetDataManager data)
    {
        var info = data.gameInfo;
        var wishes = tables.Rows(Sheet, 2);
        tables.Require(info.gachaRate.Count == 2 && info.gachaRate.Sum() == 100, wishes[1], 1, "write the chances of Common and Uncommon; together they are 100");
        tables.Require(info.gachaPremiumRate is [0, _, _, _] && info.gachaPremiumRate.Sum() == 100, wishes[2], 1, "write four chances, the first 0; together they are 100");
        // Rows 3 to 5 of the wishes tab each hold one price in column 1.
        for (var row = 3; row <= 5; row++) tables.Require(wishes[row].Int(1) >= 1, wishes[row], 1, "a wish costs a gem or more");

        var energy = tables.Rows(Sheet, 6)[2];
        // The energy prices stand in every second column of the same row, starting at column 3.
        foreach (var column in new[] { 3, 5, 7, 9 })
            tables.Require(energy.Int(column) >= 1 && energy.Int(column) <= info.energyMax, energy, column, $"a price is 1 to {info.energyMax} energy");

        tables.Require(tables.Rows(Sheet, 0).Count - 1 <= data.comboData.configs.Length, tables.Rows(Sheet, 0)[^1], 0, $"there are pictures for {data.comboData.configs.Length} tiers");
        tables.Require(info.listLevelUnlockSubStats is [3, 6, 9, 12], tables.Rows(Sheet, 5)[0], 0, "sub-stats wake at levels 3, 6, 9 and 12, whatever stands here");
        tables.Require(data.functionUnlockData.unlockLevels.Length == Functions, tables.Rows(Sheet, 3)[0], 0, $"FunctionUnlockDataSO.xml needs {Functions} levels");

        // One row is added for the headings, which makes 24 rows for 23 ranks.
        tables.RequireRows(Sheet, 8, Ranks + 1);
        tables.RequireRows(Sheet, 9, Ranks + 1);
        // This tab has nine rows besides those of the ranks, 32 in all; CheckIdleReward reads rows
        // 1, 7 and 8.
        tables.RequireRows(Sheet, 10, Ranks + 9);
        CheckIdleReward(tables);
    }

    static void CheckIdleReward(TableFolder tables)
    {
        var idle = tables.Rows(Sheet, 10);
        // The first cell of row 1 says how many options there are, and each has its own column: a
        // 3 there means that columns 1 to 3 are checked.
        for (var column = 1; column <= idle[1].Int(0); column++)
        {
            tables.Require(idle[7].Int(column) >= 1, idle[7], column, "an option can be picked once a day or more");
            tables.Require(idle[8].Int(column) is >= 1 and <= 23, idle[8], column, "a watch lasts 1 to 23 hours");
        }
    }
}
