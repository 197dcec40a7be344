using System.Numerics;
using Engine.Input;
using Engine.Interface;
using Game.Core.Data;
using Game.Core.Data.Items;
using Game.Core.Registry;
using Game.Shell.Popups;
using Game.Village.Blacksmith.Wishes;

namespace Game.Tests.Village.Blacksmith;

public sealed class WishTests
{
    const int Many = 100_000;

    static DataManager Save => DataManager.Instance;
    static int Scrolls => Save.playerInventory.scrolls.Sum(static scroll => scroll.amount);

    [Fact]
    public void Scrolls_are_drawn_with_the_shown_chances()
    {
        using var village = new PlayedGame();
        var info = SheetDataManager.Instance.gameInfo;
        foreach (var rates in new[] { info.gachaRate, info.gachaPremiumRate })
        {
            var drawn = Enumerable.Range(0, Many).CountBy(_ => (int)Wishing.CalculateRank(rates)).ToDictionary();
            for (var rank = 0; rank < rates.Count; rank++)
                Assert.InRange(100.0 * drawn.GetValueOrDefault(rank) / Many, rates[rank] - 0.6, rates[rank] + 0.6);
        }
    }

    [Fact]
    public void Eleventh_legend_wish_is_epic_and_chosen_scrolls_come_more_often()
    {
        using var village = new PlayedGame();
        Wishing.Init();
        for (var round = 0; round < 20; round++)
            for (var wish = 1; wish <= Wishing.numberToEpic; wish++)
            {
                var scroll = Wishing.Premium().Single().Scroll;
                if (wish == Wishing.numberToEpic) Assert.Equal(EquipRank.Epic, scroll.rank);
            }
        Assert.Equal(0, Save.userSaveData.premiumGachaCount);

        var wished = Save.premiumGachaPools![3];
        Wishing.AddToWishList(wished);
        var epics = Enumerable.Range(0, 300).SelectMany(static _ => Wishing.MultiPremium()).Where(static wish => wish.Scroll.rank == EquipRank.Epic).ToList();
        Assert.All(Enumerable.Range(0, 50), static _ => Assert.Contains(Wishing.MultiPremium(), static wish => wish.Scroll.rank == EquipRank.Epic));
        var share = (double)epics.Count(wish => wish.Scroll.GetId() == wished.id) / epics.Count;
        Assert.InRange(share, 0.12, 0.2);   // three among sixteen others and itself
    }

    [Fact]
    public void Quick_taps_on_a_free_wish_cost_nothing()
    {
        using var village = new PlayedGame();
        var wallet = Save.fullSavePackage.currency;
        wallet.normalWish = 5;
        GachaPanel.Create(static panel => panel.SetUp());
        village.Run(1);
        var free = PlayedGame.PixelOf(GachaPanel.Instance!.normalFree.Object);
        for (var tap = 0; tap < 12; tap++)
        {
            village.Tap(free);
            village.Run(0.25);
        }
        Assert.Equal(5, wallet.normalWish);
    }

    [Fact]
    public void Further_taps_after_a_free_legend_wish_cost_nothing()
    {
        using var village = new PlayedGame();
        (Save.currency.legendWish, Save.currency.gem) = (5, 5000);
        GachaPanel.Create(static panel => panel.SetUp());
        village.Run(1);
        var edge = PlayedGame.PixelOf(GachaPanel.Instance!.premiumFree.Object) - new Vector2(70, 0);
        for (var tap = 0; tap < 5; tap++)
        {
            village.Tap(edge);
            village.Run(0.5);
        }
        Assert.Equal((5, 5000), (Save.currency.legendWish, Save.currency.gem));
    }

