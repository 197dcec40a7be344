/*
 * Checks the item dictionary in three steps: each row by itself, then the ids that the code relies
 * on, then the rewards found in other tables. CheckSetAndQuality compares the readable cells with
 * what ItemData reads from the id, so the id decides and the cells must follow. Needed builds the
 * required ids from number patterns, and RewardCells.All supplies the cells for CheckReward.
 */
using Game.Core.Data;
using Game.Core.Data.Items;
using Game.Core.Data.Wallet;
using Game.Core.Registry;

namespace ContentBuilder.Tables;

/// <summary>Checks that the item dictionary is complete and consistent, and that it has all items that are given as rewards.</summary>
static class ItemChecks
{
    /// <summary>For each set of skins, the last four digits of their ids.</summary>
    static readonly string[] SkinSets = ["0301", "0305", "0306", "0403", "0404", "0402", "0408", "0412"];

    public static void Run(TableFolder tables, SheetDataManager data)
    {
        var items = tables.Tab("dataItemDictionary/items");
        foreach (var row in items.Rows)
        {
            var picture = data.itemDictionaryData.GetById(row["id"]).icon!;
            tables.Require(tables.HasDrawing(picture), row, "icon", $"there is no drawing \"{picture}\"");
            CheckSetAndQuality(tables, row);
        }
        // A missing item has no row of its own, so the report points to the last row of the table.
        foreach (var id in Needed())
            tables.Require(data.itemDictionaryData.TryGet(id, out _), items[^1], "id", $"item {id} is missing in this table");

        foreach (var reward in RewardCells.All(tables)) CheckReward(tables, reward, data);
    }

    static void CheckSetAndQuality(TableFolder tables, RowData row)
    {
        // Only ids of eight characters are checked for set and quality; shorter ones, such as 102,
        // are skipped.
        if (row["id"].Length != 8) return;

        var fresh = new ItemData(row["id"]);
        var set = fresh.setType == SetEffect.none ? "" : fresh.setType.ToString();
        tables.Require(row["set"] == set, row, "set", $"must be \"{set}\", as in the item's id");
        // Quality is only compared for items whose first id part is 7 or less and which are no
        // currency; for others the cell is not checked.
        var isRanked = fresh.id1 is <= 7 && CurrencyKind.ById(row["id"]) is null;
        var quality = (EquipRank)fresh.id3;
        tables.Require(!isRanked || row["quality"] == quality.ToString(), row, "quality", $"must be {quality}, as in the item's id");
    }

    static void CheckReward(TableFolder tables, RewardCell reward, SheetDataManager data)
    {
        var (row, column, id, amount) = reward;
        // An unknown id ends the check here, because the rules below need the item.
        if (!data.itemDictionaryData.TryGet(id, out var item))
        {
            tables.Problem(row, column, $"there is no item \"{id}\"");
            return;
        }
        // The suggested id keeps only the last digit: for 09000002 the message says to write 102.
        tables.Require(!id.StartsWith("09"), row, column, $"{id} grants nothing; write 10{id[^1]}");
        tables.Require(amount >= 1, row, column, $"the amount of {id} must be 1 or more, not {amount}");
        // The limit applies to ids of eight characters whose first part is 0 or 1; other items may
        // come in larger amounts.
        tables.Require(id.Length != 8 || item.id1 > 1 || amount == 1, row, column, "the amount must be 1 for a weapon or a piece of armour");
    }

    /// <summary>The ids of all items that the game's code uses.</summary>
    static IEnumerable<string> Needed()
    {
        foreach (var currency in CurrencyKind.All)
        {
            yield return currency.RewardId;
            yield return currency.Id;
        }
        for (var i = 0; i < 4; i++) yield return $"0400000{i}";
        foreach (var id in (string[])["05000000", "05000001", "05000002", "05000102", "05000202", "05000005", "08000300", "08000303"]) yield return id;
        // Each rank adds 34 ids: 4 from the first pair of loops and 30 from the second. The rank
        // fills a single digit, so the patterns give eight characters only for ranks 0 to 9.
        for (var rank = 0; rank < EquipmentDataSO.Ranks; rank++)
        {
            foreach (var type in (string[])["00", "02"])
                foreach (var kind in (string[])["00", "03"])
                    yield return $"{type}000{rank}{kind}";
            for (var set = 0; set < 3; set++)
                for (var kind = 0; kind < 5; kind++)
                {
                    // Set 1, rank 2 and kind 4 give 01010204 here and 03010204 in the next line.
                    yield return $"010{set}0{rank}0{kind}";
                    yield return $"030{set}0{rank}0{kind}";
                }
        }
        // Each of the four prefixes is joined with each set, for example 0600 and 0301 to
        // 06000301, which makes 32 ids.
        foreach (var skin in SkinSets)
            foreach (var kind in (string[])["0600", "0601", "0702", "0703"])
                yield return kind + skin;
    }
}
