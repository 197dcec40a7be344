/*
 * Checks the shop from the player's side: limits, prices, questions before a purchase,
 * subscriptions, and the detours a player takes when gems or coins are missing. Open shows a tab,
 * Buy taps a price and its question, and CloseRewards clears the screen for the next step; the
 * tests then compare the currencies in the save. Taps are often repeated on purpose, because
 * hurried input must not buy twice. The last test uses a Player with a replaced goods table in
 * place of a PlayedGame.
 */
using Engine.Drawing;
using Engine.Input;
using Engine.Interface;
using Engine.Objects;
using Game.Core;
using Game.Core.Data;
using Game.Core.Data.Localization;
using Game.Core.Data.Saves;
using Game.Core.Registry;
using Game.Shell.Features;
using Game.Shell.Kit;
using Game.Shell.Popups;
using Game.Shell.Rewards;
using Game.Tests.Core.Data;
using Game.Village.Blacksmith.Forge;
using Game.Village.Shop;
using Game.Village.Shop.Market;

namespace Game.Tests.Village.Shop;

public sealed class ShopTests
{
    static DataManager Save => DataManager.Instance;

    /// <summary>
    /// Can be called again while the shop is open. Tests go on using the ShopPanel from their first
    /// call, so Create has to reuse that panel and not build another.
    /// </summary>
    static ShopPanel Open(PlayedGame village, ShopTag tag, int page = 0)
    {
        ShopPanel.Create(shop => shop.SetUp(tag, page: page));
        village.Run(0.5);
        return ShopPanel.Instance!;
    }

    /// <summary>
    /// Rewards appear with a delay and can follow one another, hence the pause and the loop. A
    /// reward panel left open would lie over the next price to tap.
    /// </summary>
    static void CloseRewards(PlayedGame village)
    {
        village.Run(0.6);
        while (RewardPanel.Instance is { IsOpen: true } rewards) rewards.Deactive();
        village.Run(0.2);
    }

    /// <summary>Presses a price and confirms the purchase, several times each.</summary>
    static void Buy(PlayedGame village, ShopPanel shop, string price, int packs = 1)
    {
        for (var tap = 0; tap < 3; tap++) village.Tap(shop, price);
        village.Run(0.5);
        // Without a question nothing is bought and the method simply returns, as for a sold-out
        // pack. Callers notice this by the unchanged gems.
        if (ConfirmMultiBuyPanel.Instance is not { IsOpen: true } question) return;
        if (packs > 1) question.stepper.Value = packs;
        village.Run(0.1);
        // The position is kept because the button can be gone after the first tap. The extra taps
        // then land where it was and must not buy again.
        var buy = PlayedGame.PixelOf(question.acceptButton.Object);
        for (var tap = 0; tap < 3; tap++) village.Tap(buy);
    }

    /// <summary>
    /// Page 0 sells its pack once a day and page 1 once a week. On the next day the daily pack is
    /// bought again and leaves 900 gems, while the weekly one stays sold out at 600.
    /// </summary>
    [Theory]
    [InlineData(0, 50, true)]
    [InlineData(1, 400, false)]
    public void Quick_taps_buy_one_pack_which_is_then_sold_out_for_a_day_or_a_week(int page, int price, bool isBackTomorrow)
    {
        var now = new DateTime(2026, 3, 3, 12, 0, 0);
        using var village = new PlayedGame(calendar: () => now);
        Save.currency.gem = 1000;
        var shop = Open(village, ShopTag.HotSale, page);
        Buy(village, shop, "Stage/Goods/Parcels/2/Price");
        Assert.Equal(1000 - price, Save.currency.gem);
        CloseRewards(village);
        Buy(village, shop, "Stage/Goods/Parcels/2/Price");
        Assert.Equal(1000 - price, Save.currency.gem);
        // Read back from the stored save, so the purchase has been written and does not exist in
        // memory alone.
        Assert.Equal(1000 - price, village.ReadSave().currency.gem);

        now = now.AddDays(1);
        village.Run(2);
        Open(village, ShopTag.HotSale, page);
        Buy(village, shop, "Stage/Goods/Parcels/2/Price");
        Assert.Equal(1000 - price * (isBackTomorrow ? 2 : 1), Save.currency.gem);
        CloseRewards(village);

        village.Tap(Key.Escape);
        village.Run(1);
        Assert.False(ShopPanel.Instance is { IsOpen: true });
    }

