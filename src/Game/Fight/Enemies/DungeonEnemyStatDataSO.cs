using Game.Core.Data;
using Game.Core.Registry;
using Game.Fight.Combat.Fighters;

namespace Game.Fight.Enemies;

/// <summary>An enemy's stats at level 1, and its gains per level for each bracket of 25 levels.</summary>
public sealed record EnemyStatData(BaseStatData baseStat, List<EnemyStatIncreasementData> increasementData);

/// <summary>The stats of every enemy at every level.</summary>
public sealed class DungeonEnemyStatDataSO : TableData
{
    public const int LevelsPerBracket = 25;

    /// <summary>Entry i is the enemy with id i + 1.</summary>
    public List<EnemyStatData> stats = [];

    /// <summary>
    /// Returns a new object, which the caller may change. Level 0 is the tutorial's dummy, whatever the id. Levels beyond the
    /// table use the last bracket.
    /// </summary>
    public BaseStatData Get(int id, int level)
    {
        if (level == 0) return new BaseStatData { id = 1, hp = 250, def = 20, knockBackHp = 100, moveSpeed = 7 };

        var enemy = stats[id - 1];
        var scaled = enemy.baseStat.Copy();
        scaled.Apply(level, enemy.increasementData[Math.Min((level - 1) / LevelsPerBracket, enemy.increasementData.Count - 1)]);
        return scaled;
    }

    protected internal override void Read(Spreadsheets sheets) =>
        stats = [.. Tables.enemyAttackHolder.listEnemyAttackDatas.Select(one => ReadEnemy(sheets.Tab($"dataEnemyConfig/{one.enemyName}"), one.enemy.id))];

    /// <summary>Reads an enemy's tab: the first row has the stats at level 1, and each row the gains of one bracket.</summary>
    internal static EnemyStatData ReadEnemy(GSheetData tab, int id) => new(ReadBaseStats(tab[1], id), [.. tab.Rows.Select(ReadGains)]);

    static BaseStatData ReadBaseStats(RowData row, int id) => new()
    {
        id = id,
        atk = row.Int("attack"), hp = row.Int("health"), def = row.Int("defence"),
        critRate = row.Dec("crit chance %"), critDamage = row.Dec("crit damage %"),
        knockBackHp = row.Int("poise % of health"),
        moveSpeed = row.Dec("units per second"),
        increaseDmgBehind = row.Int("% more from behind", whenBlank: 0), reduceDmg = row.Int("% less from the front", whenBlank: 0),
    };

    static EnemyStatIncreasementData ReadGains(RowData row) => new(row.Int("attack per level"), row.Int("health per level"), row.Int("defence per level"));
}
