using Engine.Drawing;
using Engine.Interface;
using Engine.Objects;
using Engine.Skeletons;
using Game.Core;
using Game.Core.Data;
using Game.Core.Data.Hunters;
using Game.Core.Data.Items;
using Game.Core.Registry;
using Game.Shell.Kit;
using Game.Shell.Sound;
using Game.Village.DressingRoom.Details;
using Game.Village.DressingRoom.Skins;

namespace Game.Village.DressingRoom.Hunters;

/// <summary>Shows a hunter with equipment, skins and stats.</summary>
public sealed class CharacterBoard : Component
{
    /// <summary>The six slots, by <see cref="EquipName"/>.</summary>
    public List<EquipmentSlot> listEquipSlots = [];

    public EquipmentSlot weaponSkinSlot = null!, outfitSlot = null!;
    public Label characterNameTmp = null!;
    public Label combatTmp = null!;   // the combat power
    public Label hpTmp = null!, armorTmp = null!, attackTmp = null!, critRateTmp = null!, critDamageTmp = null!;

    /// <summary>The figures of Zeduz and Rovo, of which one is shown.</summary>
    public List<SkeletonGraphic> listAnimCharacters = [];

    /// <summary>The buttons that choose between the hunters.</summary>
    public List<Image> medals = [];

    /// <summary>The light around each hunter's weapon.</summary>
    public List<WeaponGlow> glows = [];

    /// <summary>Smoke that hides the change of a skin.</summary>
    public ParticleEffect? smoke;

    /// <summary>Raised when the board has been set up for a hunter.</summary>
    public event Action? actionOnSwitch;

    /// <summary>The shown hunter: 0 for Zeduz, 1 for Rovo.</summary>
    public int currentCharacterID { get; private set; }

    /// <summary>The save of another player, whose hunters can only be looked at. Null for the player's own hunters.</summary>
    [NotAuthored] public FullSavePackage? visited;

    FullSavePackage Save => visited ?? DataManager.Instance.fullSavePackage;
    public CharacterInfo currentCharacter => Save.cis.listCharacter[currentCharacterID];

    /// <summary>The figure of the shown hunter.</summary>
    public SkeletonGraphic Figure => listAnimCharacters[currentCharacterID];

    /// <summary>Shows a hunter.</summary>
    /// <param name="hunter">0 for Zeduz, 1 for Rovo.</param>
    public void SetUp(int hunter)
    {
        currentCharacterID = hunter;
        for (var i = 0; i < medals.Count; i++)
        {
            medals[i].color = Color.White.WithAlpha(i == hunter ? 1 : 0.55f);
            medals[i].Object.Scale = new System.Numerics.Vector2(i == hunter ? 1 : 0.86f);
        }
        UpdateSkinAnim();
        UpdateEquipment();
        actionOnSwitch?.Invoke();
    }

    /// <summary>Switches to a hunter. Does nothing if the board already shows this one.</summary>
    public void ShowHunter(int hunter)
    {
        if (hunter == currentCharacterID) return;
        SoundManager.Play("CharacterBoard.swapSFX");
        SetUp(hunter);
        if (visited == null) Inventory.Instance?.Refresh();
    }

    /// <summary>Shows the figure with the worn skins.</summary>
    public void UpdateSkinAnim() => ShowSkins(currentCharacter.GetSkinID(Save.playerInventory), currentCharacter.GetWeaponSkinID(Save.playerInventory));

    /// <summary>Shows the figure with other skins, for trying them on. <see cref="UpdateSkinAnim"/> restores the worn ones.</summary>
    public void ShowSkins(string outfit, string weapon)
    {
        for (var i = 0; i < listAnimCharacters.Count; i++) listAnimCharacters[i].Object.Shown = i == currentCharacterID;
        if (Figure.skin == outfit && Figure.Skeleton.Slots.Any(slot => slot.Attachment == weapon)) return;   // dressing again would interrupt the animation
        HunterOutfit.Dress(Figure, outfit, weapon);
    }

    public void PlaySmoke() => smoke?.Play();

    /// <summary>Updates stats, slots and figure after a change of equipment.</summary>
    public void UpdateEquipment()
    {
        UpdateStatInfo();
        for (var slot = 0; slot < listEquipSlots.Count; slot++)
            listEquipSlots[slot].SetUp(currentCharacter.GetEquipment(slot, Save.playerInventory), OpenEquipmentPopup);
        UpdateSkinSlot();
        UpdateSkinAnim();
        glows[currentCharacterID].SetUp(currentCharacter.GetEquipment((int)EquipName.weapon, Save.playerInventory));
    }

    /// <summary>Updates the two slots for the worn outfit and weapon skin, but not the figure.</summary>
    public void UpdateSkinSlot()
    {
        weaponSkinSlot.SetUp(currentCharacter.GetWeapSkin(Save.playerInventory), OpenSkinPopup);
        outfitSlot.SetUp(currentCharacter.GetOutfitSkin(Save.playerInventory), OpenSkinPopup);
    }

    void OpenEquipmentPopup(IconInf piece) => SingleEquipPanel.Create(panel => panel.SetUpEquiped((Equipment)piece, visited == null ? null : currentCharacter));

    void OpenSkinPopup(IconInf skin) => SkinPreviewPanel.Create(panel =>
    {
        if (visited == null) panel.SetUpWorn((Skin)skin);
        else panel.SetUp(skin);
    });

    /// <summary>Recalculates the hunter's stats and shows them.</summary>
    public void UpdateStatInfo()
    {
        var hunter = currentCharacter;
        if (visited == null) hunter.FinalStat();
        else hunter.FinalStat(visited);
        WriteTexts();
    }

    /// <summary>Shows the hunter's name and stats without recalculating them.</summary>
    public void WriteTexts()
    {
        var hunter = currentCharacter;
        characterNameTmp.Text = GameUtility.HunterName(currentCharacterID);
        (combatTmp.Text, combatTmp.color) = (Number(hunter.combatPower), Palette.OfPower(hunter.combatPower));
        attackTmp.Text = Number(hunter.attack);
        hpTmp.Text = Number(hunter.hp);
        armorTmp.Text = Number(hunter.def);
        critRateTmp.Text = GameUtility.Percent(hunter.critRate);
        critDamageTmp.Text = GameUtility.Percent(hunter.critDmg);
    }

    static string Number(int value) => GameUtility.Amount(value);

    /// <summary>Takes off the piece in a slot.</summary>
    public void UnequipItem(int slot)
    {
        if (currentCharacter.GetEquipment(slot) is null) return;
        currentCharacter.Unequip(slot);
        SoundManager.Play("Inventory.unequipSFX");
        UpdateEquipment();
        Inventory.Instance?.Refresh();
    }
}
