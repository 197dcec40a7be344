using Engine.Interface;
using Engine.Objects;
using Engine.Templates;
using Engine.Time;
using Game.Core;
using Game.Core.Data;
using Game.Core.Data.Localization;
using Game.Core.Data.Saves;
using Game.Core.Registry;
using Game.Journey.Campaign;
using Game.Shell.Kit;
using static Game.Journey.Campaign.CampaignLevel;

namespace Game.Shell.Rewards;

/// <summary>
/// Shows reward lines as cards: a list of any length, or the five fixed places of a campaign level (three for stars, two
/// for clearing it). It only shows; nothing is granted here.
/// </summary>
public sealed class RewardViewManager : Component
{
    public const int MostInOneLine = 5;

    const int Stars = 3;

    /// <summary>The template of a card.</summary>
    public string view = "RewardCard";

    /// <summary>Seen when there is nothing to show.</summary>
    public GameObject? emptyObj;

    /// <summary>The level form's places: 0 to 2 for stars, 3 and 4 for clearing.</summary>
    public List<RewardView> templateRewardViews = [];

    public ScrollView? scrollRect;
    public Rect? contentSingle, contentMultiple;

    readonly List<RewardView> rewardViews = [];
    CancellationTokenSource? filling;

    // A list

    /// <param name="delay">Milliseconds until the cards appear.</param>
    public void SetUp(List<RewardPackage> rewardPacks, int delay)
    {
        foreach (var one in rewardViews) one.SetActive(false);
        emptyObj?.Hide();
        After(delay, () => Fill(rewardPacks));
    }

    void Fill(List<RewardPackage> rewardPacks)
    {
        var home = contentSingle;
        if (scrollRect != null)
        {
            var isSingle = rewardPacks.Count <= MostInOneLine;
            home = isSingle ? contentSingle : contentMultiple;
            contentSingle?.Object.Shown = isSingle;
            contentMultiple?.Object.Shown = !isSingle;
            scrollRect.Content = home;
        }

        foreach (var line in rewardPacks)
        {
            if (line.amount == 0) continue;
            var free = Get(home!.Object);
            free.SetUp(line);
            free.SetActive(true);
        }
        emptyObj?.Shown = rewardPacks.Count == 0;
    }

    /// <summary>A free card below that parent.</summary>
    public RewardView Get(GameObject parent)
    {
        foreach (var one in rewardViews)
        {
            if (one.Object.Shown) continue;
            one.Object.SetParent(parent);
            return one;
        }
        var made = Assets.CopyHidden(Assets.Template(view), parent).Get<RewardView>()!;
        rewardViews.Add(made);
        return made;
    }

    // A campaign level

    /// <summary>What the level gives, with what the player has earned and claimed of it.</summary>
    /// <param name="claimedStars">How many stars' rewards are marked as given; those of the record if below 0.</param>
    public void SetUp(LevelInfo levelInfo, int delay, int claimedStars = -1)
    {
        foreach (var one in templateRewardViews) one.SetActive(false);
        emptyObj?.Hide();

        var episode = levelInfo.episodeInfo;
        var record = DataManager.Instance.campaignSaveData.GetLevelData(episode.chapterInfo.chapter, episode.episode, levelInfo.level, levelInfo.subLevel);
        var claimed = claimedStars >= 0 ? claimedStars : record?.isTaskRewardClaimed.Count(static done => done) ?? 0;
        var stars = record?.GetTotalStar() ?? 0;
        After(delay, () => Fill(levelInfo, record, claimed, stars));
    }

    void Fill(LevelInfo level, CampaignLevelData? record, int claimed, int stars)
    {
        for (var i = 0; i < Stars; i++)
            Put(templateRewardViews[i], level.starRewardPackages.ElementAtOrDefault(i), isClaimed: i < claimed, isLocked: i >= stars);
        for (var i = Stars; i < templateRewardViews.Count; i++)
        {
            Put(templateRewardViews[i], level.clearRewardPackages.ElementAtOrDefault(i - Stars), isClaimed: false, isLocked: record is not { isFinished: true });
            templateRewardViews[i].nameText?.Text = LocalizationHandler.GetText("LevelRewards/EveryWin");
        }
    }

    static void Put(RewardView place, RewardPackage? line, bool isClaimed, bool isLocked)
    {
        if (line == null)
        {
            place.SetActive(false);
            return;
        }
        place.SetUp(GameUtility.ApplyBonusOnReward(line));
        place.SetClaim(isClaimed);
        place.SetLock(isLocked);
        place.SetActive(true);
    }

    // Both

    /// <summary>What the cards show flies to where the screen counts it.</summary>
    public void FlyHome()
    {
        foreach (var one in rewardViews)
            if (one is { Object.IsActive: true, rewardPack: { } line }) Flights.Send(line, one.card.Object);
    }

    /// <summary>All cards leave.</summary>
    public void Close()
    {
        filling?.Cancel();
        foreach (var one in rewardViews.Concat(templateRewardViews))
            if (one.Object.Shown) one.DoHide();
    }

    /// <summary>The newest filling wins.</summary>
    void After(int delay, Action fill)
    {
        filling?.Cancel();
        filling = null;
        if (delay == 0) fill();
        else Wait(delay, fill, (filling = new CancellationTokenSource()).Token).Forget();
    }

    static async Task Wait(int delay, Action fill, CancellationToken token)
    {
        await Tasks.Delay(delay, token);
        fill();
    }

    protected override void OnDestroyed() => filling?.Cancel();
}
