using Game.Core;
using Game.Core.Data;

namespace Game.Journey.Campaign;

/// <summary>
/// The campaign as the tables describe it: chapters, episodes, levels, and arenas with their enemies. Dungeons use the arenas,
/// too.
/// </summary>
public static class CampaignLevel
{
    /// <summary>A chapter with its episodes and star chests.</summary>
    public sealed class ChapterInfo(int chapter)
    {
        public int chapter = chapter;   // from 1; 0 in the first lesson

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

    /// <summary>A reward for the stars of a chapter.</summary>
    /// <param name="stars">How many stars the chest needs.</param>
    public sealed record StarChestInfo(int stars, List<RewardPackage> rewards);

    /// <summary>An episode with its levels.</summary>
    public sealed class EpisodeInfo(ChapterInfo chapterInfo, int episode)
    {
        public ChapterInfo chapterInfo = chapterInfo;
        public int episode = episode;   // counts from 1 in each chapter

        /// <summary>The main levels, which hold their sub-levels.</summary>
        public List<LevelInfo> levels = [];
        public int totalLevel => levels.Count;

        /// <param name="index">From 0, unlike the number of the level.</param>
        public LevelInfo GetLevel(int index) => levels[index];
    }

    /// <summary>A level or sub-level with its enemies, star tasks and rewards.</summary>
    public sealed class LevelInfo(EpisodeInfo episodeInfo, int level, int subLevel = 0)
    {
        public EpisodeInfo episodeInfo = episodeInfo;
        public int Chapter => episodeInfo.chapterInfo.chapter;
        public int Episode => episodeInfo.episode;
        public int level = level;   // counts from 1 in each episode

        /// <summary>Counts from 1 in each main level; 0 for the main level itself.</summary>
        public int subLevel = subLevel;

        /// <summary>The level that players see above all enemies.</summary>
        public int shownLevel;

        public bool isBossLevel;

        /// <summary>Not used: levels have no time limit.</summary>
        public int timeLimit = -1;

        /// <summary>What the map's golden chest contains, for the level's icon.</summary>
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

        /// <summary>The main level's sub-levels, in order; empty for a sub-level.</summary>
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

        /// <summary>What a golden chest contains. None means that the map has no golden chest.</summary>
        public enum LevelResource { None, Chest, Wood, Gold }

        /// <summary>A star task and its target.</summary>
        /// <param name="taskId">The id of the kind of task.</param>
        /// <param name="configs">Holds only the target.</param>
        public record struct LevelTaskData(int taskId, int[] configs);
    }

    /// <summary>A fenced fight: the waves of enemies that come one after the other.</summary>
    public sealed class LevelArena
    {
        public List<ArenaWave> waves = [];
        public int totalEnemy => waves.Sum(static wave => wave.spawns.Sum(static point => point.enemies.Sum(static enemy => enemy.amount)));

        /// <summary>Returns a copy whose enemies have another level. Stages of dungeons share their arenas.</summary>
        public LevelArena WithLevel(int level)
        {
            var copy = (LevelArena)MemberwiseClone();
            copy.waves = waves.ConvertAll(wave => new ArenaWave { spawns = wave.spawns.ConvertAll(point => point.WithLevel(level)) });
            return copy;
        }
    }

    /// <summary>Enemies that come at the same time, from one or more spawn points.</summary>
    public sealed class ArenaWave
    {
        public List<ArenaSpawnPoint> spawns = [];
    }

    /// <summary>A place from which enemies of a wave come, one after the other.</summary>
    public sealed class ArenaSpawnPoint
    {
        /// <summary>The number of the place on the map, from 1.</summary>
        public int spawnPoint;

        /// <summary>How the enemies appear: a <see cref="Fight.Enemies.SpawnerType"/>.</summary>
        public int spawnType;

        /// <summary>Seconds between two enemies.</summary>
        public float timeSpawn;

        /// <summary>Seconds before the first enemy.</summary>
        public float firstTimeSpawn;

        /// <summary>Position on dungeon maps. In levels, the map has the position.</summary>
        public System.Numerics.Vector2 worldPosition;

        /// <summary>
        /// Enemies come only when the hunters reach the trigger's position. Only for bushes; no level has one yet.
        /// </summary>
        public bool hasTrigger;
        public System.Numerics.Vector2 triggerPosition;

        public List<SpawnEnemy> enemies = [];

        /// <summary>Returns a copy whose enemies have another level.</summary>
        public ArenaSpawnPoint WithLevel(int level)
        {
            var copy = (ArenaSpawnPoint)MemberwiseClone();
            copy.enemies = enemies.ConvertAll(enemy => new SpawnEnemy(enemy.enemyId, level, enemy.amount));
            return copy;
        }
    }

    /// <summary>Some enemies of the same kind and level.</summary>
    public sealed class SpawnEnemy(int enemyId, int enemyLevel, int amount)
    {
        public int enemyId = enemyId;
        public int enemyLevel = enemyLevel;
        public int amount = amount;

        public SpawnEnemy(SpawnEnemy other) : this(other.enemyId, other.enemyLevel, other.amount) { }
    }
}
