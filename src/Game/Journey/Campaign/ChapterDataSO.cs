using Game.Core.Data;
using Game.Core.Registry;
using static Game.Journey.Campaign.CampaignLevel;

namespace Game.Journey.Campaign;

/// <summary>All chapters of the campaign with their levels, read from the tables.</summary>
public sealed class ChapterDataSO : TableData
{
    const int Samurai = 15;   // the id of the boss that makes a level a boss level

    /// <summary>The theme of each chapter's picture, a folder of art/themes.</summary>
    public string[] chapterBGSprites = [];

    public ChapterInfo[] chapterInfos = [];

    protected internal override void Read(Spreadsheets sheets)
    {
        chapterInfos = ReadLevels(sheets.Rows("dataChapterLevel/levels"));
        var tasks = sheets.Tab("dataChapterLevel/star-tasks");
        foreach (var row in sheets.Rows("dataChapterLevel/rewards")) ReadRewards(LevelOf(row), row, tasks[row.Number]);
        foreach (var row in sheets.Rows("dataChapterLevel/chests")) LevelOf(row).chestRewardPackages = Packages(row, "chest 1");
        foreach (var row in sheets.Rows("dataChapterLevel/star-chests"))
            (Array.Find(chapterInfos, chapter => chapter.chapter == row.Int("chapter")) ?? throw row.Fault("chapter", "there is no such chapter"))
                .starChests.Add(new StarChestInfo(row.Int("stars"), Packages(row, "item 1")));
    }

    /// <summary>Finds a level by its key: 1-2-3, or 1-2-3.1 for its first sub-level. Returns null if there is none.</summary>
    public LevelInfo? Find(string key)
    {
        var numbers = key.Split('-', '.').Select(static part => int.TryParse(part, out var number) ? number : 0).ToArray();
        if (numbers.Length is not (3 or 4)) return null;
        var level = chapterInfos.ElementAtOrDefault(numbers[0] - 1)?.episodes.ElementAtOrDefault(numbers[1] - 1)?.levels.ElementAtOrDefault(numbers[2] - 1);
        return numbers.Length == 3 ? level : level?.subLevelInfos.ElementAtOrDefault(numbers[3] - 1);
    }

    /// <summary>The main level after another one; null after the last of all.</summary>
    public LevelInfo? After(LevelInfo main) => chapterInfos.SelectMany(static chapter => chapter.episodes).SelectMany(static episode => episode.levels)
        .SkipWhile(level => level != main).ElementAtOrDefault(1);

    /// <summary>
    /// Reads all levels with their enemies. Blank cells for chapter, episode and level continue the line above.
    /// </summary>
    ChapterInfo[] ReadLevels(IEnumerable<RowData> rows)
    {
        var chapters = new List<ChapterInfo>();
        var arenas = new ArenaReader();
        EpisodeInfo? episode = null;
        LevelInfo? level = null;
        foreach (var row in rows)
        {
            if (chapters.Count == 0 || BeginsNew(row, "chapter", chapters[^1].chapter))
            {
                chapters.Add(new ChapterInfo(row.Int("chapter")) { chapterBGSprite = chapterBGSprites.ElementAtOrDefault(row.Int("chapter") - 1) });
                episode = null;
            }
            if (episode == null || BeginsNew(row, "episode", episode.episode))
            {
                chapters[^1].episodes.Add(episode = new EpisodeInfo(chapters[^1], row.Int("episode")));
                level = null;
            }
            if (row["level"].Contains('.'))
            {
                AddSubLevel(level, row);
                arenas.EndArena();
                continue;
            }
            if (level == null || BeginsNew(row, "level", level.level))
            {
                level = WithResources(new LevelInfo(episode, row.Int("level")), row);
                level.arenas = arenas.Begin();
                episode.levels.Add(level);
            }
            level.isBossLevel |= arenas.Add(row).enemyId == Samurai;
        }
        return [.. chapters];
    }

    /// <summary>Whether a cell begins something new: it is not blank, and has another number than the current one.</summary>
    static bool BeginsNew(RowData row, string heading, int current) => !row.IsBlank(heading) && row.Int(heading) != current;

    /// <summary>Adds the sub-level of a row, such as "3.1", to its main level, which must be the one before.</summary>
    static void AddSubLevel(LevelInfo? level, RowData row)
    {
        var numbers = row["level"].Split('.');
        if (level == null || row.ParseInt(numbers[0], "level") != level.level) throw row.Fault("level", "a sub-level must follow its level");
        level.subLevelInfos.Add(WithResources(new LevelInfo(level.episodeInfo, level.level, row.ParseInt(numbers[1], "level")), row));
    }

    /// <summary>Adds the shown level and the content of the golden chest to a level, and returns it.</summary>
    static LevelInfo WithResources(LevelInfo level, RowData row)
    {
        level.shownLevel = row.Int("shown level");
        level.levelResource = (LevelInfo.LevelResource)(row.Int("resource", whenBlank: -1) + 1);
        return level;
    }

    /// <summary>The level that a row of another tab names. Throws if there is none.</summary>
    LevelInfo LevelOf(RowData row) => Find(row["level"]) ?? throw row.Fault("level", $"there is no level \"{row["level"]}\"");

    /// <summary>Reads a level's star tasks, and the rewards for stars and for winning.</summary>
    void ReadRewards(LevelInfo level, RowData row, RowData tasks)
    {
        for (var i = 0; i < 3; i++) level.taskIds[i] = new LevelInfo.LevelTaskData(tasks.Int($"task {i + 1}"), [tasks.Int($"target {i + 1}")]);
        level.starRewardPackages = [.. new[] { "star 1", "star 2", "star 3" }.Select(star => Package(row, row.Column(star)))];
        level.clearRewardPackages = Packages(row, "win 1");
    }

    /// <summary>Reads all rewards from a column on: item and amount in turn.</summary>
    List<RewardPackage> Packages(RowData row, string from)
    {
        var packages = new List<RewardPackage>();
        for (var column = row.Column(from); !row.IsBlank(column); column += 2) packages.Add(Package(row, column));
        return packages;
    }

    /// <summary>
    /// Reads the reward whose item is in a column, with its amount in the next. Throws if there is no such item.
    /// </summary>
    RewardPackage Package(RowData row, int column) => Tables.itemDictionaryData.TryGet(row[column], out var item)
        ? new RewardPackage(item, row.Int(column + 1))
        : throw row.Fault(column, $"there is no item \"{row[column]}\"");
}
