using Engine;
using Game.Core.Registry;
using Game.Journey.Battlefield.Maps;
using Game.Journey.Campaign.Stage;
using Game.Journey.DungeonModes;

namespace Game.Journey.Dungeon.Run;

/// <summary>
/// Decides on which of the dungeon's maps each stage is played, and with which set of platforms and props. The map changes after
/// each fountain, and has other sets when it comes again. Towers are the same in every climb.
/// </summary>
/// <param name="drawn">
/// The set of each stage, from the run's record. Null in towers and older records, which use the sets in their order.
/// </param>
sealed class Route(DungeonModeDataSO dungeon, int[]? drawn)
{
    const int SwapAttempts = 500;   // to improve the random order of a map's sets

    /// <summary>The group of sets that a tower uses on the first, second, third and fourth visit to the same map.</summary>
    static readonly int[] towerVisits = [0, 1, 2, 1];

    readonly int stages = SheetDataManager.Instance.dungeonMapData.GetTotalLevel(dungeon.id);   // number of the dungeon's stages
    readonly int mapCount = Math.Max(1, dungeon.mapCount);

    /// <summary>
    /// The number of stages from one fountain to the next, after which the map changes. Towers have no fountains, but the same
    /// number.
    /// </summary>
    readonly int stagesPerMap = Math.Max(1, SheetDataManager.Instance.dungeonMapData.GetFountainStage(dungeon.id));

    bool IsHoliday => !dungeon.isTower && dungeon.id >= DungeonGroupSaveData.FirstEventDungeon;

    /// <summary>
    /// The index of the first map. Towers must end on their last one, the roof. Two dungeons that share their maps begin on
    /// different ones.
    /// </summary>
    int FirstMap =>
        dungeon.isTower ? mapCount - stages / stagesPerMap % mapCount
        : IsHoliday || drawn == null ? 0
        : dungeon.id % 2;

    /// <summary>The index of a stage's map.</summary>
    public int MapOf(int stage) => (stage / stagesPerMap + FirstMap) % mapCount;

    /// <summary>The index of a stage's set among those of its map.</summary>
    public int SetOf(int stage) => drawn != null && stage < drawn.Length ? drawn[stage] : SetInOrder(stage);

    /// <summary>The set of a stage if all sets are used in their order.</summary>
    int SetInOrder(int stage)
    {
        var visit = stage / (stagesPerMap * mapCount);
        return (dungeon.isTower ? towerVisits[visit % towerVisits.Length] : visit) * stagesPerMap + stage % stagesPerMap;
    }

    /// <summary>
    /// Chooses the sets of a new run at random; null for towers. Boss stages, before each fountain, keep theirs. As few
    /// consecutive stages as possible look alike, and no map begins with the same set as in the last run. Runs of holiday
    /// dungeons are too short for that, so they use a completely different group of sets each time.
    /// </summary>
    public static int[]? DrawSets(DungeonModeDataSO dungeon, int[]? last)
    {
        if (dungeon.isTower) return null;
        var plain = new Route(dungeon, drawn: null);
        var first = plain.IsHoliday && last is [var former, ..] && former < plain.stagesPerMap ? plain.stagesPerMap : 0;
        int[] sets = [.. Enumerable.Range(0, plain.stages).Select(stage => first + plain.SetInOrder(stage))];
        var route = new Route(dungeon, sets);
        for (var place = 0; place < route.mapCount; place++) route.DistributeSets(place, last);
        return sets;
    }

    /// <summary>Distributes a map's sets to its stages at random, then repeatedly swaps two if the result is not worse.</summary>
    /// <param name="place">The index of the map.</param>
    /// <param name="last">The sets of the last run; null if there was none.</param>
    void DistributeSets(int place, int[]? last)
    {
        var (sets, profiles) = (drawn!, GroundProfile.Of(CampaignMapBuilder.MapOf(dungeon.id + 1, place)));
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
