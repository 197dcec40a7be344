using System.Text.Json.Serialization;
using Game.Core.Data.Saves;
using Game.Core.Registry;

namespace Game.Journey.Campaign;

/// <summary>The player's progress in the campaign. All numbers count from 1; sub-level 0 is the level itself.</summary>
public sealed class CampaignSaveData : ISavePart
{
    /// <summary>The first lesson is finished.</summary>
    public bool isTutorialFinished;

    /// <summary>Together, these three name the furthest open main level.</summary>
    public int chapter, episode, level;

    public List<CampaignChapterData> data = [];

    /// <summary>The last main level has been won, so the campaign is finished.</summary>
    [JsonIgnore] public bool IsWon => FindLevelData(LastLevel) is { isFinished: true };

    /// <summary>The level to play next: the furthest main level or, once it has been won, its last open sub-level.</summary>
    [JsonIgnore]
    public CampaignLevel.LevelInfo? LevelToPlay
    {
        get
        {
            var furthest = SheetDataManager.Instance.chapterData.Find($"{chapter}-{episode}-{level}");
            var hidden = FindMainLevelData(chapter, episode, level) is { isFinished: true } main ? main.finishedSubLevel : 0;
            return furthest?.subLevelInfos.ElementAtOrDefault(hidden - 1) ?? furthest;
        }
    }

    static CampaignLevel.LevelInfo LastLevel =>
        SheetDataManager.Instance.chapterData.chapterInfos.Last(static chapter => chapter.totalEpisode > 0).episodes[^1].levels[^1];

    void ISavePart.SetStartValues() => Init();

    /// <summary>Opens an added level, and copies the furthest open main level to the summary of the player's progress.</summary>
    void ISavePart.Begin()
    {
        OpenAddedLevel();
        var summary = DataManager.Instance.userProgressSaveData;
        (summary.currentChapter, summary.currentEpisode, summary.currentStage) = (chapter, episode, level);
    }

    /// <summary>
    /// Opens the level after the furthest one if that has been won: a new version of the game may have added it. Does nothing if the
    /// hunters have left the furthest level through its hidden gate, which only opens the sub-level.
    /// </summary>
    void OpenAddedLevel()
    {
        if (FindMainLevelData(chapter, episode, level) is not { isFinished: true, finishedSubLevel: 0 }) return;
        var campaign = SheetDataManager.Instance.chapterData;
        if (campaign.Find($"{chapter}-{episode}-{level}") is { } won && campaign.After(won) is { } added)
            (chapter, episode, level) = (added.Chapter, added.Episode, added.level);
    }

    /// <summary>Resets everything but the first lesson to a new campaign, in which only the first level is open.</summary>
    public void Init()
    {
        data = [];
        chapter = episode = level = 1;
        AddNewLevel(1, 1, 1, 0);
    }

    /// <summary>
    /// Whether a level is open. All main levels up to the furthest one are. Sub-levels open one by one, but in earlier episodes
    /// all of them are open.
    /// </summary>
    public bool IsUnlocked(int chapter, int episode, int level, int subLevel)
    {
        if (chapter != this.chapter) return chapter < this.chapter;
        if (episode != this.episode) return episode < this.episode;
        return level <= this.level && (subLevel == 0 || FindMainLevelData(chapter, episode, level)?.finishedSubLevel >= subLevel);
    }

    /// <summary>Finds a level by its key, such as "2-1-3", and unlocks everything up to it. For developers.</summary>
    public CampaignLevel.LevelInfo OpenUpTo(string key)
    {
        var found = SheetDataManager.Instance.chapterData.Find(key) ?? throw new ArgumentException($"there is no level {key}");
        var place = (found.Chapter, found.Episode, found.level);
        if (place.CompareTo((chapter, episode, level)) > 0) (chapter, episode, level) = place;
        var main = AddNewLevel(found.Chapter, found.Episode, found.level, subLevel: 0);
        main.finishedSubLevel = Math.Max(main.finishedSubLevel, found.subLevel);
        return found;
    }

    /// <summary>The record of an open level, created on first use; null for a locked one.</summary>
    public CampaignLevelData? GetLevelData(CampaignLevel.LevelInfo level) => GetLevelData(level.Chapter, level.Episode, level.level, level.subLevel);

    /// <summary>The record of an open level, created on first use; null for a locked one.</summary>
    public CampaignLevelData? GetLevelData(int chapter, int episode, int level, int subLevel)
    {
        if (!IsUnlocked(chapter, episode, level, subLevel)) return null;
        var known = FindMainLevelData(chapter, episode, level);
        if (subLevel > 0) known = known?.subLevelData.ElementAtOrDefault(subLevel - 1);
        return known ?? AddNewLevel(chapter, episode, level, subLevel);
    }

