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
    /// <param name="Shows">Which items are on the page.</param>
    /// <param name="Takes">How many of an item are needed. Stacks with fewer come last.</param>
    /// <param name="UsesUp">The chosen item will be used up, so the least valuable ones come first.</param>
    /// <param name="IsDone">Items that cannot be used, such as those at their highest level. They come last.</param>
    public readonly record struct Kind(
        string Icon, string Name, Func<IconInf, bool> Shows, int Takes = 1, bool UsesUp = false, Func<IconInf, bool>? IsDone = null);

    /// <summary>A page for weapons and one for armour.</summary>
    public static Kind[] Pieces(Func<IconInf, bool>? isDone = null) =>
    [
        new("icons/slots/0", "InventoryPanel/Weapons", static item => item is Equipment { name: EquipName.weapon }, IsDone: isDone),
        new("icons/slots/1", "InventoryPanel/Equipments", static item => item is Equipment { name: not EquipName.weapon }, IsDone: isDone),
    ];

    const int PlainLevel = 1;   // the level of a new piece; scrolls are sorted as if they had it

    public Tabs tabs = null!;
    public List<Image> signs = [];
    public CellList list = null!;
    public LocalizationTextUI titleText = null!, emptyText = null!;

    Cells<IconInf, ItemView>? cells;
    IReadOnlyList<Kind> kinds = [];
    Action<IconInf>? onSelect;

    Cells<IconInf, ItemView> Cells => cells ??= list.Bind<IconInf, ItemView>(static (card, item) =>
    {
        card.SetUp(item);
        if (Anvil.IsUsefulAmulet(item)) card.Look.Level = $"+{Anvil.AmuletBonus(item)}%";
        card.Look.WornBy = item is Equipment piece ? ItemView.WearerOf(piece) : -1;
        card.Look.Gain = item is ScrollBlueprint scroll ? Math.Max(0, Anvil.Gain(scroll)) : 0;   // no mark for worse ones
    }, OnSelect);

    public void SetUp(Action<IconInf> onSelect, IReadOnlyList<Kind> kinds, int first = 0, bool isForScrolls = false)
    {
        (this.onSelect, this.kinds) = (onSelect, kinds);
        titleText.textID = isForScrolls ? "BlackSmith_ChoseRecipePanel/Title" : "BlackSmith_ChoseMaterialPanel/Title";
        emptyText.textID = isForScrolls ? "BlackSmith_ChoseRecipePanel/Empty" : "BlackSmith_ChoseMaterialPanel/Empty";
        for (var i = 0; i < signs.Count; i++)
        {
            var tab = signs[i].Object.Parent!;
            tab.Shown = i < kinds.Count && kinds.Count > 1;
            if (i >= kinds.Count) continue;
            signs[i].Sprite = SpriteLibrary.Get(kinds[i].Icon);
            tab.Get<HelpHandler>()!.id = kinds[i].Name;
        }
        Show();
        tabs.Current = Enumerable.Range(0, kinds.Count).Prepend(first).Where(one => Found(one).Any(item => IsEnough(item, one))).DefaultIfEmpty(first).First();
        ChangeTab();
    }

    /// <summary>Shows the items of the current page. Worn equipment comes first.</summary>
    public void ChangeTab()
    {
        var found = Found(tabs.Current);
        Cells.Items = kinds[tabs.Current].UsesUp
            ? [.. found.OrderBy(static item => (item as Equipment)?.level ?? PlainLevel).ThenByDescending(static item => item is Equipment)]
            : [.. found.OrderByDescending(item => IsEnough(item, tabs.Current))
                .ThenByDescending(static item => item is Equipment piece && ItemView.WearerOf(piece) >= 0)
                .ThenByDescending(static item => item.GetRankID())
                .ThenByDescending(static item => (item as Equipment)?.level ?? item.amount)];
        Cells.ScrollToTop();
    }

    IEnumerable<IconInf> Found(int tab) => DataManager.Instance.playerInventory.allItems.Values.Where(item => item.amount > 0 && kinds[tab].Shows(item));

    bool IsEnough(IconInf item, int tab) => item.amount >= kinds[tab].Takes && kinds[tab].IsDone?.Invoke(item) != true;

    void OnSelect(IconInf item)
    {
        SoundManager.Play("RecipePanel.selectSFX");
        Close();
        var call = onSelect;
        onSelect = null;
        call?.Invoke(item);
    }
}
