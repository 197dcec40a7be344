using Engine.Interface;
using Engine.Objects;
using Game.Core.Data;
using Game.Core.Data.Hunters;
using Game.Core.Data.Items;
using Game.Core.Registry;
using Game.Fight.Hunters;
using Game.Shell.Kit;
using Game.Shell.Rewards;
using Game.Shell.Sound;
using Game.Village.DressingRoom.Hunters;

namespace Game.Village.DressingRoom.Skins;

/// <summary>The page with outfits and weapon skins. A click tries a skin on; a button lets the hunter wear it.</summary>
public sealed class SkinBoard : BoardInf
{
    const int Capacity = 100;   // only shown: the player can own more

    /// <summary>Raised with the <see cref="SkinType"/> of the shown tab, also when only its content is updated.</summary>
    public static event Action<int>? onChangeTab;

    public Tabs tabs = null!;

    /// <summary>The buttons of the tabs, with a mark for new skins.</summary>
    public List<TabButton> kinds = [];
    public CellList list = null!;
    public Label quantityTmp = null!, nameTmp = null!, rankTmp = null!;
    public GameObject equipBtn = null!;
    Cells<Skin, ItemView>? cells;

    public SkinType currentItemTab => KindOf(tabs.Current);

    /// <summary>The kind of skins in a tab: outfits in the first, weapon skins in the second.</summary>
    static SkinType KindOf(int tab) => tab == 0 ? SkinType.outfit : SkinType.weapon;

    /// <summary>Whether the player owns a skin that is neither worn nor looked at yet.</summary>
    public static bool HasNewSkins => HasNew(SkinType.outfit) || HasNew(SkinType.weapon);
    static bool HasNew(SkinType kind) => Unworn(kind).Any(static skin => skin.isNew);

    static CharacterBoard Board => Inventory.Instance!.cBoard;
    static IReadOnlyList<CharacterInfo> Hunters => DataManager.Instance.cis.listCharacter;

    Cells<Skin, ItemView> Cells => cells ??= list.Bind<Skin, ItemView>(static (card, skin) =>
    {
        card.SetUp(skin);
        (card.Look.Count, card.Look.IsNew) = ("", skin.isNew);
    }, TryOn);

    /// <summary>Hides the page, and removes a skin that was only tried on.</summary>
    public override void Deactive()
    {
        if (Object.Shown) ShowWornSkins();
        Object.Hide();
    }

    /// <summary>Removes a skin that was only tried on.</summary>
    void ShowWornSkins()
    {
        if (Cells.Chosen != null) Board.UpdateSkinAnim();
    }

    /// <summary>Opens the tab with new skins, else one that has any.</summary>
    public override void SetUp()
    {
        if (!Object.Shown)
        {
            var (open, other) = (tabs.Current, 1 - tabs.Current);
            tabs.Current = RankOf(other) > RankOf(open) ? other : open;
        }
        Active();
        SetTab();

        static int RankOf(int tab)
        {
            if (HasNew(KindOf(tab))) return 2;
            return Unworn(KindOf(tab)).Any() ? 1 : 0;
        }
    }

    /// <summary>Shows the new tab. Called when the tab changes.</summary>
    public void OnChangeTab()
    {
        MarkAsSeen();
        SetTab();
    }

    /// <summary>Removes the "new" mark from the skins that were shown.</summary>
    void MarkAsSeen()
    {
        foreach (var skin in Cells.Shown) skin.isNew = false;
    }

    /// <summary>Removes the "new" marks when the player leaves the page.</summary>
    protected override void OnDisabled() => MarkAsSeen();

    /// <summary>The owned skins of a kind, worn or not.</summary>
    static IEnumerable<Skin> Owned(SkinType kind)
    {
        var bag = DataManager.Instance.playerInventory;
        return (kind == SkinType.outfit ? bag.listOutfitSkin : (IEnumerable<Skin>)bag.listWeaponSkin).Where(static skin => skin.amount > 0);
    }

    /// <summary>The owned skins that no hunter wears.</summary>
    static IEnumerable<Skin> Unworn(SkinType kind) => Owned(kind).Where(static skin => WearerOf(skin) is null);

    /// <summary>Shows the skins of the current tab. Removes a skin that was only tried on.</summary>
    public void SetTab()
    {
        ShowWornSkins();
        Cells.Items = Unworn(currentItemTab).ToList();
        quantityTmp.Text = $"{Cells.Shown.Count}/{Capacity}";
        list.emptyText!.Get<LocalizationTextUI>()!.textID = Owned(currentItemTab).Any() ? "InventoryPanel/SkinsWorn" : "InventoryPanel/NoSkins";
        for (var tab = 0; tab < kinds.Count; tab++) kinds[tab].NoticeCount = tab != tabs.Current && HasNew(KindOf(tab)) ? -1 : 0;
        Choose(null);
        onChangeTab?.Invoke((int)currentItemTab);
    }

    /// <summary>The hunter who wears a skin; null if it is not worn.</summary>
    static CharacterInfo? WearerOf(Skin skin) => Hunters.FirstOrDefault(hunter =>
        (skin.type == SkinType.outfit ? hunter.outfitSkin : hunter.weaponSkin) == skin.uniqueId);

    /// <summary>The index of the hunter that the skin is for.</summary>
    public static int HunterFor(Skin skin) => skin.equipName is SkinEquipName.rovo or SkinEquipName.bow ? PlayerController.Rovo : PlayerController.Zeduz;

    /// <summary>Shows a skin on its hunter, but does not equip it.</summary>
    void TryOn(Skin skin)
    {
        skin.isNew = false;
        Cells.CellOf(skin)?.Look.IsNew = false;
        Board.ShowHunter(HunterFor(skin));
        SoundManager.Play("SkinBoard.changeSFX");
        Board.PlaySmoke();
        if (skin.type == SkinType.outfit) Board.ShowSkins(skin.GetId(), Board.currentCharacter.GetWeaponSkinID());
        else Board.ShowSkins(Board.currentCharacter.GetSkinID(), skin.GetId());
        Choose(skin);
    }

    /// <summary>Selects a skin in the list and describes it, but does not equip it. Null clears the selection.</summary>
    void Choose(Skin? skin)
    {
        Cells.Chosen = skin;
        nameTmp.Text = skin == null ? "" : ItemDetails.NameOf(skin.GetItem());
        if (skin == null) rankTmp.Text = "";
        else rankTmp.ShowQuality(skin.rank);
        equipBtn.Shown = skin != null && CanWear(skin);
    }

    /// <summary>Whether a skin can be worn now: a weapon skin needs a weapon in the hunter's hands.</summary>
    static bool CanWear(Skin skin) => skin.type == SkinType.outfit || Hunters[HunterFor(skin)].GetEquipment(0) != null;

    /// <summary>Lets the hunter wear the selected skin.</summary>
    public void OnClickEquip()
    {
        if (Cells.Chosen is not { } skin) return;
        Wear(HunterFor(skin), skin.type, skin.uniqueId);
        SetTab();
    }

    /// <summary>Lets a hunter wear a skin, and shows it if the dressing room is open.</summary>
    /// <param name="skin">The skin's unique id; null takes off the worn one.</param>
    public static void Wear(int hunter, SkinType type, string? skin)
    {
        if (type == SkinType.outfit) Hunters[hunter].outfitSkin = skin ?? "";
        else Hunters[hunter].weaponSkin = skin ?? "";
        DataManager.Instance.userSaveData.Update();
        if (Inventory.Instance is not { } room) return;
        room.cBoard.UpdateSkinSlot();
        room.cBoard.UpdateSkinAnim();
    }
}
