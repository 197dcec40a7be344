using Game.Core.Data;
using Game.Journey.Dungeon;

namespace ContentBuilder.Tables;

/// <summary>A cell that names an item, and how many of it are given.</summary>
readonly record struct RewardCell(RowData Row, int Column, string Id, int Amount);

/// <summary>Finds every reward, pack and gift in all tables.</summary>
static class RewardCells
{
    public static IEnumerable<RewardCell> All(TableFolder tables)
    {
        IEnumerable<RowData> Rows(string sheet, int tab) => tables.Rows(sheet, tab).Skip(1);

        return
        [
            .. DungeonSheets.StageTabs(tables.Sheets).SelectMany(static dungeon => dungeon.Tab.Rows).SelectMany(static row => Pairs(row, "reward 1")),
            .. tables.Rows("dataChapterLevel/rewards").SelectMany(static row => Pairs(row, "star 1")),
            .. tables.Rows("dataChapterLevel/chests").SelectMany(static row => Pairs(row, "chest 1")),
            .. tables.Rows("dataChallengeDungeon/tier-rewards").SelectMany(static row => Pairs(row, "item 1")),
            .. tables.Rows("dataChallengeDungeon/wheel").Select(static row => Pair(row, row.Column("item"))),
            .. tables.Rows("dataTower/rank-rewards").SelectMany(static row => Pairs(row, "item 1")),
            .. Rows("dataConquest", 0).SelectMany(static row => Pairs(row, 4)),
            .. Rows("dataDailyGift", 0).Concat(Rows("dataDailyGift", 1)).Select(static row => Pair(row, 1)),
            .. Rows("dataDiduzaClan", 0).SelectMany(static row => Pairs(row, 4)),
            .. Rows("dataDiduzaClan", 2).Concat(Rows("dataDiduzaClan", 3)).SelectMany(static row => Pairs(row, 1)),
            .. new[] { 0, 2 }.SelectMany(tab => tables.Rows("dataBattlePass", tab).Skip(2)).SelectMany(Lists),
            .. ShopChecks.PackTabs.SelectMany(tab => Packs(tables.Rows("dataShop", tab))),
            .. new[] { 2, 3 }.SelectMany(tab => Packs(tables.Rows("dataShop", tab), isCard: true)),
            .. new[] { 19, 20 }.SelectMany(tab => Rows("dataShop", tab)).SelectMany(static row => new[] { 3, 7, 11 }.Select(column => Pair(row, column))),
            .. Idle(tables),
        ];
    }

    static RewardCell Pair(RowData row, int column) => new(row, column, row[column], row.Int(column + 1));

    static IEnumerable<RewardCell> Pairs(RowData row, string from) => Pairs(row, row.Column(from));

    /// <summary>All filled pairs from a column on.</summary>
    static IEnumerable<RewardCell> Pairs(RowData row, int from)
    {
        for (var column = from; column + 1 < row.Count; column += 2)
            if (!row.IsBlank(column)) yield return Pair(row, column);
    }

    /// <summary>Ids in one cell, amounts in the next, both separated by commas.</summary>
    static IEnumerable<RewardCell> Lists(RowData row)
    {
        for (var column = 2; column < row.Count; column += 2)
        {
            var ids = row[column].Split(',');
            var amounts = row[column + 1].Split(',');
            if (ids.Length != amounts.Length) throw row.Fault(column + 1, $"{ids.Length} items need as many amounts");
            foreach (var (id, amount) in ids.Zip(amounts)) yield return new RewardCell(row, column, id, row.ParseInt(amount, column + 1));
        }
    }

    /// <summary>The amounts stand below the items.</summary>
    static IEnumerable<RewardCell> Packs(List<RowData> rows, bool isCard = false)
    {
        for (var i = 1; i + 1 < rows.Count; i += 2)
            foreach (var cell in Pack(rows, i, isCard)) yield return cell;
    }

    /// <summary>What the pack in that row holds.</summary>
    public static IEnumerable<RewardCell> Pack(List<RowData> rows, int row, bool isCard = false)
    {
        var end = isCard ? 6 : ShopChecks.IsLimited(rows) ? rows[0].Count - 1 : rows[0].Count;
        for (var column = 3; column < end && !rows[row].IsBlank(column); column++)
            yield return new RewardCell(rows[row], column, rows[row][column], rows[row + 1].Int(column));
    }

    static IEnumerable<RewardCell> Idle(TableFolder tables) =>
        from option in tables.Rows("dataGameConfig/idle-reward")
        from rank in tables.Rows("dataGameConfig/idle-amounts")
        select new RewardCell(option, option.Column("item"), option["item"], rank.Int(option["option"]));
}
