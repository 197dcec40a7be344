using Engine.Input;
using Engine.Interface;
using Engine.Time;
using Game.Core.Data;
using Game.Core.Data.Items;
using Game.Core.Data.Localization;
using Game.Core.Registry;
using Game.Shell.Features;
using Game.Shell.Kit;
using Game.Shell.Panels;
using Game.Shell.Popups;
using Game.Shell.Rewards;
using Game.Village.Blacksmith;
using Game.Village.Blacksmith.Forge;
using Game.Village.DressingRoom.Details;
using Game.Village.Progression.Objectives;
using Game.Village.Shop.Market;

namespace Game.Tests.Village.Blacksmith;

public sealed class ForgeTests
{
    const string Work = "Stage/Sheet/Task/Do";

    static DataManager Save => DataManager.Instance;
    static PlayerInventory Bag => Save.playerInventory;

    static void SetMaterials(int amount)
    {
        foreach (var kind in new[] { 0, 1, 2, 3 }) Give(CraftMaterial.Create(0, 4, 0, 0, kind), Bag.craftMaterials);
        foreach (var kind in new[] { 0, 1, 2 }) Give(EnhanceItem.Create(0, 5, 0, 0, kind), Bag.supportItems);
        Save.currency.coin = 1_000_000;

        void Give<T>(T item, List<T> list) where T : IconInf
        {
            var owned = Bag.FindItem(item.GetTypeID(), 0, 0, item.GetItemTypeID());
            if (owned is null) Bag.AddItem(list, item);
            (owned ?? item).amount = amount;
        }
    }

    static Equipment Sword(EquipRank rank, int level = 1)
    {
        var sword = new Equipment(EquipName.weapon, WeaponName.katana, SetEffect.none, rank) { level = level };
        sword.UpdateStat();
        Bag.weaps.AddEquipment(sword);
        return sword;
    }

    static ScrollBlueprint Scroll(int amount, EquipRank rank = EquipRank.Common)
    {
        var scroll = ScrollBlueprint.Create(amount, WeaponName.katana, SetEffect.none, rank, EquipName.weapon);
        Bag.AddItem(Bag.scrolls, scroll);
        return scroll;
    }

    [Fact]
    public void Quick_taps_make_one_piece_which_is_saved_together_with_its_price()
    {
        using var village = new PlayedGame();
        SetMaterials(100);
        var (scroll, weapons, coins) = (Scroll(3), Bag.weaps.list.Count, Save.currency.coin);
        CraftPanel.Create(panel => panel.SetUp(scroll));
        village.Run(0.5);
        for (var tap = 0; tap < 4; tap++) village.Tap(CraftPanel.Instance!, Work);
        CraftPanel.Instance!.Close();   // the animation cannot be skipped
        Assert.True(CraftPanel.Instance.IsOpen);

        Assert.Equal((2, weapons + 1, coins - Forging.RecipeFor(scroll).goldRequirement), (scroll.amount, Bag.weaps.list.Count, Save.currency.coin));
        var written = village.ReadSave();
        Assert.Equal((Bag.weaps.list.Count, Save.currency.coin), (written.playerInventory.weaps.list.Count, written.currency.coin));
        village.Run(2);
    }

    [Fact]
    public void Press_just_before_the_new_piece_is_shown_does_not_craft_another()
    {
        using var village = new PlayedGame();
        SetMaterials(100);
        var scroll = Scroll(3);
        CraftPanel.Create(panel => panel.SetUp(scroll));
        village.Run(0.5);
        village.Tap(CraftPanel.Instance!, Work);
        Selection.Select(CraftPanel.Instance!.workBtn.Object);
        village.RunUntil(static () => !CraftPanel.Instance.isProcessing, 3);
        village.Tap(Key.Enter);
        village.Run(2);
        Assert.Equal(2, scroll.amount);
    }

