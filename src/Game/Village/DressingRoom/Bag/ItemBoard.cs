using Engine.Interface;
using Engine.Objects;
using Game.Core.Data;
using Game.Core.Data.Hunters;
using Game.Core.Data.Items;
using Game.Core.Registry;
using Game.Shell.Kit;
using Game.Shell.Sound;
using Game.Village.Blacksmith.Wishes;
using Game.Village.DressingRoom.Details;

namespace Game.Village.DressingRoom.Bag;

public enum ItemTab { Weapons, Equipments, BluePrints, Materials }

/// <summary>What the player owns, in four kinds. Worn pieces hang beside the hunters and are not listed.</summary>
public sealed class ItemBoard : BoardInf
{
    /// <summary>A cell: an item, and how many of it lie there.</summary>
    readonly record struct Entry(IconInf Item, int Amount);

    const int MostInOneCell = 999, Room = 100;

    /// <summary>A kind of items was opened.</summary>
    public static event Action<int>? onChangeTab;

    public Tabs tabs = null!;
    public CellList list = null!;
    public Label quantityTmp = null!;

    /// <summary>Scrolls and materials always lie in the same order.</summary>
    public GameObject sortBtn = null!;

    /// <summary>What the player looks for among weapons, and among armour.</summary>
    readonly BagOrder[] wanted = new BagOrder[2];

    Cells<Entry, ItemView>? cells;
    readonly Dictionary<string, int> gains = [];

    public ItemTab currentItemTab => (ItemTab)tabs.Current;

    static PlayerInventory Bag => DataManager.Instance.playerInventory;
    static CharacterInfo Hunter => Inventory.Instance!.cBoard.currentCharacter;

    Cells<Entry, ItemView> Cells => cells ??= list.Bind<Entry, ItemView>(Fill, Open);

    protected override void OnDisabled() => ForgetNews();

    public override void SetUp()
    {
        if (!Object.Shown) Array.Clear(wanted);   // it stays on top as long as he is here
        Active();
        SetTab();
    }

    /// <summary>The best in front, also what the smith has just made.</summary>
    void Sort()
    {
        Bag.weaps.list.Sort(wanted[(int)ItemTab.Weapons]);
        Bag.equips.list.Sort(wanted[(int)ItemTab.Equipments]);
        Bag.scrolls.Sort(static (a, b) => (b.GetRankID(), a.GetId()).CompareTo((a.GetRankID(), b.GetId())));
    }

    /// <summary>Another kind of items was chosen.</summary>
    public void OnChangeTab()
    {
        ForgetNews();
        SetTab();
        Cells.ScrollToTop();
        onChangeTab?.Invoke((int)currentItemTab);
    }

    /// <summary>Shows the present kind anew.</summary>
    public void SetTab()
    {
        Sort();
        CompareWithWorn();
        Cells.Items = currentItemTab switch
        {
            ItemTab.Weapons => Pieces(Bag.weaps.list),
            ItemTab.Equipments => Pieces(Bag.equips.list),
            ItemTab.BluePrints => Stacks(Bag.scrolls),
            _ => Stacks(Bag.craftMaterials),
        };
        quantityTmp.Text = $"{Cells.Shown.Count}/{Room}";
        sortBtn.Shown = currentItemTab <= ItemTab.Equipments;
    }

    /// <summary>Shows what is looked for, also to whoever has scrolled down.</summary>
    public void LookFor(BagOrder order)
    {
        wanted[(int)currentItemTab] = order;
        SetTab();
        Cells.ScrollToTop();
    }

    static IEnumerable<Entry> Pieces(List<Equipment> pieces)
    {
        var worn = DataManager.Instance.cis.listCharacter.SelectMany(static hunter => hunter.listEquips).ToHashSet();
        return pieces.Where(piece => piece.amount > 0 && !worn.Contains(piece.uniqueId!)).Select(static piece => new Entry(piece, 1)).ToList();
    }

    /// <summary>A large stack fills several cells.</summary>
    static IEnumerable<Entry> Stacks(IEnumerable<IconInf> items)
    {
        foreach (var item in items)
            for (var left = item.amount; left > 0; left -= MostInOneCell)
                yield return new Entry(item, Math.Min(left, MostInOneCell));
    }

    void Fill(ItemView card, Entry entry)
    {
        if (entry.Item is Equipment piece) card.SetUp(piece);
        else card.SetUp(entry.Item, entry.Amount);
        card.Look.IsNew = entry.Item.isNew;
        card.Look.Gain = gains.GetValueOrDefault(entry.Item.uniqueId!);
    }

    /// <summary>Finds the pieces that would make their hunter stronger.</summary>
    void CompareWithWorn()
    {
        gains.Clear();
        if (currentItemTab > ItemTab.Equipments) return;
        var scales = DataManager.Instance.cis.listCharacter.Select(static hunter => hunter.PowerGains()).ToArray();
        foreach (var piece in currentItemTab == ItemTab.Weapons ? Bag.weaps.list : Bag.equips.list)
            if (piece.amount > 0 && scales[EquipInfoBoard.HunterFor(piece).id](piece) > 0) gains[piece.uniqueId!] = 1;
    }

    /// <summary>What was seen is no longer new.</summary>
    void ForgetNews()
    {
        if (cells is null) return;
        foreach (var entry in cells.Shown) entry.Item.isNew = false;
    }

    void Open(Entry entry)
    {
        entry.Item.isNew = false;
        Cells.CellOf(entry)?.Look.IsNew = false;
        switch (entry.Item)
        {
            case Equipment piece when EquipInfoBoard.HunterFor(piece).GetEquipment((int)piece.name) is { } worn:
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

    // Dressing

    /// <summary>Puts a piece on the hunter on the podium. Weapons that he cannot use are not offered.</summary>
    public void EquipItem(Equipment piece)
    {
        var before = Hunter.GetEquipment((int)piece.name);
        Hunter.Equip(piece.uniqueId!, (int)piece.name);
        SoundManager.Play("Inventory.equipSFX");
        Inventory.Instance!.cBoard.OnDressed();
        if (Object.Shown) SetTab();
        Inventory.RaiseEquip(before);
        DataManager.Instance.userSaveData.Update();
    }

    public void OnClickSortBtn() => SortItemPanel.Create(panel => panel.SetUp(this));
}
