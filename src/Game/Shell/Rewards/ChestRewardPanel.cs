using Game.Core.Data;
using Game.Shell.Panels;
using Game.Shell.Sound;

namespace Game.Shell.Rewards;

/// <summary>
/// What the chests of a stage held, at the edge of the fight. Chests broken while it is seen join it; two seconds after
/// the last one it goes.
/// </summary>
public sealed class ChestRewardPanel : SinglePanel<ChestRewardPanel>
{
    const float Stands = 2;

    public RewardViewManager rewardView = null!;
    List<RewardPackage> rewardPackages = [];

    public override PanelLayer Layer => PanelLayer.Banner;

    public void SetUp(List<RewardPackage> newRewardPackages)
    {
        if (IsOpen) Join(newRewardPackages);
        else
        {
            rewardPackages = [.. newRewardPackages.Select(Copy)];
            SoundManager.Play("RewardPanel.rewardSFX");
            SoundManager.Play("RewardPanel.openSFX");
            Active();
        }
        rewardView.SetUp(rewardPackages, 0);
        CancelAllCalls();
        CallLater(Close, Stands);
    }

    public override void Refresh() => rewardView.Refresh();

    void Join(List<RewardPackage> lines)
    {
        foreach (var line in lines)
            if (rewardPackages.Find(shown => shown.item.id == line.item.id) is { } same) same.amount += line.amount;
            else rewardPackages.Add(Copy(line));
    }

    /// <summary>The level's own lines must keep their amounts.</summary>
    static RewardPackage Copy(RewardPackage line) => new(line.item, line.amount);

    public override void Hide()
    {
        Get<PanelFadeAnimation>()!.Close(Deactive);
        rewardPackages = [];
    }
}