    [Fact]
    public void Names_of_all_pieces_fit_in_every_language()
    {
        using var village = new PlayedGame();
        var scroll = Scroll(1);
        CraftPanel.Create(panel => panel.SetUp(scroll));
        village.Run(0.5);
        var name = CraftPanel.Instance!.nameText;
        var pieces = SheetDataManager.Instance.itemDictionaryData.Items
            .Where(static item => item.GetItemType() is (int)ItemType.Weapon or (int)ItemType.Armour);
        foreach (var language in Enum.GetValues<LanguageKey>())
        {
            LocalizationHandler.ChangeLanguage(language);
            foreach (var text in pieces.Select(ItemView.NameOf).Distinct())
            {
                name.Text = text;
                Assert.True(name.TextSize.X <= ((Rect)name.Object.Placement!).Size.X, $"{language}: {text}");
            }
        }
    }

    [Fact]
    public void Scrolls_used_up_by_evolving_can_no_longer_be_crafted()
    {
        using var village = new PlayedGame();
        SetMaterials(100);
        Array.Fill(Save.userSaveData.isFunctionUnlocked, true);
        var (scroll, weapons) = (Scroll(3), Bag.weaps.list.Count);
        CraftPanel.Create(panel => panel.SetUp(scroll));
        village.Run(0.5);
        village.Tap(CraftPanel.Instance!, Work);
        village.Run(2);
        SingleEquipPanel.Instance!.inventoryEquip.Evol();
        village.Run(1);
        foreach (var place in EvolutionPanel.Instance!.secondarySlots)
        {
            village.Tap(place.Object);
            village.Run(0.5);
            village.Tap(RecipePanel.Instance!.list.content.Children[0]);
            village.Run(0.5);
        }
        village.Tap(EvolutionPanel.Instance, Work);
        village.Run(2);
        NewItemPanel.Instance!.Close();
        EvolutionPanel.Instance.Close();
        village.Run(1);

        village.Tap(CraftPanel.Instance!.workBtn.Object);
        Assert.Equal((0, null, weapons + 1), (scroll.amount, CraftPanel.Instance.mainSlot.Item, Bag.weaps.list.Count));
        village.Run(2);
    }

    [Fact]
    public void Crafting_without_materials_makes_nothing_and_costs_nothing()
    {
        using var village = new PlayedGame();
        Save.currency.coin = 1_000_000;
        var (scroll, weapons) = (Scroll(3), Bag.weaps.list.Count);
        CraftPanel.Create(panel => panel.SetUp(scroll));
        village.Run(0.5);
        village.Tap(CraftPanel.Instance!, Work);
        village.Run(2);
        Assert.Equal((3, weapons, 1_000_000), (scroll.amount, Bag.weaps.list.Count, Save.currency.coin));
    }

    [Fact]
    public void Smith_explains_the_board_under_the_mouse_or_the_one_selected_later_by_keys()
    {
        using var village = new PlayedGame();
        BlackSmithPanel.Create(static panel => panel.SetUp());
        village.Run(1);
        var smithy = BlackSmithPanel.Instance!;
        Selection.Select(smithy.boards[4].Object);
        village.Run(0.3);
        Assert.Equal("BlackSmith_RerollPanel/Help", smithy.saysText.textID);
        DeviceFeed.Point(PlayedGame.PixelOf(smithy.boards[0].Object));
        village.Run(0.3);
        Assert.Equal("BlackSmith_CraftPanel/Help", smithy.saysText.textID);
        village.Tap(Key.Up);
        village.Run(0.3);
        Assert.Equal("BlackSmith_CombinePanel/Help", smithy.saysText.textID);
    }

    [Fact]
    public void Closing_the_shop_returns_to_the_smithy_with_the_new_materials()
    {
        using var village = new PlayedGame();
        Save.userSaveData.isFunctionUnlocked[(int)FunctionType.Shop] = true;
        EnhancePanel.Create(static panel => panel.SetUp(Sword(EquipRank.Common)));
        village.Run(1);
        village.Tap(EnhancePanel.Instance!, Work);
        village.Run(0.5);
        DirectPanel.Instance!.detailRows.Last(static row => row.Object.Shown).Go();
        village.Run(1);
        Assert.True(ShopPanel.Instance!.IsOpen);

        SetMaterials(9);
        village.Tap(Key.Escape);
        village.Run(1);
        Assert.Equal((true, "9"), (EnhancePanel.Instance!.IsOpen, EnhancePanel.Instance.stones.ownedText.Text));
    }

