using Engine.Drawing;
using Engine.Interface;
using Engine.Objects;
using Game.Shell.Kit;
using Game.Shell.Widgets;

namespace Game.Village.Shop.Pass;

/// <summary>A quest of a pass in the list of quests.</summary>
public sealed class BattlePassQuestTab : Component
{
    const float MarginBesideXP = 213, MarginBesideUnlock = 264;   // from the title's end to the right edge, in canvas units

    public Image paper = null!;
    public Label questTitleText = null!, xpText = null!;
    public ProgressBarUI bar = null!;

    /// <summary>Claims the quest's experience. Hidden if that is not possible now.</summary>
    public GameObject claimBtn = null!;

    /// <summary>Marks a claimed quest.</summary>
    public GameObject finishedBtn = null!;

    /// <summary>Shows the experience that the quest brings. Hidden if the quest is locked, claimed or can be claimed.</summary>
    public GameObject xp = null!;

    /// <summary>Unlocks the quest with a gift of the day.</summary>
    public GiftButton unlockBtn = null!;

    /// <summary>The text of the button that unlocks the quest: "Claim" if the quest is already finished, else "Unlock".</summary>
    public LocalizationTextUI unlockText = null!;

    /// <summary>
    /// Shown while the quest's experience cannot be claimed: the player does not own the pass, or the quest begins tomorrow.
    /// </summary>
    public GameObject lockObj = null!;

    BattlePassDetailPanel detailPanel = null!;
    QuestSaveData.QuestData quest = null!;

    public void SetUp(QuestSaveData.QuestData quest, BattlePassSaveData pass, BattlePassDetailPanel detailPanel)
    {
        (this.quest, this.detailPanel) = (quest, detailPanel);
        var (done, target) = quest.Progress;
        questTitleText.Text = quest.Quest.GetTitle();
        questTitleText.color = quest.isClaimed ? Palette.Ink2 : Palette.Ink;
        var title = (Rect)questTitleText.Object.Placement!;
        title.Margin = title.Margin with { Z = quest.isLocked ? MarginBesideUnlock : MarginBesideXP };
        bar.SetValue(done, target);
        xpText.Text = quest.rewardXP.ToString();
        claimBtn.Shown = pass.CanClaim(quest);
        unlockBtn.Object.Shown = quest.isLocked;
        unlockText.textID = quest.isFinished ? "BattlePassPanel/Claim" : "BattlePassPanel/Unlock";
        if (quest.isLocked) unlockBtn.SetUp(BattlePassDetailPanel.Gift);
        finishedBtn.Shown = quest.isClaimed;
        xp.Shown = !claimBtn.Shown && quest is { isClaimed: false, isLocked: false };
        lockObj.Shown = !pass.isBattlePassUnlocked || pass.ShowsTomorrow;
        paper.Sprite = SpriteLibrary.Get(quest.isClaimed ? "ui/row-done" : claimBtn.Shown ? "ui/row-ready" : "ui/row");
    }

    /// <summary>Claims the quest's experience, or offers the pass to players who do not own it.</summary>
    public void Claim() => detailPanel.Claim(this, quest);

    /// <summary>Unlocks the quest with a gift of the day, and claims it if it is already finished.</summary>
    public void UnlockNow() => detailPanel.UnlockNow(this, quest);
}