    [Fact]
    public void Double_click_opens_a_scroll_and_a_later_click_shows_its_details()
    {
        using var village = new PlayedGame();
        Save.currency.legendWish = 10;
        GachaPanel.Create(static panel => panel.SetUp());
        village.Run(0.5);
        village.Tap(GachaPanel.Instance!, "Stage/Wishes/Legend/Tickets");
        village.Run(1);
        var scroll = GachaPanel.Instance!.gachaCutScene.listCards[2];
        for (var click = 0; click < 2; click++) village.Tap(scroll.Object);
        village.Run(0.6);
        Assert.Equal((true, null), (scroll.IsOpened, RecipeDetailPanel.Instance));
        village.Tap(scroll.Object);
        village.Run(0.5);
        Assert.True(RecipeDetailPanel.Instance is { IsOpen: true });
    }

    [Fact]
    public void Key_pressed_as_a_scroll_opens_does_not_skip_its_result()
    {
        using var village = new PlayedGame();
        Save.currency.legendWish = 1;
        GachaPanel.Create(static panel => panel.SetUp());
        village.Run(1);
        village.Tap(GachaPanel.Instance!, "Stage/Wishes/Legend/One");
        village.Run(1.1);   // the scroll has just unrolled by itself
        var show = GachaPanel.Instance!.gachaCutScene;
        Assert.True(show.card.IsOpened);
        village.Tap(Key.Space);
        village.Run(0.5);
        Assert.True(show.IsShowing);
        village.Tap(Key.Space);
        Assert.False(show.IsShowing);
    }

    [Fact]
    public void Scroll_of_a_weapon_shows_no_set_bonus()
    {
        using var village = new PlayedGame();
        foreach (var slot in new[] { EquipName.weapon, EquipName.helmet })
        {
            var scroll = ScrollBlueprint.Create(1, WeaponName.katana, SetEffect.Moonlight, EquipRank.Common, slot);
            RecipeDetailPanel.Create(panel => panel.Preview(scroll.GetItem()));
            village.Run(0.5);
            Assert.Equal(slot == EquipName.helmet, RecipeDetailPanel.Instance!.recipeInfo.setStats[0].Object.Shown);
        }
    }

    [Fact]
    public void Repeated_wishes_spend_gems_only_after_a_question()
    {
        using var village = new PlayedGame();
        Save.userProgressSaveData.adClaimPremiumGachaCount = SheetDataManager.Instance.gameInfo.totalAdClaimPremiumGacha;
        (Save.currency.legendWish, Save.currency.gem) = (3, 5000);
        GachaPanel.Create(static panel => panel.SetUp());
        village.Run(1);
        village.Tap(GachaPanel.Instance!, "Stage/Wishes/Legend/One");
        village.Run(2);
        for (var tap = 0; tap < 12; tap++)
        {
            village.Tap(GachaPanel.Instance!, "Reveal/One/Sheet/Buttons/Again");
            village.Run(0.6);
        }
        Assert.Equal((0, 5000), (Save.currency.legendWish, Save.currency.gem));
        ConfirmPanel.Instance!.Accept();
        village.Run(2);
        Assert.Equal(5000 - SheetDataManager.Instance.gameInfo.pricePremiumGacha, Save.currency.gem);
    }

    [Fact]
    public void Wish_whose_price_in_gems_was_visible_all_along_needs_no_question_after_a_free_one()
    {
        using var village = new PlayedGame();
        Save.currency.gem = 5000;
        GachaPanel.Create(static panel => panel.SetUp());
        village.Run(1);
        village.Tap(GachaPanel.Instance!, "Stage/Wishes/Legend/Free");
        village.Run(3);
        GachaPanel.Instance!.gachaCutScene.CloseGachaContent();
        village.Run(3);
        village.Tap(GachaPanel.Instance, "Stage/Wishes/Legend/One");
        village.Run(1);
        Assert.Equal((null, 5000 - SheetDataManager.Instance.gameInfo.pricePremiumGacha), (ConfirmPanel.Instance, Save.currency.gem));
    }

