using Engine.Drawing;
using Engine.Interface;
using Engine.Objects;
using Engine.Time;
using Game.Core.Data;
using Game.Shell.Panels;
using Game.Shell.Sound;

namespace Game.Shell.Rewards;

/// <summary>Shows rewards that the player has already received.</summary>
public sealed class RewardPanel : SinglePanel<RewardPanel>, IStacks
{
    const int CardDelay = 500;   // milliseconds until the cards appear, after the panel itself
    const double LeastSeconds = 0.7;   // until the panel can be closed, so that the player sees the rewards

    public RewardViewManager rewardView = null!;
    public ParticleEffect? ps;   // stars and coins that burst when the panel opens with rewards

    public GameObject? emptyText;   // shown if there are no rewards
    public GameObject? rewardText;   // shown if there are rewards
    public Rect sheet = null!;   // the background, which grows with the rows of rewards

    List<RewardPackage> rewardPackages = [];

    public override PanelLayer Layer => PanelLayer.Reward;

    public void SetUp(RewardPackage rewardPackage) => SetUp([rewardPackage]);

    /// <summary>Shows the rewards. If they have raised the account level, that is celebrated first.</summary>
    /// <param name="onClosed">Called once, when the player has closed the panel.</param>
    public void SetUp(List<RewardPackage> rewardPackages, Action? onClosed = null)
    {
        this.rewardPackages = [.. rewardPackages];
        WhenClosed(onClosed);
        if (LevelUpPanel.IsVisible) OpenAfterCelebration().Forget();
        else Open();
    }

    async Task OpenAfterCelebration()
    {
        await Tasks.Until(static () => !LevelUpPanel.IsVisible, Lifespan);
        Open();
    }

    void Open()
    {
        SoundManager.Play("RewardPanel.rewardSFX");
        SoundManager.Play("RewardPanel.openSFX");
        Show();
        if (rewardPackages.Count > 0) ps?.Play();
        emptyText?.Shown = rewardPackages.Count == 0;
        rewardText?.Shown = rewardPackages.Count > 0;
        rewardView.SetUp(this.rewardPackages, CardDelay, sheet);
    }

    public override void Refresh() => rewardView.Refresh();

    public override void OnBack() => Claim();

    /// <summary>Called by the claim button. Closes the panel, but grants nothing: the player has the rewards already.</summary>
    public void Claim()
    {
        if (Clock.RealNow < ShownAt + LeastSeconds) return;
        ps?.Stop();
        if (IsOpen) rewardView.FlyToCounters();
        Close();
    }
}
