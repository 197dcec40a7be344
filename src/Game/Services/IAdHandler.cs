namespace Game.Services;

/// <summary>A network that shows advertisements. Every callback runs exactly once, whatever happens.</summary>
public interface IAdHandler
{
    void Init(SDKConfigData settings);

    bool IsOpenAdAvailable();
    void LoadOpenAd();

    /// <param name="onShow">Whether it was shown; called when it is gone.</param>
    void ShowOpenAd(Action<bool> onShow);

    /// <param name="onRewarded">Whether the reward was earned.</param>
    void ShowRewardedAd(Action<bool> onRewarded);

    /// <param name="onShow">Whether it was shown; called when it is gone.</param>
    void ShowInterstitial(Action<bool> onShow);
}

/// <summary>Has no advertisements.</summary>
public sealed class NoAds : IAdHandler
{
    public void Init(SDKConfigData settings) { }
    public bool IsOpenAdAvailable() => false;
    public void LoadOpenAd() { }
    public void ShowOpenAd(Action<bool> onShow) => onShow(false);
    public void ShowRewardedAd(Action<bool> onRewarded) => onRewarded(false);
    public void ShowInterstitial(Action<bool> onShow) => onShow(false);
}
