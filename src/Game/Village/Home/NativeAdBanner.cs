using Engine.Drawing;
using Engine.Interface;
using Engine.Objects;
using Engine.Time;
using Game.Core.Services;
using Game.Shell.Services;

namespace Game.Village.Home;

/// <summary>
/// A card that shows the news of the day, or an advertisement if a network provides one; this game has none. Hidden if there is
/// neither.
/// </summary>
public sealed class NativeAdBanner : Component
{
    const float SecondsPerPicture = 4;
    const double MaxSecondsToLoad = 10;   // for an advertisement

    /// <summary>The card itself, below this object.</summary>
    public GameObject mainObj = null!;
    public Image bigAdBanner = null!;   // the current picture
    public Label adTitleText = null!, bodyText = null!;

    NativeAd? nativeAd;   // the shown news or advertisement
    int index;   // of the next picture

    protected override void OnEnabled() => Refresh();
    protected override void OnDisabled() => CancelAllCalls();

    /// <summary>Loads the card's content again, if the card is visible.</summary>
    public void Refresh()
    {
        if (IsActive) LoadAd().Forget();
    }

    /// <summary>Shows the news, and replaces them if an advertisement arrives in time.</summary>
    async Task LoadAd()
    {
        Show(News.Today());
        var ads = AdController.Instance;
        if (!ads.ShowsAds || AdController.Networks.Count == 0) return;

        if (!ads.IsNativeAdAvailable()) ads.LoadNativeAd();
        var until = Clock.Now + MaxSecondsToLoad;
        await Tasks.Until(() => ads.IsNativeAdAvailable() || Clock.Now >= until);
        if (!IsDestroyed && IsActive && ads.GetNativeAd() is { } card) Show(card);
    }

    /// <summary>Shows news or an advertisement. Null hides the card.</summary>
    void Show(NativeAd? card)
    {
        (nativeAd, index) = (card, 0);
        mainObj.Shown = card != null;
        if (card is null) return;
        (adTitleText.Text, bodyText.Text) = (card.Headline, card.Body);
        ChangeImage();
    }

    /// <summary>Shows the next picture, and repeats that every few seconds.</summary>
    void ChangeImage()
    {
        CancelCall(ChangeImage);
        if (nativeAd is not { Pictures.Count: > 0 } card) return;
        bigAdBanner.Sprite = card.Pictures[index++ % card.Pictures.Count];
        SpriteLibrary.ReadAhead(card.Pictures[index % card.Pictures.Count].Name);
        CallLater(ChangeImage, SecondsPerPicture);
    }

    /// <summary>Opens what the shown news or advertisement leads to.</summary>
    public void Open() => nativeAd?.Open();
}
