/*
 * Passes tables written as strings to the readers of the configuration classes and checks the
 * objects that come out. In these strings a vertical bar separates the cells and the first string
 * holds the headings. TextTables.Tab makes a single tab for readers that need just one, while
 * Table, And and Read put several tabs together for a class that combines them.
 */
using Game.Core.Data;
using Game.Fight.Combat.Damage;
using Game.Fight.Enemies;
using Game.Fight.Hunters.Moves;
using Game.Journey.Campaign;
using Game.Journey.Dungeon;
using Game.Journey.DungeonModes;
using Game.Village.Shop;

namespace Game.Tests.Core.Data;

/// <summary>Reads small sample tables, one per rule.</summary>
public sealed class ConfigurationTests
{
    /// <summary>
    /// Growth counts from level 1, so level 25 has 100 + 24 * 10 = 340 attack and level 26 has 100
    /// + 25 * 12 = 400. Poise is 33 % of health without the fraction: 1750 gives 577.5 and thus
    /// 577.
    /// </summary>
    [Theory]
    [InlineData(1, 100, 1000, 330)]
    [InlineData(25, 340, 1480, 488)]
    [InlineData(26, 400, 1750, 577)]   // the growth of the new bracket applies to all levels
    [InlineData(60, 808, 2770, 914)]   // past the end of the table, the last bracket applies
    public void Enemy_stats_grow_per_level_at_the_rate_of_their_bracket(int level, int attack, int health, int poise)
    {
        // The second row leaves the basic stats blank and only gives new growth: 12 attack, 30
        // health and 1 defence per level, used from level 26 on.
        var soldier = TextTables.Tab("GoblinSoldier",
            "attack|health|defence|crit chance %|crit damage %|poise % of health|units per second|"
            + "attack per level|health per level|defence per level|% more from behind|% less from the front",
            "100|1000|30|5|150|33|4.5|10|20|1", "|||||||12|30|1");
        var stats = new DungeonEnemyStatDataSO { stats = [DungeonEnemyStatDataSO.ReadEnemy(soldier, id: 1)] };

        var enemy = stats.Get(1, level);

        Assert.Equal((attack, health, poise), (enemy.atk, enemy.hp, enemy.knockBackHp));
    }

    [Fact]
    public void Campaign_row_with_blank_cells_continues_the_entry_above()
    {
        // The items tab supplies the id 100, which the rewards and chests below refer to.
        var campaign = TextTables.Table("dataItemDictionary/items", "icon|id|name|set|quality", "0|100|Coins||")
            .And("dataChapterLevel/levels",
                "chapter|episode|level|shown level|arena|wave|point|type|enemy|enemy level|amount|interval s|resource|first after s",
                "1|1|1|3|1|1|1|0|1|1|2|1.5|0|0.5",
                "||||||2|0|2|1|1|1||",
                "|||||2|1|2|1|1|3|1||",
                "||2|4|1|1|1|0|15|2|2|1||",
                "||2.1|4|||||||||")
            .And("dataChapterLevel/rewards", "level|star 1||star 2||star 3||win 1|", "1-1-2.1|100|1|100|2|100|3|100|4")
            .And("dataChapterLevel/star-tasks", "level|task 1|target 1|task 2|target 2|task 3|target 3", "|15|60|15|50|15|40")
            .And("dataChapterLevel/chests", "level|chest 1", "1-1-1|100|5|100|6")
            .And("dataChapterLevel/star-chests", "chapter|stars|item 1", "1|5|100|5")
            .Read<ChapterDataSO>();

        var levels = campaign.chapterInfos.Single().episodes.Single().levels;
        var waves = levels[0].arenas.Single().waves;
        // The amounts of the three rows of level 1 are added: 2 + 1 + 3.
        Assert.Equal(6, levels[0].arenas[0].totalEnemy);
        // The second point leaves its first delay blank and takes over 0.5 from the row above, as
        // it belongs to the same wave.
        Assert.Equal([0.5f, 0.5f], waves[0].spawns.Select(static point => point.firstTimeSpawn));
        // A new wave does not take over the delay; blank means 0 here.
        Assert.Equal(0, waves[1].spawns[0].firstTimeSpawn);
        Assert.Equal([false, true], levels.Select(static level => level.isBossLevel));
        Assert.Equal(CampaignLevel.LevelInfo.LevelResource.Chest, levels[0].levelResource);
        Assert.Equal([5, 6], levels[0].chestRewardPackages.Select(static reward => reward.amount));
        // The level "2.1" does not become a third level but sub-level 1 of level 2. Its row of
        // rewards holds three pairs for the stars and one for the win.
        var sub = levels[1].subLevelInfos.Single();
        Assert.Equal((2, 1, 3, 1), (sub.level, sub.subLevel, sub.starRewardPackages.Count, sub.clearRewardPackages.Count));
    }

