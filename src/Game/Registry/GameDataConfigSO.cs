/*
 * Holds the configuration objects that the rest of the game reads its rules from. Creating it runs
 * the field initialisers: those with Asset start from the asset named like their class, or empty
 * if there is none, and the others start with new. The tables are applied to these objects later,
 * so values that come from tables must not be read before that.
 */
using Engine.Templates;
using Game.Blacksmith.Tables;
using Game.Campaign;
using Game.Combat.Damage;
using Game.Combat.Hud;
using Game.Data;
using Game.Data.Items;
using Game.Data.Localization;
using Game.Dungeon;
using Game.Dungeon.Cards;
using Game.Dungeon.SideQuests;
using Game.DungeonModes;
using Game.DungeonModes.Challenges;
using Game.Enemies;
using Game.EnemyMoves.Shared;
using Game.Progression;
using Game.Progression.Days;
using Game.Shop;
using Game.Shop.Pass;
using Game.Shop.Wheel;

namespace Game.Registry;

/// <summary>Every configuration object. Those with authored fields begin as a copy of their asset, then the tables fill them.</summary>
public sealed class GameDataConfigSO
{
    /// <summary>
    /// The length of gachaPremiumRate sets the rank of the scrolls in InitGachaPools, so adding a
    /// rate also changes the ids in that pool.
    /// </summary>
    public GameInfo gameInfo = Asset<GameInfo>();
    public FunctionUnlockDataSO functionUnlockData = Asset<FunctionUnlockDataSO>();
    public ItemDictionaryDataSO itemDictionaryData = new();
    public EquipmentDataSO equipmentData = new();
    public SubstatBonusSO substatBonusData = new();
    public LocalizationCollectionSO localizationData = new();

    public ComboConfigSO comboData = Asset<ComboConfigSO>();
    public BattleEffectDataSO battleEffectData = new();
    public DungeonEnemyStatDataSO dataStat = new();
    public EnemyAttackDataHolder enemyAttackHolder = Asset<EnemyAttackDataHolder>();

    public ChapterDataSO chapterData = Asset<ChapterDataSO>();
    public DungeonMapData dungeonMapData = new();
    public DungeonPlatformDataSO dungeonPlatformDataSO = new();
    public BuffCollection buffCardCollectionData = Asset<BuffCollection>();
    public DungeonConfigDataSO dungeonConfigData = Asset<DungeonConfigDataSO>();
    public DungeonModeCollection dungeonModes = Asset<DungeonModeCollection>();
    public SideQuestCollection sideQuests = Asset<SideQuestCollection>();
    public ChallengeDungeonDataSO challengeDungeonDataSO = new();
    public ChallengeCollection challenges = Asset<ChallengeCollection>();

    public CraftingRecipeCollectionSO craftingRecipeCollection = new();
    public BlackSmithEnhanceConfigDataSO enhanceData = new();
    public BlackSmithConvertConfigDataSO convertData = new();
    /// <summary>
    /// Three tables share one class and need an object each. Asset looks up by class name and could
    /// not tell them apart.
    /// </summary>
    public BlackSmithCostDataSO combineData = new(), evolutionData = new(), rerollData = new();

    /// <summary>
    /// Growth fund offers are found by product id; for an id that is not in the table, NoticeChecks
    /// shows no dot.
    /// </summary>
    public ShopItemScriptableObject shopItemData = new();
    public BattlePassCollectionDataSO battlePassCollectionData = Asset<BattlePassCollectionDataSO>();
    public LuckyWheelDataSO luckyWheelDataSO = new();

    /// <summary>
    /// Get takes a rank as a place in the list, so the rows after the heading must run from rank 0
    /// upwards without gaps.
    /// </summary>
    public DiduzaRankCollectionSO rankCollection = new();
    /// <summary>
    /// A task's configs are indexed by difficulty, so each task needs a target for every difficulty
    /// whose count is above zero.
    /// </summary>
    public DiduzaClanDataSO diduzaClanData = new();
    public DailyGiftDataSO dailyGiftData = new();
    public ConquestDataSO conquestDataSO = new();
    /// <summary>
    /// Saves store the chosen watch as its place in listOptions, so reordering the options changes
    /// what a running watch means.
    /// </summary>
    public OfflineRewardDataSO offlineRewardDataSO = new();

    /// <summary>Those that read their own tables.</summary>
    public readonly IReadOnlyDictionary<Type, TableData> others = TableData.CreateAll();

    /// <summary>A copy of the asset that is named like its class; without content, as in some tests, an empty one.</summary>
    public static T Asset<T>() where T : DataAsset, new() => Assets.Has(typeof(T).Name) ? Assets.Data<T>(typeof(T).Name) : new T();
}
