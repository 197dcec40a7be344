using System.Collections.Concurrent;
using System.Diagnostics;
using Game.Core.Registry;
using Game.Journey.Campaign;
using Game.Journey.Dungeon;
using Game.Journey.DungeonModes;

namespace Trials;

/// <summary>
/// Plays levels, dungeons, challenges, festivals and towers, each with the strength of the day on which a typical player
/// reaches it, and prints a row for each. A process can only hold one game, so each row is played in its own.
/// </summary>
static class Survey
{
    /// <summary>The day on which players start the first chapter, then the days on which they finish each one.</summary>
    static readonly float[] chapters = [0, 1, 5, 10];

    /// <summary>The days on which players reach each dungeon.</summary>
    static readonly float[] dungeons = [1, 3, 6, 10, 15, 21, 28, 50, 80, 97];

    /// <summary>The days on which players reach each tower.</summary>
    static readonly float[] towers = [14, 30, 90];

    public const string Head = "| Place | Day | Won | Minutes | Lost at | Fights |\n|---|---|---|---|---|---|";

    /// <summary>The places to play, each with the day on which players usually reach it.</summary>
    /// <param name="parts">Beginnings of the places' names, such as "2-1" or "tower". None: all places.</param>
    public static IEnumerable<(string Place, float Day)> Places(string[] parts)
    {
        var levels = SheetDataManager.Instance.chapterData.chapterInfos.SelectMany(static (chapter, number) =>
        {
            var all = (from episode in chapter.episodes from level in episode.levels select $"{chapter.chapter}-{episode.episode}-{level.level}").ToList();
            return all.Select((name, index) => (Place: name, Day: float.Lerp(chapters[number], chapters[number + 1], (index + 1f) / all.Count)));
        });
        return levels.Concat(dungeons.Select(static (day, id) => ($"dungeon {id}", day))).Concat(towers.Select(static (day, id) => ($"tower {id}", day)))
            .Concat(Challenges()).Concat(Festivals())
            .Where(one => parts.Length == 0 || parts.Any(one.Item1.StartsWith));
    }

    /// <summary>All challenge tiers, such as "challenge 3-0" for the first one of dungeon 3.</summary>
    static IEnumerable<(string Place, float Day)> Challenges() =>
        from dungeon in Enumerable.Range(0, dungeons.Length)
        from tier in Enumerable.Range(0, 3)
        select ($"challenge {dungeon}-{tier}", DayOf(dungeon, SheetDataManager.Instance.challengeDungeonDataSO.GetShownIncrease(dungeon, tier)));

    static IEnumerable<(string Place, float Day)> Festivals() =>
        from dungeon in SheetDataManager.Instance.dungeonMapData.dungeonStageData.Keys
        where dungeon is >= DungeonMapData.FirstSpecialDungeon and < TowerSaveData.FirstTower
        select ($"festival {dungeon}", DayOf(dungeon));

    /// <summary>The day on which a typical player has the level that is shown above the enemies of a dungeon's last stage.</summary>
    static float DayOf(int dungeon, int moreLevels = 0) =>
        Strength.DayOf(SheetDataManager.Instance.dungeonMapData.dungeonStageData[dungeon].stages[^1].shownLevel + moreLevels);

    /// <summary>The place's name in the commands "level" and "dungeon".</summary>
    public static string Key(string place)
    {
        var number = place.Split(' ')[^1];
        return place.StartsWith("tower") ? $"{TowerSaveData.FirstTower + int.Parse(number)}" : number;
    }

    /// <summary>Plays several places in parallel and prints their rows in order.</summary>
    /// <param name="words">More options for each place. A "day" among them replaces the usual one.</param>
    public static void Print(IEnumerable<(string Place, float Day)> places, int atOnce, string[] words)
    {
        Console.WriteLine(Head);
        var rows = Partitioner.Create(places, EnumerablePartitionerOptions.NoBuffering)
            .AsParallel().AsOrdered().WithDegreeOfParallelism(atOnce).WithMergeOptions(ParallelMergeOptions.NotBuffered)
            .Select(one => Play([one.Place, $"day={one.Day:0.0}", .. words]));
        foreach (var row in rows) Console.Write(row);
    }

    /// <summary>Plays a place in a process of its own, and returns its row.</summary>
    static string Play(string[] words)
    {
        using var trial = Process.Start(new ProcessStartInfo("dotnet", [typeof(Survey).Assembly.Location, "row", .. words]) { RedirectStandardOutput = true })!;
        return trial.StandardOutput.ReadToEnd();
    }

    /// <summary>Sums up all tries of a place in a row below <see cref="Head"/>.</summary>
    public static string Row(string place, float day, List<Outcome> tries, string fights)
    {
        var lost = tries.Where(static one => !one.IsWon).GroupBy(static one => (one.Stages, one.End)).OrderBy(static group => group.Key)
            .Select(static group => (group.Key.Stages > 0 ? $"{group.Key.Stages + 1} " : "")
                + group.Key.End + (group.Count() > 1 ? $" x{group.Count()}" : ""));
        return $"| {place} | {day} | {Won(place, tries)} | "
            + $"{tries.Average(static one => one.Minutes):0.0} | {string.Join(", ", lost)} | {fights} |";
    }

    /// <summary>The won tries; in towers the won floors, since players continue a lost climb at the same floor.</summary>
    static string Won(string place, List<Outcome> tries)
    {
        var won = tries.Count(static one => one.IsWon);
        if (!place.StartsWith("tower")) return $"{won} of {tries.Count}";
        var floors = tries.Sum(static one => one.Stages);
        return $"{floors} of {floors + tries.Count - won} floors";
    }
}
