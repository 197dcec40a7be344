using Engine;
using Game.Core.Data;
using Game.Core.Data.Items;
using Game.Core.Registry;
using Game.Shell.Kit;
using Game.Village.Blacksmith.Tables;

namespace Game.Village.Blacksmith.Forge;

/// <summary>An amount of a material that the smith needs, and how much the player owns.</summary>
public readonly record struct MaterialNeed(ItemData Item, int Amount, int Owned)
{
    public bool IsMet => Owned >= Amount;
}

/// <summary>
/// Crafts, enhances, evolves, combines and reforges items. The caller has already charged the coins. Each method spends the
/// materials, adds the result to the inventory and saves both in one write.
/// </summary>
public static class Forging
{
    public const int EvolveHelpers = 2;   // pieces or scrolls that are used up to evolve another piece
    public const int InputsPerCombine = 3;   // equal items that combine into one
    public const int HighestRank = (int)EquipRank.UltimateSS;   // the highest quality of equipment and scrolls

    public const string EnhanceStone = "05000000", ReforgeStone = "05000001";   // item ids
    public const string Amulet = "05000002";   // the item id of the amulet of the lowest quality

    const int AmuletRanks = 3;   // only amulets below this quality raise the chance
    const int ScrollTypeOffset = ItemType.WeaponScroll - ItemType.Weapon;   // from an item's type to the type of its scroll

    /// <summary>The <see cref="MaterialType"/> of each column of the recipes: steel, wood, gold bars, diamonds.</summary>
    static readonly int[] materialTypes = [1, 0, 2, 3];

    static SheetDataManager Tables => SheetDataManager.Instance;
    static PlayerInventory Bag => DataManager.Instance.playerInventory;

    /// <summary>How many of an item the player owns.</summary>
    public static int Owned(string id) => ItemData.Of(id).GetRemainingValue();

    /// <summary>The item's entry in the inventory; null if there is none.</summary>
    static IconInf? FindStack(string id) => Bag.FindItem(ItemData.Of(id));

    /// <summary>The materials of a recipe, and how many of them the player owns.</summary>
    /// <param name="share">Converts an amount of the recipe to the amount needed.</param>
    static MaterialNeed[] Needs(CraftingRecipeDataSO recipe, Func<int, int> share) =>
        [.. recipe.resourceRequirements.Select((need, place) => MaterialNeedOf($"0400000{materialTypes[place]}", share(need.amount)))];

    public static MaterialNeed MaterialNeedOf(string id, int amount) => new(ItemData.Of(id), amount, Owned(id));

    static void SpendMaterials(IEnumerable<MaterialNeed> needs, Place place)
    {
        foreach (var need in needs) FindStack(need.Item.id)?.Spend(need.Amount, place);
    }

    /// <summary>Saves in the background, once for all changes of this frame.</summary>
    static void Save() => DataManager.Instance.fullSavePackage.SaveSoon();

    static Equipment AddToInventory(Equipment piece)
    {
        (piece.name == EquipName.weapon ? Bag.weaps : Bag.equips).AddEquipment(piece);
        return piece;
    }

    // Craft

    public static CraftingRecipeDataSO RecipeFor(ScrollBlueprint scroll) => Tables.craftingRecipeCollection.GetRecipe((int)scroll.equipName, (int)scroll.rank);

    /// <summary>The piece of equipment that the smith makes from a scroll.</summary>
    public static ItemData CraftResult(ScrollBlueprint scroll) =>
        FindItemData(scroll.GetTypeID() - ScrollTypeOffset, scroll.GetSetID(), scroll.GetRankID(), scroll.GetItemTypeID());

    static ItemData FindItemData(int type, int set, int rank, int kind) => ItemData.Of($"{type:00}{set:00}{rank:00}{kind:00}");

    public static MaterialNeed[] CraftNeeds(ScrollBlueprint scroll) => Needs(RecipeFor(scroll), static amount => amount);

