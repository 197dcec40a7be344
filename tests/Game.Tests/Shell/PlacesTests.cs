/*
 * Checks the links between items, the places where they are found and the features that open those
 * places. Two tests compare registry tables without starting a game; the others read the item
 * sheet through SheetDataManager after starting a Player or a PlayedGame.
 * FeatureRegistry.WhyClosed gives the reason a place is closed, or null when it is open, and
 * DirectPanel shows the same state as buttons.
 */
using Engine.Interface;
using Game.Core.Data;
using Game.Core.Data.Wallet;
using Game.Core.Registry;
using Game.Shell.Features;
using Game.Shell.Popups;
using Game.Tests.Core.Data;
using Game.Village.Progression;
using Game.Village.Shop;

namespace Game.Tests.Shell;

public sealed class PlacesTests
{
    /// <summary>
    /// Skip(1) leaves out the lowest enum value, so that one needs no entry in Notices. Adding
    /// another NoticeType without registering a notice for it fails here.
    /// </summary>
    [Fact]
    public void Every_red_dot_has_a_condition() =>
        Assert.Empty(Enum.GetValues<NoticeType>().Skip(1).Except(FeatureRegistry.Notices.Select(static one => one.Type)));

    [Fact]
    public void Every_currency_lists_its_uses() => Assert.DoesNotContain(CurrencyKind.All, static currency => currency.Uses.Length == 0);

    [Fact]
    public void Every_place_where_items_are_found_can_be_opened_at_level_30()
    {
        using var player = Player.Start();
        Assert.NotNull(FeatureRegistry.WhyClosed(Place.TowerDungeon));   // locked for a new player, also by way of its tickets in the shop
        while (player.Profile.level < 30) player.Profile.LevelUp();
        var places = SheetDataManager.Instance.itemDictionaryData.Items.SelectMany(static item => item.GetPlaceToFind()).Distinct().ToList();
        Assert.NotEmpty(places);
        // Order sorts by enum value, so the result does not depend on the order of items in the
        // sheet.
        Assert.Equal([Place.Halloween, Place.Christmas], places.Where(static place => FeatureRegistry.WhyClosed(place) != null).Order());   // it is March
    }

    [Fact]
    public void Button_to_a_closed_place_shows_a_lock_and_says_why()
    {
        using var village = new PlayedGame();
        DirectPanel.Create(static panel => panel.SetUp(SheetDataManager.Instance.itemDictionaryData.Items.First(
            static item => item.GetPlaceToFind().Contains(Place.ShopCraftMaterial))));
        village.Run(0.6);
        // Rows that are not shown are left out, so a hidden button cannot pass for a locked one.
        var rows = DirectPanel.Instance!.detailRows.Where(static row => row.Object.Shown).Select(static row => row.goBtn.Get<Button>()!).ToList();
        Assert.Contains(rows, static button => button.Clickable);
        village.Tap(rows.First(static button => !button.Clickable).Object);
        Assert.True(LockMessagePopUp.Instance is { IsOpen: true });
    }

    [Fact]
    public void Offers_and_quests_contain_the_items_that_refer_to_them()
    {
        using var village = new PlayedGame();
        var (shop, clan) = (SheetDataManager.Instance.shopItemData, SheetDataManager.Instance.diduzaClanData);
        var offers = shop.hotSaleTabDaily.Concat(shop.hotSaleTabWeekly).SelectMany(static pack => PackContents.ItemsOf(pack));
        var quests = clan.dailyQuestRewardConfig.Concat(clan.challengeQuestRewardConfig).SelectMany(static pay => pay);
        // Except works in one direction: an item that names the place must be in some offer, but
        // an offer may hold items that do not name it.
        Assert.Empty(Found(Place.IAP).Except(offers.Select(static line => line.id)));
        Assert.Empty(Found(Place.Quest).Except(quests.Select(static line => line.id)));

        // An item that stands for a currency is compared by that currency's RewardId, and any
        // other item by its own id.
        static IEnumerable<string> Found(Place place) => SheetDataManager.Instance.itemDictionaryData.Items
            .Where(item => item.GetPlaceToFind().Contains(place)).Select(static item => CurrencyKind.ById(item.GetId())?.RewardId ?? item.id);
    }
}
