/*
 * Tests the dressing room by playing it: each test creates a PlayedGame, edits the save directly,
 * opens the room and then taps buttons or calls its boards. The save is global state behind
 * DataManager.Instance, so the tests create the village before they touch Save, Zeduz or Give.
 * Time passes through village.Run, which is why panels are given a moment to open or close before
 * they are inspected. Whatever a test changes in the save while the room is open has to be
 * followed by a refresh, or by closing a panel above the room, before the boards show it.
 */
using System.Numerics;
using Engine.Drawing;
using Engine.Input;
using Engine.Interface;
using Game.Core;
using Game.Core.Data;
using Game.Core.Data.Hunters;
using Game.Core.Data.Items;
using Game.Core.Data.Rewards;
using Game.Core.Registry;
using Game.Fight.Hunters.Moves;
using Game.Shell.Features;
using Game.Shell.Kit;
using Game.Village.Blacksmith;
using Game.Village.Blacksmith.Forge;
using Game.Village.DressingRoom;
using Game.Village.DressingRoom.Bag;
using Game.Village.DressingRoom.Details;
using Game.Village.DressingRoom.Hunters;
using Game.Village.DressingRoom.Skins;

namespace Game.Tests.Village.DressingRoom;

public sealed class DressingRoomTests
{
    /// <summary>
    /// Looked up at each use, not stored, so that a test which restarts the village reads the save
    /// as it is afterwards.
    /// </summary>
    static DataManager Save => DataManager.Instance;
    static CharacterInfo Zeduz => Save.cis.listCharacter[0];

    /// <summary>
    /// The wait lets the panel finish opening before anything is tapped. What a test gives before
    /// this call is in the bag from the start.
    /// </summary>
    static Inventory Enter(PlayedGame village)
    {
        DressingRoomFeature.Inventory.Open();
        village.Run(0.5);
        return Inventory.Instance!;
    }

    /// <summary>
    /// Adds a piece to the bag without equipping it. Weapons go to their own list and become
    /// katanas, while other slots must carry WeaponName.none. Each piece belongs to the Inferno
    /// set, which the test of set bonuses relies on.
    /// </summary>
    static Equipment Give(EquipName slot, EquipRank rank, int level = 1)
    {
        var piece = new Equipment(slot, slot == EquipName.weapon ? WeaponName.katana : WeaponName.none, SetEffect.Inferno, rank) { level = level };
        // The initializer sets the level only after the constructor has run, so the stats are
        // updated here, once the level is known.
        piece.UpdateStat();
        (slot == EquipName.weapon ? Save.playerInventory.weaps : Save.playerInventory.equips).AddEquipment(piece);
        return piece;
    }

