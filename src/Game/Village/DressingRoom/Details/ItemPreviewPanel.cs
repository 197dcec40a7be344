using Engine.Interface;
using Game.Core.Data;
using Game.Core.Data.Items;
using Game.Core.Registry;
using Game.Shell.Kit;
using Game.Shell.Panels;

namespace Game.Village.DressingRoom.Details;

/// <summary>Shows quality and possible main stats, at level 1, of equipment that the player does not own yet, such as a reward.</summary>
public sealed class ItemPreviewPanel : SinglePanel<ItemPreviewPanel>
{
    public ItemView itemSlot = null!;
    public Label nameText = null!, rankText = null!;

    /// <summary>The main stats of which the piece will get one.</summary>
    public List<StatCell> mainStats = [];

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
        StatCell.ShowChoice(mainStats, SetUpStat(item));
    }

    /// <summary>The main stats that the piece can have at level 1. Empty for items without stats.</summary>
    public static List<Stat> SetUpStat(ItemData item)
    {
        var (table, rank, kind) = (SheetDataManager.Instance.equipmentData, (EquipRank)item.GetRankID(), item.GetItemTypeID());
        return (ItemType)item.GetTypeID() switch
        {
            ItemType.Weapon => table.MainStatsOf(EquipName.weapon, kind, rank),
            ItemType.Armour => table.MainStatsOf((EquipName)(kind + 1), weapon: 0, rank),
            _ => [],
        };
    }
}
