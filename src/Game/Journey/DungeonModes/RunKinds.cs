using Engine.Objects;
using Game.Core.Data.Remote;
using Game.Core.Registry;
using Game.Journey.Dungeon;
using Game.Journey.Dungeon.Run;
using Game.Journey.DungeonModes.Challenges;
using Game.Journey.DungeonModes.Tower;

namespace Game.Journey.DungeonModes;

/// <summary>Knows all kinds of runs. Part of the dungeons' scene.</summary>
public sealed class RunKinds : Component, IRunKinds
{
    RunKind IRunKinds.Of(int dungeon, int tier) => Of(dungeon, tier);

    /// <summary>The kind of a run in a dungeon, or under the rules of a challenge tier.</summary>
    public static RunKind Of(int id, int tier = BattleDungeonController.NoChallenge)
    {
        var dungeon = SheetDataManager.Instance.dungeonDataDict[id];
        return tier != BattleDungeonController.NoChallenge ? new ChallengeRun(dungeon, tier)
            : dungeon.isTower ? new TowerClimb(dungeon)
            : dungeon.holiday != HolidayEventType.Default ? new HolidayRun(dungeon)
            : new DungeonRun(dungeon);
    }
}