    /// <summary>Also if the presses are slow enough to be meant one by one.</summary>
    [Fact]
    public void Steady_presses_of_Enter_use_up_the_tickets_but_pay_no_gems()
    {
        using var village = new PlayedGame();
        Save.userProgressSaveData.adClaimNormalGachaCount = SheetDataManager.Instance.gameInfo.totalAdClaimNormalGacha;
        (Save.currency.normalWish, Save.currency.gem) = (2, 5000);
        GachaPanel.Create(static panel => panel.SetUp());
        village.Run(1);
        village.Tap(Key.Up);
        var hasAsked = false;
        for (var press = 0; press < 30; press++)
        {
            village.Tap(Key.Enter);
            village.Run(0.8);
            hasAsked |= ConfirmPanel.Instance is { IsOpen: true };
        }
        Assert.Equal((true, 0, 5000), (hasAsked, Save.currency.normalWish, Save.currency.gem));
    }

    [Fact]
    public void Double_click_moves_one_scroll_to_the_wish_list_or_back()
    {
        using var village = new PlayedGame();
        MiraclePanel.Create(static panel => panel.SetUp(static () => { }));
        village.Run(1);
        var panel = MiraclePanel.Instance!;
        foreach (var wished in new[] { 1, 2, 1, 0 })
        {
            var card = wished > Save.miracleList.Count ? panel.premiumPoolIcons.content.Children[0] : panel.wishListSlotIcons[0].Object;
            for (var click = 0; click < 2; click++) village.Tap(card);
            Assert.Equal(wished, Save.miracleList.Count);
            village.Run(0.5);
        }
    }

    [Fact]
    public void Free_wish_pressed_too_early_shakes_its_clock()
    {
        using var village = new PlayedGame();
        Save.userProgressSaveData.adClaimNormalGachaCount = SheetDataManager.Instance.gameInfo.totalAdClaimNormalGacha;
        GachaPanel.Create(static panel => panel.SetUp());
        village.Run(1);
        var (scrolls, clock) = (Scrolls, GachaPanel.Instance!.normalFree.note.Object);
        village.Tap(GachaPanel.Instance, "Stage/Wishes/Normal/Free");
        var farthest = 0f;
        for (var frame = 0; frame < 12; frame++)
        {
            village.Run(1 / 60.0);
            farthest = Math.Max(farthest, Math.Abs(clock.Rotation));
        }
        Assert.InRange(farthest, 3, 6);
        Assert.Equal(scrolls, Scrolls);
    }

    [Theory]
    [InlineData("Normal/Pay")]   // uses ten normal wishes at once if the player has them
    [InlineData("Legend/Tickets")]
    public void Ten_wishes_are_paid_once_and_saved_before_the_animation_ends(string button)
    {
        using var village = new PlayedGame();
        (Save.currency.normalWish, Save.currency.legendWish) = (12, 12);
        GachaPanel.Create(static panel => panel.SetUp());
        village.Run(0.5);
        var (panel, before) = (GachaPanel.Instance!, Scrolls);
        for (var tap = 0; tap < 5; tap++) village.Tap(panel, "Stage/Wishes/" + button);
        Assert.Equal((14, before + 10), (Save.currency.normalWish + Save.currency.legendWish, Scrolls));
        var written = village.ReadSave();
        Assert.Equal((14, Scrolls),
            (written.currency.normalWish + written.currency.legendWish, written.playerInventory.scrolls.Sum(static scroll => scroll.amount)));
        Assert.True(panel.gachaCutScene.IsShowing);

        // Escape opens the remaining scrolls, then returns to the wishes, then to the village.
        for (var press = 0; press < 2 && panel.gachaCutScene.IsShowing; press++)
        {
            Assert.True(panel.IsOpen);
            village.Tap(Key.Escape);
            village.Run(1.5);
        }
        Assert.True(panel is { IsOpen: true, gachaCutScene.IsShowing: false });
        village.Tap(Key.Escape);
        village.Run(1);
        Assert.False(panel.IsOpen);
    }

