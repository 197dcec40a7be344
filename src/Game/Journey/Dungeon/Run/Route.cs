using Engine;
using Game.Core.Registry;
using Game.Journey.Battlefield.Maps;
using Game.Journey.Campaign.Stage;
using Game.Journey.DungeonModes;

namespace Game.Journey.Dungeon.Run;

/// <summary>
/// Where a run leads: in which of the dungeon's places each stage is played, and which of its sets stands there. The place
/// changes after each fountain, and shows other sets when it comes again. Towers are the same in every climb.
/// </summary>
/// <param name="drawn">The set of each stage, from the run's record. Older records have none and keep the order of the maps.</param>
sealed class Route(DungeonModeDataSO dungeon, int[]? drawn)
{
    const int Exchanges = 500;

    /// <summary>From a tower's halls to the clouds, and back.</summary>
    static readonly int[] towerVisits = [0, 1, 2, 1];

    readonly int stages = SheetDataManager.Instance.dungeonMapData.GetTotalLevel(dungeon.id);
    readonly int places = Math.Max(1, dungeon.mapCount);

    /// <summary>Stages from fountain to fountain; towers have none, but change their place as often.</summary>
    readonly int period = Math.Max(1, SheetDataManager.Instance.dungeonMapData.GetFountainStage(dungeon.id));

    bool IsFestival => !dungeon.isTower && dungeon.id >= DungeonGroupSaveData.FirstEventDungeon;

    /// <summary>A tower ends on the roof, its last place. Of two dungeons in one country the second begins where the first one comes later.</summary>
    int FirstPlace =>
        dungeon.isTower ? places - stages / period % places
        : IsFestival || drawn == null ? 0
        : dungeon.id % 2;

    public int PlaceOf(int stage) => (stage / period + FirstPlace) % places;

    public int SetOf(int stage) => drawn != null && stage < drawn.Length ? drawn[stage] : SetOnMap(stage);

    int SetOnMap(int stage)
    {
        var visit = stage / (period * places);
        return (dungeon.isTower ? towerVisits[visit % towerVisits.Length] : visit) * period + stage % period;
    }

    /// <summary>
    /// Draws the sets of a new run. Bosses, before a fountain, keep theirs; the others are dealt so that as few neighbours as
    /// can be look alike, and that nowhere it begins as the last run did. A festival's run, too short for a place to come
    /// twice, has other sets altogether.
    /// </summary>
    public static int[]? Draw(DungeonModeDataSO dungeon, int[]? last)
    {
        if (dungeon.isTower) return null;
        var plain = new Route(dungeon, drawn: null);
        var first = plain.IsFestival && last is [var former, ..] && former < plain.period ? plain.period : 0;
        int[] sets = [.. Enumerable.Range(0, plain.stages).Select(stage => first + plain.SetOnMap(stage))];
        var route = new Route(dungeon, sets);
        for (var place = 0; place < route.places; place++) route.Deal(place, last);
        return sets;
    }

    /// <summary>Shuffles a place's sets, then exchanges two at a time wherever that is no worse.</summary>
    void Deal(int place, int[]? last)
    {
        var (sets, skylines) = (drawn!, Skyline.Of(CampaignMapBuilder.PlaceOf(dungeon.id + 1, place)));
        int[] free = [.. Enumerable.Range(0, stages - 1).Where(stage => PlaceOf(stage) == place && (stage + 1) % period != 0)];
        int[] dealt = [.. free.Select(stage => sets[stage])];
        Dice.Source.Shuffle(dealt);
        foreach (var (stage, set) in free.Zip(dealt)) sets[stage] = set;

        var faults = free.Sum(Faults);
        for (var i = 0; i < Exchanges; i++)
        {
            var (one, other) = (Dice.Pick(free), Dice.Pick(free));
            (sets[one], sets[other]) = (sets[other], sets[one]);
            var now = free.Sum(Faults);
            if (now <= faults) faults = now;
            else (sets[one], sets[other]) = (sets[other], sets[one]);
        }

        // Beginning as the last run did is worse than any likeness.
        int Faults(int stage) =>
            (skylines[sets[stage]].IsLike(skylines[sets[stage + 1]]) ? 1 : 0)
            + (stage % period == 0 && sets[stage] == last?.ElementAtOrDefault(stage) ? stages : 0);
    }
}
