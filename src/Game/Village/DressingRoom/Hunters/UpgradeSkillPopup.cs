using Engine.Interface;
using Engine.Objects;
using Engine.Skeletons;
using Game.Core;
using Game.Core.Data;
using Game.Core.Data.Localization;
using Game.Core.Registry;
using Game.Shell.Kit;
using Game.Shell.Panels;
using Game.Shell.Sound;

namespace Game.Village.DressingRoom.Hunters;

/// <summary>Describes a skill of the shown hunter, and sells its next level.</summary>
[Template("UpgradePopup")]
public sealed class UpgradeSkillPopup : SinglePanel<UpgradeSkillPopup>
{
    // Played by the figure in the dressing room after an upgrade; for Zeduz, then for Rovo
    static readonly string[] attackClips = ["katana/normal_attack/combo_1", "bow/combo_1"], idleClips = ["katana/idle/normal", "bow/idle/normal"];

    public Image icon = null!;
    public Label nameTmp = null!, levelTmp = null!, nextLevelTmp = null!;
    public Label currentTmp = null!;   // the damage at the present level
    public Label nextTmp = null!;   // the damage at the next level
    public Label cooldownTmp = null!;   // at the next level
    public Label desTmp = null!;
    public Label riseTmp = null!;   // what the next level adds
    public Label momentTmp = null!;   // when to use the skill
    public Label notiTmp = null!;   // why the next level cannot be bought

    /// <summary>The numbers of the next level. Hidden if there is none.</summary>
    public List<GameObject> nextObjs = [];

    public PriceButton upgradeBtn = null!;
    public List<SkeletonGraphic> figures = [];   // of Zeduz and Rovo
    LearntSkill skill;

    /// <param name="id">The skill's index, from 0 to 2.</param>
    public void SetUp(int id)
    {
        skill = new LearntSkill(Inventory.Instance!.cBoard.currentCharacter, id);
        for (var i = 0; i < figures.Count; i++) figures[i].Object.Shown = i == skill.Hunter.id;
        HunterOutfit.Dress(figures[skill.Hunter.id], skill.Hunter.GetSkinID(), skill.Hunter.GetWeaponSkinID());
        Show();
    }

    public override void Refresh()
    {
        var isKnown = skill.Level > 0;   // the first level comes by itself with the account level; until then its numbers are shown
        var (now, next) = (skill.At(skill.Level), skill.At(skill.Level + 1));
        icon.Sprite = skill.Sign.Icon;
        nameTmp.Text = skill.Sign.Name;
        desTmp.Text = skill.Description(skill.Level);
        riseTmp.Text = string.Join(" · ", skill.Skill.DesUpgradeSkill(skill.Sign.Key + "/Upgrade", Math.Max(1, skill.Level)));
        riseTmp.Object.Shown = isKnown;
        momentTmp.Text = LocalizationHandler.GetText(skill.Sign.Key + "/Moment");
        levelTmp.Text = Math.Max(1, skill.Level).ToString();
        nextLevelTmp.Text = (skill.Level + 1).ToString();
        currentTmp.Text = GameUtility.Percent(now.dmg);
        nextTmp.Text = GameUtility.Percent(next.dmg);
        cooldownTmp.Text = GameUtility.Seconds(next.coolDown);
        foreach (var part in nextObjs) part.Shown = isKnown && skill.Next != null;

        upgradeBtn.Object.Shown = skill.IsNextAllowed;
        notiTmp.Object.Shown = !skill.IsNextAllowed;
        notiTmp.Text = skill.Next is { } step
            ? string.Format(LocalizationHandler.GetText("Inventory/Skill/CanUpgradeAt"), step.levelRequirement)
            : LocalizationHandler.GetText("Inventory/Skill/UpgradeMaxNoti");
        if (skill.IsNextAllowed) upgradeBtn.SetUp(skill.Next!.cost, CurrencyType.coin, Place.SkillUpgrade, Learn);
    }

    /// <summary>Raises the skill by one level, after the player has paid.</summary>
    void Learn()
    {
        skill.Hunter.pointInSkills[skill.Id]++;
        DataManager.Instance.userSaveData.Update();
        SoundManager.Play("UpgradeSkillPopup.upgradeSFX");
        var figure = Inventory.Instance!.cBoard.listAnimCharacters[skill.Hunter.id];
        figure.Animation.Set(attackClips[skill.Hunter.id]);
        figure.Animation.Queue(idleClips[skill.Hunter.id], loop: true);
        Inventory.Instance.Refresh();
        Close();
    }
}
