using Engine.Drawing;
using Engine.Interface;
using Engine.Objects;
using Game.Core;

namespace Game.Village.DressingRoom.Hunters;

/// <summary>A skill with its level and numbers, and the price or the requirement of the next level.</summary>
public sealed class SkillLine : Component
{
    static readonly Color Learnt = Color.White, Locked = new(0.45f, 0.45f, 0.5f, 1);   // of the icon

    public Image icon = null!, neededSign = null!;
    public Label title = null!, damage = null!;
    public Label rest = null!;   // the cooldown
    public Label price = null!;
    public Label needed = null!;   // the account level that the skill or its next level needs

    public GameObject facts = null!;   // damage and cooldown
    public GameObject learnBtn = null!;   // opens the popup that sells the next level
    public GameObject lockChip = null!;   // shown with the needed account level instead of the button
    public GameObject notice = null!;   // the red dot: the player can pay for the next level

    /// <summary>The parent of the beads, one for each level. Spare ones are hidden.</summary>
    public GameObject beads = null!;

    public void SetUp(LearntSkill skill, bool hasNoWeapon)
    {
        var isOpen = skill.IsOpen && !hasNoWeapon;
        icon.Sprite = skill.Sign.Icon;
        icon.color = isOpen ? Learnt : Locked;
        title.Text = skill.Sign.Name;
        facts.Shown = beads.Shown = isOpen;
        var now = skill.At(skill.Level);
        damage.Text = GameUtility.Percent(now.dmg);
        rest.Text = GameUtility.Seconds(now.coolDown);
        ShowBeads(skill);

        var canLearn = isOpen && skill.IsNextAllowed;
        var opensAt = skill.IsOpen ? skill.Next?.levelRequirement : skill.Skill.unlockLevel;
        learnBtn.Shown = canLearn;
        Get<Button>()!.Selectable = !canLearn;   // with keys, the player selects the price button if there is one, else the line
        lockChip.Shown = !hasNoWeapon && !canLearn && opensAt != null;
        neededSign.Sprite = SpriteLibrary.Get(skill.IsOpen ? "icons/stats/stat-up" : "ui/icon-lock");   // the level unlocks an upgrade, or the skill itself
        needed.Text = GameUtility.Level(opensAt ?? 0);
        if (!canLearn) return;
        price.Text = GameUtility.Amount(skill.Next!.cost);
        notice.Shown = skill.IsAffordable;
    }

    /// <summary>Colours the beads: learnt levels, those that the account level allows, and later ones.</summary>
    void ShowBeads(LearntSkill skill)
    {
        var all = beads.Children;
        for (var i = 0; i < all.Count; i++)
        {
            all[i].Shown = i < skill.Steps.Count;
            var bead = i < skill.Level ? "ui/bead-learnt" : i < skill.HighestAllowed ? "ui/bead-allowed" : "ui/bead-later";
            all[i].Get<Image>()!.Sprite = SpriteLibrary.Get(bead);
        }
    }
}
