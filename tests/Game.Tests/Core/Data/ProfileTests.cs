/*
 * Tests what a player's profile does with time, experience, ranks and receipts. Each test starts a
 * Player, sets fields of its profile directly to reach the situation wanted, and then calls the
 * method that has to deal with it. Expected ranks follow from the small tables that Player fills,
 * and the dates lie in March 2026, when a game day runs from 07:00 to 07:00.
 */
using Game.Core;
using Game.Core.Data;
using Game.Core.Data.Hunters;
using Game.Core.Data.Saves;

namespace Game.Tests.Core.Data;

public class ProfileTests
{
    static DateTime At(int day, string time) => new DateTime(2026, 3, day) + TimeSpan.Parse(time);

    [Theory]
    [InlineData("10 06:30", "10 06:30", 60 * 60, "10 07:59")]   // left running over 07:00
    [InlineData("9 10:00", "10 08:00", 3, "10 08:00")]          // opened on the next day
    [InlineData("8 10:00", "10 05:00", 3, "10 05:00")]          // opened in the night after a missed day
    public void Game_day_starts_at_seven_and_resets_daily_counters_once(string last, string opened, int seconds, string stamp)
    {
        using var player = Player.Start(now: Parse(opened));
        var resets = 0;
        // Registered ahead of the listener that counts, so the count rises only if a failure does
        // not keep later listeners from being called.
        TimeManager.onDailyRefresh += () => throw new InvalidOperationException("a listener that fails");
        TimeManager.onDailyRefresh += () => resets++;
        player.Profile.lastDayOnline = Parse(last).Ticks;
        player.Save.userProgressSaveData.autoCountOfDay = 4;

        TimeManager.Instance.Checking();
        // The second check on the same game day must not reset again.
        TimeManager.Instance.Checking();
        player.Run(Math.Min(seconds, 5));
        if (seconds > 5)
        {
            // An hour is not really played. The clock jumps to 06:59:57, and five seconds of play
            // then carry it past 07:00. The 3600 in the case serves only to select this branch.
            player.Now = Parse(opened) + TimeSpan.FromMinutes(29.95);
            player.Run(5);
        }

        Assert.Equal((1, 0), (resets, player.Save.userProgressSaveData.autoCountOfDay));
        // Only the hour is compared, so 07:59 in the first case stands for any time from 07:00 on.
        Assert.Equal(Parse(stamp).Hour, new DateTime(player.Profile.lastDayOnline).Hour);

        static DateTime Parse(string text) => At(int.Parse(text.Split(' ')[0]), text.Split(' ')[1]);
    }

    /// <summary>
    /// Init adds a login if the last one was on the same game day and starts again at 0 if not. A
    /// login at exactly 07:00 still counts for the day before, as the third case shows.
    /// </summary>
    [Theory]
    [InlineData("06:30", "06:50", 1)]
    [InlineData("06:30", "07:00:05", 0)]
    [InlineData("07:00", "07:00:05", 0)]
    [InlineData("07:01", "23:59", 1)]
    public void Logins_are_counted_by_game_day(string last, string now, int count)
    {
        using var player = Player.Start(now: At(10, now));
        player.Profile.lastLoggedIn = At(10, last).Ticks;
        player.Profile.Init();
        Assert.Equal(count, player.Profile.loginCountOfDay);
    }

    [Fact]
    public void Experience_can_raise_several_levels_at_once_and_keeps_the_rest()
    {
        using var player = Player.Start();
        var profile = player.Profile;
        Assert.Equal((278, 578, 1439, 8910), (UserData.GetRequireExp(1), UserData.GetRequireExp(5), UserData.GetRequireExp(10), UserData.GetRequireExp(20)));

        // Level 1 takes 278 and level 2 takes 334, so the player reaches level 3 with 5 left over.
        profile.AddExp(278 + 334 + 5, Place.Adventure);
        Assert.Equal((3, 5), (profile.level, profile.exp));
        Assert.Equal(6, player.Save.cis.listCharacter[1].remainPoint);
        Assert.True(profile.isFunctionUnlocked[(int)FunctionType.Shop]);
        Assert.False(profile.isFunctionUnlocked[(int)FunctionType.Combine]);

        profile.level = 75;
        profile.Init();
        profile.AddExp(100, Place.Adventure);
        // Level 75 is brought down to the highest level, 70, where the 100 points are not added
        // and the earlier 5 remain.
        Assert.Equal((70, 5), (profile.level, profile.exp));
    }

    [Theory]
    [InlineData(2, 1, 0)]
    [InlineData(3, 1, 0)]   // a second level of the skill, which must be bought
    [InlineData(4, 1, 1)]
    public void Both_hunters_learn_a_skill_at_the_level_that_unlocks_it(int level, int second, int third)
    {
        using var player = Player.Start();
        // Each pair holds the player levels that open the first and second level of a skill. The
        // first costs 0 and is learnt on levelling up, and the second costs 50 and has to be
        // bought.
        player.GameInfo.skillUpgradeInfos = [.. new[] { (1, 9), (2, 3), (4, 9) }.Select(static skill =>
            new SkillUpgradeInfos { list = [new(1, skill.Item1, 0), new(2, skill.Item2, 50)] })];
        while (player.Profile.level < level) player.Profile.LevelUp();

        Assert.All(player.Save.cis.listCharacter, hunter => Assert.Equal([1, second, third], hunter.pointInSkills));
        // At level 3 the second skill may go up to 2, although the hunters still have it at 1. A
        // skill that is not open yet gives -1.
        Assert.Equal(level >= 3 ? 2 : 1, player.GameInfo.skillUpgradeInfos[1].GetMaxLevelSkillOfLevel(level));
        Assert.Equal(level >= 4 ? 1 : -1, player.GameInfo.skillUpgradeInfos[2].GetMaxLevelSkillOfLevel(level));
    }

    [Fact]
    public void Ranking_up_requires_level_and_honour()
    {
        using var player = Player.Start();
        var profile = player.Profile;
        (profile.level, profile.honorPoint) = (25, 150);
        Assert.True(profile.CanRankUp());
        profile.RankUp();
        // Rank 2 would accept level 25 but needs 200 honour points, and there are 150.
        Assert.False(profile.CanRankUp());

        (profile.rankInfo, profile.isRankValidated) = (3, false);
        Assert.Null(profile.GetNextRank());
        profile.CheckRank();
        // Rank 3 is not earned with these values, so the check lowers it to 1, the highest rank
        // whose level and honour are both reached.
        Assert.Equal(1, profile.rankInfo);
    }

    [Fact]
    public void Latest_receipt_of_a_product_is_found_by_its_exact_name()
    {
        using var player = Player.Start();
        var bought = player.Profile.transactionData;
        // The pass is bought between the two packs, so the search has to go by product as well as
        // by order.
        foreach (var order in (string[])["a", "b", "c"]) bought.OnPurchased(order == "b" ? "pass" : "pack", order);
        Assert.Equal("c", bought.GetLatestReceipt("pack")!.transactionID);
        // Upper and lower case matter in the name of a product.
        Assert.Null(bought.GetLatestReceipt("Pack"));
    }
}
