using Engine.Drawing;
using Engine.Interface;
using Game.Core.Data;
using Game.Core.Data.Items;
using Game.Core.Registry;
using Game.Shell.Kit;
using Game.Shell.Panels;
using Game.Shell.Sound;
using Game.Shell.Widgets;

namespace Game.Village.Blacksmith.Forge;

/// <summary>Lets the player choose an item from the inventory for a slot in the smithy. Each kind of item has a page.</summary>
[Template("BlackSmith_ChoseRecipePanel")]
public sealed class RecipePanel : SinglePanel<RecipePanel>
{
    /// <summary>A page of the chooser.</summary>
    /// <param name="Name">The key of the page's name.</param>
    /// <param name="Contains">Which items are on the page.</param>
    /// <param name="Needed">How many of an item are needed. Stacks with fewer come last.</param>
    /// <param name="IsConsumed">The chosen item will be used up, so the least valuable ones come first.</param>
    /// <param name="IsUnusable">Items that cannot be used, such as those at their highest level. They come last.</param>
    public readonly record struct Page(
        string Icon, string Name, Func<IconInf, bool> Contains, int Needed = 1, bool IsConsumed = false, Func<IconInf, bool>? IsUnusable = null);

    /// <summary>A page for weapons and one for armour.</summary>
    public static Page[] EquipmentPages(Func<IconInf, bool>? isUnusable = null) =>
    [
        new("icons/slots/0", "InventoryPanel/Weapons", static item => item is Equipment { name: EquipName.weapon }, IsUnusable: isUnusable),
        new("icons/slots/1", "InventoryPanel/Equipments", static item => item is Equipment { name: not EquipName.weapon }, IsUnusable: isUnusable),
    ];

    const int LevelOfScrolls = 1;   // the level of a new piece; scrolls are sorted as if they had it

    public Tabs tabs = null!;

    /// <summary>The icons on the tabs.</summary>
    public List<Image> signs = [];
    public CellList list = null!;

    /// <summary>The title, and the text of a page without items.</summary>
    public LocalizationTextUI titleText = null!, emptyText = null!;

    Cells<IconInf, ItemView>? cells;
    IReadOnlyList<Page> pages = [];
    Action<IconInf>? onSelect;

    Cells<IconInf, ItemView> Cells => cells ??= list.Bind<IconInf, ItemView>(static (card, item) =>
    {
        card.SetUp(item);
        if (Forging.IsUsefulAmulet(item)) card.Look.Level = $"+{Forging.AmuletBonus(item)}%";
        card.Look.WornBy = item is Equipment piece ? ItemView.WearerOf(piece) : -1;
        card.Look.Gain = item is ScrollBlueprint scroll ? Math.Max(0, Forging.QualityGain(scroll)) : 0;   // no mark for worse ones
    }, OnSelect);

    /// <param name="onSelect">Called with the chosen item, after the chooser has closed.</param>
    /// <param name="first">The page to open, unless only other pages have usable items.</param>
    /// <param name="isForScrolls">Only changes the title and the text of an empty page.</param>
    public void SetUp(Action<IconInf> onSelect, IReadOnlyList<Page> pages, int first = 0, bool isForScrolls = false)
    {
        (this.onSelect, this.pages) = (onSelect, pages);
        titleText.textID = isForScrolls ? "BlackSmith_ChoseRecipePanel/Title" : "BlackSmith_ChoseMaterialPanel/Title";
        emptyText.textID = isForScrolls ? "BlackSmith_ChoseRecipePanel/Empty" : "BlackSmith_ChoseMaterialPanel/Empty";
        for (var i = 0; i < signs.Count; i++)
        {
            var tab = signs[i].Object.Parent!;
            tab.Shown = i < pages.Count && pages.Count > 1;
            if (i >= pages.Count) continue;
            signs[i].Sprite = SpriteLibrary.Get(pages[i].Icon);
            tab.Get<HelpHandler>()!.id = pages[i].Name;
        }
        Show();
        tabs.Current = Enumerable.Range(0, pages.Count).Prepend(first)
            .Where(page => ItemsOn(page).Any(item => IsUsable(item, page))).DefaultIfEmpty(first).First();
        ChangeTab();
    }

    /// <summary>Shows the items of the current page. Usable ones come first, and worn equipment before the rest.</summary>
    public void ChangeTab()
    {
        var found = ItemsOn(tabs.Current);
        Cells.Items = pages[tabs.Current].IsConsumed
            ? [.. found.OrderBy(static item => (item as Equipment)?.level ?? LevelOfScrolls).ThenByDescending(static item => item is Equipment)]
            : [.. found.OrderByDescending(item => IsUsable(item, tabs.Current))
                .ThenByDescending(static item => item is Equipment piece && ItemView.WearerOf(piece) >= 0)
                .ThenByDescending(static item => item.GetRankID())
                .ThenByDescending(static item => (item as Equipment)?.level ?? item.amount)];
        Cells.ScrollToTop();
    }

    IEnumerable<IconInf> ItemsOn(int tab) => DataManager.Instance.playerInventory.allItems.Values.Where(item => item.amount > 0 && pages[tab].Contains(item));

    bool IsUsable(IconInf item, int tab) => item.amount >= pages[tab].Needed && pages[tab].IsUnusable?.Invoke(item) != true;

    /// <summary>Closes the chooser, then passes the item to the caller.</summary>
    void OnSelect(IconInf item)
    {
        SoundManager.Play("RecipePanel.selectSFX");
        Close();
        var call = onSelect;
        onSelect = null;
        call?.Invoke(item);
    }
}
