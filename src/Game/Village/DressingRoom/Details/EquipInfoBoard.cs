using Engine.Drawing;
using Engine.Interface;
using Engine.Objects;
using Game.Core;
using Game.Core.Data;
using Game.Core.Data.Hunters;
using Game.Core.Data.Items;
using Game.Core.Data.Localization;
using Game.Core.Data.Saves;
using Game.Core.Registry;
using Game.Shell.Features;
using Game.Shell.Kit;
using Game.Shell.Panels;
using Game.Shell.Sound;
using Game.Village.Blacksmith;

namespace Game.Village.DressingRoom.Details;

/// <summary>Describes a piece of equipment, with buttons to wear and improve it. A popup shows one of these, or two side by side.</summary>
public sealed class EquipInfoBoard : Component
{
    public ItemView mainSlot = null!;
    public Label nameTmp = null!, rarityTmp = null!, mainStatTmp = null!;
    public Image mainStatSign = null!;

    /// <summary>Shows how much combat power the hunter gains or loses by wearing the piece.</summary>
    public GameObject gain = null!;
    public Image gainSign = null!;
    public Label gainText = null!;

    public List<StatCell> listSubStats = [];

    public GameObject setStatObj = null!;   // for armour: the set with its bonuses
    public GameObject weaponObj = null!;   // for weapons: the hunter who can use it
    public Label setNameTmp = null!;
    public Label characterEquipTmp = null!;   // the name of the hunter who can use the weapon
    public Image weaponPortrait = null!;   // the portrait of that hunter
    public List<StatCell> listSetStats = [];

    public GameObject equipBtnObj = null!;   // the button to wear the piece or take it off
    public GameObject? forgeObj;   // the buttons that lead to the smithy

    Equipment? selectedItem;
    bool isEquiped;   // a hunter wears the piece
    Panel? mainPanel;   // closed after an action

    /// <summary>The hunter shown in the dressing room; Zeduz if that is closed.</summary>
    static int HunterId => Inventory.Instance?.cBoard.currentCharacterID ?? 0;

    /// <summary>Both hunters can wear all armour, but each only one kind of weapon.</summary>
    public static bool CanWear(int hunter, Equipment piece) =>
        piece.name != EquipName.weapon || SheetDataManager.Instance.gameInfo.weaponCanEquipPerChars[hunter].listWeaponCanbeEquip.Contains(piece.weapName);

    /// <summary>
    /// The hunter who will wear a piece: the one shown in the dressing room, or the other if the shown one cannot use it.
    /// Outside the dressing room, the hunter who gains most.
    /// </summary>
    public static CharacterInfo WearerFor(Equipment piece)
    {
        var hunters = DataManager.Instance.cis.listCharacter;
        return Inventory.Instance is null ? hunters.Where(hunter => CanWear(hunter.id, piece)).MaxBy(hunter => hunter.PowerGain(piece))!
            : hunters[CanWear(HunterId, piece) ? HunterId : 1 - HunterId];
    }

    /// <summary>Describes a piece, and shows the buttons that fit it.</summary>
    /// <param name="isEquiped">A hunter wears the piece.</param>
    /// <param name="mainPanel">The panel to close after an action.</param>
    /// <param name="visited">The hunter who wears it, if another player's. Then also call <see cref="HideButtons"/>.</param>
    public void SetUp(Equipment piece, bool isEquiped, Panel? mainPanel, CharacterInfo? visited = null)
    {
        (selectedItem, this.isEquiped, this.mainPanel) = (piece, isEquiped, mainPanel);
        mainSlot.SetUp(piece);
        if (isEquiped) mainSlot.Look.WornBy = visited?.id ?? ItemView.WearerOf(piece);
        nameTmp.Text = Shell.Rewards.ItemDetails.NameOf(piece.GetItem());
        rarityTmp.ShowQuality(piece.rank);
        mainStatSign.Sprite = StatCell.Sign(piece.mainStat!);
        mainStatTmp.Text = StatCell.Text(piece.mainStat!);
        var gained = isEquiped ? 0 : WearerFor(piece).PowerGain(piece);
        ShowGain(gained);
        equipBtnObj.Get<Button>()!.IsMain = !isEquiped && gained >= 0;   // a hasty press must not make a hunter weaker

        StatCell.ShowSubStats(listSubStats, piece.subStats);
        ShowUserOrSet(piece, visited);
        ShowButtons(piece);
    }

    /// <summary>Shows which hunter can use a weapon, or the set to which armour belongs.</summary>
    void ShowUserOrSet(Equipment piece, CharacterInfo? visited)
    {
        var isWeapon = piece.name == EquipName.weapon;
        setStatObj.Shown = !isWeapon && piece.setName != SetEffect.none;
        weaponObj.Shown = isWeapon;
        if (isWeapon)
        {
            var hunter = CanWear(0, piece) ? 0 : 1;
            characterEquipTmp.Text = GameUtility.HunterName(hunter);
            weaponPortrait.Sprite = SpriteLibrary.Get(hunter == 0 ? "ui/portrait-zeduz" : "ui/portrait-rovo");
            var fitsShownHunter = isEquiped || Inventory.Instance is null || CanWear(HunterId, piece);
            characterEquipTmp.color = fitsShownHunter ? Palette.Ink : Palette.Missing;
        }
        else if (setStatObj.Shown)
        {
            setNameTmp.Text = LocalizationHandler.GetText($"Common/Set/{piece.setName}");
            StatCell.ShowSet(listSetStats, piece.setName, visited ?? WearerFor(piece));
        }
    }

