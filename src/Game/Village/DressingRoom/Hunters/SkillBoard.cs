using Engine.Objects;
using Game.Core.Data;
using Game.Core.Data.Hunters;
using Game.Core.Data.Localization;
using Game.Core.Data.Wallet;
using Game.Core.Registry;
using Game.Fight.Hunters.Moves;
using Game.Shell.Kit;

namespace Game.Village.DressingRoom.Hunters;

/// <summary>The page with the three skills of the shown hunter.</summary>
public sealed class SkillBoard : BoardInf
{
    /// <summary>Covers the skills while the hunter wears no weapon.</summary>
    public GameObject lockObj = null!;

    public List<SkillLine> lines = [];

    public override void SetUp()
    {
        Init();
        Active();
    }

    /// <summary>Fills the page for the current hunter.</summary>
    public void Init()
    {
        var hunter = Inventory.Instance!.cBoard.currentCharacter;
        lockObj.Shown = hunter.GetEquipment(0) is null;
        for (var skill = 0; skill < lines.Count; skill++) lines[skill].SetUp(new LearntSkill(hunter, skill), lockObj.Shown);
    }

    /// <summary>Opens the popup to upgrade a skill.</summary>
    public void OnClickPlus(int skill) => UpgradeSkillPopup.Create(panel => panel.SetUp(skill));
}

/// <summary>A hunter's skill, learnt or not: its level, and the requirements of the next one.</summary>
/// <param name="Id">The number of the skill, from 0; 2 is the ultimate.</param>
public readonly record struct LearntSkill(CharacterInfo Hunter, int Id)
{
    static GameInfo Info => SheetDataManager.Instance.gameInfo;

    public SkillSign Sign => new(Hunter.Weapon, Id);
    public SkillScriptableObject Skill => SheetDataManager.Instance.hunterMoves.Of(Hunter.Weapon).listSkills[Id];

    /// <summary>The skill's level; 0 until the account level unlocks the skill.</summary>
    public int Level => Hunter.pointInSkills[Id];

    /// <summary>The requirements of each level.</summary>
    public List<SkillUpgradeInfo> Steps => Info.skillUpgradeInfos[Id].list;

    /// <summary>The requirements of the next level; null at the highest one.</summary>
    public SkillUpgradeInfo? Next => Steps.ElementAtOrDefault(Level);

    /// <summary>Whether the account level has unlocked the skill.</summary>
    public bool IsOpen => DataManager.Instance.userSaveData.level >= Skill.unlockLevel;

    /// <summary>Whether there is a next level and the account level is high enough for it.</summary>
    public bool IsNextAllowed => Next is { } next && DataManager.Instance.userSaveData.level >= next.levelRequirement;

    /// <summary>Whether the player has the account level and the coins for the next level.</summary>
    public bool IsAffordable => IsOpen && IsNextAllowed && PurchaseHandler.BalanceOf(CurrencyType.coin) >= Next!.cost;

    /// <summary>The highest level of the skill that the account level allows.</summary>
    public int HighestAllowed => Math.Max(0, Info.skillUpgradeInfos[Id].GetMaxLevelSkillOfLevel(DataManager.Instance.userSaveData.level));

    /// <summary>Describes the skill with its numbers at a level.</summary>
    public string Description(int level) => Skill.DesSkill(LocalizationHandler.GetText(Sign.Key + "/Description"), Math.Max(1, level));

    /// <summary>The skill's numbers at a level. Beyond the first or last level, those of that level.</summary>
    public SkillInfo At(int level) => Skill.listSkillInfos[Math.Clamp(level, 1, Skill.listSkillInfos.Count) - 1];
}