    [Fact]
    public void Free_wishes_are_limited_per_day_and_unknown_scrolls_leave_the_wish_list()
    {
        using var village = new PlayedGame();
        Wishing.Init();
        Save.miracleList.Add(new RewardInfo("03990399", 1));
        Save.premiumGachaPools!.Add(new RewardInfo("nothing", 1));
        GachaPanel.Create(static panel => panel.SetUp());
        village.Run(0.5);
        Assert.Empty(Save.miracleList);
        var before = Scrolls;
        for (var tap = 0; tap < 4; tap++)
        {
            GachaPanel.Instance!.NormalGachaWithAd();
            village.Run(0.1);
        }
        Assert.Equal(before + SheetDataManager.Instance.gameInfo.totalAdClaimNormalGacha, Scrolls);
        for (var tap = 0; tap < 3; tap++) GachaPanel.Instance!.PremiumGachaWithAd();
        Assert.Equal(before + SheetDataManager.Instance.gameInfo.totalAdClaimNormalGacha + 1, Scrolls);

        Save.userSaveData.premiumGachaCount = Wishing.numberToEpic - 1;
        GachaPanel.Instance!.Refresh();
        Assert.Equal("1 more single wish for one Epic scroll", GachaPanel.Instance.premiumCounterTmp.Text);
    }

    [Fact]
    public void Free_wishes_are_available_after_the_machine_slept_with_the_panel_open()
    {
        var now = new DateTime(2026, 3, 10, 12, 0, 0);
        using var village = new PlayedGame(calendar: () => now);
        var info = SheetDataManager.Instance.gameInfo;
        var counts = Save.userProgressSaveData;
        (counts.adClaimNormalGachaCount, counts.adClaimPremiumGachaCount) = (info.totalAdClaimNormalGacha, info.totalAdClaimPremiumGacha);
        Save.userSaveData.timeGetPremiumGacha = default;   // some saves have two different times
        GachaPanel.Create(static panel => panel.SetUp());
        village.Run(0.5);
        var tags = new[] { GachaPanel.Instance!.normalFree, GachaPanel.Instance.premiumFree };
        Assert.All(tags, static tag => Assert.False(tag.Get<Button>()!.Clickable));
        now = now.AddDays(3);
        village.Run(0.1);
        Assert.All(tags, static tag => Assert.True(tag.Get<Button>()!.Clickable));
    }

    [Fact]
    public void Free_legend_wishes_come_back_every_third_day_if_the_game_keeps_running()
    {
        var now = new DateTime(2026, 3, 10, 12, 0, 0);
        using var village = new PlayedGame(calendar: () => now);
        var days = new List<int>();
        for (var day = 11; day <= 19; day++)
        {
            Save.userProgressSaveData.adClaimPremiumGachaCount = 1;
            now = new DateTime(2026, 3, day, 6, 59, 59, 500);   // the daily reset comes a second early
            village.Run(0.1);
            if (Save.userProgressSaveData.adClaimPremiumGachaCount == 0) days.Add(day);
        }
        Assert.Equal([13, 16, 19], days);
    }

    [Fact]
    public void Next_wish_is_free_if_a_new_day_began_while_a_scroll_was_shown()
    {
        var now = new DateTime(2026, 3, 10, 12, 0, 0);
        using var village = new PlayedGame(calendar: () => now);
        Save.currency.gem = 100;
        Save.userProgressSaveData.adClaimNormalGachaCount = SheetDataManager.Instance.gameInfo.totalAdClaimNormalGacha;
        GachaPanel.Create(static panel => panel.SetUp());
        village.Run(1);
        village.Tap(GachaPanel.Instance!.normalBtn.Object);
        village.Run(5);
        var left = Save.currency.gem;

        now = now.AddDays(1);
        village.Run(3);
        village.Tap(GachaPanel.Instance!, "Reveal/One/Sheet/Buttons/Again");
        Assert.Equal((left, 1), (Save.currency.gem, Save.userProgressSaveData.adClaimNormalGachaCount));
    }
}
