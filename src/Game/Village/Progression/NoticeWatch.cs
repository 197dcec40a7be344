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
/// Lets all red dots look again after whatever may change them: a grant, a purchase, a closed panel, the daily reset, and
/// time itself. Stands once, for all scenes.
/// </summary>
public sealed class NoticeWatch : Component, IFrame
{
    const double Patience = 20;   // seconds: a watch in the forest ends by itself

    double due = Patience;

    protected override void OnCreated()
    {
        RewardHandleController.onRewardClaimed += OnReward;
        PurchaseHandler.onPaid += LookSoon;
        Panel.AnyClosed += LookSoon;
        TimeManager.onDailyRefresh += LookSoon;
    }

    protected override void OnDestroyed()
    {
        RewardHandleController.onRewardClaimed -= OnReward;
        PurchaseHandler.onPaid -= LookSoon;
        Panel.AnyClosed -= LookSoon;
        TimeManager.onDailyRefresh -= LookSoon;
    }

    void OnReward(RewardPackage reward, Place place, Place adLocation) => LookSoon();

    /// <summary>In the next frame: a grant of ten lines is one look, and whoever grants has marked it by then.</summary>
    void LookSoon() => due = 0;

    public void Frame()
    {
        if (Clock.RealNow < due) return;
        due = Clock.RealNow + Patience;
        NoticeIcon.RecheckState();
    }
}
