using Engine.Interface;
using Engine.Objects;
using Engine.Time;
using Game.Core.Data.Localization;
using Game.Core.Data.Saves;
using Game.Core.Registry;
using Game.Shell.Kit;
using Game.Shell.Panels;
using Game.Shell.Popups;
using Game.Shell.Rewards;
using Game.Village.Home;

namespace Game.Village.Shop.Offers;

/// <summary>Shows a growth fund, see <see cref="GrowPackGroupData"/>, as a garden with a tree for each pack.</summary>
public sealed class GrowPackPanel : SinglePanel<GrowPackPanel>
{
    const float CordSpeed = 1;   // cord lengths per second

    /// <summary>The fund's free, paid and VIP pack.</summary>
    public List<GrowRewardPackManager> rewardHandles = [];

    /// <summary>A lantern for each level that brings rewards.</summary>
    public List<LevelLantern> levelMarkers = [];

    /// <summary>The lit part of the cord with the lanterns. It grows with the account level.</summary>
    public Rect levelProgress = null!;
    public float cordLength = 1290;   // width of the lit cord when all lanterns are lit, in canvas units

    /// <summary>The account level.</summary>
    public Label levelText = null!;

    /// <summary>The experience towards the next account level.</summary>
    public Image levelBar = null!;

    /// <summary>Leads to the other fund. Hidden until the second one is open.</summary>
    public GameObject otherBtn = null!;

    /// <summary>The name of the other fund, on the button that leads to it.</summary>
    public LocalizationTextUI otherText = null!;

    /// <summary>The name of the shown fund.</summary>
    public LocalizationTextUI title = null!;

    int type;   // the shown fund, 0 or 1

    static UserData User => DataManager.Instance.userSaveData;
    static GrowPackGroupData Funds => DataManager.Instance.growPackSaveData;

    /// <param name="type">The fund, 0 or 1. If the second one is locked, only a message appears that says how to open it.</param>
    public void SetUp(int type)
    {
        if (type == 1 && !Funds.IsSecondOpen)
        {
            QuickMessagePopup.Say(LocalizationHandler.GetText("GemPack/GemPackLock"));
            return;
        }
        this.type = type;
        Show();
        StartRoutine(LightCord(), nameof(LightCord));
    }

    public override void Refresh()
    {
        for (var track = 0; track < rewardHandles.Count; track++) rewardHandles[track].SetUp(Funds.packs![type * GrowPackGroupData.Tracks + track]);
        var tiers = Funds.packs![type * GrowPackGroupData.Tracks].Offer.data;
        for (var i = 0; i < levelMarkers.Count; i++) levelMarkers[i].SetUp(tiers[i].requiredLevel, User.level >= tiers[i].requiredLevel);
        levelText.Text = User.level.ToString();
        levelBar.Fill = User.level >= UserData.HighestLevel ? 1 : (float)User.exp / UserData.GetRequireExp(User.level);
        title.textID = type == 0 ? "GrowPackPanel/Title" : "HomeController/GrowPack2";
        otherBtn.Shown = Funds.IsSecondOpen;
        otherText.textID = type == 0 ? "Home/GemPack2" : "GrowPackPanel/Title";
    }

    /// <summary>Shows the other fund.</summary>
    public void ShowOther() => SetUp(1 - type);

    /// <summary>Tells the player that the second fund has opened, and offers to show it.</summary>
    public void AnnounceSecond()
    {
        Refresh();
        HomeController.Instance?.CheckGrowPack2Available();
        RewardUnlockPanel.Create(panel => panel.SetUp("GemPack/GemPackUnlockTitle", "Home/GemPack2", "GemPack/GemPackUnlockMessage", goes =>
        {
            if (goes && IsOpen) SetUp(1);
        }));
    }

    /// <summary>Lights the cord from its start to the account level.</summary>
    IEnumerator<Wait> LightCord()
    {
        var target = LitShare(User.level, [.. Funds.packs![type * GrowPackGroupData.Tracks].Offer.data.Select(static tier => tier.requiredLevel)]);
        for (var lit = 0f; lit < target; lit += Clock.RealFrameSeconds * CordSpeed)
        {
            levelProgress.Width = lit * cordLength;
            yield return Wait.Frame;
        }
        levelProgress.Width = target * cordLength;
    }

    /// <summary>
    /// The lit share of the cord, from 0 to 1. It grows evenly between two lanterns, which hang at equal distances.
    /// </summary>
    /// <param name="lanterns">The account level of each lantern.</param>
    public static float LitShare(int level, int[] lanterns)
    {
        if (level < lanterns[0]) return 0;
        if (level >= lanterns[^1]) return 1;
        var last = Array.FindLastIndex(lanterns, lantern => lantern <= level);
        return (last + (float)(level - lanterns[last]) / (lanterns[last + 1] - lanterns[last])) / (lanterns.Length - 1);
    }
}
