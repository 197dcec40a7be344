using Game.Core;
using Game.Core.Data;

namespace Game.Journey.Campaign;

/// <summary>The campaign's data, and arenas, which dungeons use too.</summary>
public static class CampaignLevel
{
    public sealed class ChapterInfo(int chapter)
    {
        public int chapter = chapter;

        /// <summary>The theme of the chapter's picture, a folder of art/themes.</summary>
        public string? chapterBGSprite;

        /// <summary>Shown as coming soon.</summary>
        public bool isInDevelopment;

        /// <summary>Rewards for the stars of the whole chapter, the fewest stars first.</summary>
        public List<StarChestInfo> starChests = [];

        public List<EpisodeInfo> episodes = [];
        public int totalEpisode => episodes.Count;

        /// <param name="index">From 0, unlike the number of the episode.</param>
        public EpisodeInfo GetEpisode(int index) => episodes[index];
    }

    public sealed record StarChestInfo(int stars, List<RewardPackage> rewards);

    public sealed class EpisodeInfo(ChapterInfo chapterInfo, int episode)
    {
        public ChapterInfo chapterInfo = chapterInfo;
        public int episode = episode;

        /// <summary>The main levels, which hold their sub-levels.</summary>
        public List<LevelInfo> levels = [];
        public int totalLevel => levels.Count;

        /// <param name="index">From 0, unlike the number of the level.</param>
        public LevelInfo GetLevel(int index) => levels[index];
    }

    public sealed class LevelInfo(EpisodeInfo episodeInfo, int level, int subLevel = 0)
    {
        public EpisodeInfo episodeInfo = episodeInfo;
        public int Chapter => episodeInfo.chapterInfo.chapter;
        public int Episode => episodeInfo.episode;
        public int level = level;

        /// <summary>0 for a main level.</summary>
        public int subLevel = subLevel;

        /// <summary>The level that players see above all enemies.</summary>
        public int shownLevel;

        public bool isBossLevel;

        /// <summary>Seconds, -1 for no limit.</summary>
        public int timeLimit = -1;

        public LevelResource levelResource;

        /// <summary>The three star tasks.</summary>
        public LevelTaskData[] taskIds = new LevelTaskData[3];

        /// <summary>Entry i is paid once for the (i+1)-th star, whichever task earned it.</summary>
        public List<RewardPackage> starRewardPackages = [];

        /// <summary>Paid at every win.</summary>
        public List<RewardPackage> clearRewardPackages = [];

        /// <summary>Entry i is in the map's i-th chest.</summary>
        public List<RewardPackage> chestRewardPackages = [];

        public List<LevelArena> arenas = [];
        public List<LevelInfo> subLevelInfos = [];

        public bool IsSubLevel() => subLevel != 0;

        /// <summary>
        /// The rewards of a win, with the player's bonuses: the clear rewards, and those of stars that have not been
        /// claimed.
        /// </summary>
        public List<RewardPackage> GetReward(CampaignLevelData record) =>
        [
            .. clearRewardPackages.Concat(starRewardPackages.Where((_, star) => star < record.GetTotalStar() && !record.isTaskRewardClaimed[star]))
                .Select(GameUtility.ApplyBonusOnReward).Where(static line => line.amount > 0),
        ];

        /// <summary>The kind of resource that the map offers.</summary>
        public enum LevelResource { None, Chest, Wood, Gold }

        /// <summary>A star task and its target.</summary>
        /// <param name="taskId">The id of the kind of task.</param>
        /// <param name="configs">Holds only the target.</param>
        public record struct LevelTaskData(int taskId, int[] configs);
    }

    public sealed class LevelArena
    {
        public List<ArenaWave> waves = [];
        public int totalEnemy => waves.Sum(static wave => wave.spawns.Sum(static point => point.enemies.Sum(static enemy => enemy.amount)));
    }

    public sealed class ArenaWave
    {
        public List<ArenaSpawnPoint> spawns = [];
    }

    public sealed class ArenaSpawnPoint
    {
        /// <summary>Number of the spawn point in its zone, from 1.</summary>
        public int spawnPoint;

        /// <summary>A <see cref="Enemies.SpawnerType"/>.</summary>
        public int spawnType;

        /// <summary>Seconds between two enemies, and before the first.</summary>
        public float timeSpawn, firstTimeSpawn;

        /// <summary>Position of the spawn point on dungeon maps.</summary>
        public System.Numerics.Vector2 worldPosition;

        /// <summary>A bush with a trigger spawns enemies only when the hunters reach that position. No level has one yet.</summary>
        public bool hasTrigger;
        public System.Numerics.Vector2 triggerPosition;

        public List<SpawnEnemy> enemies = [];
    }

    public sealed class SpawnEnemy(int enemyId, int enemyLevel, int amount)
    {
        public int enemyId = enemyId;
        public int enemyLevel = enemyLevel;
        public int amount = amount;

        public SpawnEnemy(SpawnEnemy other) : this(other.enemyId, other.enemyLevel, other.amount) { }
    }
}
