using Game.Core.Data.Remote;
using Game.Journey.Dungeon;
using Game.Journey.Dungeon.Run;
using Game.Shell.Features;

namespace Game.Journey.DungeonModes;

/// <summary>A run in a dungeon that can only be played during a holiday.</summary>
public sealed class HolidayRun(DungeonModeDataSO dungeon) : DungeonRun(dungeon)
{
    public override string? AnnouncedName => Dungeon.holiday == HolidayEventType.Halloween ? Dungeon.Name : null;

    public override Route RouteWith(int[]? sets) => new HolidayRoute(Dungeon, sets);

    /// <summary>Unlocks the holiday's next dungeon.</summary>
    public override void UnlockNext() => Save.UnlockDungeon(Dungeon.id + 1);

    public override Door Screen => Door.Parse("HolidayEvent");
}

/// <summary>Holiday dungeons are too short to vary single stages, so each run uses a completely different group of sets.</summary>
sealed class HolidayRoute(DungeonModeDataSO dungeon, int[]? sets) : Route(dungeon, sets)
{
    protected override int FirstMap => 0;

    /// <summary>The first or the second group of sets, whichever the last run did not use.</summary>
    protected override int FirstGroup(int[]? last) => last is [var former, ..] && former < stagesPerMap ? 1 : 0;
}
