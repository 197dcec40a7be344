using Engine.Interface;
using Engine.Objects;
using Game.Core.Data.Hunters;
using Game.Core.Data.Items;
using Game.Core.Registry;
using Game.Shell.Kit;
using Game.Shell.Sound;
using Game.Village.Blacksmith.Wishes;
using Game.Village.DressingRoom.Details;

namespace Game.Village.DressingRoom.Bag;

/// <summary>The tabs of the inventory page. Blueprints are scrolls, equipments are armour.</summary>
public enum ItemTab { Weapons, Equipments, BluePrints, Materials }

/// <summary>The inventory page, with a tab for each kind of item. Worn equipment is shown beside the hunter, not here.</summary>
public sealed class ItemBoard : BoardInf
{
    /// <summary>The content of a cell. A large stack fills several cells.</summary>
    readonly record struct CellContent(IconInf Item, int Amount);

    const int MostPerCell = 999;   // items; the rest of a stack gets further cells
    const int Capacity = 100;   // only shown: the player can own more

    /// <summary>Raised with the index of the new tab.</summary>
    public static event Action<int>? onChangeTab;

    public Tabs tabs = null!;
    public CellList list = null!;
    public Label quantityTmp = null!;

    /// <summary>Opens <see cref="SortItemPanel"/>. Hidden for scrolls and materials, whose order is fixed.</summary>
    public GameObject sortBtn = null!;

    /// <summary>The chosen orders, by <see cref="ItemTab"/>. Scrolls and materials ignore theirs.</summary>
    readonly BagOrder[] orders = new BagOrder[4];

    Cells<CellContent, ItemView>? cells;
    readonly HashSet<string> gains = [];   // unique ids of the pieces that would make their hunter stronger

    public ItemTab currentItemTab => (ItemTab)tabs.Current;

    /// <summary>The order that the player has chosen for the current tab.</summary>
    public BagOrder Order => orders[(int)currentItemTab];

    static PlayerInventory Bag => DataManager.Instance.playerInventory;
    static CharacterInfo Hunter => Inventory.Instance!.cBoard.currentCharacter;   // the shown one

    Cells<CellContent, ItemView> Cells => cells ??= list.Bind<CellContent, ItemView>(Fill, Open);

    /// <summary>Removes the "new" marks when the player leaves the page.</summary>
    protected override void OnDisabled() => MarkAsSeen();

    public override void SetUp()
    {
        if (!Object.Shown) Array.Clear(orders);   // the order lasts until the player leaves the page
        Active();
        SetTab();
    }

    /// <summary>Sorts the inventory itself, not only the cells.</summary>
    void Sort()
    {
        Bag.weaps.list.Sort(orders[(int)ItemTab.Weapons]);
        Bag.equips.list.Sort(orders[(int)ItemTab.Equipments]);
        Bag.scrolls.Sort(static (a, b) => (b.GetRankID(), a.GetId()).CompareTo((a.GetRankID(), b.GetId())));
    }

    /// <summary>Shows the new tab. Called when the tab changes.</summary>
    public void OnChangeTab()
    {
        MarkAsSeen();
        SetTab();
        Cells.ScrollToTop();
        onChangeTab?.Invoke((int)currentItemTab);
    }

    /// <summary>Sorts and shows the items of the current tab.</summary>
    public void SetTab()
    {
        Sort();
        FindGains();
        Cells.Items = currentItemTab switch
        {
            ItemTab.Weapons => UnwornPieces(Bag.weaps.list),
            ItemTab.Equipments => UnwornPieces(Bag.equips.list),
            ItemTab.BluePrints => Stacks(Bag.scrolls),
            _ => Stacks(Bag.craftMaterials),
        };
        quantityTmp.Text = $"{Cells.Shown.Count}/{Capacity}";
        sortBtn.Shown = currentItemTab <= ItemTab.Equipments;
    }

    /// <summary>Sets the order of the current tab and scrolls to the top.</summary>
    public void SetOrder(BagOrder order)
    {
        orders[(int)currentItemTab] = order;
        SetTab();
        Cells.ScrollToTop();
    }

    /// <summary>The pieces that no hunter wears.</summary>
    static IEnumerable<CellContent> UnwornPieces(List<Equipment> pieces)
    {
        var worn = DataManager.Instance.cis.listCharacter.SelectMany(static hunter => hunter.listEquips).ToHashSet();
        return pieces.Where(piece => piece.amount > 0 && !worn.Contains(piece.uniqueId!)).Select(static piece => new CellContent(piece, 1)).ToList();
    }

    /// <summary>Distributes large stacks over several cells.</summary>
    static IEnumerable<CellContent> Stacks(IEnumerable<IconInf> items)
    {
        foreach (var item in items)
            for (var left = item.amount; left > 0; left -= MostPerCell)
                yield return new CellContent(item, Math.Min(left, MostPerCell));
    }

    void Fill(ItemView card, CellContent entry)
    {
        if (entry.Item is Equipment piece) card.SetUp(piece);
        else card.SetUp(entry.Item, entry.Amount);
        card.Look.IsNew = entry.Item.isNew;
        card.Look.Gain = gains.Contains(entry.Item.uniqueId!) ? 1 : 0;
    }

    /// <summary>Finds the pieces that would make their hunter stronger than the worn ones.</summary>
    void FindGains()
    {
        gains.Clear();
        if (currentItemTab > ItemTab.Equipments) return;
        var powerGains = DataManager.Instance.cis.listCharacter.Select(static hunter => hunter.PowerGains()).ToArray();
        foreach (var piece in currentItemTab == ItemTab.Weapons ? Bag.weaps.list : Bag.equips.list)
            if (piece.amount > 0 && powerGains[EquipInfoBoard.WearerFor(piece).id](piece) > 0) gains.Add(piece.uniqueId!);
    }

    /// <summary>Removes the "new" mark from the items that were shown.</summary>
    void MarkAsSeen()
    {
        if (cells is null) return;
        foreach (var entry in cells.Shown) entry.Item.isNew = false;
    }

    /// <summary>Shows the item's details, for equipment beside the worn piece, and removes its "new" mark.</summary>
    void Open(CellContent entry)
    {
        entry.Item.isNew = false;
        Cells.CellOf(entry)?.Look.IsNew = false;
        switch (entry.Item)
        {
            case Equipment piece when EquipInfoBoard.WearerFor(piece).GetEquipment((int)piece.name) is { } worn:
                CompareEquipPanel.Create(panel => panel.SetUp(piece, worn));
                break;
            case Equipment piece:
                SingleEquipPanel.Create(panel => panel.SetUp(piece));
                break;
            case ScrollBlueprint scroll:
                RecipeDetailPanel.Create(panel => panel.SetUp(scroll));
                break;
            default:
                Shell.Rewards.ItemDetails.Of(entry.Item.GetItem())?.Invoke(entry.Item.GetItem(), entry.Amount);
                break;
        }
    }

    /// <summary>Lets the shown hunter wear a piece. The caller has checked that it fits.</summary>
    public void EquipItem(Equipment piece)
    {
        var before = Hunter.GetEquipment((int)piece.name);
        Hunter.Equip(piece.uniqueId!, (int)piece.name);
        SoundManager.Play("Inventory.equipSFX");
        Inventory.Instance!.cBoard.UpdateEquipment();
        if (Object.Shown) SetTab();
        Inventory.RaiseEquip(before);
        DataManager.Instance.userSaveData.Update();
    }

    public void OnClickSortBtn() => SortItemPanel.Create(panel => panel.SetUp(this));
}
