using Engine.Interface;
using Engine.Objects;
using Game.Core.Data;
using Game.Core.Data.Localization;
using Game.Core.Registry;
using Game.Shell.Panels;

namespace Game.Village.DressingRoom.Bag;

/// <summary>Lets the player choose which equipment the inventory page shows first. The order lasts until the player leaves the page.</summary>
public sealed class SortItemPanel : SinglePanel<SortItemPanel>
{
    // Ends of the options' text keys, in the order of StatName
    static readonly string[] stats = ["Attack", "Hp", "Defence", "AttackPercent", "HpPercent", "DefencePercent", "CritRate", "CritDamage"];
    static readonly string[] slots = ["Helmet", "Armour", "Pendant", "Ring", "Boots"];   // ends of text keys, in the order of EquipName
    static readonly string[] sets = ["Moonlight", "Inferno", "Nightmare"];   // ends of text keys, in the order of SetEffect

    /// <summary>The first option of each is "any".</summary>
    public DropDown weapDropDown = null!, equipDropDown = null!, setDropDown = null!, mainStatDropDown = null!, subStatDropDown = null!;

    public List<GameObject> weaponLines = [];   // the criteria that only exist for weapons
    public List<GameObject> armourLines = [];   // the criteria that only exist for armour

    ItemBoard board = null!;
    bool isWeapon;   // sorts weapons, else armour

    public void SetUp(ItemBoard board)
    {
        this.board = board;
        isWeapon = board.currentItemTab == ItemTab.Weapons;
        foreach (var choice in new[] { weapDropDown, equipDropDown, setDropDown, mainStatDropDown, subStatDropDown }) choice.SetSilently(0);
        foreach (var line in weaponLines) line.Shown = isWeapon;
        foreach (var line in armourLines) line.Shown = !isWeapon;
        Show();
    }

    public override void Refresh()
    {
        Fill(weapDropDown, ["Katana", "Bow"]);
        Fill(equipDropDown, slots);
        Fill(setDropDown, sets);
        Fill(mainStatDropDown, stats);
        Fill(subStatDropDown, stats);
    }

    static void Fill(DropDown choice, string[] options) => choice.SetOptions(
        options.Select(static option => "Option" + option).Prepend("Any").Select(static key => LocalizationHandler.GetText("SortItemPanel/" + key)));

    /// <summary>
    /// Sorts the page and closes. Without a choice, the page returns to its usual order; if it already has that, nothing happens.
    /// </summary>
    public void Sort()
    {
        var order = new BagOrder(
            isWeapon ? Chosen(weapDropDown, static place => SheetDataManager.Instance.gameInfo.listWeaponActivedName[place]) : null,
            isWeapon ? null : Chosen(equipDropDown, static place => (EquipName)(place + 1)),
            isWeapon ? null : Chosen(setDropDown, static place => (SetEffect)(place + 1)),
            isWeapon ? null : Chosen(mainStatDropDown, static place => (StatName)place),
            Chosen(subStatDropDown, static place => (StatName)place));
        if (order.IsAny && board.Order.IsAny) return;

        board.SetOrder(order);
        Close();
    }

    /// <summary>The value of the chosen option; null for "any".</summary>
    /// <param name="read">Returns the value for an option's index, which starts at 0 after "any".</param>
    static T? Chosen<T>(DropDown choice, Func<int, T> read) where T : struct => choice.Value == 0 ? null : read(choice.Value - 1);
}
