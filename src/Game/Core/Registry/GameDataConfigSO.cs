/*
 * Holds the configuration objects as fields, which ConfigurationBuilder then fills in place. The
 * initializers run when this object is created: Asset looks for content named like the class and
 * falls back to an empty object, so the assets have to be available before that. A field that no
 * step of the builder fills keeps what its asset gave it.
 */
using Engine.Templates;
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

/// <summary>Every configuration object. Those with authored fields begin as a copy of their asset, then the tables fill them.</summary>
public sealed class GameDataConfigSO
{
    /// <summary>
    /// Filled by several steps: the global numbers, the moves of katana and bow, the auto limits
    /// and the bonus experience. A mistake in one leaves the others to run.
    /// </summary>
    public GameInfo gameInfo = Asset<GameInfo>();
    /// <summary>
    /// No step of the builder fills this one, so its values come from the asset alone.
    /// </summary>
    public FunctionUnlockDataSO functionUnlockData = Asset<FunctionUnlockDataSO>();
    /// <summary>
    /// Also handed to chapterData when the campaign is read, so it is filled before that.
    /// </summary>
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
    /// <summary>
    /// The builder has no step for this field, the next two or challenges: they stay as their
    /// assets made them.
    /// </summary>
    public DungeonConfigDataSO dungeonConfigData = Asset<DungeonConfigDataSO>();
    public DungeonModeCollection dungeonModes = Asset<DungeonModeCollection>();
    public SideQuestCollection sideQuests = Asset<SideQuestCollection>();
    /// <summary>
    /// Reads tabs 0, 1 and 5 of dataChallengeDungeon; tab 4 of the same sheet goes to
    /// luckyWheelDataSO.
    /// </summary>
    public ChallengeDungeonDataSO challengeDungeonDataSO = new();
    public ChallengeCollection challenges = Asset<ChallengeCollection>();

    public CraftingRecipeCollectionSO craftingRecipeCollection = new();
    public BlackSmithEnhanceConfigDataSO enhanceData = new();
    public BlackSmithConvertConfigDataSO convertData = new();
    /// <summary>
    /// Three objects of one class, which a lookup by type could not tell apart. They are filled
    /// from tabs 3, 4 and 5 of dataCraftingRecipe.
    /// </summary>
    public BlackSmithCostDataSO combineData = new(), evolutionData = new(), rerollData = new();

    public ShopItemScriptableObject shopItemData = new();
    public BattlePassCollectionDataSO battlePassCollectionData = Asset<BattlePassCollectionDataSO>();
    public LuckyWheelDataSO luckyWheelDataSO = new();

    /// <summary>
    /// Gets tab 0 of dataDiduzaClan, while diduzaClanData gets the whole sheet, so a change to that
    /// tab can affect both.
    /// </summary>
    public DiduzaRankCollectionSO rankCollection = new();
    public DiduzaClanDataSO diduzaClanData = new();
    public DailyGiftDataSO dailyGiftData = new();
    public ConquestDataSO conquestDataSO = new();
    public OfflineRewardDataSO offlineRewardDataSO = new();

    /// <summary>Those that read their own tables.</summary>
    public readonly IReadOnlyDictionary<Type, TableData> others = TableData.CreateAll();

    /// <summary>A copy of the asset that is named like its class; without content, as in some tests, an empty one.</summary>
    public static T Asset<T>() where T : DataAsset, new() => Assets.Has(typeof(T).Name) ? Assets.Data<T>(typeof(T).Name) : new T();
}
