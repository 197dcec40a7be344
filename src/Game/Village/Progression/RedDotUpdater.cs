using Engine.Objects;
using Engine.Time;
using Game.Core;
using Game.Core.Data;
using Game.Core.Data.Rewards;
using Game.Core.Data.Wallet;
using Game.Shell.Features;
using Game.Shell.Panels;

namespace Game.Village.Progression;

/// <summary>
/// Updates all red dots after anything that may change them: a reward, a purchase, a closed panel, the daily reset, and every 20
/// seconds. One instance serves all scenes.
/// </summary>
public sealed class RedDotUpdater : Component, IFrame
{
    const double MaxSecondsBetweenUpdates = 20;   // for red dots that appear or disappear with time

    double nextUpdate = MaxSecondsBetweenUpdates;   // when to update next, in seconds of Clock.RealNow

    protected override void OnCreated()
    {
        RewardHandleController.onRewardClaimed += OnReward;
        PurchaseHandler.onPaid += UpdateSoon;
        Panel.AnyClosed += UpdateSoon;
        TimeManager.onDailyRefresh += UpdateSoon;
    }

    protected override void OnDestroyed()
    {
        RewardHandleController.onRewardClaimed -= OnReward;
        PurchaseHandler.onPaid -= UpdateSoon;
        Panel.AnyClosed -= UpdateSoon;
        TimeManager.onDailyRefresh -= UpdateSoon;
    }

    void OnReward(RewardPackage reward, Place place, Place adLocation) => UpdateSoon();

    /// <summary>
    /// Updates in the next frame: several rewards need only one update, and by then the caller has marked them as claimed.
    /// </summary>
    void UpdateSoon() => nextUpdate = 0;

    public void Frame()
    {
        if (Clock.RealNow < nextUpdate) return;
        nextUpdate = Clock.RealNow + MaxSecondsBetweenUpdates;
        NoticeIcon.RecheckState();
    }
}
