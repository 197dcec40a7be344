/*
 * Tests the wallet: refilling of energy and tower tickets, payments, rewards and the countdown.
 * Each test starts a new player with 30 energy and 10 tickets, both at their limits, so something
 * must be spent before a refill begins. Time passes in two ways: Run lets the game play on, while
 * setting Now makes the clock jump as if the game had been away. Give hands out rewards by item id
 * for the tests that need possessions.
 */
using Engine.Interface;
using Engine.Objects;
using Game.Core.Data;
using Game.Core.Data.Rewards;
using Game.Core.Data.Wallet;
using Game.Core.Registry;
using Game.Shell.Wallet;

namespace Game.Tests.Core.Data;

public class WalletTests
{
    [Fact]
    public void Energy_refills_point_by_point_while_the_game_runs()
    {
        using var player = Player.Start();
        // An interval of 10 s keeps the test short. 30 less 2 is 28, the first point comes between
        // 9 and 11 s, and the second fills the wallet and ends the recharging.
        player.GameInfo.energyRecoverTime = 10;
        Assert.True(PurchaseHandler.Purchase(2, CurrencyType.energy, Place.Adventure));
        player.Run(9);
        Assert.Equal(28, player.Save.currency.energy);
        player.Run(2);
        Assert.Equal(29, player.Save.currency.energy);
        player.Run(11);
        Assert.Equal((30, false), (player.Save.currency.energy, player.Save.currency.isRecharging));
    }

    /// <summary>
    /// With 25 energy left, 3.5 intervals give 3 points and ten give only the 5 up to the limit. A
    /// clock set back by 4 intervals gives nothing and takes nothing away.
    /// </summary>
    [Theory]
    [InlineData(3.5, 3, true)]
    [InlineData(10, 5, false)]
    [InlineData(-4, 0, true)]
    public void Returning_player_gets_energy_for_whole_intervals_and_keeps_the_rest(double intervals, int points, bool goesOn)
    {
        using var player = Player.Start();
        var wallet = player.Save.currency;
        CurrencyKind.Energy.Add(-5, Place.Dungeon);
        CurrencyKind.TowerTicket.Add(-1, Place.TowerDungeon);
        var began = wallet.rechargeDate;
        // One energy point takes 864 s here.
        player.Now = new DateTime(began).AddSeconds(intervals * 864);

        player.Resume();

        Assert.Equal((25 + points, goesOn), (wallet.energy, wallet.isRecharging));
        // The start date moves on by whole intervals only: 3 points move it 2592 s, and the
        // remaining half interval still counts towards the next point.
        if (goesOn) Assert.Equal(points * 864, new TimeSpan(wallet.rechargeDate - began).TotalSeconds);
    }

    [Fact]
    public void Energy_refills_after_an_unnoticed_sleep_of_the_machine()
    {
        using var player = Player.Start();
        CurrencyKind.Energy.Add(-20, Place.Dungeon);
        // The clock leaps without a call of Resume, so the running game itself must notice the
        // gap. 10 and 7 make 17.
        player.Now += TimeSpan.FromSeconds(7 * 864);
        player.Run(1.1);
        Assert.Equal(17, player.Save.currency.energy);
    }

    [Fact]
    public void Long_pauses_keep_the_progress_towards_the_next_energy_point()
    {
        using var player = Player.Start();
        CurrencyKind.Energy.Add(-20, Place.Dungeon);
        // Twice 1.5 intervals are 3 points, giving 13. Dropping the half left over from each pause
        // would give only 12.
        for (var pause = 0; pause < 2; pause++)
        {
            player.Now += TimeSpan.FromSeconds(1.5 * 864);
            player.Run(1.1);
        }
        Assert.Equal(13, player.Save.currency.energy);
    }

    [Fact]
    public void Tower_tickets_above_a_lowered_limit_refill_again_after_spending()
    {
        using var player = Player.Start();
        var wallet = player.Save.currency;
        player.GameInfo.ticketRecoverTime = 10;
        // The 9 tickets left are above the new limit of 8, so nothing is due at first. Spending 2
        // more leaves 7, and one interval must bring back the eighth.
        CurrencyKind.TowerTicket.Add(-1, Place.TowerDungeon);
        wallet.limitTowerTicket = 8;   // as the tables of a newer version may say
        player.Resume();
        CurrencyKind.TowerTicket.Add(-2, Place.TowerDungeon);
        player.Run(11);
        Assert.Equal(8, wallet.towerTicket);
    }

    [Fact]
    public void Rewards_can_raise_energy_above_its_limit()
    {
        using var player = Player.Start();
        CurrencyKind.Energy.Add(-1, Place.Dungeon);
        CurrencyKind.TowerTicket.Add(-1, Place.TowerDungeon);
        CurrencyKind.Energy.Add(16, Place.Quest);
        // 29 and 16 make 45, which is kept in full and ends the energy refill. The ticket refill
        // has a state of its own and goes on.
        Assert.Equal((45, false, true), (player.Save.currency.energy, player.Save.currency.isRecharging, player.Save.currency.isTicketRecharging));
    }

