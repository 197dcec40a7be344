using Engine.Drawing;
using Engine.Interface;
using Engine.Objects;
using Game.Core.Data;
using Game.Core.Data.Localization;
using Game.Core.Data.Rewards;
using Game.Core.Registry;
using Game.Shell.Kit;
using Game.Shell.Popups;
using Game.Shell.Rewards;

namespace Game.Journey.Campaign.Screens;

/// <summary>A bar with the stars of a chapter, and its star chests. Each can be opened once.</summary>
public sealed class StarChests : Component
{
    public ChestRewardProgress bar = null!;
    public List<StarChest> chests = [];

    CampaignLevel.ChapterInfo chapter = null!;

    static CampaignSaveData Progress => DataManager.Instance.campaignSaveData;

    public void SetUp(CampaignLevel.ChapterInfo chapterInfo)
    {
        chapter = chapterInfo;
        bar.requires = [.. chapter.starChests.Select(static chest => chest.stars)];
        bar.current = Progress.CountStars(chapter).Won;
        bar.DoSetUp();
        Refresh();
    }

    /// <summary>Shows which chests are open, and which can be opened now.</summary>
    public void Refresh()
    {
        for (var i = 0; i < chests.Count; i++)
            chests[i].SetUp(chapter.starChests[i], Progress.IsStarChestOpen(chapter, i), isReady: bar.current >= chapter.starChests[i].stars);
    }

    /// <summary>
    /// Opens a chest together with all others that can be opened, and grants their rewards. If it cannot be opened, shows what is
    /// in it.
    /// </summary>
    /// <param name="place">The chest, counted from 0.</param>
    public void Open(int place)
    {
        if (!Progress.OpenStarChest(chapter, place))
        {
            QuickMessagePopup.Say(chests[place].Words);
            return;
        }
        var rewards = new List<RewardPackage>(chapter.starChests[place].rewards);
        for (var other = 0; other < chapter.starChests.Count; other++)
            if (Progress.OpenStarChest(chapter, other)) rewards.AddRange(chapter.starChests[other].rewards);
        RewardHandleController.Instance.ApplyReward(rewards, Place.ChestReward);
        RewardPanel.Create(panel => panel.SetUp(RewardPackage.SumByItem(rewards)));
        Refresh();
    }
}

/// <summary>A star chest, with a red dot while it can be opened.</summary>
public sealed class StarChest : Component, IHasTooltip
{
    public Image picture = null!;
    public GameObject notice = null!;
    public Label needText = null!;

    /// <summary>The chest's drawing before and after it has been opened.</summary>
    public Sprite closed = null!, open = null!;

    /// <summary>A text with the stars that the chest needs, and its rewards.</summary>
    public string Words { get; private set; } = "";
    string? IHasTooltip.Tooltip => Words;

    /// <param name="isOpen">Whether it has already been opened.</param>
    /// <param name="isReady">Whether the player has enough stars.</param>
    public void SetUp(CampaignLevel.StarChestInfo chest, bool isOpen, bool isReady)
    {
        picture.Sprite = isOpen ? open : closed;
        notice.Shown = isReady && !isOpen;
        needText.Text = chest.stars.ToString();
        Words = string.Format(LocalizationHandler.GetText("ChapterSelect/StarChest", "{0}: {1}"), chest.stars, ItemDetails.ListOf(chest.rewards));
    }
}
