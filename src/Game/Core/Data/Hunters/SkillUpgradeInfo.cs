namespace Game.Core.Data.Hunters;

/// <summary>A level of a skill: the account level it requires, and its price in coins.</summary>
public sealed record SkillUpgradeInfo(int level, int levelRequirement, int cost);

/// <summary>The levels of one skill.</summary>
public sealed class SkillUpgradeInfos
{
    public List<SkillUpgradeInfo> list = [];

    /// <summary>The highest skill level that an account level allows; -1 if it does not even allow the first.</summary>
    /// <param name="level">The account level.</param>
    public int GetMaxLevelSkillOfLevel(int level) => list.TakeWhile(step => step.levelRequirement <= level).LastOrDefault()?.level ?? -1;
}
