using Engine.Interface;
using Engine.Objects;
using Game.Core;
using Game.Core.Data;
using Game.Core.Data.Items;
using Game.Core.Data.Localization;
using Game.Core.Registry;
using Game.Shell.Kit;
using Game.Shell.Rewards;
using Game.Village.DressingRoom.Details;

namespace Game.Village.Blacksmith.Wishes;

/// <summary>What the smith can make of a scroll: name, quality, the main stat or the three that it may get, and the set.</summary>
public sealed class GachaRecipeInfo : Component
{
    public Label nameTmp = null!, rankTmp = null!, setNameTmp = null!, ownedTmp = null!;
    public List<StatCell> mainStats = [];

    /// <summary>What wearing enough of the set brings; only where there is time to read it.</summary>
    public List<StatCell> setStats = [];

    public void SetUp(ScrollBlueprint scroll, int owned)
    {
        nameTmp.Text = ItemDetails.NameOf(scroll.GetItem());
        rankTmp.ShowQuality(scroll.rank);
        ownedTmp.Text = owned > 0 ? $"× {GameUtility.Amount(owned)}" : "";
        setNameTmp.Text = scroll.equipName == EquipName.weapon ? "" : LocalizationHandler.GetText($"Common/Set/{scroll.setEffect}");

        StatCell.ShowChoice(mainStats, SheetDataManager.Instance.equipmentData.MainStatsOf(scroll));
        foreach (var bonus in setStats) bonus.Object.Hide();
        if (scroll.setEffect != SetEffect.none) StatCell.ShowSet(setStats, scroll.setEffect, DataManager.Instance.cis.listCharacter[0]);
    }
}