    /// <summary>
    /// The quick clicks matter because the panel takes time to close: its button can be hit again
    /// after the piece has already been put on.
    /// </summary>
    [Fact]
    public void Piece_is_equipped_once_despite_quick_clicks_and_can_be_taken_off()
    {
        using var village = new PlayedGame();
        var (old, better) = (Give(EquipName.helmet, EquipRank.Common), Give(EquipName.helmet, EquipRank.Epic, level: 6));
        var room = Enter(village);
        village.Tap(room, "Stage/Sheet/Bag/Kinds/Armour");
        Assert.Equal("2/100", room.iBoard.quantityTmp.Text);

        // This changes only the save. The two board calls below bring the figure's slots and the
        // bag in line with it.
        Zeduz.Equip(old.uniqueId!, (int)EquipName.helmet);
        room.cBoard.UpdateEquipment();
        room.iBoard.SetTab();
        // Taken with the old helmet on, so the later difference is the gain of the swap and not
        // the full worth of the new helmet.
        var power = Zeduz.combatPower;
        var card = room.Object.AllBelow<ItemView>().First(view => view.Item == better);
        Assert.Equal((1, true), (card.Look.Gain, card.Look.IsNew));

        // The slot is occupied, so the card opens the comparison of two pieces and not the panel
        // for a single one.
        card.Open();
        village.Run(0.5);
        // The promised gain has to be read now, because the panel is gone once the piece is
        // equipped.
        var promise = CompareEquipPanel.Instance!.inventoryEquip.gainText.Text;
        // No time is run between the taps. After the first one Instance may already be null while
        // the panel is still closing, and then the tap goes to that closing panel.
        for (var tap = 0; tap < 3; tap++) village.Tap(CompareEquipPanel.Instance ?? FindClosing(), "Sheet/Bag/Equip");
        village.Run(0.5);
        Assert.Null(CompareEquipPanel.Instance);
        Assert.Equal(better, Zeduz.GetEquipment((int)EquipName.helmet));
        Assert.Equal(promise, $"+{GameUtility.Amount(Zeduz.combatPower - power)}");
        Assert.Equal("1/100", room.iBoard.quantityTmp.Text);   // the old one is back in the bag

        // Tapping a filled slot opens the single panel, whose button takes the piece off. The bag
        // then counts both helmets again.
        village.Tap(room.cBoard.listEquipSlots[(int)EquipName.helmet].Object);
        village.Run(0.5);
        village.Tap(SingleEquipPanel.Instance!, "Sheet/Piece/Equip");
        Assert.Equal((null, "2/100"), (Zeduz.GetEquipment((int)EquipName.helmet), room.iBoard.quantityTmp.Text));

        // A closing panel still hangs below the PanelManager although its Instance is cleared. The
        // index throws if no such panel is left.
        static CompareEquipPanel FindClosing() => Game.Shell.Panels.PanelManager.Instance!.AllBelow<CompareEquipPanel>()[0];
    }

    /// <summary>
    /// The gain of a piece depends on what is worn in its slot, so the number has to be worked out
    /// anew once that slot is empty.
    /// </summary>
    [Fact]
    public void Taking_off_the_compared_piece_shows_what_the_other_one_is_worth_alone()
    {
        using var village = new PlayedGame();
        var (old, better) = (Give(EquipName.helmet, EquipRank.Common), Give(EquipName.helmet, EquipRank.Epic, level: 6));
        var room = Enter(village);
        Zeduz.Equip(old.uniqueId!, (int)EquipName.helmet);
        room.cBoard.UpdateEquipment();
        // The order of arguments decides the sides: the piece from the bag comes first, the worn
        // one second. The button below "Sheet/Worn" therefore takes off the old helmet.
        CompareEquipPanel.Create(panel => panel.SetUp(better, old));
        village.Run(0.5);
        village.Tap(CompareEquipPanel.Instance!, "Sheet/Worn/Equip");
        village.Run(0.5);
        Assert.Equal((null, null), (Zeduz.GetEquipment((int)EquipName.helmet), CompareEquipPanel.Instance));
        // PowerGain is asked after the helmet has come off, so it compares the better piece with
        // an empty slot. The single panel that took the place of the comparison must show the
        // same.
        Assert.Equal($"+{GameUtility.Amount(Zeduz.PowerGain(better))}", SingleEquipPanel.Instance!.inventoryEquip.gainText.Text);
    }