    [Fact]
    public void Leaving_a_panel_of_the_smithy_while_it_opens_also_closes_its_list_of_items()
    {
        using var village = new PlayedGame();
        for (var frame = 0; frame < 6; frame++)
        {
            CraftPanel.Create(static panel => panel.SetUp());
            village.Run(frame / 60.0);
            village.Tap(Key.Escape);
            village.Run(1);
            Assert.False(RecipePanel.Instance is { IsOpen: true } && CraftPanel.Instance is not { IsOpen: true },
                $"the list of items stays open after Escape in frame {frame}");
            PanelManager.Instance!.CloseAnythingBut();
            village.Run(1);
        }

        CraftPanel.Create(static panel => panel.SetUp());
        village.RunUntil(static () => CraftPanel.Instance is { IsOpen: true }, 1);
        var arrow = PlayedGame.PixelOf(CraftPanel.Instance!.Object.Find("Bar/Back")!);
        DeviceFeed.TouchDown(0, arrow);
        village.Frame();
        DeviceFeed.TouchUp(0, arrow);
        village.Run(1);
        Assert.Equal((null, null), (CraftPanel.Instance, RecipePanel.Instance));
    }

    [Fact]
    public void New_piece_is_offered_to_the_hunter_it_helps_most()
    {
        using var village = new PlayedGame();
        var (worn, made) = (Helmet(), Helmet());
        Save.cis.listCharacter[0].Equip(worn.uniqueId!, (int)EquipName.helmet);
        SingleEquipPanel.Create(panel => panel.SetUpCrafted(made));
        village.Run(1);
        Assert.True(IsOfferedFirst());
        village.Tap(SingleEquipPanel.Instance!, "Sheet/Piece/Equip");
        Assert.Equal([worn, made], Save.cis.listCharacter.Select(static hunter => hunter.GetEquipment((int)EquipName.helmet)));

        foreach (var helmet in new[] { worn, made }) (helmet.mainStat!.value, helmet.valueStats[(int)helmet.mainStat.name]) = (9000, 9000);
        village.Run(1);
        SingleEquipPanel.Create(static panel => panel.SetUpCrafted(Helmet()));
        village.Run(1);
        Assert.False(IsOfferedFirst());

        static bool IsOfferedFirst() => SingleEquipPanel.Instance!.inventoryEquip.equipBtnObj.Get<Button>()!.IsMain;

        static Equipment Helmet()
        {
            var helmet = new Equipment(EquipName.helmet, WeaponName.none, SetEffect.Moonlight, EquipRank.Common);
            Bag.equips.AddEquipment(helmet);
            return helmet;
        }
    }

    [Fact]
    public void Every_paid_level_changes_the_shown_stat()
    {
        using var village = new PlayedGame();
        var table = SheetDataManager.Instance.equipmentData;
        foreach (var slot in Enum.GetValues<EquipName>())
            foreach (var rank in table.groups[(int)slot].packs.SelectMany(static pack => pack.rankPacks))
                foreach (var (before, now) in rank.equipmentStats.Zip(rank.equipmentStats.Skip(1)))
                    Assert.NotEqual(StatCell.Text(before), StatCell.Text(now));
    }

    [Theory]
    [InlineData(3, false)]
    [InlineData(9, true)]
    public void Enhancing_succeeds_as_often_as_shown(int level, bool hasAmulet)
    {
        using var village = new PlayedGame();
        SetMaterials(1);
        var sword = Sword(EquipRank.Common, level);
        var amulet = hasAmulet ? Bag.FindItem(5, 0, 0, 2) : null;
        var (shown, stones, hits, tries) = (Forging.EnhanceChance(sword, amulet), Bag.FindItem(5, 0, 0, 0)!, 0, 6_000);
        for (var i = 0; i < tries; i++)
        {
            stones.amount = 99;
            if (amulet != null) amulet.amount = 1;
            sword.level = level;
            if (Forging.Enhance(sword, amulet)) hits++;
        }
        Assert.InRange(100.0 * hits / tries, shown - 2, shown + 3);   // the real chance is one percent higher
    }