    /// <summary>
    /// Above 0 if a hunter wears a lower quality than the scroll's piece has, or nothing in that slot; below 0 if all wear a
    /// higher one. For weapons, only hunters who use that kind count.
    /// </summary>
    public static int QualityGain(ScrollBlueprint scroll) => DataManager.Instance.cis.listCharacter
        .Where(hunter => scroll.equipName != EquipName.weapon || hunter.Weapon == scroll.weaponName)
        .Select(hunter => hunter.GetEquipment((int)scroll.equipName) is { } worn ? scroll.rank.CompareTo(worn.rank) : 1).DefaultIfEmpty().Max();

    /// <summary>Makes a piece of equipment from a scroll, which is used up, and materials. Returns the new piece.</summary>
    public static Equipment Craft(ScrollBlueprint scroll)
    {
        var recipe = RecipeFor(scroll);
        SpendMaterials(CraftNeeds(scroll), Place.Craft);
        scroll.Spend(1, Place.Craft);
        var piece = AddToInventory(recipe.type == 0
            ? new Equipment(EquipName.weapon, scroll.weaponName, SetEffect.none, recipe.outputRank)
            : new Equipment(scroll.equipName, WeaponName.none, scroll.setEffect, recipe.outputRank));
        Save();
        return piece;
    }

    // Enhance

    /// <summary>The costs of the next level, and the chance of success without an amulet.</summary>
    public static BlackSmithEnhanceConfigDataSO.Requirement EnhanceCost(Equipment piece) => Tables.enhanceData.Get(piece.GetTypeID(), piece.level);

    /// <summary>Whether the item is an amulet that raises the chance to enhance. Only those of the lowest qualities do.</summary>
    public static bool IsUsefulAmulet(IconInf item) => item.GetTypeID() == (int)ItemType.Support && item.GetItemTypeID() == 2 && item.GetRankID() < AmuletRanks;

    /// <summary>What the amulet adds to the chance, in percentage points; 0 without one.</summary>
    public static int AmuletBonus(IconInf? amulet) => amulet is { amount: > 0 } ? Tables.enhanceData.GetAmulet(amulet.GetRankID()).rate : 0;

    /// <summary>
    /// The displayed chance of success in percent, with an optional amulet. The real one is one point higher, up to 100.
    /// </summary>
    public static int EnhanceChance(Equipment piece, IconInf? amulet) => Math.Min(100, EnhanceCost(piece).successRate + AmuletBonus(amulet));

    /// <summary>Whether an amulet can be used: not if enhancing succeeds anyway.</summary>
    public static bool TakesAmulet(Equipment piece) => EnhanceCost(piece).successRate < 100;

    /// <summary>
    /// Tries to raise the piece by one level, and returns whether it succeeded. Stones and amulet are spent even if it fails;
    /// the piece loses nothing. If success is certain anyway, the amulet is kept.
    /// </summary>
    public static bool Enhance(Equipment piece, IconInf? amulet)
    {
        var succeeds = Dice.Range(0, 100) <= EnhanceChance(piece, amulet);
        FindStack(EnhanceStone)?.Spend(EnhanceCost(piece).enhanceStoneRequire, Place.Enhance);
        if (amulet is { amount: > 0 } && TakesAmulet(piece)) amulet.Spend(1, Place.Enhance);
        if (succeeds) Upgrade(piece, levels: 1, ranks: 0);
        Save();
        return succeeds;
    }

    /// <summary>Raises level and quality, and updates the stats of the piece and of all hunters.</summary>
    static void Upgrade(Equipment piece, int levels, int ranks)
    {
        piece.level += levels;
        piece.rank += ranks;
        piece.Init();
        piece.UpdateStat();
        piece.SetUpSubStat(piece.subStats);
        foreach (var hunter in DataManager.Instance.cis.listCharacter) hunter.FinalStat();
    }

    /// <summary>
    /// A copy of the piece, by default unchanged, or with more levels or a higher quality. Only for showing it.
    /// </summary>
    public static Equipment PreviewUpgrade(Equipment piece, int levels = 0, int ranks = 0)
    {
        var copy = (Equipment)piece.Clone();
        (copy.level, copy.rank) = (piece.level + levels, piece.rank + ranks);
        copy.itemData = null;
        copy.UpdateStat();
        copy.SetUpSubStat(copy.subStats);
        return copy;
    }

    // Evolve

    static CraftingRecipeDataSO EvolveRecipe(Equipment piece) => Tables.craftingRecipeCollection.GetRecipe(piece.GetTypeID(), (int)piece.rank);

