/*
 * Checks how items get their ids, how equipment gets its stats, and what the inventory and a
 * hunter make of them. Player.Start supplies a player with sample tables whose numbers reveal
 * their origin: a main stat is 100 * pack + 10 * rank + level, and a sub stat lies between 10 *
 * kind + 1 and 10 * kind + 5. Tests that need such tables start a player and dispose of it at the
 * end. One test uses PlayedGame instead, because it has to restart the game.
 */
using Game.Core.Data;
using Game.Core.Data.Items;
using Game.Core.Registry;

namespace Game.Tests.Core.Data;

public class ItemTests
{
    /// <summary>
    /// An id consists of four pairs of digits for type, set, rank and kind, which follow the amount
    /// in Create. Type 2, the scroll of a weapon, writes its set as 00 even if one is given, while
    /// type 3 keeps it. For a weapon the last pair is the kind of weapon, as 03 for the bow. The
    /// short "104" is written out as "09000004".
    /// </summary>
    public static TheoryData<IconInf, string> Ids => new()
    {
        { CraftMaterial.Create(1, 4, 0, 0, 0), "04000000" },
        { ScrollBlueprint.Create(1, WeaponName.bow, SetEffect.none, EquipRank.Legendary, EquipName.weapon), "02000403" },
        { ScrollBlueprint.Create(1, 3, 2, 2, 3), "03020203" },
        { ScrollBlueprint.Create(1, 2, 2, 2, 0), "02000200" },
        { WeaponSkin.Create(1, 7, 2, 3, 3), "07020303" },
        { OutfitSkin.Create(1, 6, 2, 3, 3), "06020303" },
        { CurrencyItem.Create(1, 9, 0, 0, 6), "09000006" },
        { new Equipment { name = EquipName.helmet, setName = SetEffect.Inferno, rank = EquipRank.Epic }, "01010300" },
        { new Equipment { name = EquipName.weapon, weapName = WeaponName.bow, rank = EquipRank.Rare }, "00000203" },
        { new ItemData("104"), "09000004" },
    };

    [Theory, MemberData(nameof(Ids))]
    public void Item_id_is_built_from_type_set_rank_and_kind(IconInf item, string id) => Assert.Equal(id, item.GetId());

    [Fact]
    public void Sub_stats_of_a_piece_activate_as_its_level_rises()
    {
        using var player = Player.Start();
        var piece = new Equipment(EquipName.ring, WeaponName.none, SetEffect.Inferno, EquipRank.Epic);
        Assert.Equal(1, piece.level);
        // The pack is chosen at creation, so the expected value uses the index that the piece
        // reports. Epic is rank 3, hence 10 * 3 + 1 at level 1.
        Assert.Equal(100 * piece.packIndex + 31, piece.mainStat!.value);
        Assert.Equal(piece.subStats.Sum(static stat => stat.value), piece.valueSubStats.Sum());

        // Pairs of a level and the number of active sub stats. The steps lie at levels 3, 7, 11
        // and 12 in this list, and after the fourth nothing more is added.
        foreach (var (level, awake) in new[] { (1, 0), (2, 0), (3, 1), (7, 2), (11, 3), (12, 4), (14, 4), (15, 4) })
        {
            piece.level = level;
            // The level is only assigned, so the main stat and the sub stats are brought up to
            // date by these two calls before anything is compared.
            piece.UpdateStat();
            piece.SetUpSubStat(piece.subStats);
            var sums = new float[8];
            piece.AddSubStat(sums);
            Assert.Equal(awake, piece.subStats.Count(static stat => stat.isActive));
            // Sub stats wake in the order of the list, and sleeping ones must add nothing to the
            // sums.
            Assert.Equal(piece.subStats.Take(awake).Sum(static stat => stat.value), sums.Sum());
            Assert.Equal(piece.mainStat.value, piece.valueStats[(int)piece.mainStat.name]);
        }

        // The copy keeps level and active sub stats but gets an id of its own, since the inventory
        // finds pieces by that id.
        var copy = (Equipment)piece.Clone();
        Assert.NotEqual(piece.uniqueId, copy.uniqueId);
        Assert.Equal((piece.setName, piece.rank, piece.level, 4), (copy.setName, copy.rank, copy.level, copy.subStats.Count(static stat => stat.isActive)));
    }

    [Fact]
    public void Sub_stats_are_rolled_within_the_tables_ranges_both_ends_included()
    {
        using var player = Player.Start();
        // The values are random, so 2000 rounds are made to let both ends of each range turn up.
        var rolled = Enumerable.Range(0, 2000).SelectMany(static _ => Equipment.CreateSubStat()).ToLookup(static stat => stat.name, static stat => stat.value);

        Assert.Equal(Enum.GetValues<StatName>(), rolled.Select(static kind => kind.Key).Order());
        // The stat with the number 2, for instance, must range from 21 to 25.
        Assert.All(rolled, static kind => Assert.Equal((10 * (int)kind.Key + 1, 10 * (int)kind.Key + 5), (kind.Min(), kind.Max())));
    }

