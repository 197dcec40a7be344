using System.Collections.Concurrent;
using System.Diagnostics;
using Game.Core.Registry;
using Game.Journey.Campaign;
using Game.Journey.DungeonModes;

namespace Trials;

/// <summary>
/// Levels, dungeons and towers, each played on the day on which a typical player comes there: a row each.
/// The game fills its process, so every row has one of its own.
/// </summary>
static class Survey
{
    /// <summary>When somebody has won a chapter, or none; when a dungeon or tower is due.</summary>
    static readonly float[] chapters = [0, 1, 5, 10], dungeons = [1, 3, 6, 10, 15, 21, 28, 50, 80, 97], towers = [14, 30, 90];

    public const string Head = "| Place | Day | Won | Minutes | Lost at | Fights |\n|---|---|---|---|---|---|";

    /// <param name="parts">What places begin with, "2-1" or "tower". None: all.</param>
    public static IEnumerable<(string Place, float Day)> Places(string[] parts)
    {
        var levels = SheetDataManager.Instance.chapterData.chapterInfos.SelectMany(static (chapter, number) =>
        {
            var all = (from episode in chapter.episodes from level in episode.levels select $"{chapter.chapter}-{episode.episode}-{level.level}").ToList();
            return all.Select((name, index) => (Place: name, Day: float.Lerp(chapters[number], chapters[number + 1], (index + 1f) / all.Count)));
        });
        return levels.Concat(dungeons.Select(static (day, id) => ($"dungeon {id}", day))).Concat(towers.Select(static (day, id) => ($"tower {id}", day)))
            .Where(one => parts.Length == 0 || parts.Any(one.Item1.StartsWith));
    }

    /// <summary>What other trials call that place.</summary>
    public static string Key(string place)
    {
        var number = place.Split(' ')[^1];
        return place.StartsWith("tower") ? $"{TowerSaveData.FirstTower + int.Parse(number)}" : number;
    }

    /// <summary>Plays so many places at once and prints their rows in order.</summary>
    /// <param name="words">More words for each trial. Its day is ours, unless they name another one.</param>
    public static void Print(IEnumerable<(string Place, float Day)> places, int atOnce, string[] words)
    {
        Console.WriteLine(Head);
        var rows = Partitioner.Create(places, EnumerablePartitionerOptions.NoBuffering)
            .AsParallel().AsOrdered().WithDegreeOfParallelism(atOnce).WithMergeOptions(ParallelMergeOptions.NotBuffered)
            .Select(one => Play([one.Place, $"day={one.Day:0.0}", .. words]));
        foreach (var row in rows) Console.Write(row);
    }

    static string Play(string[] words)
    {
        using var trial = Process.Start(new ProcessStartInfo(Environment.ProcessPath!, ["row", .. words]) { RedirectStandardOutput = true })!;
        return trial.StandardOutput.ReadToEnd();
    }

    public static string Row(string place, float day, List<Outcome> tries, string fights)
    {
        var lost = tries.Where(static one => !one.IsWon).GroupBy(static one => (one.Stages, one.End)).OrderBy(static group => group.Key)
            .Select(static group => (group.Key.Stages > 0 ? $"{group.Key.Stages + 1} " : "")
                + group.Key.End + (group.Count() > 1 ? $" x{group.Count()}" : ""));
        return $"| {place} | {day} | {tries.Count(static one => one.IsWon)} of {tries.Count} | "
            + $"{tries.Average(static one => one.Minutes):0.0} | {string.Join(", ", lost)} | {fights} |";
    }
}
