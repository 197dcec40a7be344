using Engine.Interface;
using Engine.Objects;
using Game.Core.Data;
using Game.Fight.Combat.Hunters;
using Game.Shell.Panels;
using Game.Shell.Rewards;
using Game.Shell.Sound;

namespace Game.Journey.Dungeon.Screens;

/// <summary>A breath between two stages. What it shows has been granted and saved; the answer only leads on.</summary>
public sealed class DungeonWinPanel : SinglePanel<DungeonWinPanel>
{
    const int RewardDelay = 400;   // ms
    const float ListHeight = 297;   // of the rewards and the line above them

    public Label stageText = null!;
    public RewardViewManager rewardViewManager = null!;
    public Rect sheet = null!;
    public GameObject line = null!;

    Action<bool>? onAction;

    /// <param name="onAction">True: the hunters go on.</param>
    public void SetUp(string stage, List<RewardPackage> rewards, Action<bool> onAction)
    {
        this.onAction = onAction;
        stageText.Text = stage;
        DungeonGameUI.Instance?.SetActiveInput(false);
        Show();
        SoundManager.Play("DungeonWinPanel.winSFX");
        PlayerController.Instance?.Cheer();
        rewardViewManager.SetUp(rewards, RewardDelay, sheet);

        // Four of five floors of a tower pay nothing, and no stage of a challenge does: nobody shall take that for bad luck.
        line.Shown = rewardViewManager.Object.Shown = rewards.Count > 0;
        if (rewards.Count == 0) sheet.Height -= ListHeight;
    }

    public override void Refresh() => rewardViewManager.Refresh();

    public void Continue()
    {
        SoundManager.Play("DungeonWinPanel.continueSFX");
        Answer(ref onAction, true);
    }

    public void Leave() => Answer(ref onAction, false);
    public override void OnBack() => Continue();
}
