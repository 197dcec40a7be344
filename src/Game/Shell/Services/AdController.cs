using Engine;
using Engine.Objects;
using Engine.Sound;
using Engine.Storage;
using Engine.Time;
using Game.Core.Data.Remote;
using Game.Core.Services;
using Game.Shell.Popups;

namespace Game.Shell.Services;

/// <summary>
/// Decides whether advertisements are shown. With the setting SKIP_AD, which this game has, there are none, and the player
/// gets their rewards as gifts of the day.
/// </summary>
public sealed class AdController : Component
{
    const double SecondsBetweenRequests = 5;   // earlier ones are ignored, such as a second tap
    const double SecondsToWaitForAd = 8;   // longest wait until a requested advertisement is loaded
    const float ShadeAlpha = 0.8f;   // opacity of the waiting screen
    const string RewardCount = "RewardCount";   // preference: how many rewarded advertisements the player has seen

    static AdController? instance;

    /// <summary>
    /// Empty in this game. The first network with a matching advertisement shows it. Add networks before
    /// <see cref="Init"/>.
    /// </summary>
    public static List<IAdHandler> Networks { get; } = [];

    /// <summary>A rewarded advertisement is being requested or shown.</summary>
    public bool isBusy { get; private set; }
    bool isAd;   // advertisements may appear by themselves, unless the settings skip them
    [NotAuthored] public AdConfig adConfig = new();

    bool isInit;
    double lastTimeShowRewardAd;   // real time of the last request

    public static AdController Instance => instance ??= new GameObject("AD CONTROLLER") { Survives = true }.Add<AdController>();

    bool SkipsAds => (adConfig.Get(EAdConfigProperty.SKIP_AD) ?? 0) == 1;

    /// <summary>Advertisements may appear by themselves. Rewarded ones are always shown, because the player has asked for them.</summary>
    public bool ShowsAds => isAd && !SkipsAds;

    /// <summary>Starts the advertising networks. Only the first call has an effect.</summary>
    /// <param name="isAd">Advertisements may appear by themselves.</param>
    public void Init(bool isAd)
    {
        if (isInit) return;
        isInit = true;
        this.isAd = isAd;
        StartNetworks().Forget();
    }

    /// <summary>Reads the settings, then starts the networks and loads the first advertisement.</summary>
    async Task StartNetworks()
    {
        ConfigDataHandler.onUpdate += ApplySettings;
        if (await ConfigDataHandler.GetConfig() is not { } settings) return;
        ApplySettings(settings);
        CallAll(network => network.Init(settings));
        LoadOpenAd();
    }

    void ApplySettings(SDKConfigData settings) => adConfig = settings.adConfig;

    /// <summary>Reports the revenue from advertisements to the statistics.</summary>
    protected override void OnCreated() => AdRevenueTracker.sendRevenueEvent += AnalyticsController.SendRevenue;

    protected override void OnDestroyed()
    {
        AdRevenueTracker.sendRevenueEvent -= AnalyticsController.SendRevenue;
        ConfigDataHandler.onUpdate -= ApplySettings;
    }

    // Rewarded advertisements

    /// <summary>
    /// Calls back once with whether the player gets the reward. A request right after another advertisement is ignored and
    /// gets no call. Without advertisements it calls back at once: false if today's gifts of this place are used up, see
    /// <see cref="GiftsOfTheDay"/>.
    /// </summary>
    /// <param name="place">The gift's name in the table of gifts.</param>
    /// <param name="canSkip">The player gets the reward at once, and no gift of the day is used up.</param>
    public void ShowRewardedAd(string place, Action<bool>? onRewared, bool canSkip = false)
    {
        if (canSkip || SkipsAds)
        {
            onRewared?.Invoke(canSkip || GiftsOfTheDay.Take(place));
            return;
        }
        if (Clock.RealNow - lastTimeShowRewardAd < SecondsBetweenRequests) return;
        (isBusy, lastTimeShowRewardAd) = (true, Clock.RealNow);
        WaitingPanel.Show(() => ShowRewarded(place, onRewared).Forget(), ShadeAlpha);
    }

    async Task ShowRewarded(string place, Action<bool>? onRewared)
    {
        AnalyticsController.LogEvent("ADS_REWARD_START_" + place);
        var network = await WaitForNetwork(static network => network.IsRewardAvailable(), static network => network.LoadRewardedAd());
        var isEarned = network != null && await ShowPaused(network.ShowRewardedAd);
        if (isEarned)
        {
            AnalyticsController.LogEvent("ADS_REWARD_DONE_" + place);
            Preferences.Set(RewardCount, Preferences.GetInt(RewardCount) + 1);
        }
        CallAll(static network => network.LoadRewardedAd());   // for the next request
        await Tasks.RealDelay(500);
        isBusy = false;
        WaitingPanel.Hide();
        onRewared?.Invoke(isEarned);
    }

