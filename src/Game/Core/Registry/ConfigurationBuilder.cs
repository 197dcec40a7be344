/*
 * Runs a series of steps, each of which hands one configuration object its rows or whole sheets,
 * so that it fills itself in place. Rows picks a tab by its index, and Step catches what a lookup
 * or a parser throws and passes it to onFault under the step's name. Since the lookups happen
 * inside the steps' lambdas, a missing sheet or tab ends one step and not the whole build.
 */
using Game.Core.Data;

namespace Game.Core.Registry;

/// <summary>
/// Fills the configuration objects from the tables, in the order in which they need each other. A faulty table costs
/// its own object the rest of its content; the others are built all the same.
/// </summary>
public sealed class ConfigurationBuilder(GameDataConfigSO data, Dictionary<string, GSheetData[]> sheets, Action<string, Exception> onFault)
{
    /// <summary>
    /// Tabs 0 to 5 of dataGameInfo are the equipment, one per slot. The same number is also the
    /// index of the tab of sub-stats, 6, so changing it moves both.
    /// </summary>
    const int EquipmentSlots = 6;
    const int KatanaSkills = 2, BowSkills = 5;   // first tabs of dataPlayerConfig

    public void Build()
    {
        Step("challenge tiers", () => data.challengeDungeonDataSO.ApplyData(Rows("dataChallengeDungeon", 0), Rows("dataChallengeDungeon", 1), Rows("dataChallengeDungeon", 5)));
        Step("lucky wheel", () => data.luckyWheelDataSO.ApplyData(Rows("dataChallengeDungeon", 4)));
        Step("conquests", () => data.conquestDataSO.ApplyData(sheets["dataConquest"]));
        Step("daily gift", () => data.dailyGiftData.ApplyData(sheets["dataDailyGift"]));
        Step("hunter ranks", () => data.rankCollection.Apply(Rows("dataDiduzaClan", 0)));
        Step("hunter clan", () => data.diduzaClanData.ApplyData(sheets["dataDiduzaClan"]));
        Blacksmith();
        Step("texts", () => data.localizationData.ApplyData(Rows("dataLocalization", 0)));
        Dungeons();
        Step("enemy stats", () => data.dataStat.ApplyData(sheets["dataEnemyConfig"]));
        Step("global numbers", () => data.gameInfo.ApplyData(sheets["dataPlayerConfig"], sheets["dataGameConfig"]));
        Step("idle reward", () => data.offlineRewardDataSO.ApplyData(Rows("dataGameConfig", 10)));
        Step("equipment", () => data.equipmentData.ApplyData([.. Enumerable.Range(0, EquipmentSlots).Select(slot => Rows("dataGameInfo", slot))]));
        Step("items", () => data.itemDictionaryData.Apply(Rows("dataItemDictionary", 0)));
        Step("sub-stats", () => data.substatBonusData.ApplyData(Rows("dataGameInfo", EquipmentSlots)));
        // Takes the item dictionary itself as well as rows, so it has to come after "items";
        // earlier, it would get a dictionary that is not filled yet.
        Step("campaign", () => data.chapterData.ApplyData(
            Rows("dataChapterLevel", 0), Rows("dataChapterLevel", 1), Rows("dataChapterLevel", 2), Rows("dataChapterLevel", 3), data.itemDictionaryData));
        Step("enemy moves", () => data.enemyAttackHolder.UpdateData(sheets["dataEnemyAttack"]));
        Step("katana", () => HunterMoves(WeaponName.katana, 8, KatanaSkills));
        Step("bow", () => HunterMoves(WeaponName.bow, 9, BowSkills));
        Step("auto limits", () => data.gameInfo.ApplyAutoLimit(Rows("dataGameConfig", 8)));
        Step("bonus experience", () => data.gameInfo.ApplyBonusEXPRate(Rows("dataGameConfig", 9)));
        Step("combo tiers", () => data.comboData.ApplyData(Rows("dataGameConfig", 0)));
        Step("burn and bleed", () => data.battleEffectData.ApplyData(Rows("dataGameConfig", 1)));
        Step("battle pass", () => data.battlePassCollectionData.Apply(sheets["dataBattlePass"]));
        Step("shop", () => data.shopItemData.ApplyData(sheets["dataShop"]));
        // These come last, each in a step of its own that is named after the class.
        foreach (var (type, table) in data.others) Step(type.Name, () => table.Read(sheets));
    }

    /// <summary>
    /// Each tab has its own step, so a mistake in the recipes does not keep the other five from
    /// being read.
    /// </summary>
    void Blacksmith()
    {
        const string Sheet = "dataCraftingRecipe";
        Step("recipes", () => data.craftingRecipeCollection.ApplyData(Rows(Sheet, 0)));
        Step("enhancing", () => data.enhanceData.Apply(Rows(Sheet, 1)));
        Step("converting", () => data.convertData.Apply(Rows(Sheet, 2)));
        Step("combining", () => data.combineData.Apply(Rows(Sheet, 3)));
        Step("evolving", () => data.evolutionData.Apply(Rows(Sheet, 4)));
        Step("reforging", () => data.rerollData.Apply(Rows(Sheet, 5)));
    }

    void Dungeons()
    {
        const string Sheet = "dataDungeonMap";
        // With the callback this object can report a mistake under the same name and go on, while
        // an exception that leaves ApplyData ends the step.
        Step("dungeons", () => data.dungeonMapData.ApplyData(
            sheets[Sheet], sheets["dataDungeonHalloween"], sheets["dataTower"], fault => onFault("dungeons", fault)));
        Step("platform stages", () => data.dungeonPlatformDataSO.ApplyData(Rows(Sheet, 2)));
        Step("buff cards", () => data.buffCardCollectionData.ApplyData(Rows(Sheet, 0)));
    }

    /// <summary>
    /// The weapon's number in the enum is the index in the list, so the order of both must agree.
    /// The skills begin at tab firstSkill of dataPlayerConfig: 2 for the katana, 5 for the bow.
    /// </summary>
    void HunterMoves(WeaponName weapon, int tab, int firstSkill) =>
        data.gameInfo.listAttackPlayerHolders[(int)weapon].ApplyData(
            Rows("dataGameInfo", tab), sheets["dataPlayerConfig"], firstSkill, data.gameInfo.skillUpgradeInfos);

    List<RowData> Rows(string sheet, int tab) => GameUtility.SetUp(sheets[sheet][tab]);

    /// <summary>
    /// What a step has set before its exception stays set. An exception from onFault itself is not
    /// caught here and ends Build.
    /// </summary>
    void Step(string what, Action build)
    {
        try { build(); }
        catch (Exception error) { onFault(what, error); }
    }
}
