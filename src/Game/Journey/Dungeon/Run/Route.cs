using Engine;
using Game.Core.Registry;
using Game.Journey.DungeonModes;

namespace Game.Journey.Dungeon.Run;

/// <summary>
/// Where a run leads: in which of the dungeon's places each stage is played, and which of its sets stands there. The place
/// changes after each fountain, and shows other sets when it comes again. Towers are the same in every climb.
/// </summary>
/// <param name="drawn">The set of each stage, from the run's record. Older records have none and keep the order of the maps.</param>
sealed class Route(DungeonModeDataSO dungeon, int[]? drawn)
{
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
    /// Five sets of a map share much of their ground. So each stage takes its set from another five than its neighbours do;
    /// only those before a fountain, where bosses come, keep their own.
    /// </summary>
    int TakesFrom(int stage)
    {
        var round = period * places;
        var whole = stages - stages % round;
        return stage < whole ? (stage + (period - 1 - stage % period) * round) % whole : stage;
    }

    /// <summary>
    /// Draws the sets of a new run. Nowhere does it begin as the last run did; a festival's, too short for a place to come
    /// twice, has other sets altogether.
    /// </summary>
    public static int[]? Draw(DungeonModeDataSO dungeon, int[]? last)
    {
        if (dungeon.isTower) return null;
        var plain = new Route(dungeon, drawn: null);
        var (period, first) = (plain.period, plain.IsFestival && last is [var former, ..] && former < plain.period ? plain.period : 0);
        int[] sets = [.. Enumerable.Range(0, plain.stages).Select(stage => first + plain.SetOnMap(stage))];
        for (var begin = 0; begin + period <= sets.Length; begin += period)
        {
            var free = sets.AsSpan(plain.TakesFrom(begin), period - 1);
            do Dice.Source.Shuffle(free);
            while (free.Length > 1 && free[0] == last?.ElementAtOrDefault(begin));
        }
        return [.. sets.Select((_, stage) => sets[plain.TakesFrom(stage)])];
    }
}
