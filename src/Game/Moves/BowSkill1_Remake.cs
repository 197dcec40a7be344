using Game.Combat;
using Game.Data;

namespace Game.Moves;

/// <summary>Rovo lets fly a stream of arrows.</summary>
public sealed class BowSkill1_Remake : SkillScriptableObject
{
    /// <summary>Arrows by skill level.</summary>
    public List<int> totalArrows = [];

    /// <summary>Seconds that an arrow flies.</summary>
    [Cell(1, 10)] public float timeAliveArrow = 1;

    /// <summary>The most that an arrow starts above or below the bow.</summary>
    [Cell(1, 11)] public float offsetY = 0.3f;

    public override void ApplyData(List<RowData> rows, int skillId, SkillUpgradeInfos upgrades)
    {
        base.ApplyData(rows, skillId, upgrades);
        totalArrows = [.. rows.Skip(1).TakeWhile(static row => !row.IsBlank(9)).Select(static row => row.Int(9))];
    }
}
