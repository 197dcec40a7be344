using System.Numerics;
using Engine.Drawing;
using Engine.Interface;
using Engine.Objects;
using Engine.Time;
using Game.Core.Data.Localization;
using Game.Core.Registry;
using Game.Shell.Kit;
using Game.Shell.Panels;
using Game.Shell.Popups;
using Game.Shell.Rewards;
using Game.Shell.Sound;

namespace Game.Village.Shop.Pass;

/// <summary>
/// The screen of a pass. It first shows a banner for each season. The chosen banner moves to the side, and the season's levels,
/// rewards and quests appear.
/// </summary>
public sealed class BattlePassPanel : SinglePanel<BattlePassPanel>
{
    const float MoveSeconds = 0.4f;   // for the banner's way to the side
    const float RewardCheckSeconds = 0.3f;   // between two checks whether the reward popup has closed
    const string SeasonsBackdrop = "shop/theatre";   // the drawing behind the banners

    /// <summary>The name of the shown pass.</summary>
    public LocalizationTextUI titleText = null!;

    /// <summary>The name of the other pass, on the button that leads to it.</summary>
    public LocalizationTextUI otherText = null!;
    public Image backdrop = null!;

    /// <summary>The page with the banners of all seasons.</summary>
    public GameObject bannerPanel = null!;

    /// <summary>A curtain around the banners. Hidden while the rewards are shown.</summary>
    public GameObject valance = null!;
    public List<BattlePassMainBanner> banners = [];

    /// <summary>The banner that moves to the side and stays beside the rewards.</summary>
    public BattlePassMainBanner highLightedBanner = null!;

    /// <summary>Where the chosen banner moves to, beside the rewards.</summary>
    public Vector2 bannerHighLightPos = new(-714, 93);

    /// <summary>The scale of the chosen banner beside the rewards.</summary>
    public float highLightScale = 0.73f;

    public BattlePassDetailPanel detailPanel = null!;

    BattlePassType type;
    Routine move;   // moves the chosen banner
    BattlePassSaveData? pass;

    BattlePassSaveData Pass => pass!;

    /// <summary>The pass as the tables describe it.</summary>
    BattlePassData Data => SheetDataManager.Instance.battlePassCollectionData.GetData(type);

    public void SetUp(BattlePassType type)
    {
        Unsubscribe();
        this.type = type;
        pass = DataManager.Instance.BPSaveData[(int)type];
        pass.onSeasonEnded += OnSeasonEnded;
        pass.onDailyUpdate += OnDailyUpdate;
        titleText.textID = type == BattlePassType.Free ? "BattlePassPanel/Title" : "HomeController/BattlePassPremium";
        otherText.textID = type == BattlePassType.Free ? "HomeController/BattlePassPremium" : "BattlePassPanel/Title";
        ShowSeasons();
        Show();
    }

    public override void Refresh()
    {
        foreach (var banner in banners)
            if (banner.Object.Shown) banner.WriteLevel();
        if (detailPanel.Object.Shown) detailPanel.Refresh();
    }

    /// <summary>Switches between the free and the premium pass.</summary>
    public void ShowOther()
    {
        if (!move.IsRunning) SetUp(type == BattlePassType.Free ? BattlePassType.Premium : BattlePassType.Free);
    }

    /// <summary>Shows the page with the banners of all seasons.</summary>
    void ShowSeasons()
    {
        move.Stop();
        backdrop.Sprite = SpriteLibrary.Get(SeasonsBackdrop);
        valance.Show();
        detailPanel.Object.Hide();
        highLightedBanner.Object.Hide();
        bannerPanel.Show();
        banners.Fill(Data.data.Index(), (banner, season) => banner.SetUp(Pass, new SeasonLook(type, season.Item), season.Index, OnSelected));
    }

    /// <summary>Opens a season. For a completed one, only a message appears.</summary>
    void OnSelected(BattlePassMainBanner banner)
    {
        if (move.IsRunning) return;
        if (banner.isCleared) QuickMessagePopup.Say(LocalizationHandler.GetText("BattlePassPanel/Cleared"));
        else move = StartRoutine(MoveToSide(banner));
    }

    /// <summary>Moves the chosen banner to the side, then shows the season's rewards.</summary>
    IEnumerator<Wait> MoveToSide(BattlePassMainBanner banner)
    {
        SoundManager.Play("BattlePassPanel.bannerSFX");
        var look = new SeasonLook(type, Data.data[banner.season]);
        var (cloth, from, size) = (highLightedBanner.Object, ((Rect)banner.Object.Placement!).At, banner.Object.Scale);
        highLightedBanner.SetUp(look, banner.isLocked, _ => ShowPreview(look));
        cloth.Show();
        bannerPanel.Hide();
        for (var t = 0f; t < 1; t += Clock.RealFrameSeconds / MoveSeconds)
        {
            var progress = 1 - (1 - t) * (1 - t);
            cloth.Placement!.At = Vector2.Lerp(from, bannerHighLightPos, progress);
            cloth.Scale = Vector2.Lerp(size, new Vector2(highLightScale), progress);
            yield return Wait.Frame;
        }
        (cloth.Placement!.At, cloth.Scale) = (bannerHighLightPos, new Vector2(highLightScale));
        backdrop.Sprite = SpriteLibrary.Get(look.Season.scenery);
        valance.Hide();
        detailPanel.SetUp(Pass, banner.season);
    }

    /// <summary>Shows both hunters in the outfits of the season.</summary>
    void ShowPreview(SeasonLook look) =>
        PreviewBattlePassPanel.Create(panel => panel.SetUp(look, type == BattlePassType.Free ? PassFeature.BattlePassFree : PassFeature.BattlePassPremium));

    // Changes of the save while the screen is open

    /// <summary>Tells the player that new quests have started.</summary>
    void OnDailyUpdate()
    {
        if (!IsOpen) return;
        QuickMessagePopup.Say(LocalizationHandler.GetText("BattlePass/UnlockNewQuest"));
        if (detailPanel.Object.Shown) detailPanel.Refresh();
    }

    /// <summary>Returns to the banners, and tells the player that the season is over.</summary>
    void OnSeasonEnded()
    {
        if (!IsOpen) return;
        ShowSeasons();
        AnnounceSeasonEnd();
    }

    /// <summary>Tells the player that the season is over, after the popup with its last rewards has closed.</summary>
    void AnnounceSeasonEnd()
    {
        if (RewardPanel.Instance is { Object.Shown: true }) CallLater(AnnounceSeasonEnd, RewardCheckSeconds);
        else MessagePanel.Create(static panel => panel.SetUp(LocalizationHandler.GetText("BattlePass/FinishSeason")));
    }

    // Closing

    /// <summary>Returns from the rewards to the seasons, or closes the screen.</summary>
    public override void Close()
    {
        if (move.IsRunning) return;
        if (detailPanel.Object.Shown) ShowSeasons();
        else base.Close();
    }

    public override void Clear()
    {
        Unsubscribe();
        base.Clear();
    }

    /// <summary>Stops listening to the shown pass.</summary>
    void Unsubscribe()
    {
        if (pass == null) return;
        pass.onSeasonEnded -= OnSeasonEnded;
        pass.onDailyUpdate -= OnDailyUpdate;
        pass = null;
    }
}
