using Game.Core.Data;
using Game.Core.Registry;
using Game.Fight.Combat.Damage;
using Game.Fight.Moves;

namespace ContentBuilder.Tables;

/// <summary>Moves and skills of the hunters.</summary>
static class HunterChecks
{
    const int HighestAccountLevel = 70, FirstMoveRow = 5;

    public static void Run(TableFolder tables, SheetDataManager data)
    {
        CheckWeapon(tables, data, WeaponName.katana, moveTab: 8, firstSkill: 2);
        CheckWeapon(tables, data, WeaponName.bow, moveTab: 9, firstSkill: 5);
        CheckUpgrades(tables, data);

        var arrows = tables.Rows("dataPlayerConfig", 5).Skip(1).FirstOrDefault(static row => row.IsBlank(9));
        if (arrows != null) tables.Problem(arrows, 9, "every level needs its number of arrows");
        foreach (var row in tables.Rows("dataPlayerConfig", 6).Skip(1))
            tables.Require(row[4].Split(';').Contains("2"), row, 4, "fire pits burn only through effect 2");
    }

    static void CheckWeapon(TableFolder tables, SheetDataManager data, WeaponName weapon, int moveTab, int firstSkill)
    {
        var set = data.hunterMoves.Of(weapon);
        var moves = set.listAttacks.Concat(set.listJumpAttacks).ToList();
        tables.RequireRows("dataGameInfo", moveTab, FirstMoveRow + moves.Count);
        foreach (var (index, move) in moves.Index()) CheckHits(tables, tables.Rows("dataGameInfo", moveTab)[FirstMoveRow + index], 1, 5, move.listHits);

        foreach (var (skill, levels) in set.listSkills.Select(static (skill, index) => (index, skill.listSkillInfos)))
        {
            tables.RequireRows("dataPlayerConfig", firstSkill + skill, data.gameInfo.skillUpgradeInfos[skill].list.Count + 1);
            foreach (var level in levels)
            {
                var row = tables.Rows("dataPlayerConfig", firstSkill + skill)[level.level];
                tables.Require(row[0] == level.level.ToString(), row, 0, $"this row is level {level.level}");
                CheckHits(tables, row, 1, 4, level.listHits);
            }
        }
    }

    static void CheckHits(TableFolder tables, RowData row, int damage, int effects, List<ComboHit> hits)
    {
        tables.Require(row[damage].Split(' ').Length == hits.Count, row, damage, $"{hits.Count} hits need as many numbers, separated by single blanks");
        foreach (var effect in hits.SelectMany(static hit => hit.listEffects))
        {
            tables.Require(Enum.IsDefined(effect.statusEffectName), row, effects, $"there is no effect {(int)effect.statusEffectName}");
            tables.Require(effect.statusEffectName != BattleEffectType.Burn || effect.timeDelayBetweetTwoTime > 0, row, effects + 3, "a burn needs its tick in seconds");
        }
    }

    static void CheckUpgrades(TableFolder tables, SheetDataManager data)
    {
        foreach (var (skill, upgrades) in data.gameInfo.skillUpgradeInfos.Index())
            foreach (var (index, level) in upgrades.list.Index())
            {
                var row = tables.Rows("dataPlayerConfig", 1)[index + 2];
                var before = index == 0 ? 0 : upgrades.list[index - 1].levelRequirement;
                tables.Require(level.level == index + 1, row, 3 * skill, $"this row is level {index + 1}");
                tables.Require(level.levelRequirement > before && level.levelRequirement <= HighestAccountLevel, row, 3 * skill + 1, $"account levels rise, up to {HighestAccountLevel}");
                tables.Require(index == 0 || level.cost >= 1, row, 3 * skill + 2, "only the first level is a gift");
            }
        tables.Require(data.gameInfo.skillUpgradeInfos[0].list[0].levelRequirement == 1, tables.Rows("dataPlayerConfig", 1)[2], 1, "a new player has the first skill");
    }
}
