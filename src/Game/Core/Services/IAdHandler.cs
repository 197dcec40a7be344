using Engine.Drawing;

namespace Game.Core.Services;

/// <summary>
/// A network that shows advertisements. It implements the kinds that it has; the others answer that there is none. Every
/// callback runs exactly once, whatever happens. What was seen it reports to <see cref="AdRevenueTracker"/>.
/// </summary>
public interface IAdHandler
{
    void Init(SDKConfigData settings);

    bool IsRewardAvailable() => false;
    void LoadRewardedAd() { }

    /// <param name="onRewarded">Whether the reward was earned; called when the advertisement is gone.</param>
    void ShowRewardedAd(Action<bool> onRewarded) => onRewarded(false);

    bool IsOpenAdAvailable() => false;
    void LoadOpenAd() { }

    /// <param name="onShow">Whether it was shown; called when it is gone.</param>
    void ShowOpenAd(Action<bool> onShow) => onShow(false);

    bool IsNativeAdLoaded() => false;
    void LoadNativeAd() { }

    /// <summary>Hands over the one that was loaded last.</summary>
    NativeAd? GetCurrentNativeAd() => null;
}

/// <summary>What a screen of the game shows in its own way, see <see cref="NativeAdBanner"/>.</summary>
public sealed record NativeAd(string Headline, string Body, IReadOnlyList<Sprite> Pictures, Action Open);
