using Game.Core.Data;
using Game.Core.Data.Wallet;
using Game.Core.Registry;
using Game.Shell.Features;
using Game.Tests.Core.Data;
using Game.Village.Progression;
using Game.Village.Shop;

namespace Game.Tests.Shell;

public sealed class PlacesTests
{
    [Fact]
    public void Somebody_tells_when_each_red_dot_is_due() =>
        Assert.Empty(Enum.GetValues<NoticeType>().Skip(1).Except(FeatureBook.Notices.Select(static one => one.Type)));

    [Fact]
    public void Every_currency_says_what_it_is_for() => Assert.DoesNotContain(CurrencyKind.All, static currency => currency.Uses.Length == 0);

    [Fact]
    public void Whatever_can_be_found_somewhere_has_a_way_there()
    {
        using var player = Player.Start();
        Assert.NotNull(FeatureBook.WhyClosed(Place.TowerDungeon));   // nobody comes in early by way of its tickets in the shop
        while (player.Profile.level < 30) player.Profile.LevelUp();
        var places = SheetDataManager.Instance.itemDictionaryData.Items.SelectMany(static item => item.GetPlaceToFind()).Distinct().ToList();
        Assert.NotEmpty(places);
        Assert.Equal([Place.Halloween, Place.Christmas], places.Where(static place => FeatureBook.WhyClosed(place) != null).Order());   // it is March
    }

    [Fact]
    public void Offers_and_quests_give_what_is_said_to_be_found_there()
    {
        using var village = new PlayedGame();
        var (shop, clan) = (SheetDataManager.Instance.shopItemData, SheetDataManager.Instance.diduzaClanData);
        var offers = shop.hotSaleTabDaily.Concat(shop.hotSaleTabWeekly).SelectMany(static pack => PackGoods.Lines(pack));
        var quests = clan.dailyQuestRewardConfig.Concat(clan.challengeQuestRewardConfig).SelectMany(static pay => pay);
        Assert.Empty(Found(Place.IAP).Except(offers.Select(static line => line.id)));
        Assert.Empty(Found(Place.Quest).Except(quests.Select(static line => line.id)));

        static IEnumerable<string> Found(Place place) => SheetDataManager.Instance.itemDictionaryData.Items
            .Where(item => item.GetPlaceToFind().Contains(place)).Select(static item => CurrencyKind.ById(item.GetId())?.Reward ?? item.id);
    }
}