    /// <summary>The record of a level, or null if there is none yet.</summary>
    public CampaignLevelData? FindLevelData(CampaignLevel.LevelInfo level)
    {
        var main = FindMainLevelData(level.Chapter, level.Episode, level.level);
        return level.IsSubLevel() ? main?.subLevelData.ElementAtOrDefault(level.subLevel - 1) : main;
    }

    /// <summary>Counts the stars that the player has won in a chapter, and all that there are. Includes sub-levels.</summary>
    public (int Won, int Of) CountStars(CampaignLevel.ChapterInfo chapter)
    {
        var levels = chapter.episodes.SelectMany(static episode => episode.levels).SelectMany(static level => level.subLevelInfos.Prepend(level)).ToArray();
        return (levels.Sum(level => FindLevelData(level)?.GetTotalStar() ?? 0), levels.Length * 3);
    }

    /// <summary>Whether the player has already opened a star chest, counted from 0.</summary>
    public bool IsStarChestOpen(CampaignLevel.ChapterInfo chapter, int chest) =>
        data.ElementAtOrDefault(chapter.chapter - 1)?.openStarChests.Contains(chest) == true;

    /// <summary>Number of star chests that can be opened now.</summary>
    public int CountFullStarChests(CampaignLevel.ChapterInfo chapter)
    {
        var stars = CountStars(chapter).Won;
        return chapter.starChests.Where((chest, place) => chest.stars <= stars && !IsStarChestOpen(chapter, place)).Count();
    }

    /// <summary>
    /// Marks a star chest as opened; the caller grants its rewards. Returns false if it was open already, or if the player
    /// has too few stars.
    /// </summary>
    public bool OpenStarChest(CampaignLevel.ChapterInfo chapter, int chest)
    {
        if (IsStarChestOpen(chapter, chest) || CountStars(chapter).Won < chapter.starChests[chest].stars) return false;
        data[chapter.chapter - 1].openStarChests.Add(chest);
        return true;
    }

    CampaignLevelData? FindMainLevelData(int chapter, int episode, int level) =>
        data.ElementAtOrDefault(chapter - 1)?.data.ElementAtOrDefault(episode - 1)?.data.ElementAtOrDefault(level - 1);

    /// <summary>Returns the record of a level. Creates it, and all missing ones before it.</summary>
    public CampaignLevelData AddNewLevel(int chapter, int episode, int level, int subLevel)
    {
        var episodes = EntryAt(data, chapter).data;
        var levels = EntryAt(episodes, episode).data;
        var main = EntryAt(levels, level);
        return subLevel == 0 ? main : EntryAt(main.subLevelData, subLevel);
    }

    /// <summary>The entry with a number, counted from 1. Adds all missing entries up to it.</summary>
    static T EntryAt<T>(List<T> list, int number) where T : new()
    {
        while (list.Count < number) list.Add(new T());
        return list[number - 1];
    }
}

/// <summary>The player's progress in one chapter.</summary>
public sealed class CampaignChapterData
{
    public List<CampaignEpisodeData> data = [];

    /// <summary>The opened star chests, from 0.</summary>
    public List<int> openStarChests = [];
}

/// <summary>The player's progress in one episode.</summary>
public sealed class CampaignEpisodeData
{
    public List<CampaignLevelData> data = [];
}

/// <summary>The player's record of one level or sub-level.</summary>
public sealed class CampaignLevelData
{
    /// <summary>Which star tasks are done, in the level's order.</summary>
    public bool[] taskStates = new bool[3];

    /// <summary>Which rewards for stars are claimed: entry 0 for the first star, whichever task earned it.</summary>
    public bool[] isTaskRewardClaimed = new bool[3];

    /// <summary>The level has been won. All three become true with the first win, not before.</summary>
    public bool isFinished, isRewardClaimed, isPlayed;

    /// <summary>The chests that were broken in won tries, by their index on the map. The values are always true.</summary>
    public SerializedDictionary<int, bool> chestClaimedStates = new();

    /// <summary>How many of this main level's sub-levels are open, whether finished or not.</summary>
    public int finishedSubLevel;

    /// <summary>Number of tries that were not won, including the running one. The first win gives energy back for them.</summary>
    public int totalRetry;

    /// <summary>The level's golden chest has been taken.</summary>
    public bool isResouceClaimed;
    public List<CampaignLevelData> subLevelData = [];   // the records of this main level's sub-levels

    /// <summary>The number of stars earned.</summary>
    public int GetTotalStar() => taskStates.Count(static done => done);
}
