using Engine.Drawing;
using Engine.Interface;
using Engine.Objects;
using Engine.Time;
using Game.Core.Data;
using Game.Shell.Panels;
using Game.Shell.Sound;

namespace Game.Shell.Rewards;

/// <summary>What the player was just given. It shows; whoever opens it has granted.</summary>
public sealed class RewardPanel : SinglePanel<RewardPanel>, IStacks
{
    const int BeforeCards = 500;   // ms: the sheet comes first
    const double Shortest = 0.7;   // seconds: nobody closes it before having seen what is in it

    public RewardViewManager rewardView = null!;
    public ParticleEffect? ps;

    /// <summary>In place of the cards, and the button's line, when there are none or some.</summary>
    public GameObject? emptyText, rewardText;

    public Rect sheet = null!;

    List<RewardPackage> rewardPackages = [];

    public override PanelLayer Layer => PanelLayer.Reward;

    public void SetUp(RewardPackage rewardPackage) => SetUp([rewardPackage]);

    /// <param name="onClosed">Runs once when the player has closed it.</param>
    public void SetUp(List<RewardPackage> rewardPackages, Action? onClosed = null)
    {
        this.rewardPackages = [.. rewardPackages];
        WhenClosed(onClosed);
        SoundManager.Play("RewardPanel.rewardSFX");
        SoundManager.Play("RewardPanel.openSFX");
        Show();
        if (rewardPackages.Count > 0) ps?.Play();
        emptyText?.Shown = rewardPackages.Count == 0;
        rewardText?.Shown = rewardPackages.Count > 0;
        rewardView.SetUp(this.rewardPackages, BeforeCards, sheet);
    }

    public override void Refresh() => rewardView.Refresh();

    public override void OnBack() => Claim();

    /// <summary>The collect button.</summary>
    public void Claim()
    {
        if (Clock.RealNow < ShownAt + Shortest) return;
        ps?.Stop();
        if (IsOpen) rewardView.FlyHome();
        Close();
    }
}
