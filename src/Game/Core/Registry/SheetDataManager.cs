using Engine;
using Engine.Objects;
using Engine.Time;
using Game.Core.Data;
using Game.Core.Data.Items;
using Game.Core.Data.Localization;
using Game.Fight.Combat.Damage;
using Game.Fight.Combat.Hud;
using Game.Fight.Enemies;
using Game.Fight.EnemyMoves.Shared;
using Game.Journey.Campaign;
using Game.Journey.Dungeon;
using Game.Journey.Dungeon.Cards;
using Game.Journey.Dungeon.SideQuests;
using Game.Journey.DungeonModes;
using Game.Journey.DungeonModes.Challenges;
using Game.Village.Blacksmith.Tables;
using Game.Village.Progression;
using Game.Village.Progression.Days;
using Game.Village.Shop;
using Game.Village.Shop.Pass;
using Game.Village.Shop.Wheel;

namespace Game.Core.Registry;

/// <summary>
/// Where every feature reads its configuration. It is built once, while the loading screen stands; after
/// <see cref="isReady"/> nobody changes it.
/// </summary>
public sealed class SheetDataManager : Component
{
    public static SheetDataManager Instance { get; private set; } = null!;

    /// <summary>The packed tables.</summary>
    public static string PackageFile { get; set; } = "";

    const int BreathBeforeBuilding = 500;   // milliseconds in which the loading screen settles

    readonly GameDataConfigSO gameData = new();

    /// <summary>Every configuration object has been built.</summary>
    [NotAuthored] public bool isReady;

    /// <summary>Why the tables cannot be read; null while all is well. The player must be told, and the game cannot go on.</summary>
    public string? failure { get; private set; }

    public GameInfo gameInfo => gameData.gameInfo;
    public FunctionUnlockDataSO functionUnlockData => gameData.functionUnlockData;
    public ItemDictionaryDataSO itemDictionaryData => gameData.itemDictionaryData;
    public EquipmentDataSO equipmentData => gameData.equipmentData;
    public SubstatBonusSO substatBonusData => gameData.substatBonusData;
    public LocalizationCollectionSO localizationData => gameData.localizationData;
    public ComboConfigSO comboData => gameData.comboData;
    public BattleEffectDataSO battleEffectData => gameData.battleEffectData;
    public DungeonEnemyStatDataSO dataStat => gameData.dataStat;
    public EnemyAttackDataHolder enemyAttackHolder => gameData.enemyAttackHolder;
    public ChapterDataSO chapterData => gameData.chapterData;
    public DungeonMapData dungeonMapData => gameData.dungeonMapData;
    public DungeonPlatformDataSO dungeonPlatformDataSO => gameData.dungeonPlatformDataSO;
    public BuffCollection buffCardCollectionData => gameData.buffCardCollectionData;
    public DungeonConfigDataSO dungeonConfigData => gameData.dungeonConfigData;
    public ChallengeDungeonDataSO challengeDungeonDataSO => gameData.challengeDungeonDataSO;

    /// <summary>A template of each kind of challenge, by its id.</summary>
    public DungeonChallengeDataSO[] dungeonChallengeDataSO => field ??= [.. gameData.challenges.challenges.OrderBy(static challenge => challenge.id)];
    public CraftingRecipeCollectionSO craftingRecipeCollection => gameData.craftingRecipeCollection;
    public BlackSmithEnhanceConfigDataSO enhanceData => gameData.enhanceData;
    public BlackSmithConvertConfigDataSO convertData => gameData.convertData;
    public BlackSmithCostDataSO combineData => gameData.combineData;
    public BlackSmithCostDataSO evolutionData => gameData.evolutionData;
    public BlackSmithCostDataSO rerollData => gameData.rerollData;
    public ShopItemScriptableObject shopItemData => gameData.shopItemData;
    public BattlePassCollectionDataSO battlePassCollectionData => gameData.battlePassCollectionData;
    public LuckyWheelDataSO luckyWheelDataSO => gameData.luckyWheelDataSO;
    public DiduzaRankCollectionSO rankCollection => gameData.rankCollection;
    public DiduzaClanDataSO diduzaClanData => gameData.diduzaClanData;
    public DailyGiftDataSO dailyGiftData => gameData.dailyGiftData;
    public ConquestDataSO conquestDataSO => gameData.conquestDataSO;
    public OfflineRewardDataSO offlineRewardDataSO => gameData.offlineRewardDataSO;

    /// <summary>Any object that reads its own table.</summary>
    public T Table<T>() where T : TableData => (T)gameData.others[typeof(T)];

    /// <summary>What the adventure screen knows of each dungeon, by its id.</summary>
    public Dictionary<int, DungeonModeDataSO> dungeonDataDict => field ??= gameData.dungeonModes.modes.ToDictionary(static mode => mode.id);

    /// <summary>Who asks for help on the road, by id.</summary>
    public Dictionary<int, SideQuestSO> sideQuestDict => field ??= gameData.sideQuests.quests.ToDictionary(static quest => quest.id);

    protected override void OnCreated()
    {
        if (Instance != null)
        {
            Object.Destroy();
            return;
        }
        Instance = this;
        Object.Survives = true;
    }

    /// <summary>
    /// Builds everything as soon as it may, which is when the remote settings have arrived. The package is unpacked
    /// meanwhile.
    /// </summary>
    public async Task SetUp(Func<bool> mayBuild)
    {
        var unpacking = Task.Run(Unpack);
        await Tasks.Until(mayBuild);
        await Tasks.Delay(BreathBeforeBuilding);
        Build(await unpacking);
    }

    /// <summary>Builds everything within this call.</summary>
    public void InitData() => Build(Unpack());

    /// <summary>The tables by name; null, with the reason in <see cref="failure"/>, if the package is damaged.</summary>
    Dictionary<string, GSheetData[]>? Unpack()
    {
        failure = null;
        try { return GameConfigPackage.Read(PackageFile).Unpack(); }
        catch (InvalidDataException error)
        {
            Log.Error(error, "reading the tables");
            failure = error.Message;
            return null;
        }
    }

    /// <summary>A faulty table is logged and costs its own object only.</summary>
    void Build(Dictionary<string, GSheetData[]>? sheets)
    {
        if (sheets == null) return;
        new ConfigurationBuilder(gameData, sheets, static (what, error) => Log.Error(error, "building " + what)).Build();
        isReady = true;
    }
}
