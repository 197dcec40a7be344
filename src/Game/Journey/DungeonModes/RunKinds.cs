using Engine.Objects;
using Game.Core.Data.Remote;
using Game.Journey.Dungeon;
using Game.Journey.Dungeon.Run;
using Game.Journey.DungeonModes.Challenges;
using Game.Journey.DungeonModes.Tower;

namespace Game.Journey.DungeonModes;

/// <summary>Knows all kinds of runs. Part of the dungeons' scene.</summary>
public sealed class RunKinds : Component, IRunKinds
{
    public RunKind Of(DungeonModeDataSO dungeon, int tier) =>
        tier != BattleDungeonController.NoChallenge ? new ChallengeRun(dungeon, tier)
        : dungeon.isTower ? new TowerClimb(dungeon)
        : dungeon.holiday != HolidayEventType.Default ? new HolidayRun(dungeon)
        : new DungeonRun(dungeon);
}