    [Fact]
    public void Message_about_missing_resources_leads_to_the_shop()
    {
        using var village = new PlayedGame();
        // Unlocked by hand, so that the button of the message has an open shop to lead to.
        Save.userSaveData.isFunctionUnlocked[(int)FunctionType.Shop] = true;
        NotEnoughResourcePanel.Create(static panel => panel.SetUp());
        village.Run(0.5);
        village.Tap(NotEnoughResourcePanel.Instance!, "Sheet/Shop");
        village.Run(1);
        Assert.Equal((true, null), (ShopPanel.Instance?.IsOpen, NotEnoughResourcePanel.Instance));
    }

    [Fact]
    public void Free_packs_are_limited_and_the_first_coins_of_a_week_are_doubled()
    {
        using var village = new PlayedGame();
        (Save.currency.gem, Save.currency.coin) = (1000, 0);
        var shop = Open(village, ShopTag.HotSale);
        // Six tries against the limit in gameInfo. A pack within the limit brings 600 coins, and
        // the taps beyond it must change nothing.
        for (var parcel = 0; parcel < 6; parcel++)
        {
            village.Tap(shop, "Stage/Goods/Parcels/1/Price");
            CloseRewards(village);
        }
        Assert.Equal(600 * SheetDataManager.Instance.gameInfo.totalAdClaimGemShop, Save.currency.coin);

        var stones = Forging.Owned(Forging.ReforgeStone);
        Open(village, ShopTag.Materials, page: 2);
        // Three tries bring a single stone, so this pack can be taken once.
        for (var parcel = 0; parcel < 3; parcel++)
        {
            village.Tap(shop, "Stage/Goods/Parcels/1/Price");
            CloseRewards(village);
        }
        Assert.Equal(stones + 1, Forging.Owned(Forging.ReforgeStone));

        var pack = SheetDataManager.Instance.shopItemData.coinTab[0].listItem[0].quantity;
        Save.currency.coin = 0;
        Open(village, ShopTag.Coins);
        // The first purchase brings the double amount and the second the plain one, so the totals
        // are two and then three packs.
        foreach (var total in new[] { 2 * pack, 3 * pack })
        {
            Buy(village, shop, "Stage/Goods/Heaps/1/Price");
            CloseRewards(village);
            Assert.Equal(total, Save.currency.coin);
        }
    }

    [Fact]
    public void Doubled_coins_bought_in_the_popup_are_no_longer_offered_in_the_shop_behind_it()
    {
        using var village = new PlayedGame();
        Save.currency.gem = 1000;
        // The card is kept to watch it change while the popup covers it. 17,000 doubled gives
        // 34,000 coins; then the tag disappears and the number returns to the plain amount.
        var heap = Open(village, ShopTag.Coins).currencyCards[1];
        Assert.True(heap.x2TagObj!.Shown);
        FeatureRegistry.Buy(CurrencyType.coin);   // the popup over the shop
        village.Run(0.6);
        village.Tap(PurchaseSuggesPanel.Instance!.packs[1].priceBtn.Object);
        village.Run(0.6);
        village.Tap(ConfirmMultiBuyPanel.Instance!.acceptButton.Object);
        CloseRewards(village);
        Assert.Equal((34000, false, "17,000"), (Save.currency.coin, heap.x2TagObj.Shown, heap.numberTmp!.Text));
    }

