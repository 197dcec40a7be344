namespace Game.Combat;

/// <summary>What one level of a skill needs: the account level, and the coins it costs.</summary>
public sealed record SkillUpgradeInfo(int level, int levelRequirement, int cost);

/// <summary>The levels of one skill.</summary>
public sealed class SkillUpgradeInfos
{
    public List<SkillUpgradeInfo> list = [];
}
