using Game.Core.Registry;

namespace Game.Core.Data.Hunters;

/// <summary>What one level of a skill needs: the account level, and the coins it costs.</summary>
public sealed record SkillUpgradeInfo(int level, int levelRequirement, int cost);

/// <summary>The levels of one skill.</summary>
public sealed class SkillUpgradeInfos
{
    public List<SkillUpgradeInfo> list = [];

    /// <summary>The highest level that an account level allows; -1 if it does not even allow the first.</summary>
    public int GetMaxLevelSkillOfLevel(int level) => list.TakeWhile(step => step.levelRequirement <= level).LastOrDefault()?.level ?? -1;

    /// <summary>Both hunters learn the skill with that id as soon as the account's level opens it.</summary>
    public void Check(int characterLevel, int id)
    {
        var hunters = DataManager.Instance.cis.listCharacter;
        if (GetMaxLevelSkillOfLevel(characterLevel) < 0 || hunters[0].pointInSkills[id] > 0) return;
        foreach (var hunter in hunters) hunter.pointInSkills[id] = 1;
    }
}
