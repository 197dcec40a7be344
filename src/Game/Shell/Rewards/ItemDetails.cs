using Game.Core;
using Game.Core.Data;
using Game.Core.Data.Localization;
using Game.Core.Registry;
using Game.Shell.Features;
using Game.Shell.Kit;
using Game.Shell.Popups;

namespace Game.Shell.Rewards;

/// <summary>
/// Tells more about an item that was tapped anywhere in the game: the feature that knows its kind shows it, else its name
/// is said.
/// </summary>
public static class ItemDetails
{
    /// <summary>What a tap on a view of that item does, with the amount that it shows; null for surprises.</summary>
    public static Action<ItemData, int>? Of(ItemData item) =>
        (ItemType)item.GetTypeID() is var type and not ItemType.Surprise ? FeatureBook.Details.GetValueOrDefault(type, ShowName) : null;

    /// <summary>The item's name in the player's language, or as the item table has it.</summary>
    public static string NameOf(ItemData item) => LocalizationHandler.GetText(KeyOf(item), item.itemName);

    public static string KeyOf(ItemData item) => $"Item/{item.GetTypeID()}{item.GetItemTypeID()}";

    /// <summary>With its quality, if the same thing comes in several: "Lucky amulet · Rare".</summary>
    public static string FullNameOf(ItemData item)
    {
        var hasQualities = SheetDataManager.Instance.itemDictionaryData.Items.Any(other =>
            other.GetTypeID() == item.GetTypeID() && other.GetItemTypeID() == item.GetItemTypeID() && other.GetRankID() != item.GetRankID());
        return !hasQualities ? NameOf(item)
            : string.Format(LocalizationHandler.GetText("Common/NameAndSet", "{0}"), NameOf(item), Qualities.NameOf((EquipRank)item.GetRankID()));
    }

    /// <summary>"Gems × 30": no language needs a plural for it.</summary>
    public static string Counted(ItemData item, int amount) => $"{NameOf(item)} × {GameUtility.Amount(amount)}";

    /// <summary>"Gems × 30 · Wood × 10".</summary>
    public static string ListOf(IEnumerable<RewardPackage> lines) => string.Join(" · ", lines.Select(static line => Counted(line.item, line.amount)));

    static void ShowName(ItemData item, int amount) => QuickMessagePopup.Say(NameOf(item));
}
