using Engine.Interface;
using Game.Core.Data;
using Game.Core.Data.Items;
using Game.Core.Registry;
using Game.Shell.Kit;
using Game.Shell.Panels;

namespace Game.Village.DressingRoom.Details;

/// <summary>Shows quality and main stat, at level 1, of equipment that the player does not own yet, such as a reward.</summary>
public sealed class ItemPreviewPanel : SinglePanel<ItemPreviewPanel>
{
    public ItemView itemSlot = null!;
    public Label nameText = null!, rankText = null!;
    public StatCell mainStat = null!;

    ItemData item = null!;

    public void SetUp(ItemData item)
    {
        this.item = item;
        Show();
    }

    public override void Refresh()
    {
        var rank = (EquipRank)item.GetRankID();
        itemSlot.SetUp(item, 1);
        (itemSlot.Look.Count, itemSlot.onClick) = ("", static _ => { });
        nameText.Text = ItemView.NameOf(item);
        rankText.ShowQuality(rank);
        if (SetUpStat(item) is { } stat) mainStat.SetUp(stat, isActive: true);
        else mainStat.Object.Hide();
    }

    /// <summary>The main stat at level 1; null for items without stats. Pendants, rings and boots may get another one when crafted.</summary>
    public static Stat? SetUpStat(ItemData item)
    {
        var (table, rank, kind) = (SheetDataManager.Instance.equipmentData, (EquipRank)item.GetRankID(), item.GetItemTypeID());
        return item.GetTypeID() switch
        {
            0 => table.GetMainStat(EquipName.weapon, kind, rank, 1).Clone(),
            1 => table.GetMainStat((EquipName)(kind + 1), 0, rank, 1).Clone(),
            _ => null,
        };
    }
}
