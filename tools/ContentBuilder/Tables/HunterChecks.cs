/*
 * Checks the hunters' tables against the moves, skills and upgrade steps in SheetDataManager.
 * CheckMovesAndSkills runs once per weapon and matches table rows with moves and skill levels by
 * position, so their order is part of the format. It passes each pair to CheckHits, which compares
 * the row with the hits built for it. CheckSkillUpgrades then tests the account levels and coins
 * that each skill level asks for.
 */
using Game.Core.Data;
using Game.Core.Registry;
using Game.Fight.Combat.Attacks;
using Game.Fight.Combat.Damage;
using Game.Fight.Hunters.Moves;

namespace ContentBuilder.Tables;

/// <summary>Checks the hunters' stats, moves and skills.</summary>
static class HunterChecks
{
    const int HighestAccountLevel = 70;
    const string Sheet = "dataPlayerConfig";   // a table
    const string Damage = "damage %";   // the heading of a column in several tables

    public static void Run(TableFolder tables, SheetDataManager data)
    {
        CheckMovesAndSkills(tables, data, WeaponName.katana);
        CheckMovesAndSkills(tables, data, WeaponName.bow);
        CheckSkillUpgrades(tables, data);
        foreach (var row in tables.Rows(Sheet + "/hunters"))
            foreach (var what in (string[])["attack", "health", "poise"])
                tables.Require(row.Int(what) >= 1, row, what, "must be 1 or more");
        // Experience is only checked in the first row below the headings, unlike attack, health
        // and poise, which are checked in each row.
        var hunter = tables.Tab(Sheet + "/hunters")[1];
        tables.Require(hunter.Int("exp base") >= 1, hunter, "exp base", "must be 1 or more");
        tables.Require(hunter.Dec("exp growth") >= 1, hunter, "exp growth", "must be 1 or more, so that levels never need less experience than the one before");

        foreach (var row in tables.Rows(Sheet + "/bow-1-stream"))
            tables.Require(!row.IsBlank("arrows"), row, "arrows", "must not be blank");
        // The cell is split before the search, so "1;2" passes, while "12" does not count as
        // containing 2.
        foreach (var row in tables.Rows(Sheet + "/bow-2-pits"))
            tables.Require(row["effect kinds"].Split(';').Contains("2"), row, "effect kinds", "must contain 2, or fire pits do not burn");
    }

    static void CheckMovesAndSkills(TableFolder tables, SheetDataManager data, WeaponName weapon)
    {
        var set = data.hunterMoves.Of(weapon);
        // The tab must list the ground attacks first and the jump attacks after them, because rows
        // are matched with this joined list by position.
        var moves = set.listAttacks.Concat(set.listJumpAttacks).ToList();
        // Zip stops at the shorter side without a word, so the number of rows is checked
        // separately.
        tables.RequireRows("dataGameInfo/" + set.tab, moves.Count);
        foreach (var (move, row) in moves.Zip(tables.Rows("dataGameInfo/" + set.tab))) CheckHits(tables, row, move.listHits);

        foreach (var (index, skill) in set.listSkills.Index())
        {
            // A skill needs one row for each of its upgrade steps. The skill's place in the
            // weapon's list selects those steps, so both weapons must list their skills in the
            // same order as skillUpgradeInfos.
            tables.RequireRows($"{Sheet}/{skill.tab}", data.gameInfo.skillUpgradeInfos[index].list.Count);
            foreach (var (level, row) in skill.listSkillInfos.Zip(tables.Rows($"{Sheet}/{skill.tab}")))
            {
                tables.Require(row.Int("level") == level.level, row, "level", $"must be {level.level}");
                CheckHits(tables, row, level.listHits);
            }
        }
    }

    /// <summary>Checks damage and effects of the hits in a row.</summary>
    static void CheckHits(TableFolder tables, RowData row, List<ComboHit> hits)
    {
        // Splitting keeps empty parts, so a double blank counts as an extra number: "40  60" gives
        // three parts and fails for two hits.
        tables.Require(row[Damage].Split(' ').Length == hits.Count, row, Damage, $"must be {hits.Count} numbers, one per hit, separated by single blanks");
        foreach (var effect in hits.SelectMany(static hit => hit.listEffects))
        {
            tables.Require(PlayerEffectHandler.IsHitEffect(effect.statusEffectName), row, "effect kinds",
                $"hits cannot have effect {(int)effect.statusEffectName}");
            // Only a burn needs a time above 0 between ticks; other effects pass with any value.
            tables.Require(effect.statusEffectName != BattleEffectType.Burn || effect.timeDelayBetweetTwoTime > 0, row, "effect kinds",
                "a burn needs the seconds between two ticks");
        }
    }

    static void CheckSkillUpgrades(TableFolder tables, SheetDataManager data)
    {
        foreach (var row in tables.Rows(Sheet + "/skill-upgrades"))
        {
            // Rows are numbered from 1 below the headings, so the level must equal the row's own
            // number.
            tables.Require(row.Int("level") == row.Number, row, "level", $"must be {row.Number}");
            // The order of these names must match skillUpgradeInfos, since place is the index into
            // it.
            foreach (var (place, skill) in new[] { "skill 1", "skill 2", "ultimate" }.Index())
            {
                var (heading, steps) = (skill + " from account level", data.gameInfo.skillUpgradeInfos[place].list);
                // The steps start at index 0 and the rows at 1, so row 3 compares itself with
                // steps[1], the step of row 2. The first row has none before it and uses 0.
                var before = row.Number == 1 ? 0 : steps[row.Number - 2].levelRequirement;
                tables.Require(row.Int(heading) > before && row.Int(heading) <= HighestAccountLevel, row, heading,
                    $"must be higher than in the row before, and at most {HighestAccountLevel}");
                tables.Require(row.Number == 1 || row.Int(skill + " coins") >= 1, row, skill + " coins", "must be 1 or more, except for the first level");
                // Applies only to the first row of "skill 1"; the other two skills may start at a
                // higher account level.
                tables.Require(row.Number > 1 || place > 0 || row.Int(heading) == 1, row, heading, "must be 1, since new players have the first skill");
            }
        }
    }
}