    /// <summary>
    /// An amount of 0 marks a piece that has been used up, although its object still exists and can
    /// still be found by its id.
    /// </summary>
    [Fact]
    public void Melted_down_piece_cannot_be_worn()
    {
        using var village = new PlayedGame();
        var (worn, main, copy) = (Give(EquipName.helmet, EquipRank.Common), Give(EquipName.helmet, EquipRank.Epic), Give(EquipName.helmet, EquipRank.Epic));
        var room = Enter(village);
        village.Tap(room, "Stage/Sheet/Bag/Kinds/Armour");
        BlacksmithFeature.Evolve.Open(main);
        village.Run(0.5);
        // Stands in for the evolution itself: the copy is used up while the forge covers the room,
        // so the room must notice it when the forge closes.
        copy.amount = 0;
        EvolutionPanel.Instance!.Close();
        village.Run(1);
        // Hidden cards may still refer to the copy, so only active ones are checked.
        Assert.DoesNotContain(room.Object.AllBelow<ItemView>(), view => view.Object.IsActive && view.Item == copy);
        // The call must refuse quietly. The slot was empty before, so null proves that nothing was
        // put on.
        Zeduz.Equip(copy.uniqueId!, (int)EquipName.helmet);
        Assert.Null(Zeduz.GetEquipment((int)EquipName.helmet));

        // In saves of earlier versions, such pieces may still be worn.
        Zeduz.Equip(worn.uniqueId!, (int)EquipName.helmet);
        // Slot 0 holds the weapon. Both worn pieces are used up here, to compare how the two slots
        // are repaired when the village starts again.
        worn.amount = Zeduz.GetEquipment(0)!.amount = 0;
        village.Restart();
        Assert.Null(Zeduz.GetEquipment((int)EquipName.helmet));
        // The helmet slot may stay empty, but the hunter gets a usable katana in place of the
        // weapon that was used up.
        Assert.True(Zeduz.GetEquipment(0) is { amount: > 0, weapName: WeaponName.katana });
    }

    /// <summary>
    /// The count adds up all hunters: 2 points of the first and 4 of the second make 6. No room
    /// needs to be open for it.
    /// </summary>
    [Fact]
    public void Red_dot_counts_unspent_points_only_if_the_dressing_room_is_unlocked()
    {
        using var village = new PlayedGame();
        (Zeduz.remainPoint, Save.cis.listCharacter[1].remainPoint) = (2, 4);
        Assert.Equal(6, NoticeIcon.Count(NoticeType.PointSkill));
        // The points stay as they are and only the lock changes, so the drop to 0 comes from the
        // lock alone.
        Save.userSaveData.isFunctionUnlocked[(int)FunctionType.Inventory] = false;
        Assert.Equal(0, NoticeIcon.Count(NoticeType.PointSkill));
    }

    [Fact]
    public void New_skin_is_marked_on_its_tab_and_can_be_worn_and_taken_off()
    {
        using var village = new PlayedGame();
        // Goes through the reward handler, as a gift in the game would, instead of writing to the
        // list of skins.
        RewardHandleController.Instance.ApplyReward(new RewardPackage(SheetDataManager.Instance.itemDictionaryData.GetById("07020305"), 1), Place.None);
        var room = Enter(village);
        // A count below zero is a mark without a number. It turns to 0 once the page has been
        // visited and left.
        Assert.True(room.skinTab.NoticeCount < 0);

        room.Open(InventoryTab.Skin);
        Assert.Equal((SkinType.weapon, "1/100"), (room.skinBoard.currentItemTab, room.skinBoard.quantityTmp.Text));
        room.Open(InventoryTab.Bag);
        Assert.Equal(0, room.skinTab.NoticeCount);

        room.Open(InventoryTab.Skin);
        // Wears the skin without a tap, so the room has to be refreshed by hand. The list holds
        // skins that are not owned too, hence the check of the amount.
        SkinBoard.Wear(0, SkinType.weapon, Save.playerInventory.listWeaponSkin.First(static skin => skin.amount > 0).uniqueId);
        room.Refresh();
        // The only skin is now worn and has left the list, so the text for an empty list shows.
        Assert.Contains("wearing", room.skinBoard.list.emptyText!.Get<Label>()!.Text);   // and does not suggest to get it from the pass

        village.Tap(room.cBoard.weaponSkinSlot.Object);
        village.Run(0.5);
        village.Tap(SkinPreviewPanel.Instance!, "Sheet/TakeOff");
        Assert.Equal("1/100", room.skinBoard.quantityTmp.Text);
    }