    [Fact]
    public void Each_hit_of_a_move_has_its_own_damage_and_effects()
    {
        // A space separates the hits and a semicolon the effects of one hit. "7;2 10" gives the
        // first hit the effects 7 and 2 and the second hit effect 10; values and durations are
        // split in the same way.
        var move = new KatanaComboNormal();
        move.Read(TextTables.Tab("moves", "move|damage %|hits|effect kinds|values|durations|ticks", "Cut|100 50|2|7;2 10|60;30 5|0;4 0|1")[1]);

        Assert.Equal([100, 50], move.listHits.Select(static hit => hit.damage));
        var burn = move.listHits[0].listEffects[1];
        // The second entry of the first hit: kind 2, value 30 and duration 4. The cell for ticks
        // holds a single 1, which applies to this effect too.
        Assert.Equal((BattleEffectType.Burn, 30, 4, 1), (burn.statusEffectName, burn.value, burn.duration, burn.timeDelayBetweetTwoTime));
        Assert.Equal(BattleEffectType.AirborneKnockup, move.listHits[1].listEffects.Single().statusEffectName);
    }

    [Fact]
    public void Last_row_of_a_dungeon_is_the_reward_for_its_first_clear()
    {
        // The second row has a reward of its own, 9 of item 100, which must not end up among the
        // rewards for the first clear.
        var dungeon = DungeonSheets.ReadStages(TextTables.Tab("dungeon-0",
            "stage|difficulty|shown level|enemy level|warning|platform|side quest|enemy attack %|reward 1|amount",
            "1|1|5|8|||2|99", "2|2|6|9|||||100|9", "first clear||||||||101|7"));

        // Stage, difficulty and side quest count from 1 in the table and from 0 in the data, so
        // side quest 2 becomes 1. A blank platform or side quest becomes -1, a blank warning 0.
        Assert.Equal([new DungeonStageData(0, 0, 5, 8, 0, -1, 1), new DungeonStageData(1, 1, 6, 9, 0, -1, -1)], dungeon.stages);
        Assert.Equal([new RewardInfo("101", 7)], dungeon.clearRewards);
        Assert.Equal(99, dungeon.enemyNeftAttack);
    }

    [Theory]
    [InlineData("0", CurrencyType.free, 0)]
    [InlineData("4.99", CurrencyType.IAP, 0)]
    [InlineData("5", CurrencyType.IAP, 5)]
    public void Price_0_is_free_and_a_decimal_price_is_left_to_the_store(string price, CurrencyType currency, int amount)
    {
        // The tab is read as one sold for IAP, so the price 0 has to override the currency that is
        // passed in.
        var tab = TextTables.Tab("gems", "id|price|honour|limit|item 1|amount", $"pack|{price}|3|2|100|50");
        var pack = ShopItemScriptableObject.Packs(tab, CurrencyType.IAP).Single();

        Assert.Equal((currency, amount, 2), (pack.currencyType, pack.price, pack.limit));
        Assert.Equal([new ShopButtonData.ItemPack("100", 50)], pack.listItem);
    }

    [Fact]
    public void Challenge_difficulty_stays_the_same_until_the_next_listed_dungeon()
    {
        // The columns follow the list of challenges in the code, so the test builds its headings
        // from that list.
        var names = string.Join('|', ChallengeDungeonDataSO.Challenges);
        var challenges = TextTables.Table("dataChallengeDungeon/tiers", "dungeon|tier|" + names, "0|1|X|x||||||||x", "0|2", "0|3")
            .And("dataChallengeDungeon/strengths",
                $"from dungeon|{names}|shown level at tier 1|shown level at tier 2|shown level at tier 3|"
                + "enemy level at tier 1|enemy level at tier 2|enemy level at tier 3",
                "0|3|0|0|0|0|0|0|0|0|0|0|0|0|0|0|0", "5|6|0|0|0|0|0|0|0|0|0|0|0|0|0|0|0")
            .And("dataChallengeDungeon/tier-rewards", "dungeon|tier|item 1|amount|item 2|amount", "0|1|101|5|100|6", "0|2", "0|3")
            .Read<ChallengeDungeonDataSO>();

        // Tier 1 is index 0 here. The marks are the small x in the second and the last of the ten
        // challenge columns, indexes 1 and 9; the capital X in the first is not taken for one.
        Assert.Equal([1, 9], challenges.GetTierConfig(0, 0));
        // The strengths list only dungeons 0 and 5: dungeon 4 still has the 3 of the first row,
        // and 5 has the 6 of its own.
        Assert.Equal((3, 6), (challenges.GetChallengeDifficulty(4, 0), challenges.GetChallengeDifficulty(5, 0)));
        Assert.Equal([new RewardInfo("101", 5), new RewardInfo("100", 6)], challenges.GetTierRewards(0, 0));
    }

    /// <summary>
    /// Eight digits are four pairs: "01010300" is type 1, set 1, rank 3, kind 0. The short id "104"
    /// is read as type 9 with its last digit as the kind.
    /// </summary>
    [Theory]
    [InlineData("05000003", 5, 0, 0, 3)]
    [InlineData("01010300", 1, 1, 3, 0)]
    [InlineData("104", 9, 0, 0, 4)]
    public void Item_id_is_split_into_type_set_rank_and_kind(string id, int type, int set, int rank, int kind)
    {
        var item = new ItemData(id);
        Assert.Equal((type, set, rank, kind), (item.GetTypeID(), item.GetSetID(), item.GetRankID(), item.GetItemTypeID()));
    }
}
