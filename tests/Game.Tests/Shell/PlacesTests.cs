using Game.Core.Data;
using Game.Core.Data.Wallet;
using Game.Core.Registry;
using Game.Shell.Features;
using Game.Tests.Core.Data;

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
}