    /// <summary>
    /// A trial changes only the figure in the room. Each way of leaving must bring back the skin
    /// that was there at the start.
    /// </summary>
    [Fact]
    public void Skin_on_trial_is_taken_off_when_its_page_is_left_or_refreshed()
    {
        using var village = new PlayedGame();
        RewardHandleController.Instance.ApplyReward(new RewardPackage(SheetDataManager.Instance.itemDictionaryData.GetById("06000305"), 1), Place.None);
        var room = Enter(village);
        var own = room.cBoard.Figure.skin;
        // The three ways are another kind of skin, another page of the room, and a refresh with
        // the page still open.
        foreach (var change in new Action[] { () => room.skinBoard.tabs.Open(1), () => room.Open(InventoryTab.Bag), room.Refresh })
        {
            // The previous round may have left this page or its first tab, so both are opened
            // again.
            room.Open(InventoryTab.Skin);
            room.skinBoard.tabs.Open(0);
            // Cards without an item are passed over, because they have nothing to try on.
            room.skinBoard.AllBelow<ItemView>().First(static card => card.Item != null).Open();
            // Without this check the test would also pass if the trial had never started.
            Assert.NotEqual(own, room.cBoard.Figure.skin);
            change();
            Assert.Equal(own, room.cBoard.Figure.skin);
        }
    }

    /// <summary>
    /// The points are set to 0 and 4, so that the number on the points tab tells which hunter the
    /// room shows. After the trial it must be hunter 1 with 4 points.
    /// </summary>
    [Fact]
    public void Trying_on_a_skin_of_the_other_hunter_switches_to_that_hunter()
    {
        using var village = new PlayedGame();
        RewardHandleController.Instance.ApplyReward(new RewardPackage(SheetDataManager.Instance.itemDictionaryData.GetById("06010305"), 1), Place.None);
        (Zeduz.remainPoint, Save.cis.listCharacter[1].remainPoint) = (0, 4);
        var room = Enter(village);
        room.Open(InventoryTab.Skin);
        room.skinBoard.AllBelow<ItemView>()[0].Open();
        Assert.Equal((1, 4, true), (room.cBoard.currentCharacterID, room.pointTab.NoticeCount, room.skinBoard.equipBtn.Shown));
    }

    /// <summary>
    /// Set bonuses must be counted from the hunter in the viewed save. Three Inferno pieces
    /// complete the bonus that needs 3 and count as 3 of 5 for the next.
    /// </summary>
    [Fact]
    public void Hunters_of_another_player_show_their_own_set_bonuses()
    {
        using var village = new PlayedGame();
        var rovo = Save.cis.listCharacter[1];
        foreach (var slot in new[] { EquipName.helmet, EquipName.armor, EquipName.ring }) rovo.Equip(Give(slot, EquipRank.Rare).uniqueId!, (int)slot);
        // Unspent points would raise a red dot in the player's own room, so this makes the check
        // for dots below meaningful.
        rovo.remainPoint = 3;
        // The player's own save plays the part of the other player's here.
        EquipmentViewPanel.Create(static panel => panel.SetUp(Save.fullSavePackage));
        village.Run(0.5);
        Assert.DoesNotContain(EquipmentViewPanel.Instance!.AllBelow<NoticeIcon>(), static dot => dot.Object.IsActive);   // their points cannot be spent
        EquipmentViewPanel.Instance.board.ShowHunter(1);
        EquipmentViewPanel.Instance.board.listEquipSlots[(int)EquipName.helmet].Get<ItemView>()!.Open();
        village.Run(0.5);
        Assert.Equal(["3/3", "3/5"], SingleEquipPanel.Instance!.inventoryEquip.listSetStats.Select(static bonus => bonus.note!.Text));
        SingleEquipPanel.Instance.Close();
        EquipmentViewPanel.Instance.Close();
        // Both panels must be gone before the next one is created, since the test reads them
        // through the same Instance.
        village.Run(0.5);

        var isBack = false;
        // With nobody to show, the panel has to close by itself, call the way back and report
        // exactly one error.
        EquipmentViewPanel.Create(panel => panel.SetUp(new FullSavePackage(), () => isBack = true));   // a save without hunters
        village.Run(0.5);
        Assert.True(isBack && EquipmentViewPanel.Instance is null && village.TakeErrors().Length == 1);
    }

