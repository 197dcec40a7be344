using Game.Core.Data;
using Game.Journey.Dungeon;

namespace ContentBuilder.Tables;

/// <summary>A cell with the item id of a reward, and the amount.</summary>
readonly record struct RewardCell(RowData Row, int Column, string Id, int Amount);

/// <summary>Finds all rewards, packs and gifts in the tables.</summary>
static class RewardCells
{
    /// <summary>Tabs with pairs of item and amount up to the end of each row, and the heading of the first pair.</summary>
    static readonly (string Place, string From)[] Lists =
    [
        ("dataChapterLevel/rewards", "star 1"), ("dataChapterLevel/chests", "chest 1"), ("dataChapterLevel/star-chests", "item 1"),
        ("dataChallengeDungeon/tier-rewards", "item 1"), ("dataTower/rank-rewards", "item 1"), ("dataConquest/conquests", "item 1"),
        ("dataDiduzaClan/ranks", "item 1"), ("dataDiduzaClan/daily-rewards", "item 1"), ("dataDiduzaClan/challenge-rewards", "item 1"),
        ("dataDailyGift/days", "item"), ("dataDailyGift/streaks", "item"),
        ("dataShop/sub-weekly", "item 1"), ("dataShop/sub-monthly", "item 1"),
    ];

    public static IEnumerable<RewardCell> All(TableFolder tables) =>
    [
        .. Lists.SelectMany(list => tables.Rows(list.Place).SelectMany(row => Pairs(row, list.From))),
        .. ShopChecks.PackTabs(tables).SelectMany(tab => tables.Rows("dataShop/" + tab)).SelectMany(static row => Pairs(row, "item 1")),
        .. DungeonSheets.StageTabs(tables.Sheets).SelectMany(static dungeon => dungeon.Tab.Rows).SelectMany(static row => Pairs(row, "reward 1")),
        .. tables.Rows("dataChallengeDungeon/wheel").Select(static row => Pair(row, row.Column("item"))),
        .. from fund in new[] { "fund-1", "fund-2" }
           from row in tables.Rows("dataShop/" + fund)
           from track in new[] { "free item", "paid item", "VIP item" }
           select Pair(row, row.Column(track)),
        .. tables.Rows("dataBattlePass/free-rewards").Concat(tables.Rows("dataBattlePass/premium-rewards")).SelectMany(Seasons),
        .. tables.Rows("dataCraftingRecipe/convert").Select(static row => new RewardCell(row, row.Column("to"), row["to"], row.Int("gives"))),
        .. Idle(tables),
    ];

    /// <summary>The reward with its id in this column and its amount in the next one.</summary>
    static RewardCell Pair(RowData row, int column) => new(row, column, row[column], row.Int(column + 1));

    /// <summary>All pairs from a column on. Throws for a gap, since the game ignores the rewards behind it.</summary>
    static IEnumerable<RewardCell> Pairs(RowData row, string from)
    {
        for (var column = row.Column(from); column + 1 < row.Count; column += 2)
            if (!row.IsBlank(column)) yield return Pair(row, column);
            else if (row.list.Skip(column).Any(static cell => cell.Length > 0))
                throw row.Fault(column, "must not be blank, since a reward or an amount follows");
    }

    /// <summary>The rewards of a pass level: ids in one cell, amounts in the next, both separated by commas.</summary>
    static IEnumerable<RewardCell> Seasons(RowData row)
    {
        for (var column = row.Column("season 1"); column < row.Count; column += 2)
        {
            var ids = row[column].Split(',');
            var amounts = row[column + 1].Split(',');
            if (ids.Length != amounts.Length) throw row.Fault(column + 1, $"must be {ids.Length} amounts, one per item");
            foreach (var (id, amount) in ids.Zip(amounts)) yield return new RewardCell(row, column, id, row.ParseInt(amount, column + 1));
        }
    }

    /// <summary>The rewards of the forest watch, for each option and hunter rank.</summary>
    static IEnumerable<RewardCell> Idle(TableFolder tables) =>
        from option in tables.Rows("dataGameConfig/idle-reward")
        from rank in tables.Rows("dataGameConfig/idle-amounts")
        select new RewardCell(option, option.Column("item"), option["item"], rank.Int(option["option"]));
}