    [Fact]
    public void Purchase_can_be_confirmed_after_the_shop_was_closed()
    {
        using var village = new PlayedGame();
        (Save.currency.gem, Save.currency.coin) = (1000, 0);
        var shop = Open(village, ShopTag.Coins);
        village.Tap(shop.currencyCards[1].priceBtn.Object);
        // The question outlives the shop that asked it, so confirming must not depend on the
        // closed panel.
        shop.Close();
        village.Run(1);
        village.Tap(ConfirmMultiBuyPanel.Instance!.acceptButton.Object);
        CloseRewards(village);
        Assert.True(Save.currency.coin > 0);
    }

    /// <summary>The button of the question appears where the price was.</summary>
    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void Hurried_presses_on_a_price_do_not_answer_its_question_and_steady_ones_answer_it_once(bool byKey)
    {
        using var village = new PlayedGame();
        Save.currency.gem = 1000;
        FeatureRegistry.Buy(CurrencyType.coin);
        village.Run(1);
        var price = PurchaseSuggesPanel.Instance!.packs[2].priceBtn.Object;
        // Taken before the question opens, so that later presses hit the same spot, where the
        // question then has its button.
        var pixel = PlayedGame.PixelOf(price);
        if (byKey) Selection.Select(price);
        // Eighteen presses with gaps of 0, 0.1 and 0.25 seconds buy nothing. The twelve that
        // follow at 0.4 seconds spend 200 gems once, although the presses go on after the
        // purchase.
        foreach (var every in (double[])[0, 0.1, 0.25])
            for (var press = 0; press < 6; press++) Press(after: every);
        Assert.Equal(1000, Save.currency.gem);
        for (var press = 0; press < 12; press++) Press(after: 0.4);
        Assert.Equal(800, Save.currency.gem);

        void Press(double after)
        {
            village.Run(after);
            if (byKey) village.Tap(Key.Enter);
            else village.Tap(pixel);
        }
    }

    [Fact]
    public void Repeated_Enter_presses_do_not_confirm_an_expensive_purchase()
    {
        using var village = new PlayedGame();
        Save.currency.gem = 5000;
        // With the price selected, the first Enter leads to the question and the others could
        // answer it. At a tenth of a second apart they must not.
        Selection.Select(Open(village, ShopTag.SubPack).Object.Find("Stage/Goods/Cards/Month/Price"));
        for (var press = 0; press < 8; press++)
        {
            village.Tap(Key.Enter);
            village.Run(0.1);
        }
        Assert.True(ConfirmPanel.Instance is { IsOpen: true });
        Assert.Equal(5000, Save.currency.gem);
    }