    [Fact]
    public void Held_plus_button_adds_points_quickly()
    {
        using var village = new PlayedGame();
        while (Save.userSaveData.level < 20) Save.userSaveData.LevelUp();
        var room = Enter(village);
        room.Open(InventoryTab.Point);
        village.Run(0.5);
        var plus = room.pBoard.lines[0].plus.Object;
        village.Tap(plus);
        Assert.Equal(1, Zeduz.defPoint);

        // The touch is fed in by hand, because Tap would release it at once.
        DeviceFeed.TouchDown(0, PlayedGame.PixelOf(plus));
        village.Run(1.5);
        var held = Zeduz.defPoint;
        DeviceFeed.TouchUp(0, PlayedGame.PixelOf(plus));
        village.Run(0.5);
        // Includes the point from the single tap before. The wide range allows for timing while
        // still telling repeated steps from one step per press.
        Assert.InRange(held, 12, 40);
        Assert.Equal(held, Zeduz.defPoint);   // releasing adds no further point

        var left = Zeduz.remainPoint;
        // A key goes to the selected control, so the button must be selected before Enter is
        // pressed.
        Selection.Select(plus);
        DeviceFeed.Press(Key.Enter);
        village.Run(1);
        DeviceFeed.Release(Key.Enter);
        village.Run(0.5);
        // Counted by the points that are gone, so the earlier presses do not matter.
        Assert.InRange(left - Zeduz.remainPoint, 8, 20);   // a held key does the same

        // This finger is not lifted again, so the repeating goes on until the closing panel ends
        // it.
        DeviceFeed.TouchDown(0, PlayedGame.PixelOf(plus));
        village.Run(0.5);
        village.Tap(Key.Escape);   // the panel can close while the button is held
        village.Run(0.5);
        Assert.Null(Inventory.Instance);
    }

    /// <summary>
    /// Level 3 is enough to put a point into each of the three stats. Index 0 is defence, 1 is
    /// health and 2 is attack.
    /// </summary>
    [Fact]
    public void Points_raise_a_hunters_stats_and_can_be_taken_back()
    {
        using var village = new PlayedGame();
        while (Save.userSaveData.level < 3) Save.userSaveData.LevelUp();
        var room = Enter(village);
        var (points, before) = (Zeduz.remainPoint, Strength());
        room.Open(InventoryTab.Point);
        foreach (var stat in new[] { 0, 1, 2 }) room.pBoard.OnIncrease(stat);
        var (defence, health, attack) = Strength();
        Assert.True(defence > before.Defence && health > before.Health && attack > before.Attack);

        room.pBoard.OnDecrease(1);
        // Must change nothing. If it gave a point back, the next check would find points - 1
        // instead of points - 2.
        room.pBoard.OnDecrease(1);   // there is none left
        // Three points were spent and one came back. Health is at its old value while defence and
        // attack keep their gain.
        Assert.Equal((points - 2, (defence, before.Health, attack)), (Zeduz.remainPoint, Strength()));
        room.pBoard.ResetPoint();
        Assert.Equal((points, before), (Zeduz.remainPoint, Strength()));

        // Three presses more than there are points: the surplus must neither push the rest below
        // zero nor raise the stat.
        for (var tap = 0; tap < points + 3; tap++) room.pBoard.OnIncrease(0);
        Assert.Equal((0, points), (Zeduz.remainPoint, Zeduz.defPoint));

        // Reads all three stats as one tuple, which is compared by value, so a single assert
        // covers them.
        static (int Defence, int Health, int Attack) Strength() => (Zeduz.def, Zeduz.hp, Zeduz.attack);
    }