    /// <summary>
    /// The pack is the place of the stat among those that the slot can have: health is pack 2 of
    /// the pendant, so at level 5 and the lowest rank its value is 205.
    /// </summary>
    [Theory]
    [InlineData(EquipName.pendant, StatName.critratePercent, 1)]
    [InlineData(EquipName.pendant, StatName.hp, 2)]
    [InlineData(EquipName.ring, StatName.defPercent, 2)]
    [InlineData(EquipName.boots, StatName.hpPercent, 1)]
    [InlineData(EquipName.boots, StatName.attPercent, 0)]
    public void Main_stat_at_a_new_level_is_read_from_the_pack_of_its_kind(EquipName slot, StatName kind, int pack)
    {
        using var player = Player.Start();
        var piece = new Equipment(slot, WeaponName.none, SetEffect.Moonlight, EquipRank.Common) { level = 5, mainStat = new Stat(kind, 0, true) };
        piece.UpdateStat();
        Assert.Equal(100 * pack + 5, piece.mainStat.value);
    }

    [Fact]
    public void Loaded_inventory_updates_main_stats_and_returns_scrolls_being_processed()
    {
        using var player = Player.Start();
        var inventory = player.Inventory;
        // Stands for a loaded piece with outdated numbers: a main stat of 1, no pack index, and a
        // 9 in each field of valueStats.
        var ring = new Equipment
        {
            name = EquipName.ring, rank = EquipRank.Rare, level = 4,
            mainStat = new Stat(StatName.hpPercent, 1, true), valueStats = [9, 9, 9, 9, 9, 9, 9, 9],
        };
        // A weapon whose stored main stat of 55 must survive loading, unlike that of the ring.
        var scythe = new Equipment { weapName = WeaponName.scythe, level = 1, mainStat = new Stat(StatName.attack, 55, true), valueStats = new float[8] };
        var scroll = ScrollBlueprint.Create(0, 3, 0, 0, 0);
        scroll.processingQuantity = 2;
        inventory.equips.list.Add(ring);
        inventory.weaps.list.Add(scythe);
        inventory.scrolls.Add(scroll);

        inventory.Init();
        inventory.Verify();

        // Pack 1, rank 2 and level 4 give 100 + 20 + 4 = 124. Below, only the field of this stat
        // is filled, so the old nines are gone.
        Assert.Equal((1, 124f), (ring.packIndex, ring.mainStat.value));
        Assert.Equal([0, 0, 0, 0, 124, 0, 0, 0], ring.valueStats);
        Assert.Equal(55, scythe.mainStat.value);
        // The scroll had an amount of 0 and 2 in processing; those 2 are returned to the amount.
        Assert.Equal((2, 0), (scroll.amount, scroll.processingQuantity));
        Assert.Same(ring, inventory.FindItem(ring.uniqueId));
        Assert.Null(inventory.FindItem(""));
    }

    [Fact]
    public void Armour_set_gives_its_bonuses_from_three_and_from_five_worn_pieces()
    {
        using var player = Player.Start();
        var hunter = player.Save.cis.listCharacter[0];
        // Measured before anything is worn, as the basis for the comparisons in the loop.
        var plain = Stats();
        for (var slot = EquipName.helmet; slot <= EquipName.boots; slot++)
        {
            // Fields of zero keep the piece from adding stats of its own, so that any difference
            // comes from the bonus of the set.
            var piece = new Equipment(slot, WeaponName.none, SetEffect.Inferno, EquipRank.Common) { valueStats = new float[8] };
            // The hunter is given only the id, so the piece is put into the inventory before it is
            // worn.
            player.Inventory.equips.AddEquipment(piece);
            hunter.Equip(piece.uniqueId!, (int)slot);

            // Slots are numbered from 1 for the helmet to 5 for the boots, so the slot just filled
            // is also the number of pieces worn.
            var worn = (int)slot;
            Assert.Equal((SetEffect.Inferno, worn), (hunter.currentSetEffect, hunter.numOfSetEquiped));
            Assert.Equal((plain.Attack + (worn >= 3 ? 1000 : 0), plain.Health + (worn == 5 ? 5000 : 0)), Stats());
        }
        hunter.Unequip((int)EquipName.boots);
        Assert.Equal(4, hunter.numOfSetEquiped);

        (int Attack, int Health) Stats()
        {
            // Attack and health are recalculated here, so they must not be read before this call.
            hunter.FinalStat();
            return (hunter.attack, hunter.hp);
        }
    }

    [Fact]
    public void Used_up_pieces_leave_the_save_at_the_next_start()
    {
        using var village = new PlayedGame();
        Equipment[] pieces = [.. Enumerable.Range(0, 2).Select(static _ => new Equipment(EquipName.ring, WeaponName.none, SetEffect.Inferno, EquipRank.Rare))];
        foreach (var piece in pieces) DataManager.Instance.playerInventory.equips.AddEquipment(piece);
        pieces[0].Spend(1, Place.Evolve);
        village.Restart();
        // Fetched again after the restart, so that the loaded inventory is examined and not the
        // one from before.
        var bag = DataManager.Instance.playerInventory;
        Assert.Equal(pieces[1].uniqueId, Assert.Single(bag.equips.list).uniqueId);
        Assert.Equal((null, true), (bag.FindItem(pieces[0].uniqueId), bag.FindItem(pieces[1].uniqueId) != null));
    }

    [Fact]
    public void Spending_more_than_there_is_leaves_zero()
    {
        var stack = CraftMaterial.Create(3, 4, 0, 0, 0);
        stack.Spend(5);
        // The amount stops at 0, while totalSpend counts the 5 asked for and not the 3 that were
        // there.
        Assert.Equal((0, 5), (stack.amount, stack.totalSpend));
    }
}
