using Game.Data;

namespace Game.Moves;

/// <summary>What a hunter can do with one kind of weapon: ground combo, air combo and three skills.</summary>
public sealed class AttackPlayerScriptable : AttackHolderScriptableObject
{
    public List<AttackScriptableObject> listJumpAttacks = [];
    public List<SkillScriptableObject> listSkills = [];

    /// <param name="rows">The weapon's moves.</param>
    /// <param name="skills">The table with one tab per skill, from <paramref name="fromId"/> on.</param>
    public void ApplyData(List<RowData> rows, GSheetData[] skills, int fromId, List<Combat.SkillUpgradeInfos> upgrades)
    {
        if (rows.Count == 0) return;

        for (var skill = 0; skill < listSkills.Count; skill++)
            listSkills[skill].ApplyData(GameUtility.SetUp(skills[fromId + skill]), skill, upgrades[skill]);

        var id = listSkills.Count + 2;   // the rows before are free
        foreach (var move in listAttacks.Concat(listJumpAttacks).Cast<PlayerAttackScriptable>()) move.ApplyDataNew(rows, id++);
    }
}
