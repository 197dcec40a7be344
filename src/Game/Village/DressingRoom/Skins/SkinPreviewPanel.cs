using Engine.Interface;
using Engine.Objects;
using Engine.Skeletons;
using Game.Core.Data;
using Game.Core.Data.Items;
using Game.Core.Registry;
using Game.Shell.Kit;
using Game.Shell.Panels;
using Game.Shell.Rewards;

namespace Game.Village.DressingRoom.Skins;

/// <summary>Shows an outfit or a weapon skin on its hunter. The player can take off a worn one.</summary>
[Template("PreviewSkinPanel")]
public sealed class SkinPreviewPanel : SinglePanel<SkinPreviewPanel>
{
    const int WeaponSkinType = 7;   // the type in the item ids of weapon skins
    const int FirstWeaponSet = 2;   // the set in the item ids of Zeduz's weapon skins; Rovo's follow
    const float HeightWithoutButton = 792, HeightWithButton = 888;   // of the popup, in canvas units

    public Label skinNameTmp = null!, skinRankTmp = null!;

    /// <summary>The figures of Zeduz and Rovo.</summary>
    public List<SkeletonGraphic> figures = [];

    public GameObject unequipBtn = null!;
    public Rect sheet = null!;

    ItemData shown = null!;
    Skin? worn;   // the shown skin if a hunter wears it, else null

    /// <summary>Shows a skin without the button to take it off.</summary>
    public void SetUp(IconInf item) => SetUp(item, worn: null);

    /// <summary>Shows a worn skin, with the button to take it off.</summary>
    public void SetUpWorn(Skin skin) => SetUp(skin, skin);

    void SetUp(IconInf item, Skin? worn)
    {
        (shown, this.worn) = (item.GetItem(), worn);
        unequipBtn.Shown = worn != null;
        sheet.Height = worn != null ? HeightWithButton : HeightWithoutButton;

        var isWeapon = shown.GetTypeID() == WeaponSkinType;
        var hunter = shown.GetSetID() - (isWeapon ? FirstWeaponSet : 0);
        var info = DataManager.Instance.cis.listCharacter[hunter];
        for (var i = 0; i < figures.Count; i++) figures[i].Object.Shown = i == hunter;
        HunterOutfit.Dress(figures[hunter], isWeapon ? info.GetSkinID() : shown.id, isWeapon ? shown.id : info.GetWeaponSkinID());
        Show();
        figures[hunter].Get<PreviewVfx>()!.SetUp();
    }

    public override void Refresh()
    {
        skinNameTmp.Text = ItemDetails.NameOf(shown);
        skinRankTmp.ShowQuality(shown.GetEquipRank());
    }

    /// <summary>Takes the worn skin off and closes the popup.</summary>
    public void Unequip()
    {
        if (worn is not { } skin) return;
        SkinBoard.Wear(SkinBoard.HunterFor(skin), skin.type, null);
        Inventory.Instance?.Refresh();
        Close();
    }
}
