using Game.Core.Data;
using Game.Shell.Panels;
using Game.Shell.Sound;

namespace Game.Shell.Rewards;

/// <summary>
/// Shows what chests contained, at the edge of the fight. Chests that are broken while it is open are added. It closes two
/// seconds after the last one.
/// </summary>
public sealed class ChestRewardPanel : SinglePanel<ChestRewardPanel>
{
    const float VisibleSeconds = 2;

    public RewardViewManager rewardView = null!;
    List<RewardPackage> rewardPackages = [];

    public override PanelLayer Layer => PanelLayer.Banner;

    /// <summary>Shows rewards, or adds them to those that are still visible.</summary>
    public void SetUp(List<RewardPackage> newRewardPackages)
    {
        if (IsOpen) AddRewards(newRewardPackages);
        else
        {
            rewardPackages = [.. newRewardPackages.Select(Copy)];
            SoundManager.Play("RewardPanel.rewardSFX");
            SoundManager.Play("RewardPanel.openSFX");
            Active();
        }
        rewardView.SetUp(rewardPackages, 0);
        CancelAllCalls();
        CallLater(Close, VisibleSeconds);
    }

    public override void Refresh() => rewardView.Refresh();

    /// <summary>Adds rewards to the shown ones. Equal items become one card with the sum.</summary>
    void AddRewards(List<RewardPackage> rewards)
    {
        foreach (var line in rewards)
            if (rewardPackages.Find(shown => shown.item.id == line.item.id) is { } same) same.amount += line.amount;
            else rewardPackages.Add(Copy(line));
    }

    /// <summary>Copies the reward, because amounts are added up here and the level's own data must not change.</summary>
    static RewardPackage Copy(RewardPackage line) => new(line.item, line.amount);

    /// <summary>Fades out without a sound. Later rewards start a new list.</summary>
    public override void Hide()
    {
        Get<PanelFadeAnimation>()!.Close(Deactive);
        rewardPackages = [];
    }
}
