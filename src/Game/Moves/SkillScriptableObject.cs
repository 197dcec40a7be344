using Engine.Templates;
using Game.Combat;
using Game.Data;

namespace Game.Moves;

/// <summary>One level of a skill.</summary>
public sealed record SkillInfo(int level, int dmg, int numberOfHit, float coolDown, List<ComboHit> listHits);

/// <summary>One of a hunter's three skills: the template that the tables fill. Each hunter casts a clone of its own.</summary>
public abstract class SkillScriptableObject : DataAsset
{
    /// <summary>The skill's button: 0, 1 or 2 for the ultimate.</summary>
    public int id;

    /// <summary>The account level from which the skill is usable.</summary>
    public int unlockLevel = 1;

    /// <summary>Entry i is level i + 1.</summary>
    public List<SkillInfo> listSkillInfos = [];

    public virtual void ApplyData(List<RowData> rows, int skillId, SkillUpgradeInfos upgrades)
    {
        id = skillId;
        unlockLevel = upgrades.list[0].levelRequirement;
        listSkillInfos = [.. rows.Skip(1).Select(Level)];
        Cells.Fill(this, rows);
    }

    /// <summary>The column of the ticks. Skills without burns use it for numbers of their own.</summary>
    protected virtual bool HasTicks => true;

    SkillInfo Level(RowData row) =>
        new(row.Number, row.Int(1), row.Int(3), row.Int(2), HitCells.Read(row, damage: 1, row.Int(3), effects: 4, HasTicks));
}
