using Engine.Drawing;
using Engine.Interface;
using Engine.Objects;
using Game.Core.Data.Hunters;
using Game.Core.Data.Items;
using Game.Shell.Panels;
using Game.Shell.Sound;

namespace Game.Village.DressingRoom.Details;

/// <summary>Shows one piece of equipment.</summary>
public sealed class SingleEquipPanel : SinglePanel<SingleEquipPanel>
{
    public EquipInfoBoard inventoryEquip = null!;   // describes the piece, worn or not
    public Rect sheet = null!;

    /// <summary>Decorations, shown when the piece has just been crafted.</summary>
    public List<GameObject> decorations = [];
    public ParticleEffect confetti = null!;

    Equipment piece = null!;
    bool isEquiped;   // a hunter wears the piece
    CharacterInfo? visited;   // another player's hunter who wears the piece

    /// <summary>Shows a piece that no hunter wears.</summary>
    public void SetUp(Equipment piece) => SetUp(piece, isEquiped: false);

    /// <summary>Celebrates a piece that has just been crafted, with decorations and confetti.</summary>
    public void SetUpCrafted(Equipment piece)
    {
        SetUp(piece);
        foreach (var one in decorations) one.Show();
        SoundManager.Play("NewItemPanel.confettiSFX");
        confetti.Play();
    }

    /// <summary>Shows a piece that a hunter wears.</summary>
    /// <param name="visited">The hunter who wears it, if that is another player's. The piece can then only be looked at.</param>
    public void SetUpEquiped(Equipment piece, CharacterInfo? visited = null) => SetUp(piece, isEquiped: true, visited);

    void SetUp(Equipment piece, bool isEquiped, CharacterInfo? visited = null)
    {
        (this.piece, this.isEquiped, this.visited) = (piece, isEquiped, visited);
        Show();
    }

    public override void Refresh()
    {
        inventoryEquip.SetUp(piece, isEquiped, this, visited);
        if (visited != null) inventoryEquip.HideButtons();
        sheet.Height = inventoryEquip.PlaceButtons();
    }
}

/// <summary>Compares the worn piece, on the left, with one from the inventory.</summary>
public sealed class CompareEquipPanel : SinglePanel<CompareEquipPanel>
{
    public EquipInfoBoard characterEquip = null!;   // describes the worn piece
    public EquipInfoBoard inventoryEquip = null!;   // describes the one from the inventory

    Equipment piece = null!;   // the one from the inventory
    Equipment worn = null!;

    public void SetUp(Equipment piece, Equipment worn)
    {
        (this.piece, this.worn) = (piece, worn);
        Show();
    }

    public override void Refresh()
    {
        characterEquip.SetUp(worn, isEquiped: true, mainPanel: null);
        inventoryEquip.SetUp(piece, isEquiped: false, this);
    }

    /// <summary>Takes the worn piece off, then shows only the other one.</summary>
    public void TakeOff()
    {
        characterEquip.OnClickEquip();
        Close();
        SingleEquipPanel.Create(panel => panel.SetUp(piece));
    }
}
