using Game.Core;
using Game.Core.Data;
using Game.Core.Registry;
using Game.Tests.Core.Data;
using Game.Village.Progression;

namespace Game.Tests.Village.Progression;

/// <summary>Thirty days of a player who restarts the game, leaves it open overnight and has wrong clocks.</summary>
public sealed class MonthTests
{
    const int Quests = 4, Salary = 100, QuestPay = 7;

    readonly string folder = Directory.CreateTempSubdirectory("month").FullName;
    DateTime now = new(2026, 3, 10, 12, 0, 0);
    int earned;

    [Fact]
    public void Daily_pay_of_a_month_is_granted_exactly_once()
    {
        for (var day = 0; day < 30; day++)
        {
            Play(player => ClaimsAll(player, isNewDay: true));
            var night = now.Date.AddDays(1).AddHours(6);
            switch (day % 5)
            {
                case 0:   // again in the evening, and at four in the morning
                    now = now.AddHours(8);
                    Play(player => ClaimsAll(player, isNewDay: false));
                    now = night.AddHours(-2);
                    Play(player => ClaimsAll(player, isNewDay: false));
                    break;
                case 1:   // claiming continuously while the day changes brings the next day's pay once
                    now = night.AddMinutes(59).AddSeconds(56);
                    Play(player =>
                    {
                        var before = earned;
                        for (var half = 0; half < 16; half++)
                        {
                            Claim(player);
                            player.Run(0.5);
                        }
                        Assert.Equal(before + Salary + Quests * QuestPay, earned);
                    });
                    break;
                case 2:   // the clock is set back while the game is closed
                    now = now.AddDays(-2);
                    Play(player => ClaimsAll(player, isNewDay: false));
                    break;
                case 3:   // the clock is wrong during play and corrected later
                    Play(player =>
                    {
                        player.Now = now.AddHours(-30);
                        player.Run(2);
                        ClaimsAll(player, isNewDay: false);
                        player.Now = now;
                    });
                    break;
                case 4:   // travels to a time zone where it is still the same day
                    now = now.AddHours(9);
                    Play(player => ClaimsAll(player, isNewDay: false));
                    now = now.AddHours(-12);
                    break;
            }
            now = now.Date.AddDays(1).AddHours(8 + day % 3 * 5);
        }
        Directory.Delete(folder, recursive: true);
    }

    /// <summary>Starts the game, plays and closes the window.</summary>
    void Play(Action<Player> play)
    {
        using var player = Player.Start(folder, now);
        Assert.Equal(earned, player.Save.currency.coin);
        var clan = SheetDataManager.Instance.diduzaClanData;
        clan.questDifficultyConfigs = [.. Enumerable.Range(0, 6).Select(static task => new DiduzaClanDataSO.QuestDifficultyConfig(task, [1, 10, 100]))];
        clan.dailyQuestConfig = new(Quests, [2, 1, 1]);
        clan.dailyQuestRewardConfig = [.. Enumerable.Repeat(new List<RewardInfo> { new("100", QuestPay) }, Quests)];
        clan.salaryRewardData = [[new RewardInfo("100", Salary)]];
        TimeManager.Instance.Checking();
        player.Run(2);
        play(player);
        now = player.Now;
        player.CloseWindow();
    }

    void ClaimsAll(Player player, bool isNewDay)
    {
        var before = earned;
        for (var time = 0; time < 3; time++) Claim(player);
        Assert.Equal(isNewDay ? Salary + Quests * QuestPay : 0, earned - before);
        Assert.Equal(earned, player.Save.currency.coin);
        Assert.Equal(isNewDay, player.Profile.loginCountOfDay == 0);
    }

    /// <summary>Finishes all quests and claims everything.</summary>
    void Claim(Player player)
    {
        var clan = player.Save.diduzaClanSaveData;
        var pay = clan.ClaimSalary().Sum(static line => line.amount);
        foreach (var quest in clan.dailyQuests!.quests)
        {
            quest.GetQuest().progress = quest.configs[0];
            quest.GetQuest().Check();
            pay += quest.Claim().Sum(static line => line.amount);
        }
        earned += pay;
    }
}
