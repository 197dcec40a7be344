using Engine.Drawing;
using Game.Core.Data;
using Game.Core.Data.Localization;
using Game.Core.Registry;

namespace Game.Shell.Kit;

/// <summary>The name and icon of a skill. They depend on the weapon.</summary>
/// <param name="Id">The number of the skill, from 0; 2 is the ultimate.</param>
public readonly record struct SkillSign(WeaponName Weapon, int Id)
{
    /// <summary>The first part of its text keys.</summary>
    public string Key => $"{(Weapon == WeaponName.bow ? "Bow" : "Katana")}/Skill{(Id == 2 ? "Ultimate" : Id + 1)}";

    public string NameKey => Key + "/Name";
    public string Name => LocalizationHandler.GetText(NameKey);
    public Sprite Icon => SpriteLibrary.Get(SheetDataManager.Instance.gameInfo.listIconSkill[((int)Weapon - 1) * 3 + Id]);
}
