/*
 * Checks the tabs of the game config, which it finds by tab name and column heading. Some rules
 * look at the values already read into SheetDataManager, others at the cells themselves, but
 * reports name a table row either way. Run does everything in one pass and leaves the gifts to
 * CheckGifts, which compares the table with the names that features declare through
 * GiftOfTheDayAttribute.
 */
using Game.Core.Registry;
using Game.Core.Services;
using Game.Fight.Combat;

namespace ContentBuilder.Tables;

/// <summary>Checks wishes, energy, combo tiers, unlock levels, gifts, and the tables with a row per hunter rank.</summary>
static class GameConfigChecks
{
    const string Sheet = "dataGameConfig";
    const int Ranks = 23;   // hunter ranks
    const int Functions = 12;   // functions that unlock at an account level

    public static void Run(TableFolder tables, SheetDataManager data)
    {
        var info = data.gameInfo;
        var wishes = tables.Tab(Sheet + "/wishes");
        // There must be exactly two chances: 70 and 30 pass, while 70, 20 and 10 fail although
        // they also add up to 100.
        tables.Require(info.gachaRate.Count == 2 && info.gachaRate.Sum() == 100, wishes[1], "Common",
            "the chances of Common and Uncommon must add up to 100");
        // The pattern demands four entries with 0 in front, so 0, 60, 30, 10 passes.
        tables.Require(info.gachaPremiumRate is [0, _, _, _] && info.gachaPremiumRate.Sum() == 100, wishes[2], "Common",
            "there must be four chances: the first 0, all together 100");
        var prices = tables.Tab(Sheet + "/wish-prices")[1];
        foreach (var wish in (string[])["wish gems", "legend wish gems", "ten legend wishes gems"])
            tables.Require(prices.Int(wish) >= 1, prices, wish, "must be 1 or more");

        var energy = tables.Tab(Sheet + "/energy")[1];
        foreach (var mode in (string[])["campaign", "sub-level", "dungeon", "event dungeon"])
            tables.Require(energy.Int(mode) >= 1 && energy.Int(mode) <= info.energyMax, energy, mode, $"must be from 1 to {info.energyMax}");

        var combo = tables.Tab(Sheet + "/combo");
        // One is subtracted for the heading row. Fewer tiers than pictures are fine, but a tier
        // beyond the last picture is not.
        tables.Require(combo.Count - 1 <= data.comboData.configs.Length, combo[^1], "tier",
            $"there are only pictures for {data.comboData.configs.Length} tiers");
        tables.Require(info.listLevelUnlockSubStats is [3, 6, 9, 12], tables.Tab(Sheet + "/sub-stat-levels")[1], "item level",
            "must be 3, 6, 9 and 12: the table only sets the shown levels");
        // These levels come from an XML file and not from a table, so the heading row of the combo
        // tab only gives the report a place.
        tables.Require(data.functionUnlockData.unlockLevels.Length == Functions, combo[0], 0, $"FunctionUnlockDataSO.xml needs {Functions} levels");

        CheckGifts(tables);

        // Here the headings are not counted, so each tab needs exactly 23 rows of data.
        foreach (var tab in (string[])["auto-limit", "bonus-exp", "idle-amounts"]) tables.RequireRows($"{Sheet}/{tab}", Ranks);
        foreach (var watch in tables.Rows(Sheet + "/idle-reward"))
        {
            tables.Require(watch.Int("a day") >= 1, watch, "a day", "must be 1 or more");
            tables.Require(watch.Int("hours") is >= 1 and <= 23, watch, "hours", "must be from 1 to 23");
        }
    }

    static void CheckGifts(TableFolder tables)
    {
        var asked = GiftOfTheDayAttribute.Names.ToHashSet();
        var gifts = tables.Tab(Sheet + "/gifts");
        foreach (var gift in gifts.Rows)
        {
            tables.Require(asked.Contains(gift["gift"]), gift, "gift", $"no feature uses this gift: there are {string.Join(", ", asked)}");
            // A blank cell counts as 1 and passes; an explicit 0 is reported.
            tables.Require(gift.Int("times a day", whenBlank: 1) >= 1, gift, "times a day",
                "must be 1 or more, or blank if the feature itself limits it");
        }
        // The loop above finds gifts that no feature asks for; this one finds the reverse, names
        // that are asked for but have no row.
        foreach (var missing in asked.Except(gifts.Rows.Select(static row => row["gift"])))
            tables.Problem(gifts[^1], "gift", $"\"{missing}\" is missing, so it would never be given");
    }
}
