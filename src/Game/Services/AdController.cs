using Engine;
using Engine.Objects;
using Engine.Storage;
using Engine.Time;
using Game.Data.Remote;
using Game.Shell.Popups;

namespace Game.Services;

/// <summary>
/// The one place where the game asks for advertisements, and where their absence is decided: with SKIP_AD, as this
/// game is packed, nothing is ever shown, and what they would earn is a gift of the day.
/// </summary>
public sealed class AdController : Component
{
    const double PauseBetweenRewards = 5;   // seconds; a second tap must not ask twice
    const float Shade = 0.8f;
    const string RewardCount = "RewardCount", InterstitialCount = "InterstitialCount";

    static AdController? instance;

    /// <summary>The network. Put in another before <see cref="Init"/>.</summary>
    public static IAdHandler Network { get; set; } = new NoAds();

    [NotAuthored] public bool isBusy, isAd;
    [NotAuthored] public AdConfig adConfig = new();

    bool isInit;
    double lastTimeShowRewardAd, lastTimeShowInterstitialAd;

    public static AdController Instance => instance ??= new GameObject("AD CONTROLLER") { Survives = true }.Add<AdController>();

    bool SkipsAds => (adConfig.Get(EAdConfigProperty.SKIP_AD) ?? 0) == 1;

    public void Init(bool isAd)
    {
        if (isInit) return;
        isInit = true;
        this.isAd = isAd;
        Begin().Forget();
    }

    async Task Begin()
    {
        ConfigDataHandler.onUpdate += Take;
        if (await ConfigDataHandler.GetConfig() is not { } settings) return;
        Take(settings);
        Network.Init(settings);
        Network.LoadOpenAd();
    }

    void Take(SDKConfigData settings) => adConfig = settings.adConfig;

    protected override void OnDestroyed()
    {
        ConfigDataHandler.onUpdate -= Take;
        if (instance == this) instance = null;
    }

    /// <summary>
    /// Runs the callback once with whether the reward is earned. A request right after another advertisement is dropped.
    /// Without advertisements the answer comes at once: false if today's gifts of this place are taken. How many are left,
    /// and when they come back, is told by <see cref="GiftsOfTheDay"/>.
    /// </summary>
    public void ShowRewardedAd(string place, Action<bool>? onRewared, bool canSkip = false)
    {
        if (canSkip || SkipsAds)
        {
            onRewared?.Invoke(canSkip || GiftsOfTheDay.Take(place));
            return;
        }
        if (Clock.RealNow - lastTimeShowRewardAd < PauseBetweenRewards) return;
        (isBusy, lastTimeShowRewardAd) = (true, Clock.RealNow);
        WaitingPanel.Show(() =>
        {
            AnalyticsController.LogEvent("ADS_REWARD_START_" + place);
            Ask(Network.ShowRewardedAd, isEarned => Reward(place, isEarned, onRewared).Forget());
        }, Shade);
    }

    async Task Reward(string place, bool isEarned, Action<bool>? onRewared)
    {
        if (isEarned)
        {
            AnalyticsController.LogEvent("ADS_REWARD_DONE_" + place);
            Preferences.Set(RewardCount, Preferences.GetInt(RewardCount) + 1);
        }
        await Tasks.RealDelay(500);
        isBusy = false;
        WaitingPanel.Hide();
        onRewared?.Invoke(isEarned);
    }

    public bool IsOpenAdAvailable() => Network.IsOpenAdAvailable();

    /// <summary>Offered at the start and when the player comes back.</summary>
    public void ShowOpenAd()
    {
        if (!isAd || SkipsAds || isBusy || (adConfig.Get(EAdConfigProperty.OPENAD_ENABLED) ?? 1) == 0 || !IsOpenAdAvailable()) return;
        WaitingPanel.Show(() => Ask(Network.ShowOpenAd, static isShown =>
        {
            if (isShown) AnalyticsController.LogEvent("open_ad");
            WaitingPanel.Hide();
        }), 1);
    }

    /// <summary>Runs the callback when the advertisement is gone, or at once if there is none.</summary>
    public void ShowInterstitial(Action? onClosed)
    {
        var cooldown = adConfig.Get(EAdConfigProperty.COOLDOWN) ?? 0;
        if (!isAd || SkipsAds || Clock.Now - lastTimeShowInterstitialAd < cooldown)
        {
            onClosed?.Invoke();
            return;
        }
        isBusy = true;
        AnalyticsController.LogEvent("institial_ad");
        WaitingPanel.Show(() => Ask(Network.ShowInterstitial, isShown =>
        {
            if (isShown)
            {
                lastTimeShowInterstitialAd = Clock.Now;
                Preferences.Set(InterstitialCount, Preferences.GetInt(InterstitialCount) + 1);
                AnalyticsController.LogEvent("institial_ad_finish");
            }
            isBusy = false;
            WaitingPanel.Hide();
            onClosed?.Invoke();
        }), Shade);
    }

    /// <summary>One answer for each question, also from a network that fails or answers twice.</summary>
    static void Ask(Action<Action<bool>> question, Action<bool> answer)
    {
        var isOpen = true;
        void Once(bool result)
        {
            if (!isOpen) return;
            isOpen = false;
            answer(result);
        }
        try { question(Once); }
        catch (Exception error)
        {
            Log.Error(error, "showing an advertisement");
            Once(false);
        }
    }

    protected override void OnPaused(bool paused)
    {
        if (!paused) ShowOpenAd();
    }
}
