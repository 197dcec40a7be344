using Game.Data.Items;
using Game.Shell.Panels;

namespace Game.DressingRoom.Details;

/// <summary>One piece of equipment, worn or not.</summary>
public sealed class SingleEquipPanel : SinglePanel<SingleEquipPanel>
{
    public EquipInfoBoard inventoryEquip = null!;

    public void SetUp(Equipment piece) => SetUp(piece, isEquiped: false);
    public void SetUpEquiped(Equipment piece) => SetUp(piece, isEquiped: true);

    void SetUp(Equipment piece, bool isEquiped)
    {
        inventoryEquip.SetUp(piece, isEquiped, this);
        Show();
    }
}

/// <summary>The worn piece on the left, one from the bag on the right, and by how much that is better.</summary>
public sealed class CompareEquipPanel : SinglePanel<CompareEquipPanel>
{
    public EquipInfoBoard characterEquip = null!, inventoryEquip = null!;

    public void SetUp(Equipment piece, Equipment worn)
    {
        characterEquip.SetUp(worn, isEquiped: true, mainPanel: null);
        inventoryEquip.SetUp(piece, isEquiped: false, this, worn);
        Show();
    }
}
