using Game.Data;
using Game.Data.Localization;
using Game.Shell.Popups;

namespace Game.Shell.Rewards;

/// <summary>
/// Tells more about an item that was tapped anywhere in the game. The screens that know each kind of item put themselves
/// in; until then its name is shown.
/// </summary>
public static class ItemDetails
{
    /// <summary>The item and how many of it the tapped view shows.</summary>
    public static Action<ItemData, int> Equipment = ShowName, Resource = ShowName, Blueprint = ShowName;

    /// <summary>Null for kinds that have nothing to tell.</summary>
    public static Action<ItemData, int>? Of(ItemData item) => item.GetTypeID() switch
    {
        0 or 1 => Equipment,
        2 or 3 => Blueprint,
        4 or 5 or 9 => Resource,
        _ => null,
    };

    /// <summary>The item's name in the player's language, or as the item table has it.</summary>
    public static string NameOf(ItemData item) => LocalizationHandler.GetText($"Item/{item.GetTypeID()}{item.GetItemTypeID()}", item.itemName);

    static void ShowName(ItemData item, int amount) => QuickMessagePopup.Instance?.SetUp(NameOf(item));
}
