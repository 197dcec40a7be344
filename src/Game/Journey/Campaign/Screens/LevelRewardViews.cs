using Engine.Objects;
using Game.Core;
using Game.Core.Data;
using Game.Core.Data.Localization;
using Game.Core.Registry;
using Game.Shell.Rewards;

namespace Game.Journey.Campaign.Screens;

/// <summary>Shows the rewards of a level in five fixed places: three for stars, two for winning.</summary>
public sealed class LevelRewardViews : Component
{
    const int Stars = 3;   // the number of places for stars

    /// <summary>0 to 2 for stars, 3 and 4 for winning.</summary>
    public List<RewardView> places = [];

    /// <summary>Shows the rewards, and which stars have been earned and claimed.</summary>
    /// <param name="delay">Milliseconds until the cards appear.</param>
    /// <param name="claimedStars">How many stars' rewards are marked as given; those of the record if below 0.</param>
    public void SetUp(CampaignLevel.LevelInfo level, int delay, int claimedStars = -1)
    {
        foreach (var place in places) place.SetActive(false);

        var record = DataManager.Instance.campaignSaveData.GetLevelData(level);
        var claimed = claimedStars >= 0 ? claimedStars : record?.isTaskRewardClaimed.Count(static done => done) ?? 0;
        var stars = record?.GetTotalStar() ?? 0;
        CancelAllCalls();
        CallLater(() => ShowNow(level, claimed, stars), delay / 1000f);
    }

    /// <summary>Shows the rewards now.</summary>
    /// <param name="claimed">How many stars' rewards are marked as given.</param>
    /// <param name="stars">How many stars have been earned. The rewards of the others are shown as locked.</param>
    void ShowNow(CampaignLevel.LevelInfo level, int claimed, int stars)
    {
        for (var i = 0; i < Stars; i++)
            ShowReward(places[i], level.starRewardPackages.ElementAtOrDefault(i), isClaimed: i < claimed, isLocked: i >= stars);
        for (var i = Stars; i < places.Count; i++)
            ShowReward(places[i], level.clearRewardPackages.ElementAtOrDefault(i - Stars), isClaimed: false, isLocked: false);
        Refresh();
    }

    /// <summary>Writes the cards' texts in the current language.</summary>
    public void Refresh()
    {
        for (var i = 0; i < places.Count; i++)
            if (i < Stars) places[i].Refresh();
            else places[i].nameText?.Text = LocalizationHandler.GetText("LevelRewards/EveryWin");
    }

    /// <summary>Shows a reward with the player's bonuses. Hides the place if there is none.</summary>
    static void ShowReward(RewardView place, RewardPackage? line, bool isClaimed, bool isLocked)
    {
        if (line == null || GameUtility.ApplyBonusOnReward(line) is not { amount: > 0 } pay)
        {
            place.SetActive(false);
            return;
        }
        place.SetUp(pay);
        place.SetClaim(isClaimed);
        place.SetLock(isLocked);
        place.SetActive(true);
    }

    /// <summary>Hides all cards.</summary>
    public void Close()
    {
        CancelAllCalls();
        foreach (var place in places)
            if (place.Object.Shown) place.DoHide();
    }
}