    [Fact]
    public void Piece_evolves_with_copies_that_are_not_worn()
    {
        using var village = new PlayedGame();
        SetMaterials(500);
        var (sword, copy, worn, scroll) = (Sword(EquipRank.Rare, 7), Sword(EquipRank.Rare), Sword(EquipRank.Rare), Scroll(1, EquipRank.Rare));
        Save.cis.listCharacter[0].Equip(worn.uniqueId!, 0);
        Assert.Equal([true, true, false, false], new IconInf[] { copy, scroll, worn, sword }.Select(item => Forging.IsEvolveHelper(sword, item)));

        var full = Forging.EvolveNeeds(sword, [scroll, scroll])[0].Amount;
        Assert.Equal(full * 2 / 3, Forging.EvolveNeeds(sword, [copy, scroll])[0].Amount);
        var (before, seen) = (sword.mainStat!.value, Forging.PreviewUpgrade(sword, ranks: 1).mainStat!.value);
        Forging.Evolve(sword, [copy, scroll]);
        Assert.Equal((EquipRank.Epic, 7, seen, 0, 0), (sword.rank, sword.level, sword.mainStat.value, copy.amount, scroll.amount));
        Assert.True(seen > before);
    }

    [Fact]
    public void Evolving_without_copies_asks_for_them_and_lists_the_least_valuable_first()
    {
        using var village = new PlayedGame();
        SetMaterials(500);
        var (sword, dear, plain, scroll) = (Sword(EquipRank.Rare), Sword(EquipRank.Rare, 9), Sword(EquipRank.Rare), Scroll(1, EquipRank.Rare));
        Array.Fill(Save.userSaveData.isFunctionUnlocked, true);
        EvolutionPanel.Create(panel => panel.SetUp(sword));
        village.Run(0.5);
        village.Tap(EvolutionPanel.Instance!, Work);
        village.Run(0.5);
        Assert.Equal([plain, scroll, dear], RecipePanel.Instance!.list.content.Children.Select(static card => card.Get<ItemView>()?.Item).OfType<IconInf>());
    }

    [Fact]
    public void Enhanced_copy_is_used_up_only_after_a_question_and_the_piece_evolves_once()
    {
        using var village = new PlayedGame();
        SetMaterials(500);
        var (sword, dear, scroll, highest) = (Sword(EquipRank.Rare), Sword(EquipRank.Rare, 9), Scroll(1, EquipRank.Rare), Sword(EquipRank.UltimateSS));
        var coins = Save.currency.coin - Forging.EvolvePrice(sword);
        Array.Fill(Save.userSaveData.isFunctionUnlocked, true);
        EvolutionPanel.Create(panel => panel.SetUp(sword));
        village.Run(0.5);
        var smithy = EvolutionPanel.Instance!;
        for (var place = 0; place < Forging.EvolveHelpers; place++)
        {
            village.Tap(smithy.secondarySlots[place].Object);
            village.Run(0.5);
            village.Tap(RecipePanel.Instance!.list.content.Children[0]);
            village.Run(0.5);
        }
        smithy.ChooseMainItem();
        village.Run(0.5);
        village.Tap(RecipePanel.Instance!.AllBelow<ItemView>().Single(card => card.Item == highest).Object);   // it cannot evolve, so nothing changes
        village.Run(0.5);

        village.Tap(smithy, Work);
        village.Run(0.5);
        Assert.Equal(EquipRank.Rare, sword.rank);
        ConfirmPanel.Instance!.Accept();
        village.Run(0.1);
        for (var tap = 0; tap < 3; tap++) village.Tap(smithy, Work);
        Assert.Equal((EquipRank.Epic, 0, 0, coins), (sword.rank, dear.amount, scroll.amount, Save.currency.coin));
        village.Run(2);
    }

