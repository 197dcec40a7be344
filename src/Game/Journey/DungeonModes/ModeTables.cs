using Game.Core.Registry;
using Game.Journey.Dungeon.Rules;
using Game.Journey.DungeonModes.Challenges;

namespace Game.Journey.DungeonModes;

/// <summary>The tables of the dungeon modes, as properties of <see cref="SheetDataManager"/>.</summary>
public static class ModeTables
{
    extension(SheetDataManager tables)
    {
        public ChallengeDungeonDataSO challengeDungeonDataSO => tables.Table<ChallengeDungeonDataSO>();

        /// <summary>A template of each kind of challenge, in the order of their ids.</summary>
        public List<DungeonChallengeDataSO> dungeonChallengeDataSO => tables.Table<ChallengeCollection>().challenges;
    }
}