    /// <summary>
    /// The room does not watch the coins while another panel covers it. It has to look again when
    /// that panel closes.
    /// </summary>
    [Fact]
    public void Learnable_skill_is_marked_after_coins_were_earned_elsewhere()
    {
        using var village = new PlayedGame();
        while (Save.userSaveData.level < 10) Save.userSaveData.LevelUp();
        var room = Enter(village);
        room.Open(InventoryTab.Skill);
        village.Run(0.3);
        // The level alone is not enough for the mark, so the coins set below must be what makes it
        // appear.
        Assert.False(room.sBoard.lines[0].notice.Shown);
        DressingRoomFeature.Profile.Open();
        village.Run(0.5);
        Save.currency.coin = 10_000;
        PlayerInfoPanel.Instance!.Close();
        village.Run(0.5);
        Assert.True(room.sBoard.lines[0].notice.Shown);
    }

    /// <summary>
    /// Like equipping, learning must work once although its button is hit again before the popup
    /// has gone.
    /// </summary>
    [Fact]
    public void Skill_level_is_paid_once_despite_quick_taps()
    {
        using var village = new PlayedGame();
        Save.currency.coin = 10_000;
        while (Save.userSaveData.level < 10) Save.userSaveData.LevelUp();
        var room = Enter(village);
        room.Open(InventoryTab.Skill);
        village.Run(0.3);
        room.sBoard.OnClickPlus(0);
        village.Run(0.5);
        var popup = UpgradeSkillPopup.Instance!;
        // The list starts with level 1, so level n is at index n - 1 and the popup compares
        // entries 0 and 1.
        var levels = SheetDataManager.Instance.hunterMoves.Of(WeaponName.katana).listSkills[0].listSkillInfos;
        Assert.Equal(
            ("1", "2", GameUtility.Percent(levels[0].dmg), GameUtility.Percent(levels[1].dmg)),
            (popup.levelTmp.Text, popup.nextLevelTmp.Text, popup.currentTmp.Text, popup.nextTmp.Text));
        for (var tap = 0; tap < 3; tap++) village.Tap(popup, "Sheet/Learn");
        village.Run(0.5);
        Assert.Equal(2, Zeduz.pointInSkills[0]);
        // The price is stored with the level it leads to: reaching level 2 costs what index 1
        // says, and it is taken once for three taps.
        Assert.Equal(10_000 - SheetDataManager.Instance.gameInfo.skillUpgradeInfos[0].list[1].cost, Save.currency.coin);

        // Puts the skill at its last level. The popup then shows the last entry and hides the
        // button, as no further entry exists to compare with.
        Zeduz.pointInSkills[0] = levels.Count;
        room.sBoard.OnClickPlus(0);
        village.Run(0.5);
        Assert.Equal((GameUtility.Percent(levels[^1].dmg), false),
            (UpgradeSkillPopup.Instance!.currentTmp.Text, UpgradeSkillPopup.Instance.upgradeBtn.Object.Shown));
        village.Tap(Key.Escape);
        village.Run(0.5);

        // Each press closes one panel: the first took the popup, and this one takes the room.
        village.Tap(Key.Escape);
        village.Run(0.5);
        Assert.Null(Inventory.Instance);
    }

    /// <summary>
    /// The description and the number beside it must format a large percentage alike, including the
    /// comma for thousands.
    /// </summary>
    [Fact]
    public void Description_of_a_skill_writes_its_damage_like_the_number_beside_it()
    {
        using var village = new PlayedGame();
        // Set before the popup opens, so that it is filled with the damage of this level.
        Zeduz.pointInSkills[2] = 10;
        Enter(village).sBoard.OnClickPlus(2);
        village.Run(0.5);
        Assert.Contains("1,480%", UpgradeSkillPopup.Instance!.desTmp.Text);
        Assert.Equal("1,480%", UpgradeSkillPopup.Instance.currentTmp.Text);
    }