    [Fact]
    public void Player_without_gems_and_coins_learns_where_to_earn_coins()
    {
        using var village = new PlayedGame();
        // Gems are paid for with coins, and this player has neither. The way out is the panel
        // about coins, while the popup still offers the gems.
        FeatureRegistry.Buy(CurrencyType.gem, 300);
        village.Run(0.6);
        village.Tap(PurchaseSuggesPanel.Instance!.packs[0].priceBtn.Object);
        village.Run(0.6);
        Assert.Equal("Coins", DirectPanel.Instance?.nameText.Text);
        Assert.Equal(ShopTag.Gem, PurchaseSuggesPanel.Instance.Sells);
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void Purchase_continues_after_the_missing_gems_were_bought(bool isInPopup)
    {
        using var village = new PlayedGame();
        (Save.currency.gem, Save.currency.coin) = (60, 1000000);
        var goods = SheetDataManager.Instance.shopItemData;
        var pack = (isInPopup ? goods.enegryTab : goods.materialTabCrafting)[0];
        // The most packs that 60 gems and one doubled gem pack can pay for, rounded down by the
        // integer division. The later check of 160 gems shows that the doubled pack brings 100.
        var packs = (60 + 2 * goods.gemTab[0].listItem[0].quantity) / pack.price;
        if (isInPopup) FeatureRegistry.Buy(CurrencyType.energy);
        else Open(village, ShopTag.Materials);
        village.Run(0.6);
        Press((isInPopup ? PurchaseSuggesPanel.Instance!.packs : ShopPanel.Instance!.itemCards)[0].priceBtn);
        var question = ConfirmMultiBuyPanel.Instance!;
        question.stepper.Value = packs;
        // The gems do not suffice yet, so accepting opens the offer of gems. The first question
        // stays behind it with its number of packs.
        Press(question.acceptButton);
        Press(PurchaseSuggesPanel.Instance!.packs[0].priceBtn);
        Press(ConfirmMultiBuyPanel.Instance!.acceptButton);
        CloseRewards(village);
        Assert.Equal(160, Save.currency.gem);

        // The first question is answered a second time, now with enough gems, and pays for the
        // packs chosen before the detour.
        Press(question.acceptButton);
        CloseRewards(village);
        Assert.Equal(160 - packs * pack.price, Save.currency.gem);
        Assert.True(ConfirmMultiBuyPanel.Instance is null && PurchaseSuggesPanel.Instance is null);

        // Each button is tapped twice, so a double-click is tested at every step. The position is
        // read after a short pause, when the panel has been laid out, and the longer pause lets
        // the next one open.
        void Press(PriceButton button)
        {
            village.Run(0.1);
            for (var tap = 0; tap < 2; tap++) village.Tap(PlayedGame.PixelOf(button.Object));
            village.Run(0.6);
        }
    }

    [Fact]
    public void Buying_gems_for_energy_leads_back_to_the_energy()
    {
        using var village = new PlayedGame();
        (Save.currency.gem, Save.currency.coin, Save.currency.energy) = (10, 1000000, 0);
        FeatureRegistry.Buy(CurrencyType.energy, 20);
        for (var pack = 0; pack < 3; pack++)   // the energy is too expensive, then come the gems, then the energy
        {
            village.Run(0.6);
            village.Tap(PurchaseSuggesPanel.Instance!.packs[0].priceBtn.Object);
            village.Run(0.6);
            // A round can pass without a question, so its absence is accepted.
            if (ConfirmMultiBuyPanel.Instance is { } question) village.Tap(question.acceptButton.Object);
            CloseRewards(village);
        }
        // The popup closes by itself once the requested 20 energy are there. Buying gems and
        // paying for the energy turns 10 gems into 80.
        Assert.Equal((80, 20, null), (Save.currency.gem, Save.currency.energy, PurchaseSuggesPanel.Instance));
    }

    [Fact]
    public void Names_of_materials_fit_on_the_ribbon_in_every_language()
    {
        using var village = new PlayedGame();
        Save.currency.gem = 3000;
        village.Tap(Open(village, ShopTag.Materials), "Stage/Goods/Numbers/1/Price");
        village.Run(1);
        // The label of the real question is used, so its own font and width decide whether a name
        // fits.
        var name = ConfirmMultiBuyPanel.Instance!.nameTmp;
        // Picks the items whose id starts with 04 or 05.
        var materials = SheetDataManager.Instance.itemDictionaryData.Items.Where(static item => item.id is ['0', '4' or '5', ..]).ToList();
        foreach (var language in Enum.GetValues<LanguageKey>())
        {
            // Must come before the names are read, because FullNameOf gives them in the current
            // language.
            LocalizationHandler.ChangeLanguage(language);
            foreach (var material in materials)
            {
                name.Text = ItemDetails.FullNameOf(material);
                Assert.True(name.TextSize.X <= ((Rect)name.Object.Placement!).Size.X, $"{language}: {name.Text}");
            }
        }
    }

    [Fact]
    public void Price_follows_the_number_of_packs_while_it_is_typed()
    {
        using var village = new PlayedGame();
        Save.currency.gem = 3000;
        var shop = Open(village, ShopTag.Materials);
        village.Tap(shop, "Stage/Goods/Numbers/1/Price");
        village.Run(1);
        var question = ConfirmMultiBuyPanel.Instance!;
        village.Tap(question.stepper.field.Object);
        foreach (var digit in "12") DeviceFeed.Type(new System.Text.Rune(digit));   // replaces the number that was there
        village.Run(0.1);
        // Twelve packs at 40 gems each. The price changes while the field is still being edited,
        // and the tap that follows pays exactly what is shown.
        Assert.Equal(("12", "480"), (question.stepper.field.Text, question.acceptButton.priceText.Text));
        village.Tap(question.acceptButton.Object);
        Assert.Equal(3000 - 480, Save.currency.gem);
    }

    [Fact]
    public void Several_packs_multiply_price_and_content_and_the_monthly_card_adds_a_tenth()
    {
        using var village = new PlayedGame();
        var wood = Forging.Owned("04000000");
        Save.currency.gem = 3000;
        var shop = Open(village, ShopTag.Materials);
        BuyWood();
        // Three packs at 40 gems with 30 wood each: 120 gems less and 90 wood more.
        Assert.Equal((2880, wood + 90), (Save.currency.gem, Forging.Owned("04000000")));

        Open(village, ShopTag.SubPack);
        // Three taps on the price only ask. The subscription starts with Accept, which takes 1500
        // of the 2880 gems and leaves 1380.
        for (var tap = 0; tap < 3; tap++) village.Tap(shop, "Stage/Goods/Cards/Month/Price");
        village.Run(0.6);
        Assert.False(Subscriptions.IsActive(Subscriptions.Monthly));
        Assert.Equal("Thirty lanterns\nPrice: Gems × 1,500. Buy it?", ConfirmPanel.Instance!.text.Text);
        ConfirmPanel.Instance.Accept();
        CloseRewards(village);
        Assert.True(Subscriptions.IsActive(Subscriptions.Monthly));
        Assert.Equal(1380, Save.currency.gem);
        Open(village, ShopTag.Materials);
        BuyWood();
        // The same three packs now bring 90 wood and a tenth more, 99 in all.
        Assert.Equal(wood + 90 + 99, Forging.Owned("04000000"));

        void BuyWood()
        {
            Buy(village, shop, "Stage/Goods/Numbers/1/Price", packs: 3);
            CloseRewards(village);
        }
    }

    /// <summary>Two packs of five contain eleven with the monthly card, so "2 × 5" would be wrong beside them.</summary>
    [Theory]
    [InlineData(false, "10")]
    [InlineData(true, "11")]
    public void Packs_are_multiplied_on_screen_only_if_that_gives_their_content(bool hasCard, string tickets)
    {
        using var village = new PlayedGame();
        // Registers the card as bought without a payment, since only its effect matters here.
        if (hasCard) Save.userSaveData.transactionData.OnPurchased(Subscriptions.Monthly);
        var five = ShopTab.Of(ShopTag.TowerTicket).Pages[0].Offers.First(static offer => offer.Pack.listItem[0].quantity == 5);
        ConfirmMultiBuyPanel.Create(panel => panel.SetUp("", five));
        village.Run(0.1);
        var question = ConfirmMultiBuyPanel.Instance!;
        question.stepper.Value = 2;
        // The tenth is added to the sum of both packs, 10 + 1 = 11. No whole number per pack gives
        // that, so the number of packs is hidden.
        Assert.Equal((tickets, !hasCard), (question.lines[0].number!.Text, question.numberOfPackTmp.Object.Shown));
    }

    [Fact]
    public void Subscription_shows_its_remaining_days_and_is_not_sold_again_before_it_ends()
    {
        var now = new DateTime(2026, 3, 2, 12, 0, 0);
        using var village = new PlayedGame(calendar: () => now);
        Save.userSaveData.transactionData.OnPurchased(Subscriptions.Monthly);
        // Twelve of the thirty days are over. The card must show the other 18 twice, as white
        // lanterns and as text in place of its price.
        now = now.AddDays(12);
        var card = Open(village, ShopTag.SubPack).cards.Single(static card => card.isMonthly);
        var lit = card.lanterns.Children.Count(static day => day.Children[0].Get<Image>()!.color == Color.White);
        Assert.Equal((18, "Days left: 18"), (lit, card.priceBtn.priceText.Text));

        Save.currency.gem = 3000;
        village.Tap(card.priceBtn.Object);
        village.Run(0.6);
        // While the subscription runs, its button must not even ask, although the player has
        // enough gems.
        Assert.Null(ConfirmPanel.Instance);
    }

    [Fact]
    public void Every_page_shows_exactly_its_own_packs()
    {
        using var village = new PlayedGame();
        var goods = SheetDataManager.Instance.shopItemData;
        (ShopTag, int, List<ShopButtonData>)[] pages =
        [
            (ShopTag.HotSale, 0, goods.hotSaleTabDaily), (ShopTag.Materials, 0, goods.materialTabCrafting),
            (ShopTag.Materials, 2, goods.materialRerolls), (ShopTag.Gem, 0, goods.gemTab), (ShopTag.TowerTicket, 0, goods.towerTicketData),
        ];
        foreach (var (tag, page, packs) in pages)
        {
            var shop = Open(village, tag, page);
            // The panel is reused for page after page, so only active cards count. A card left
            // over from the page before would make the sum too large.
            Assert.Equal(packs.Count,
                new[] { shop.bundleCards, shop.currencyCards, shop.itemCards }.Sum(static sheet => sheet.Count(static card => card.Object.IsActive)));
        }
    }

    [Fact]
    public void Every_tab_has_texts_and_drawings()
    {
        using var village = new PlayedGame();
        foreach (var tab in ShopTab.All)
        {
            Assert.Equal(tab, ShopTab.Of(tab.Tag));
            Assert.True(SpriteLibrary.Has(tab.Icon), tab.Icon);
            // Titles of pages are required only where a tab has several of them; a speech is
            // required for each page.
            string[] texts =
            [
                tab.Title, .. tab.Pages.Select(static page => page.Speech),
                .. tab.Pages.Length > 1 ? tab.Pages.Select(static page => page.Title) : [],
            ];
            Assert.All(texts, static key => Assert.NotNull(LocalizationHandler.Find(key)));
            Assert.All(tab.Pages.SelectMany(static page => page.Offers),
                static offer => Assert.True(SpriteLibrary.Has(offer.Picture) && offer.Name.Length > 0));
        }
    }

    [Fact]
    public void Subscription_pays_its_daily_items_until_it_ends()
    {
        using var player = Player.Start();
        new GameObject("Services").Add<SubscriptionRewards>();
        // Fixed numbers replace the table. The 500 gems of the first row are not part of the daily
        // payment, which brings 20 gems.
        SheetDataManager.Instance.shopItemData.subPackMonthly =
            [new ShopButtonData(CurrencyType.IAP) { listItem = [new("101", 500), new("101", 20), new("102", 5)] }];
        player.Profile.transactionData.OnPurchased(Subscriptions.Monthly);
        player.Profile.transactionData.OnPurchased(Subscriptions.Weekly);   // not on sale any more

        TimeManager.Instance.Checking();
        // Moves to 07:00 on the next day, when the first daily payment is due.
        player.Now = player.Now.Date.AddDays(1).AddHours(7);
        player.Run(2);
        Assert.Equal((20, 35), (player.Save.currency.gem, player.Save.currency.energy));

        // This is day 30 after the purchase. The 28 days jumped over are not paid afterwards: the
        // day reached brings one payment, 20 + 20 = 40.
        player.Now = player.Now.Date.AddDays(29).AddHours(20);   // it ended at noon, but this day had begun before
        player.Run(2);
        Assert.Equal(40, player.Save.currency.gem);
        // Day 31 began after the end of the subscription, so the gems stay at 40.
        player.Now = player.Now.AddDays(1);
        player.Run(2);
        Assert.Equal(40, player.Save.currency.gem);
    }
}
