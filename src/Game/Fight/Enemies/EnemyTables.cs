using Game.Core.Registry;
using Game.Fight.Enemies.Moves;

namespace Game.Fight.Enemies;

/// <summary>The tables of enemies and their moves, as properties of <see cref="SheetDataManager"/>.</summary>
public static class EnemyTables
{
    extension(SheetDataManager tables)
    {
        public DungeonEnemyStatDataSO dataStat => tables.Table<DungeonEnemyStatDataSO>();
        public EnemyAttackDataHolder enemyAttackHolder => tables.Table<EnemyAttackDataHolder>();
    }
}
