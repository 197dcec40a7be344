using Game.Core;
using Game.Core.Data;
using Game.Core.Data.Localization;
using Game.Core.Registry;
using Game.Shell.Features;
using Game.Shell.Kit;
using Game.Shell.Popups;

namespace Game.Shell.Rewards;

/// <summary>
/// The details of an item, wherever it is clicked. The feature that handles items of this type shows them; for others, a
/// toast shows the name.
/// </summary>
public static class ItemDetails
{
    /// <summary>
    /// What a click on the item opens. The second argument is the displayed amount. Null for surprises: they have no
    /// details.
    /// </summary>
    public static Action<ItemData, int>? Of(ItemData item) =>
        (ItemType)item.GetTypeID() is var type and not ItemType.Surprise ? FeatureRegistry.ItemDetails.GetValueOrDefault(type, ShowName) : null;

    /// <summary>The item's name in the current language, or else the name in the table of items.</summary>
    public static string NameOf(ItemData item) => LocalizationHandler.GetText(KeyOf(item), item.itemName);

    /// <summary>The text key of the item's name, which is the same for all qualities.</summary>
    public static string KeyOf(ItemData item) => $"Item/{item.GetTypeID()}{item.GetItemTypeID()}";

    /// <summary>The name with the quality, if there are items that only differ in quality: "Lucky amulet · Rare".</summary>
    public static string FullNameOf(ItemData item)
    {
        var hasQualities = SheetDataManager.Instance.itemDictionaryData.Items.Any(other =>
            other.GetTypeID() == item.GetTypeID() && other.GetItemTypeID() == item.GetItemTypeID() && other.GetRankID() != item.GetRankID());
        return !hasQualities ? NameOf(item)
            : string.Format(LocalizationHandler.GetText("Common/NameAndSet", "{0}"), NameOf(item), Qualities.NameOf((EquipRank)item.GetRankID()));
    }

    /// <summary>An item and its amount, "Gems × 30": no language needs a plural form for that.</summary>
    public static string Counted(ItemData item, int amount) => $"{NameOf(item)} × {GameUtility.Amount(amount)}";

    /// <summary>Lists items with their amounts: "Gems × 30 · Wood × 10".</summary>
    public static string ListOf(IEnumerable<RewardPackage> lines) => string.Join(" · ", lines.Select(static line => Counted(line.item, line.amount)));

    static void ShowName(ItemData item, int amount) => QuickMessagePopup.Say(NameOf(item));
}
