using Engine.Drawing;
using Engine.Interface;
using Engine.Objects;
using Game.Shell.Features;

namespace Game.Village.Home;

/// <summary>Shows the player's next goal, see <see cref="FeatureRegistry.NextGoal"/>, and opens it on a click.</summary>
public sealed class GoalStrip : Component
{
    const float SecondsBetweenUpdates = 1;

    public Image icon = null!, bar = null!;
    public Label title = null!, detail = null!;

    public GameObject goBtn = null!;   // leads to where the goal can be reached
    public GameObject claimBtn = null!;   // shown instead when the goal is reached
    public GameObject check = null!;   // a check mark, shown when the goal is reached

    Goal? goal;

    /// <summary>Updates the strip regularly while it is visible, but not at once.</summary>
    protected override void OnEnabled() => CallLater(ShowNext, SecondsBetweenUpdates, every: SecondsBetweenUpdates);
    protected override void OnDisabled() => CancelCall(ShowNext);

    /// <summary>Shows the next goal. If there is none, the last one stays.</summary>
    public void ShowNext()
    {
        if ((goal = FeatureRegistry.NextGoal()) == null) return;
        icon.Sprite = SpriteLibrary.Get(goal.Icon);
        title.Text = goal.Title;
        detail.Text = goal.IsReady ? "" : goal.Detail;
        bar.Fill = Math.Clamp(goal.Progress, 0, 1);
        goBtn.Shown = !goal.IsReady;
        claimBtn.Shown = check.Shown = goal.IsReady;
    }

    /// <summary>Opens the place where the goal can be reached, or claims its reward.</summary>
    public void Go() => goal?.Go();
}