    [Fact]
    public void Piece_does_not_evolve_if_a_copy_is_removed_while_the_question_opens()
    {
        using var village = new PlayedGame();
        SetMaterials(500);
        var sword = Sword(EquipRank.Rare);
        var copies = new[] { Sword(EquipRank.Rare, 9), Sword(EquipRank.Rare, 9) };
        Array.Fill(Save.userSaveData.isFunctionUnlocked, true);
        EvolutionPanel.Create(panel => panel.SetUp(sword));
        village.Run(0.5);
        var smithy = EvolutionPanel.Instance!;
        for (var place = 0; place < copies.Length; place++)
        {
            smithy.ChooseHelper(place);
            village.Run(0.5);
            village.Tap(RecipePanel.Instance!.list.content.Children[0]);
            village.Run(0.5);
        }
        smithy.workBtn.Pay();
        smithy.RemoveHelper(0);
        village.Run(0.5);
        ConfirmPanel.Instance!.Accept();
        village.Run(0.5);
        Assert.Equal((EquipRank.Rare, 1_000_000), (sword.rank, Save.currency.coin));
    }

    [Fact]
    public void Scrolls_that_were_combined_leave_their_evolve_slots()
    {
        using var village = new PlayedGame();
        SetMaterials(500);
        var (sword, scroll) = (Sword(EquipRank.Rare), Scroll(4, EquipRank.Rare));
        Array.Fill(Save.userSaveData.isFunctionUnlocked, true);
        EvolutionPanel.Create(panel => panel.SetUp(sword));
        village.Run(0.5);
        var smithy = EvolutionPanel.Instance!;
        foreach (var place in smithy.secondarySlots)
        {
            village.Tap(place.Object);
            village.Run(0.5);
            village.Tap(RecipePanel.Instance!.list.content.Children[0]);
            village.Run(0.5);
        }

        FeatureRegistry.GoTo(Place.Combine).Forget();   // for a material that was missing
        village.Run(1);
        RecipePanel.Instance!.Close();
        CombinePanel.Instance!.SetUp(scroll);
        village.Run(0.5);
        village.Tap(CombinePanel.Instance, Work);
        village.Run(3);
        RewardPanel.Instance!.Close();
        CombinePanel.Instance.Close();
        village.Run(1);
        Assert.Equal([null, scroll], smithy.secondarySlots.Select(static place => place.Item));
        village.Tap(smithy, Work);
        Assert.Equal(EquipRank.Rare, sword.rank);
    }

    [Fact]
    public void Fully_enhanced_piece_is_listed_last_and_cannot_be_chosen()
    {
        using var village = new PlayedGame();
        var done = Sword(EquipRank.UltimateSS, Equipment.HighestLevel);
        Save.cis.listCharacter[0].Equip(done.uniqueId!, 0);
        EnhancePanel.Create(static panel => panel.SetUp());
        village.Run(1);
        var smithy = EnhancePanel.Instance!;
        Assert.Same(done, ChooseLast());
        Assert.Equal(smithy.mainSlot.Object, smithy.NextButton);

        var sword = Sword(EquipRank.Common);
        smithy.SetUp(sword);
        smithy.ChooseMainItem();
        village.Run(0.5);
        Assert.Same(done, ChooseLast());
        Assert.Same(sword, smithy.mainSlot.Item);

        IconInf ChooseLast()
        {
            var last = RecipePanel.Instance!.list.content.Children.Last(static card => card.Get<ItemView>()?.Item != null);
            var item = last.Get<ItemView>()!.Item!;
            village.Tap(last);
            village.Run(0.5);
            Assert.True(QuickMessagePopup.Instance is { IsOpen: true });
            return item;
        }
    }

    [Fact]
    public void Quick_taps_enhance_once_and_use_one_amulet()
    {
        using var village = new PlayedGame();
        SetMaterials(100);
        var (sword, amulets) = (Sword(EquipRank.Common, 6), Bag.FindItem(5, 0, 0, 2)!);
        var coins = Save.currency.coin - Forging.EnhanceCost(sword).coinRequire;
        EnhancePanel.Create(panel => panel.SetUp(sword));
        village.Run(0.5);
        var smithy = EnhancePanel.Instance!;
        smithy.ChooseAmulet();
        village.Run(0.5);
        Assert.Equal([amulets], RecipePanel.Instance!.list.content.Children.Select(static card => card.Get<ItemView>()?.Item).OfType<IconInf>());
        Assert.Equal($"+{Forging.AmuletBonus(amulets)}%", RecipePanel.Instance.list.content.Children[0].Get<ItemView>()!.Look.Level);
        village.Tap(RecipePanel.Instance.list.content.Children[0]);
        village.Run(0.5);
        for (var tap = 0; tap < 3; tap++) village.Tap(smithy, Work);
        Assert.Equal((99, coins), (amulets.amount, Save.currency.coin));
        village.Run(2);
    }