    /// <summary>Shows the buttons that fit the piece and the current lesson.</summary>
    void ShowButtons(Equipment piece)
    {
        equipBtnObj.Shown = !isEquiped || piece.name != EquipName.weapon;
        equipBtnObj.AllBelow<Label>(includeHidden: true)[0].Text = EquipText(piece);
        var lesson = DataManager.Instance.userSaveData.Lesson;
        if (lesson != VillageLesson.Over && lesson < VillageLesson.Equip) HideButtons();   // a later lesson introduces them
        if (lesson == VillageLesson.Equip) forgeObj?.Hide();   // the hand that points at "Equip" would cover it
    }

    /// <summary>The text of the button to wear the piece or take it off. Names the hunter if that is not the shown one.</summary>
    string EquipText(Equipment piece)
    {
        if (isEquiped) return LocalizationHandler.GetText("Inventory/UnequipBtn");
        if (Inventory.Instance is not null && CanWear(HunterId, piece)) return LocalizationHandler.GetText("Inventory/EquipBtn");
        return string.Format(LocalizationHandler.GetText("Inventory/EquipFor"), GameUtility.HunterName(WearerFor(piece).id));
    }

    public void HideButtons()
    {
        equipBtnObj.Hide();
        forgeObj?.Hide();
    }

    /// <summary>
    /// Moves the visible buttons down to the popup's lower edge. Returns the height that the popup needs, in canvas units.
    /// </summary>
    public float PlaceButtons()
    {
        // Heights in canvas units; the last two: where the text above the buttons ends.
        const float Edge = 39, Gap = 18, AboveButtons = 24, EndOfWeapon = 552, EndOfSet = 597;

        var bottom = Edge;
        if (equipBtnObj.Shown) bottom += ((Rect)equipBtnObj.Placement!).Height + Gap;
        if (forgeObj is { Shown: true, Placement: Rect forge })
        {
            forge.Margin = forge.Margin with { W = bottom };
            bottom += forge.Height + Gap;
        }
        return (weaponObj.Shown ? EndOfWeapon : EndOfSet) + bottom + (bottom > Edge ? AboveButtons : 0);
    }

    /// <summary>Shows what the hunter gains or loses. Hidden at 0.</summary>
    /// <param name="power">How much combat power the hunter gains by wearing the piece; below 0 for a loss.</param>
    void ShowGain(int power)
    {
        gain.Shown = power != 0;
        gainSign.Sprite = SpriteLibrary.Get(power > 0 ? "icons/stats/stat-up" : "icons/stats/stat-down");
        gainText.Text = (power > 0 ? "+" : "") + GameUtility.Amount(power);
    }

    // The buttons

    /// <summary>Takes the piece off, or lets a hunter wear it. Then closes the popup.</summary>
    public void OnClickEquip()
    {
        if (selectedItem is not { } piece) return;
        if (isEquiped) Inventory.Instance?.cBoard.UnequipItem((int)piece.name);
        else if (Inventory.Instance is { } room)
        {
            room.cBoard.ShowHunter(WearerFor(piece).id);
            room.iBoard.EquipItem(piece);
        }
        else Wear(piece);
        mainPanel?.Close();
    }

    /// <summary>
    /// Lets a hunter wear the piece without the dressing room: after crafting, or if the player has left the room meanwhile.
    /// </summary>
    static void Wear(Equipment piece)
    {
        var hunter = WearerFor(piece);
        var before = hunter.GetEquipment((int)piece.name);
        piece.isNew = false;
        hunter.Equip(piece.uniqueId!, (int)piece.name);
        SoundManager.Play("Inventory.equipSFX");
        hunter.FinalStat();
        Inventory.RaiseEquip(before);
        DataManager.Instance.userSaveData.Update();
    }

    /// <summary>Opens the smithy with the piece, to enhance it.</summary>
    public void Enhance() => OpenForge(BlacksmithFeature.Enhance);

    /// <summary>Opens the smithy with the piece, to raise its rank.</summary>
    public void Evol() => OpenForge(BlacksmithFeature.Evolve);

    /// <summary>Opens the smithy with the piece, to reforge it.</summary>
    public void Reforge() => OpenForge(BlacksmithFeature.Reforge);

    /// <summary>Closes the popup and opens a forge screen with the piece. If that is locked, only a message appears.</summary>
    void OpenForge(Door work)
    {
        var piece = selectedItem;
        if (work.IsUnlocked) mainPanel?.Close();   // a locked one only shows a message
        work.Open(piece);
    }
}
