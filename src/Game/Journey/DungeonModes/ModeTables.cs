using Game.Core.Registry;
using Game.Journey.DungeonModes.Challenges;

namespace Game.Journey.DungeonModes;

/// <summary>What the ways to play a dungeon read.</summary>
public static class ModeTables
{
    extension(SheetDataManager tables)
    {
        public ChallengeDungeonDataSO challengeDungeonDataSO => tables.Table<ChallengeDungeonDataSO>();

        /// <summary>A template of each kind of challenge, by its id.</summary>
        public List<DungeonChallengeDataSO> dungeonChallengeDataSO => tables.Table<ChallengeCollection>().challenges;
    }
}