    /// <summary>
    /// The player owns 50 coins, 3 tickets and 9 normal wishes. Paying the exact amount works, one
    /// coin more does not, and prices of zero or less are refused.
    /// </summary>
    [Theory]
    [InlineData(50, CurrencyType.coin, true)]
    [InlineData(51, CurrencyType.coin, false)]
    [InlineData(0, CurrencyType.coin, false)]
    [InlineData(-5, CurrencyType.coin, false)]
    [InlineData(3, CurrencyType.ticket, true)]
    [InlineData(5, CurrencyType.ticket, false)]
    [InlineData(1, CurrencyType.candy, false)]
    [InlineData(1, CurrencyType.normalWish, true)]
    [InlineData(1, CurrencyType.IAP, false)]
    public void Price_is_paid_in_full_or_not_at_all(int price, CurrencyType currency, bool isPaid)
    {
        using var player = Player.Start();
        Give(("100", 50), ("106", 3), ("05000003", 9));
        var before = Owned();

        Assert.Equal(isPaid, PurchaseHandler.Purchase(price, currency, Place.Shop));
        Assert.Equal(before - (isPaid ? price : 0), Owned());

        // Adds up all three possessions, so a refused payment must leave the sum alone. The ticket
        // item must still be found when its amount has dropped to 0.
        int Owned() => player.Save.currency.coin + player.Save.currency.normalWish + player.Inventory.FindItem(9, 0, 0, 6)!.amount;
    }

    [Fact]
    public void Every_kind_of_reward_reaches_its_part_of_the_save()
    {
        using var player = Player.Start();
        var events = 0;
        // The event is static, so the handler is taken off again after use; otherwise later tests
        // would still call it.
        RewardHandleController.onRewardClaimed += Count;
        Give(
            ("100", 50), ("101", 7), ("102", 5), ("103", 40), ("104", 10), ("105", 2), ("106", 2), ("108", 3), ("05000003", 4), ("05000004", 5),
            ("00000203", 3), ("01010300", 1), ("02000403", 2), ("04000001", 6), ("04000001", 6), ("05000000", 8), ("06000402", 1), ("07020303", 1),
            ("08000303", 2), ("09000000", 999));
        RewardHandleController.onRewardClaimed -= Count;

        var (wallet, inventory) = (player.Save.currency, player.Inventory);
        // Energy and tickets come on top of the starting 30 and 10, which makes 35 and 13.
        Assert.Equal((50, 7, 35, 13, 4, 5), (wallet.coin, wallet.gem, wallet.energy, wallet.towerTicket, wallet.normalWish, wallet.legendWish));
        Assert.Equal((40, 10), (player.Profile.honorPoint, player.Profile.exp));
        Assert.Equal((2, 2), (inventory.FindItem(9, 0, 0, 5)!.amount, inventory.FindItem(9, 0, 0, 6)!.amount));
        Assert.Equal((3, 1), (inventory.weaps.list.Count, inventory.equips.list.Count));   // two are the hunters' own
        Assert.Equal("01010300", inventory.equips.list[0].GetId());
        // The same material given twice, 6 and 6, must share one entry.
        Assert.Equal(12, Assert.Single(inventory.craftMaterials).amount);
        Assert.Equal((8, 1, 1), (inventory.supportItems[0].amount, inventory.listOutfitSkin.Count, inventory.listWeaponSkin.Count));
        Assert.Equal(4, inventory.scrolls.Sum(static scroll => scroll.amount));
        Assert.Equal(EquipRank.Epic, inventory.scrolls[^1].rank);
        Assert.Equal((50, 0), (player.Save.userProgressSaveData.totalCoinAchieve, player.Save.userProgressSaveData.totalCoinSpend));
        // One event for each of the 20 rewards, whatever its amount.
        Assert.Equal(20, events);

        void Count(RewardPackage reward, Place place, Place adLocation) => events++;
    }

    [Theory]
    [InlineData("101")]        // in the wallet
    [InlineData("04000001")]   // in the inventory
    public void Amount_at_its_maximum_does_not_overflow(string id)
    {
        using var player = Player.Start();
        // The first reward stops 1 below the int maximum. Adding 7 would wrap to a negative
        // number, so the sum must stay at the maximum.
        Give((id, int.MaxValue - 1), (id, 7));
        Assert.Equal(int.MaxValue, id == "101" ? player.Save.currency.gem : player.Inventory.craftMaterials[0].amount);
    }

    /// <summary>
    /// Hours appear only when there are any: 3725 s are 1 hour, 2 minutes and 5 seconds.
    /// </summary>
    [Theory]
    [InlineData(65, "01:05")]
    [InlineData(600, "10:00")]
    [InlineData(3725, "01:02:05")]
    [InlineData(0, "00:00")]
    public void Energy_countdown_shows_minutes_and_seconds_and_hides_at_zero(int seconds, string text)
    {
        using var player = Player.Start();
        var popup = new GameObject("Countdown").Add(new EnergyTimeRestorePopUp { timeText = new Label() });
        popup.SetUp();
        popup.Set(seconds);
        Assert.Equal((text, seconds > 0), (popup.timeText!.Text, popup.Object.Shown));
    }

    /// <summary>
    /// Looks the ids up in the loaded tables, so a player must have been started first. All rewards
    /// go into one call, in the given order.
    /// </summary>
    static void Give(params (string Id, int Amount)[] rewards) => RewardHandleController.Instance.ApplyReward(
        [.. rewards.Select(static reward => new RewardPackage(SheetDataManager.Instance.itemDictionaryData.GetById(reward.Id), reward.Amount))], Place.Quest);
}
