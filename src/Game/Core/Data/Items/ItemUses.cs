/*
 * Looks up an item's uses and sources without keeping any state of its own. `IconInf.GetPurpose`
 * and `IconInf.GetPlaceToFind` both call `Of` and take one half of the pair. Currencies are
 * matched by full item id, other items by type and, for materials and support items, by kind; for
 * those, set and rank make no difference.
 */
using Game.Core.Data.Wallet;

namespace Game.Core.Data.Items;

/// <summary>
/// What an item can be used for and where it is found, the most important first. For currencies, see
/// <see cref="CurrencyKind"/>.
/// </summary>
static class ItemUses
{
    /// <summary>
    /// The answer for equipment, skins and unlisted kinds: empty arrays, not null, so callers can
    /// loop over it unchecked.
    /// </summary>
    static readonly (Purpose[] Purposes, Place[] Places) nothing = ([], []);

    /// <summary>
    /// The wood arm must precede the general material arm, which would otherwise match wood too and
    /// add `Place.Combine`.
    /// </summary>
    public static (Purpose[] Purposes, Place[] Places) Of(IconInf item) =>
        CurrencyKind.ById(item.GetId()) is { } currency ? (currency.Uses, currency.Places)
        : (ItemType)item.GetTypeID() switch
        {
            ItemType.WeaponScroll or ItemType.ArmourScroll => ([Purpose.Craft, Purpose.Combine], [Place.Gacha, Place.Dungeon]),
            ItemType.Material when (MaterialType)item.GetItemTypeID() == MaterialType.Wood =>
                ([Purpose.Craft, Purpose.Evol], [Place.Dungeon, Place.Adventure, Place.ShopCraftMaterial]),
            ItemType.Material => ([Purpose.Craft, Purpose.Evol], [Place.Dungeon, Place.Adventure, Place.ShopCraftMaterial, Place.Combine]),
            ItemType.Support => (EnhanceItemType)item.GetItemTypeID() switch
            {
                EnhanceItemType.EnhanceStone => ([Purpose.Enhance], [Place.Dungeon, Place.ShopEnhanceMaterial]),
                EnhanceItemType.ReforceAmulet => ([Purpose.Reroll], [Place.Reroll, Place.Combine]),
                EnhanceItemType.EnhanceAmulet => ([Purpose.Enhance], [Place.ShopEnhanceMaterial]),
                EnhanceItemType.ResetScroll => ([Purpose.ResetPoint], []),
                _ => nothing,
            },
            _ => nothing,
        };
}
