/*
 * Compares the reward and quest tabs of both passes with the loaded pass data. For one pass at a
 * time, Run checks the experience per level, hands its seasons to CheckRewards, then checks that
 * the quests yield enough experience to finish the pass. Row 0 of a tab holds the headings, so
 * level n is in row n of the reward tab but at index n - 1 in a season's rewards.
 */
using Game.Core.Data;
using Game.Core.Registry;
using Game.Journey.Objectives;
using Game.Village.Shop;
using Game.Village.Shop.Pass;

namespace ContentBuilder.Tables;

/// <summary>Checks rewards and quests of the free and the premium pass.</summary>
static class PassChecks
{
    const string Sheet = "dataBattlePass/";

    /// <summary>Levels whose second reward must be a skin, since the pass shows it in advance, and the first four digits of the skin's id.</summary>
    static readonly (int Level, string Kind)[] Skins = [(1, "0702"), (10, "0703"), (20, "0600"), (30, "0601")];

    public static void Run(TableFolder tables, SheetDataManager data)
    {
        foreach (var (type, name) in new[] { (BattlePassType.Free, "free"), (BattlePassType.Premium, "premium") })
        {
            var pass = data.battlePassCollectionData.GetData(type);
            var (rewards, quests) = (tables.Tab($"{Sheet}{name}-rewards"), tables.Tab($"{Sheet}{name}-quests"));
            tables.RequireRows($"{Sheet}{name}-rewards", BattlePassCollectionDataSO.Levels);
            // The first level is skipped because only the headings precede it. Equal values pass.
            foreach (var row in rewards.Rows.Skip(1))
                tables.Require(row.Int("experience") >= rewards[row.Number - 1].Int("experience"), row, "experience",
                    "must not be less than for the level before");
            foreach (var (place, season) in pass.data.Index()) CheckRewards(tables, rewards, season, $"season {place + 1}");
            // With 3 seasons in the data, a heading "season 4" is reported, as the loop above
            // would not check its rewards.
            var unknown = $"season {pass.data.Count + 1}";
            tables.Require(!rewards.Has(unknown), rewards[0], unknown, $"{unknown} needs a line in {nameof(BattlePassCollectionDataSO)}.xml");

            foreach (var row in quests.Rows)
            {
                tables.RequireTask(row, "task", TaskUse.Pass);
                tables.Require(row.Int("target") >= 1, row, "target", "must be 1 or more");
            }
            // Count includes the heading row, hence the subtraction.
            tables.Require((quests.Count - 1) % BattlePassCollectionDataSO.Levels == 0, quests[^1], "day",
                "the number of quests must be a multiple of 30, the same for each day");
            var gained = quests.Rows.Sum(static row => row.Int("experience"));
            tables.Require(gained >= pass.xpRequires.Sum(), quests[^1], "experience",
                $"all quests together give {gained}, but the levels need {pass.xpRequires.Sum()}");
        }
    }

    static void CheckRewards(TableFolder tables, GSheetData tab, BattlePassSeasonData season, string heading)
    {
        foreach (var (row, rewards) in tab.Rows.Zip(season.rewards))
            tables.Require(rewards.Length is 1 or 2, row, heading, "a level needs one or two rewards");

        // The last four digits that the skins of a season share, taken from the first second
        // reward with an eight-digit id. If level 1 gives 07020005, level 10 must give 07030005.
        var set = "";
        foreach (var (level, kind) in Skins)
        {
            // With a single reward, the default element has no id, so the skin becomes "" and is
            // reported below.
            var skin = season.rewards[level - 1].ElementAtOrDefault(1).id ?? "";
            if (set == "" && skin.Length == 8) set = skin[4..];
            tables.Require(skin == kind + set, tab[level], heading, $"the second reward of this level must be the skin {kind}{set}");
        }
    }
}