    /// <summary>The price in coins.</summary>
    public static int EvolvePrice(Equipment piece) => Tables.evolutionData.cost[(int)piece.rank];

    /// <summary>The materials for evolving, less what the helpers save.</summary>
    public static MaterialNeed[] EvolveNeeds(Equipment piece, IEnumerable<IconInf> helpers)
    {
        var copies = CopiesAmong(helpers);
        return Needs(EvolveRecipe(piece), amount => amount * (3 - copies) / 3);
    }

    /// <summary>How much material the helpers save, in percent: a third for each that is a piece of equipment, not a scroll.</summary>
    public static int EvolveSaving(IEnumerable<IconInf> helpers) => CopiesAmong(helpers) * 100 / 3;

    static int CopiesAmong(IEnumerable<IconInf> helpers) => helpers.Count(static helper => helper is Equipment);

    /// <summary>Whether an item can help to evolve a piece: an unworn one of the same kind and quality, or its scroll.</summary>
    public static bool IsEvolveHelper(Equipment piece, IconInf other)
    {
        if (ReferenceEquals(piece, other) || other.GetRankID() != (int)piece.rank || other.GetItemTypeID() != piece.GetItemTypeID()) return false;
        if (other is Equipment copy) return copy.GetTypeID() == piece.GetTypeID() && ItemView.WearerOf(copy) < 0;
        return other is ScrollBlueprint && other.GetTypeID() == piece.GetTypeID() + ScrollTypeOffset;
    }

    /// <summary>Raises a piece to the next quality. Uses up the helpers and the materials.</summary>
    public static void Evolve(Equipment piece, IReadOnlyList<IconInf> helpers)
    {
        SpendMaterials(EvolveNeeds(piece, helpers), Place.Evolve);
        foreach (var helper in helpers) helper.Spend(1, Place.Evolve);
        Upgrade(piece, levels: 0, ranks: 1);
        Save();
    }

    // Combine and convert

    /// <summary>The price of one product in coins.</summary>
    public static int CombinePrice(ScrollBlueprint scroll) => Tables.combineData.cost[(int)scroll.rank];

    /// <summary>The item that three of this one combine into; null if it cannot be combined.</summary>
    public static ItemData? Product(IconInf input)
    {
        if (input is not ScrollBlueprint scroll) return Tables.convertData.GetConfig(input.GetId()).to is { } to ? ItemData.Of(to) : null;
        if ((int)scroll.rank >= HighestRank) return null;
        return FindItemData(scroll.GetTypeID(), scroll.GetSetID(), scroll.GetRankID() + 1, scroll.GetItemTypeID());
    }

    /// <summary>Combines items, three into one each. Returns the product's entry in the inventory.</summary>
    /// <param name="count">How many to make.</param>
    public static IconInf Combine(IconInf input, int count)
    {
        var made = Bag.GetOrAddStack(Product(input)!);
        input.Spend(count * InputsPerCombine, Place.Combine);
        made.Achieve(count, Place.Combine, Place.None, null);
        Save();
        return made;
    }

    // Reforge

    /// <summary>The price in coins, the same for all qualities.</summary>
    public static int ReforgePrice => Tables.rerollData.cost[0];

    /// <summary>
    /// Spends a stone and rolls new sub-stats. They are saved next to the current ones until the player chooses, see
    /// <see cref="ChooseSubStats"/>.
    /// </summary>
    public static void Reforge(Equipment piece)
    {
        FindStack(ReforgeStone)?.Spend(1, Place.Reroll);
        piece.rolledStats = Equipment.CreateSubStat();
        for (var i = 0; i < piece.rolledStats.Length; i++) piece.rolledStats[i].isActive = i < piece.subStats.Length && piece.subStats[i].isActive;
        Save();
    }

    /// <summary>Keeps the current sub-stats or takes the rolled ones, and discards the others.</summary>
    public static void ChooseSubStats(Equipment piece, bool takesNew)
    {
        if (takesNew && piece.rolledStats is { } rolled) piece.SetUpSubStat(rolled);
        piece.rolledStats = null;
        foreach (var hunter in DataManager.Instance.cis.listCharacter) hunter.FinalStat();
        Save();
    }
}