    /// <summary>
    /// The popup must keep the hunter for whom it was opened. The room below shows hunter 1 by the
    /// time of the tap, yet the level goes to hunter 0.
    /// </summary>
    [Fact]
    public void Skill_is_learnt_without_an_error_if_another_finger_has_switched_hunters()
    {
        using var village = new PlayedGame();
        Save.currency.coin = 10_000;
        while (Save.userSaveData.level < 10) Save.userSaveData.LevelUp();
        var room = Enter(village);
        room.sBoard.OnClickPlus(0);
        village.Run(0.5);
        room.cBoard.ShowHunter(1);
        village.Tap(UpgradeSkillPopup.Instance!, "Sheet/Learn");
        village.Run(0.5);
        Assert.Equal(2, Zeduz.pointInSkills[0]);
    }

    [Fact]
    public void Sorting_puts_the_chosen_kind_first()
    {
        using var village = new PlayedGame();
        // The slot's number also serves as the rank, so different kinds have different qualities
        // and the order after the rings is fixed.
        foreach (var slot in new[] { EquipName.ring, EquipName.boots, EquipName.helmet, EquipName.ring }) Give(slot, (EquipRank)(int)slot);
        // This is the save's own list and not a copy, so the checks below see how sorting
        // rearranges it.
        var pieces = Save.playerInventory.equips.list;
        Zeduz.Equip(pieces.Find(static piece => piece.name == EquipName.helmet)!.uniqueId!, (int)EquipName.helmet);
        var room = Enter(village);
        village.Tap(room, "Stage/Sheet/Bag/Kinds/Armour");
        room.iBoard.OnClickSortBtn();
        village.Run(0.5);
        SortItemPanel.Instance!.equipDropDown.SetSilently((int)EquipName.ring);
        SortItemPanel.Instance.Sort();
        Assert.Equal([EquipName.ring, EquipName.ring, EquipName.boots], pieces.Take(3).Select(static piece => piece.name));   // then the higher quality
        // The helmet returns to the bag, which must not undo the chosen order. Its own place is
        // left open, so only the rings are checked.
        room.cBoard.UnequipItem((int)EquipName.helmet);
        Assert.Equal([EquipName.ring, EquipName.ring], pieces.Take(2).Select(static piece => piece.name));

        var figure = room.cBoard.Figure.Skeleton;
        var made = Give(EquipName.ring, EquipRank.UltimateSS);
        // The ring is already in the bag; closing the panel is what makes the room show it.
        SingleEquipPanel.Create(panel => panel.SetUpCrafted(made));
        village.Run(0.5);
        SingleEquipPanel.Instance!.Close();
        village.Run(0.5);
        Assert.Equal(made, room.iBoard.AllBelow<ItemView>()[0].Item);   // a piece that the smith has just made comes first
        Assert.Same(figure, room.cBoard.Figure.Skeleton);   // the hunter's animation was not restarted
    }

    /// <summary>
    /// The first sort puts a common ring before epic boots. The second makes no choice, so it must
    /// forget the first one and let the quality decide again.
    /// </summary>
    [Fact]
    public void Sorting_without_a_choice_restores_the_usual_order()
    {
        using var village = new PlayedGame();
        var (ring, boots) = (Give(EquipName.ring, EquipRank.Common), Give(EquipName.boots, EquipRank.Epic));
        var room = Enter(village);
        village.Tap(room, "Stage/Sheet/Bag/Kinds/Armour");
        Assert.Equal(ring, FirstAfterSorting(EquipName.ring));
        Assert.Equal(boots, FirstAfterSorting(null));

        // Leaves the drop-down untouched for null, which also shows that the panel does not bring
        // back the last choice.
        Equipment FirstAfterSorting(EquipName? slot)
        {
            room.iBoard.OnClickSortBtn();
            village.Run(0.5);
            if (slot is { } chosen) SortItemPanel.Instance!.equipDropDown.SetSilently((int)chosen);
            village.Tap(SortItemPanel.Instance!, "Sheet/Sort");
            village.Run(0.5);
            Assert.Null(SortItemPanel.Instance);
            return Save.playerInventory.equips.list[0];
        }
    }

