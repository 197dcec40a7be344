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

/// <summary>Describes a scroll and the piece that the smith makes from it: name, quality, possible main stats, set.</summary>
public sealed class GachaRecipeInfo : Component
{
    public Label nameTmp = null!, rankTmp = null!, setNameTmp = null!, ownedTmp = null!;
    public List<StatCell> mainStats = [];

    /// <summary>The bonuses of the set. Left out where the scroll is shown only briefly.</summary>
    public List<StatCell> setStats = [];

    /// <param name="owned">How many of these scrolls the player has. Not shown if 0.</param>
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
