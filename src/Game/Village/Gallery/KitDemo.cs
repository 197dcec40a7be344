using Engine.Drawing;
using Engine.Objects;
using Engine.Time;
using Game.Core.Data;
using Game.Core.Data.Items;
using Game.Core.Data.Localization;
using Game.Core.Data.Saves;
using Game.Core.Registry;
using Game.Shell.Kit;
using Game.Shell.Popups;
using Game.Shell.Rewards;
using Game.Shell.Wallet;

namespace Game.Village.Gallery;

/// <summary>Fills the second page of the developers' scene "KitSheet" with example data.</summary>
public sealed class KitDemo : Component
{
    static readonly string[] itemIds = ["04000000", "04000001", "04000002", "04000003"];   // of the materials in the examples

    public CellList bag = null!;   // example cards of equipment
    public CellList rows = null!;   // example rewards
    public GameObject needs = null!;   // holds the examples of needed materials
    public GameObject experience = null!;   // the bar to which pictures fly when a price button is pressed

    /// <summary>Example price buttons: for few gems, for more than the player has, for free, and for coins.</summary>
    public PriceButton cheap = null!, dear = null!, free = null!, craft = null!;

    /// <summary>Example countdowns: from some minutes, from 18 days, and from some hours with words around the time.</summary>
    public Countdown hours = null!, days = null!, quests = null!;

    protected override void OnStart()
    {
        ReadTables();
        FillPage().Forget();
    }

    /// <summary>Loads texts and tables, unless they are already loaded.</summary>
    internal static void ReadTables()
    {
        if (SheetDataManager.Instance.isReady) return;
        LocalizationHandler.Init();
        SheetDataManager.Instance.InitData();
    }

    /// <summary>Loads the save, changes its progress and wallet, and fills the page.</summary>
    async Task FillPage()
    {
        var save = DataManager.Instance;
        await save.SetUpData();
        (save.campaignSaveData.isTutorialFinished, save.userSaveData.Lesson, save.currency.coin, save.currency.gem) = (true, VillageLesson.Over, 24_850, 60);
        foreach (var counter in AllBelow<CurrencyElement>()) counter.Init();

        List<IconInf> pieces = [.. Enumerable.Range(0, 14).Select(static i =>
        {
            var weapon = i % 6 != 0 ? WeaponName.none : i % 4 < 2 ? WeaponName.katana : WeaponName.bow;
            return new Equipment((EquipName)(i % 6), weapon, (SetEffect)(1 + i % 3), (EquipRank)(7 - i / 2)) { level = 14 - i };
        })];
        var cells = bag.Bind<IconInf, ItemView>(static (card, item) =>
        {
            card.SetUp(item);
            var level = ((Equipment)item).level;
            (card.Look.IsNew, card.Look.WornBy) = (level == 12, level == 14 ? 0 : -1);
            card.Look.Gain = level == 9 ? 1 : level == 8 ? -1 : 0;
        }, static _ => { });
        cells.Items = pieces;
        cells.Chosen = pieces[5];

        rows.Bind<int, RewardView>(static (row, place) => row.SetUp(new RewardPackage(ItemData.Of(itemIds[place]), 12))).Items = [0, 1, 2, 3];
        foreach (var (need, place) in needs.AllBelow<NeedView>(includeHidden: true).Select(static (need, place) => (need, place)))
            need.SetUp(ItemData.Of(itemIds[place]), 33 - 8 * place, place == 2 ? 4 : 96);

        cheap.SetUp(40, CurrencyType.gem, Place.Shop, () => PlayPurchase(cheap));
        dear.SetUp(2300, CurrencyType.gem, Place.Shop, () => PlayPurchase(dear));
        free.SetUp(0, CurrencyType.free, Place.Shop, () => PlayPurchase(free));
        craft.SetUp(9000, CurrencyType.coin, Place.Craft, () => PlayPurchase(craft));

        hours.For(TimeSpan.FromSeconds(165), static () => QuickMessagePopup.Say("The time is over"));
        days.For(new TimeSpan(18, 5, 42, 10));
        quests.For(new TimeSpan(5, 42, 10));
    }

    /// <summary>Lets pictures fly from the button as after a purchase. Charges and grants nothing.</summary>
    void PlayPurchase(PriceButton button)
    {
        FlyingPictures.Send(SpriteLibrary.Get("ui/icon-exp"), button.Object, experience);
        FlyingPictures.Send(new RewardPackage(ItemData.Of("100"), 6), button.Object);
    }
}