    // Advertisements that appear by themselves

    /// <summary>Whether an advertisement that can appear by itself is loaded.</summary>
    public bool IsOpenAdAvailable() => FirstNetwork(static network => network.IsOpenAdAvailable()) != null;

    /// <summary>Loads an advertisement that can appear by itself, unless there is one.</summary>
    public void LoadOpenAd() => CallAll(static network => { if (!network.IsOpenAdAvailable()) network.LoadOpenAd(); });

    /// <summary>
    /// Shows an advertisement if they may appear by themselves, or loads one for the next time. Called at the start and
    /// when the player returns to the game.
    /// </summary>
    public void ShowOpenAd()
    {
        if (!ShowsAds || isBusy || (adConfig.Get(EAdConfigProperty.OPENAD_ENABLED) ?? 1) == 0) return;
        if (FirstNetwork(static network => network.IsOpenAdAvailable()) is { } network) WaitingPanel.Show(() => Open(network).Forget(), 1);
        else LoadOpenAd();
    }

    /// <summary>Shows the advertisement that <see cref="ShowOpenAd"/> has found, then loads the next one.</summary>
    async Task Open(IAdHandler network)
    {
        if (await ShowPaused(network.ShowOpenAd)) AnalyticsController.LogEvent("open_ad");
        WaitingPanel.Hide();
        LoadOpenAd();
    }

    // Advertisements within the game's screens

    /// <summary>Whether an advertisement for a place within the game's screens is loaded.</summary>
    public bool IsNativeAdAvailable() => FirstNetwork(static network => network.IsNativeAdLoaded()) != null;

    /// <summary>Loads an advertisement for a place within the game's screens.</summary>
    public void LoadNativeAd() => CallAll(static network => network.LoadNativeAd());

    /// <summary>
    /// The loaded advertisement for a place within a screen. If there is none, returns null and loads one for the next call.
    /// </summary>
    public NativeAd? GetNativeAd()
    {
        if (FirstNetwork(static network => network.IsNativeAdLoaded()) is { } network) return network.GetCurrentNativeAd();
        LoadNativeAd();
        return null;
    }

    // Calls to networks, which may throw

    /// <summary>The first network for which the condition holds; null if there is none.</summary>
    static IAdHandler? FirstNetwork(Func<IAdHandler, bool> has) => Networks.Find(network =>
    {
        try { return has(network); }
        catch (Exception error)
        {
            Log.Error(error, "asking for an advertisement");
            return false;
        }
    });

    /// <summary>Calls all networks, even if some of them throw.</summary>
    static void CallAll(Action<IAdHandler> call)
    {
        foreach (var network in Networks)
            try { call(network); }
            catch (Exception error) { Log.Error(error, "asking for an advertisement"); }
    }

    /// <summary>
    /// The first network with a matching advertisement, now or within some seconds. Null if there is none by then.
    /// </summary>
    static async Task<IAdHandler?> WaitForNetwork(Func<IAdHandler, bool> has, Action<IAdHandler> load)
    {
        if (Networks.Count == 0 || FirstNetwork(has) is { }) return FirstNetwork(has);
        CallAll(load);
        var until = Clock.RealNow + SecondsToWaitForAd;
        await Tasks.Until(() => FirstNetwork(has) != null || Clock.RealNow >= until);
        return FirstNetwork(has);
    }

    /// <summary>
    /// Pauses the game and its sounds while an advertisement is shown, and returns the network's answer: whether it was
    /// seen. False if the network throws.
    /// </summary>
    static async Task<bool> ShowPaused(Action<Action<bool>> show)
    {
        var answer = new TaskCompletionSource<bool>();
        var (speed, speakers) = (Clock.Scale, Speakers.Current);
        (Clock.Scale, speakers.AllPaused) = (0, true);
        try
        {
            show(result => answer.TrySetResult(result));
            return await answer.Task;
        }
        catch (Exception error)
        {
            Log.Error(error, "showing an advertisement");
            return false;
        }
        finally { (Clock.Scale, speakers.AllPaused) = (speed, false); }
    }

    /// <summary>Shows an advertisement when the player returns to the game, see <see cref="ShowOpenAd"/>.</summary>
    protected override void OnPaused(bool paused)
    {
        if (!paused) ShowOpenAd();
    }
}
