using Engine.Interface;
using Engine.Objects;
using Game.Core;
using Game.Core.Data;
using Game.Core.Data.Items;
using Game.Core.Data.Localization;
using Game.Core.Registry;
using Game.Shell.Kit;
using Game.Village.DressingRoom.Details;

namespace Game.Village.Blacksmith.Wishes;

/// <summary>What the smith can make of a scroll: name, quality, the main stat or the three that it may get, and the set.</summary>
public sealed class GachaRecipeInfo : Component
{
    const int PossibleStats = 3;

    public Label nameTmp = null!, rankTmp = null!, setNameTmp = null!, ownedTmp = null!;
    public List<StatCell> mainStats = [];

    public void SetUp(ScrollBlueprint scroll, int owned)
    {
        nameTmp.Text = LocalizationHandler.GetText($"Item/{scroll.GetTypeID()}{scroll.GetItemTypeID()}");
        rankTmp.Text = LocalizationHandler.GetText($"Common/Rarity/{scroll.rank}");
        rankTmp.color = Palette.Of(scroll.rank);
        ownedTmp.Text = owned > 0 ? $"× {GameUtility.Amount(owned)}" : "";
        setNameTmp.Text = scroll.equipName == EquipName.weapon ? "" : LocalizationHandler.GetText($"Common/Set/{scroll.setEffect}");

        var packs = scroll.equipName >= EquipName.pendant ? PossibleStats : 1;
        for (var i = 0; i < mainStats.Count; i++)
        {
            mainStats[i].Object.Shown = i < packs;
            var pack = scroll.equipName == EquipName.weapon ? (int)scroll.weaponName - 1 : i;
            if (i < packs) mainStats[i].SetUp(SheetDataManager.Instance.equipmentData.GetMainStat(scroll.equipName, pack, scroll.rank, 1), isAwake: true);
        }
    }
}