    [Fact]
    public void Scrolls_can_be_combined_into_better_ones_up_to_the_highest_quality()
    {
        using var village = new PlayedGame();
        Save.currency.coin = 1_000_000;
        var scroll = Scroll(7);
        var better = (ScrollBlueprint)Bag.GetOrAddStack(scroll.GetTypeID(), scroll.GetSetID(), scroll.GetRankID() + 1, scroll.GetItemTypeID());
        Array.Fill(Save.userSaveData.isFunctionUnlocked, true);
        CombinePanel.Create(panel => panel.SetUp(scroll));
        village.Run(0.5);
        village.Tap(CombinePanel.Instance!, "Stage/Sheet/Task/Count/Plus");
        var twice = new TaskCombine().SetUp([2]).Init();
        village.Tap(CombinePanel.Instance!, Work);
        twice.Clear();
        Assert.True(twice.isFinished);
        Assert.Equal((1, 2, EquipRank.Uncommon, 1_000_000 - 2 * Forging.CombinePrice(scroll)), (scroll.amount, better.amount, better.rank, Save.currency.coin));
        village.Run(2);

        var (coins, highest) = (Save.currency.coin, Scroll(3, EquipRank.UltimateSS));
        CombinePanel.Instance!.SetUp(highest);   // as the inventory does
        village.Tap(CombinePanel.Instance, Work);
        Assert.Equal((3, coins), (highest.amount, Save.currency.coin));
        Assert.Null(Forging.Product(EnhanceItem.Create(3, 5, 0, 0, 2)));   // amulets cannot be combined
    }

    [Fact]
    public void Missing_material_leads_to_the_panel_that_combines_others_into_it()
    {
        using var village = new PlayedGame();
        SetMaterials(3);
        Array.Fill(Save.userSaveData.isFunctionUnlocked, true);
        Assert.All(SheetDataManager.Instance.convertData.configs, static made => Assert.Contains(Place.Combine, ItemData.Of(made.to!).GetPlaceToFind()));
        CraftPanel.Create(static panel => panel.SetUp(Scroll(3)));
        village.Run(0.5);
        FeatureRegistry.GoTo(Place.Combine).Forget();
        village.Run(1);
        Assert.IsType<CraftMaterial>(RecipePanel.Instance!.list.content.Children[0].Get<ItemView>()!.Item);
        Assert.True(CraftPanel.Instance is { IsOpen: true });   // still open below
    }

    [Theory]
    [InlineData("Old/Keep")]
    [InlineData("New/Take")]
    public void Rerolled_stats_wait_for_the_players_choice_even_after_a_restart(string choice)
    {
        using var village = new PlayedGame();
        SetMaterials(3);
        var (melted, sword) = (Sword(EquipRank.Legendary, 6), Sword(EquipRank.Epic, 6));
        Forging.Reforge(melted);
        melted.amount = 0;   // no choice is needed any more
        var old = sword.subStats;
        Forging.Reforge(sword);
        var chosen = Values(choice == "New/Take" ? sword.rolledStats! : old);
        village.Restart();
        while (Save.userSaveData.level < 20) Save.userSaveData.LevelUp();
        RerollPanel.Create(static panel => panel.Open(null));
        village.Run(0.5);
        RerollPanel.Instance!.Close();
        Assert.True(RerollPanel.Instance.IsOpen);   // the choice comes first
        village.Tap(RerollPanel.Instance, "Stage/Sheet/Task/Choice/" + choice);
        sword = (Equipment)Bag.FindItem(sword.uniqueId)!;
        Assert.Equal(chosen, Values(sword.subStats));
        Assert.Null(sword.rolledStats);
        village.Run(1);

        static (StatName, float)[] Values(Stat[] stats) => [.. stats.Select(static stat => (stat.name, stat.value))];
    }
}
