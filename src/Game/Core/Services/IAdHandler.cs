using Engine.Drawing;

namespace Game.Core.Services;

/// <summary>
/// A service that shows advertisements. It implements the kinds that it offers; by default there are none. It must run
/// each callback exactly once, also after an error, and report what was shown to <see cref="AdRevenueTracker"/>.
/// </summary>
public interface IAdHandler
{
    void Init(SDKConfigData settings);

    bool IsRewardAvailable() => false;
    void LoadRewardedAd() { }

    /// <summary>Shows an advertisement for whose end the player gets a reward.</summary>
    /// <param name="onRewarded">Called once the advertisement is closed, with true if the player has earned the reward.</param>
    void ShowRewardedAd(Action<bool> onRewarded) => onRewarded(false);

    /// <summary>Open ads are shown when the game starts, and when the player returns to it.</summary>
    bool IsOpenAdAvailable() => false;
    void LoadOpenAd() { }

    /// <param name="onShow">Called once the advertisement is closed, with true if it was shown.</param>
    void ShowOpenAd(Action<bool> onShow) => onShow(false);

    /// <summary>Native ads are drawn by the game itself, see <see cref="NativeAd"/>.</summary>
    bool IsNativeAdLoaded() => false;

    /// <summary>Starts to load the next native ad.</summary>
    void LoadNativeAd() { }

    /// <summary>The advertisement that was loaded last.</summary>
    NativeAd? GetCurrentNativeAd() => null;
}

/// <summary>The content of an advertisement that the game draws itself, see <c>NativeAdBanner</c>.</summary>
/// <param name="Open">Called when the player clicks the advertisement.</param>
public sealed record NativeAd(string Headline, string Body, IReadOnlyList<Sprite> Pictures, Action Open);
