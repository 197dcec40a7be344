using Engine;
using Game.Core.Registry;
using Game.Journey.Battlefield.Maps;
using Game.Journey.Campaign.Stage;

namespace Game.Journey.Dungeon.Run;

/// <summary>
/// Decides on which of the dungeon's maps each stage is played, and with which set of platforms and props. The map changes after
/// each fountain, and has other sets when it comes again.
/// </summary>
/// <param name="sets">The set of each stage, from the run's record. Null in older records, which use the sets in their order.</param>
public class Route(DungeonModeDataSO dungeon, int[]? sets)
{
    const int SwapAttempts = 500;   // to improve the random order of a map's sets

    protected readonly int stages = SheetDataManager.Instance.dungeonMapData.GetTotalLevel(dungeon.id);   // number of the dungeon's stages
    protected readonly int mapCount = Math.Max(1, dungeon.mapCount);

    /// <summary>The number of stages from one fountain to the next, after which the map changes.</summary>
    protected readonly int stagesPerMap = Math.Max(1, SheetDataManager.Instance.dungeonMapData.GetFountainStage(dungeon.id));

    /// <summary>The index of the first map. Two dungeons that share their maps begin on different ones.</summary>
    protected virtual int FirstMap => sets == null ? 0 : dungeon.id % 2;

    /// <summary>The group of sets that is used on a visit to a map, both counted from 0.</summary>
    protected virtual int GroupOf(int visit) => visit;

    /// <summary>The group of sets with which a new run begins.</summary>
    /// <param name="last">The sets of the last run; null if there was none.</param>
    protected virtual int FirstGroup(int[]? last) => 0;

    /// <summary>The index of a stage's map.</summary>
    public int MapOf(int stage) => (stage / stagesPerMap + FirstMap) % mapCount;

    /// <summary>The index of a stage's set among those of its map.</summary>
    public int SetOf(int stage) => sets != null && stage < sets.Length ? sets[stage] : SetInOrder(stage);

    /// <summary>The set of a stage if all sets are used in their order.</summary>
    int SetInOrder(int stage) => GroupOf(stage / (stagesPerMap * mapCount)) * stagesPerMap + stage % stagesPerMap;

    /// <summary>
    /// Chooses the sets of a new run at random, and returns them for its record. Boss stages, before each fountain, keep theirs.
    /// As few consecutive stages as possible look alike, and no map begins with the same set as in the last run.
    /// </summary>
    /// <param name="last">The sets of the last run; null if there was none.</param>
    public virtual int[]? DrawSets(int[]? last)
    {
        var first = FirstGroup(last) * stagesPerMap;
        sets = [.. Enumerable.Range(0, stages).Select(stage => first + SetInOrder(stage))];
        for (var place = 0; place < mapCount; place++) DistributeSets(sets, place, last);
        return sets;
    }

    /// <summary>Distributes a map's sets to its stages at random, then repeatedly swaps two if the result is not worse.</summary>
    /// <param name="place">The index of the map.</param>
    /// <param name="last">The sets of the last run; null if there was none.</param>
    void DistributeSets(int[] sets, int place, int[]? last)
    {
        var profiles = GroundProfile.Of(CampaignMapBuilder.MapOf(dungeon.id + 1, place));
        var areSimilar = Array.ConvertAll(profiles, one => Array.ConvertAll(profiles, one.IsSimilarTo));   // compared once, not in each attempt
        int[] free = [.. Enumerable.Range(0, stages - 1).Where(stage => MapOf(stage) == place && (stage + 1) % stagesPerMap != 0)];
        int[] dealt = [.. free.Select(stage => sets[stage])];
        Dice.Source.Shuffle(dealt);
        foreach (var (stage, set) in free.Zip(dealt)) sets[stage] = set;

        var faults = free.Sum(Faults);
        for (var i = 0; i < SwapAttempts; i++)
        {
            var (one, other) = (Dice.Pick(free), Dice.Pick(free));
            (sets[one], sets[other]) = (sets[other], sets[one]);
            var now = free.Sum(Faults);
            if (now <= faults) faults = now;
            else (sets[one], sets[other]) = (sets[other], sets[one]);
        }

        // Similar neighbours count 1; beginning like the last run counts more than all of them.
        int Faults(int stage) =>
            (areSimilar[sets[stage]][sets[stage + 1]] ? 1 : 0)
            + (stage % stagesPerMap == 0 && sets[stage] == last?.ElementAtOrDefault(stage) ? stages : 0);
    }
}
