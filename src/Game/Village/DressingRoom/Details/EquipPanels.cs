using Engine.Drawing;
using Engine.Interface;
using Engine.Objects;
using Game.Core.Data.Hunters;
using Game.Core.Data.Items;
using Game.Shell.Panels;
using Game.Shell.Sound;

namespace Game.Village.DressingRoom.Details;

/// <summary>One piece of equipment, worn or not.</summary>
public sealed class SingleEquipPanel : SinglePanel<SingleEquipPanel>
{
    public EquipInfoBoard inventoryEquip = null!;
    public Rect sheet = null!;

    /// <summary>What cheers when the piece has just been made.</summary>
    public List<GameObject> party = [];
    public ParticleEffect confetti = null!;

    Equipment piece = null!;
    bool isEquiped;
    CharacterInfo? visited;

    public void SetUp(Equipment piece) => SetUp(piece, isEquiped: false);

    /// <summary>Fresh from the anvil.</summary>
    public void SetUpMade(Equipment piece)
    {
        SetUp(piece);
        foreach (var one in party) one.Show();
        SoundManager.Play("NewItemPanel.confettiSFX");
        confetti.Play();
    }

    /// <param name="visited">Another player's hunter, who can only be looked at.</param>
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
        sheet.Height = inventoryEquip.CloseUp();
    }
}

/// <summary>The worn piece on the left, one from the bag on the right, and by how much that is better.</summary>
public sealed class CompareEquipPanel : SinglePanel<CompareEquipPanel>
{
    public EquipInfoBoard characterEquip = null!, inventoryEquip = null!;

    Equipment piece = null!, worn = null!;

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

    /// <summary>The worn piece goes back into the bag. There is nothing left to compare the other with.</summary>
    public void TakeOff()
    {
        characterEquip.OnClickEquip();
        Close();
        SingleEquipPanel.Create(panel => panel.SetUp(piece));
    }
}