    /// <summary>
    /// The tab changes to materials, which cannot be sorted, while the sort panel is opening. Its
    /// button must still just close the panel.
    /// </summary>
    [Fact]
    public void Sorting_ends_without_an_error_if_another_finger_has_changed_the_tab()
    {
        using var village = new PlayedGame();
        var room = Enter(village);
        room.iBoard.OnClickSortBtn();
        room.iBoard.tabs.Open((int)ItemTab.Materials);
        village.Run(0.5);
        SortItemPanel.Instance!.subStatDropDown.SetSilently(1);
        village.Tap(SortItemPanel.Instance, "Sheet/Sort");
        village.Run(0.5);
        Assert.Null(SortItemPanel.Instance);
    }

    [Fact]
    public void Sorting_scrolls_back_to_the_top()
    {
        using var village = new PlayedGame();
        // i % 5 + 1 runs from 1 to 5 and starts over, which gives 12 pieces for each slot and
        // leaves out 0, the weapon. That fills more than the list can show at once.
        for (var i = 0; i < 60; i++) Give((EquipName)(i % 5 + 1), EquipRank.Common);
        var room = Enter(village);
        village.Tap(room, "Stage/Sheet/Bag/Kinds/Armour");
        var view = room.iBoard.list.View!;
        // Vertical positions run from 0 at the bottom to 1 at the top, so this scrolls to the end.
        view.ScrollPosition = Vector2.Zero;
        village.Run(0.3);
        village.Tap(room, "Stage/Sheet/Bag/Sort");
        village.Run(0.5);
        SortItemPanel.Instance!.equipDropDown.SetSilently((int)EquipName.ring);
        village.Tap(SortItemPanel.Instance, "Sheet/Sort");
        village.Run(0.5);
        Assert.Equal(1, view.ScrollPosition.Y, 0.01f);

        room.iBoard.tabs.Open((int)ItemTab.Materials);
        Assert.False(room.iBoard.sortBtn.Shown);   // there is nothing to sort
    }

    [Fact]
    public void Drop_downs_for_sorting_open_within_the_screen()
    {
        using var village = new PlayedGame();
        var room = Enter(village);
        village.Tap(room, "Stage/Sheet/Bag/Kinds/Armour");
        room.iBoard.OnClickSortBtn();
        village.Run(0.5);
        foreach (var choice in SortItemPanel.Instance!.AllBelow<DropDown>().FindAll(static choice => choice.Object.IsActive))
        {
            choice.Unfold();
            var rows = (Rect)choice.row!.Parent!.Placement!;
            // One corner of the unfolded rows is turned into window coordinates and must lie
            // between the edges of the screen.
            Assert.InRange(rows.ToWindow(rows.Min).Y, 0, Screen.Height);
            village.Tap(Key.Escape);   // closes the list but not the panel
            village.Run(0.5);
            // The pattern fails for a missing panel as well as for one that is still visible but
            // already closing.
            Assert.Equal((false, true), (choice.IsUnfolded, SortItemPanel.Instance is { IsClosing: false }));
        }
    }

    /// <summary>
    /// Compares the preview with what really gets made: the main stats of 100 pendants, without
    /// repeats, must match the shown cells in both kind and value.
    /// </summary>
    [Fact]
    public void Preview_of_a_piece_shows_every_main_stat_that_it_can_get()
    {
        const string InfernoPendant = "01010302";

        using var village = new PlayedGame();
        ItemPreviewPanel.Create(static panel => panel.SetUp(ItemData.Of(InfernoPendant)));
        village.Run(0.1);
        // Cells that are not needed stay hidden, so only shown ones count.
        var shown = ItemPreviewPanel.Instance!.mainStats.Where(static cell => cell.Object.Shown).Select(static cell => cell.value.Text);
        var made = Enumerable.Range(0, 100).Select(static _ => "+" + StatCell.Text(Give(EquipName.pendant, EquipRank.Epic).mainStat!));
        // Both sides are sorted because their order does not matter. A stat shown twice would
        // still fail, as only the made ones are freed of repeats.
        Assert.Equal(made.Distinct().Order(), shown.Order());
    }
}
