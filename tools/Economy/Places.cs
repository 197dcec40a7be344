using Game.Core.Data;
using Game.Core.Registry;
using Game.Fight.Combat.Damage;
using Game.Fight.Enemies;
using Game.Journey.Campaign;
using Game.Journey.Dungeon;
using Game.Journey.DungeonModes;

namespace Economy;

/// <summary>A level, a stage of a dungeon or a floor of the tower.</summary>
/// <param name="Enemies">Id, level and average number of each kind of enemy.</param>
/// <param name="Pay">The rewards for each win.</param>
/// <param name="First">Additional rewards for the first win.</param>
sealed record Place(string Name, (int Enemy, int Level, double Amount)[] Enemies, Bundle Pay, Bundle First)
{
    /// <summary>How many times a hunter would lose all health if enemies hit once for each hit they take.</summary>
    /// <param name="moreLevels">Added to the enemies' levels.</param>
    public double Danger(in Strength strength, int moreLevels = 0)
    {
        var total = 0.0;
        foreach (var (kind, level, amount) in Enemies)
        {
            var enemy = SheetDataManager.Instance.dataStat.Get(kind, level + moreLevels);
            total += amount * enemy.hp * DamageCalculator.DefenceDivisor(enemy.def) / strength.HitDamage * enemy.atk / strength.DefenceFactor / strength.Health;
        }
        return total;
    }
}

/// <summary>All levels, stages and floors, in the order in which players reach them.</summary>
static class Places
{
    static SheetDataManager Tables => SheetDataManager.Instance;

    public static Place[] Campaign() =>
    [
        .. from chapter in Tables.chapterData.chapterInfos
           from episode in chapter.episodes
           from level in episode.levels
           select new Place($"{chapter.chapter}-{episode.episode}-{level.level}", Enemies(level.arenas, 1, enemyLevel: null),
               new Bundle(level.clearRewardPackages.Select(ToReward)), new Bundle(level.starRewardPackages.Concat(level.chestRewardPackages).Select(ToReward))),
    ];

    static RewardInfo ToReward(RewardPackage line) => new(line.item.id, line.amount);

    /// <summary>The stages of each dungeon. The last one includes the rewards for the first clear.</summary>
    public static Place[][] Dungeons() => [.. Enumerable.Range(0, Tables.dungeonMapData.totalDungeon).Select(static id => Stages(id, isTower: false))];

    /// <summary>The floors of all towers, one after another.</summary>
    public static Place[] Tower() => [.. Enumerable.Range(TowerSaveData.FirstTower, TowerSaveData.Towers).SelectMany(static id => Stages(id, isTower: true))];

    /// <summary>The stages of a dungeon, or the floors of a tower.</summary>
    static Place[] Stages(int id, bool isTower)
    {
        var dungeon = Tables.dungeonMapData.dungeonStageData[id];
        return
        [
            .. dungeon.stages.Select((stage, number) =>
            {
                var groups = Tables.dungeonMapData.GetConfig(stage.difficulty, isTower).configs;
                var arenas = groups.SelectMany(static group => group.configs).ToList();
                return new Place($"{number + 1}", Enemies(arenas, arenas.Count, stage.enemyLevel), new Bundle(dungeon.rewardData[number].rewardInfos),
                    new Bundle(number + 1 == dungeon.stages.Count ? dungeon.clearRewards : []));
            }),
        ];
    }

    /// <summary>The average number of each kind of enemy, if one of <paramref name="outOf"/> arenas is played.</summary>
    /// <param name="enemyLevel">The level of all enemies. Null: as in the arenas.</param>
    static (int, int, double)[] Enemies(IEnumerable<CampaignLevel.LevelArena> arenas, int outOf, int? enemyLevel) =>
    [
        .. arenas.SelectMany(static arena => arena.waves).SelectMany(static wave => wave.spawns).SelectMany(static point => point.enemies)
            .GroupBy(enemy => (enemy.enemyId, Level: enemyLevel ?? enemy.enemyLevel))
            .Select(kind => (kind.Key.enemyId, kind.Key.Level, kind.Sum(static enemy => enemy.amount) / (double)outOf)),
    ];
}
