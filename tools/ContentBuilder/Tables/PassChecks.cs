using Game.Core.Data;
using Game.Core.Registry;
using Game.Village.Shop;
using Game.Village.Shop.Pass;

namespace ContentBuilder.Tables;

/// <summary>The free and the premium pass.</summary>
static class PassChecks
{
    const string Sheet = "dataBattlePass";

    /// <summary>The levels whose second reward is shown beforehand, with the kind of skin each must be.</summary>
    static readonly (int Level, string Kind)[] Skins = [(1, "0702"), (10, "0703"), (20, "0600"), (30, "0601")];

    public static void Run(TableFolder tables, SheetDataManager data)
    {
        foreach (var type in Enum.GetValues<BattlePassType>())
        {
            var pass = data.battlePassCollectionData.GetData(type);
            var rewards = tables.Rows(Sheet, 2 * (int)type);
            var quests = tables.Rows(Sheet, 2 * (int)type + 1);
            tables.RequireRows(Sheet, 2 * (int)type, BattlePassCollectionDataSO.Levels + 2);
            tables.Require(rewards[0].Count == 2 * pass.data.Count + 2, rewards[0], 0, $"{pass.data.Count} seasons need {2 * pass.data.Count + 2} columns");
            foreach (var row in rewards.Skip(3)) tables.Require(row.Int(1) >= rewards[row.Number - 1].Int(1), row, 1, "a level never needs less than the one before");
            foreach (var (season, place) in pass.data.Select(static (season, index) => (season, index))) CheckRewards(tables, rewards, season, 2 * place + 2);

            foreach (var row in quests.Skip(2)) tables.RequireTask(row, "task", TaskUse.Pass);
            tables.Require((quests.Count - 2) % BattlePassCollectionDataSO.Levels == 0, quests[^1], 0, "every day has as many quests: a multiple of 30");
            var gained = quests.Skip(2).Sum(static row => row.Int(4));
            tables.Require(gained >= pass.xpRequires.Sum(), quests[^1], 4, $"all quests give {gained}, the levels need {pass.xpRequires.Sum()}");
        }
    }

    static void CheckRewards(TableFolder tables, List<RowData> rows, BattlePassSeasonData season, int column)
    {
        foreach (var (index, rewards) in season.rewards.Index())
            tables.Require(rewards.Length is 1 or 2, rows[index + 2], column, "a level gives one or two rewards");

        var set = "";
        foreach (var (level, kind) in Skins)
        {
            var skin = season.rewards[level - 1].ElementAtOrDefault(1).id ?? "";
            if (set == "" && skin.Length == 8) set = skin[4..];
            tables.Require(skin == kind + set, rows[level + 1], column, $"the second reward of this level is the skin {kind}{set}");
        }
    }
}
