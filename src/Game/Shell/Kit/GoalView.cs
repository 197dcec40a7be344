using Engine.Drawing;
using Engine.Interface;
using Engine.Objects;
using Engine.Time;
using Game.Core;
using Game.Core.Data;
using Game.Shell.Features;
using Game.Shell.Popups;
using Game.Shell.Widgets;

namespace Game.Shell.Kit;

/// <summary>
/// A row with a goal, its progress and its rewards. Green with a claim button when it is reached, pale when it is claimed.
/// </summary>
public sealed class GoalView : Component
{
    static readonly Color PaperInProgress = Color.Parse("#f9f1e2");   // for a goal that is not reached yet

    Action? onClaim, go;

    public Image paper = null!;
    public Image medal = null!;   // the disc behind the goal's picture
    public Image sign = null!;   // the goal's picture
    public Label title = null!, progressText = null!;
    public Label doneText = null!;   // shown once the rewards are claimed
    public ProgressBarUI bar = null!;
    public RewardStripView rewards = null!;
    public Button claim = null!, row = null!;
    public GameObject check = null!;   // the tick, shown once the rewards are claimed

    /// <summary>Shows a goal. The row can be clicked only until the goal is reached.</summary>
    /// <param name="pay">The rewards.</param>
    /// <param name="claim">Called once, when the player claims the rewards.</param>
    /// <param name="go">Leads to where the goal can be reached. Called for a click on the row.</param>
    public void SetUp(Sprite picture, string text, int current, int target, IReadOnlyList<RewardPackage> pay, bool isClaimed, Action claim, Action? go = null)
    {
        (onClaim, sign.Sprite, title.Text) = (claim, picture, text);
        var isReached = current >= target;
        this.go = isReached || isClaimed ? null : go;
        row.IsOn = this.go != null;
        var isReady = isReached && !isClaimed;
        paper.Sprite = SpriteLibrary.Get(isClaimed ? "ui/row-done" : isReady ? "ui/row-ready" : "ui/row");
        paper.color = isReady || isClaimed ? Color.White : PaperInProgress;
        title.color = isClaimed ? Palette.Ink2 : Palette.Ink;
        sign.grey = medal.grey = isClaimed ? 1 : 0;
        medal.color = sign.color = Color.White.WithAlpha(isClaimed ? 0.45f : 1);
        bar.Object.Shown = !isClaimed;
        doneText.Object.Shown = check.Shown = isClaimed;
        progressText.Object.Shown = !isReached && !isClaimed;
        this.claim.Object.Shown = isReady;
        bar.SetValue(Math.Min(current, target), Math.Max(1, target));
        progressText.Text = $"{GameUtility.Amount(current)}/{GameUtility.Amount(target)}";
        rewards.SetUp(pay, isClaimed);
    }

    /// <summary>Called by a click on the row. Asks whether to go where the goal can be reached.</summary>
    public void Go()
    {
        if (go is { } open) GoToPanel.Create(panel => panel.SetUp(title.Text, () => FeatureRegistry.CloseAllAndGo(open).Forget()));
    }

    /// <summary>Called by the claim button. Only the first call has an effect.</summary>
    public void Claim()
    {
        var call = onClaim;
        onClaim = null;
        call?.Invoke();
    }
}
